#pragma once

#include <string>

#include "Classes/kernel/KClass.h"
#include "Classes/kernel/KTableFile.h"

namespace ZR {

// The tables that ship with the game, and the one that is loaded by path.
enum TableId {
    TABLE_NICK_NAME_MAN = 0,
    TABLE_NICK_NAME_WOMEN = 1,
    TABLE_TIP_TEXT = 2,
    TABLE_WUHUN_TEXT = 3,
    TABLE_EQUIPMENT_TEXT = 4,
    TABLE_SKILL_TEXT = 5,
    TABLE_STONE_SPRITE_TEXT = 6,
    TABLE_GROUP_NAME_TEXT = 7,
    TABLE_FIGHT_DIALOG_TEXT = 8,
    TABLE_FIGHT_DIALOG_VC_TEXT = 9,
    TABLE_GC_DIALOG_VC_TEXT = 10,
    TABLE_GC_DIALOG_TEXT = 11,
    TABLE_WUHUN_IMAGE_TEXT = 12,
    TABLE_EQUIPMENT_IMAGE_TEXT = 13,
    TABLE_STAGE_NAME_TEXT = 14,
    TABLE_RAIDER_TEXT = 15,
    TABLE_GIFT_TEXT = 16,
    TABLE_GET_GIFT_TEXT = 17,
    TABLE_STONE_IMAGE_NAME_TEXT = 18,
    TABLE_STONE_PIECES_NAME_TEXT = 19,
    TABLE_VIP_DEC_TEXT = 20,
    TABLE_ACHIEVE_TYPE_TEXT = 21,
    TABLE_ACHIEVE_CONTENT_TEXT = 22,
    TABLE_DIRTY_TEXT = 23,
    TABLE_CODE_MESSAGE_TEXT = 24,
    TABLE_RES_CONFIG_INFO = 1024,  // the downloaded resource list
};

// IConfigSystem hands out the configuration tables by id. A listed table that was closed is loaded
// again when it is next asked for. Main thread only.
class IConfigSystem : public KClass {
  public:
    static inline const KRuntimeClass classIConfigSystem{"IConfigSystem", &classKClass};
    const KRuntimeClass& GetRuntimeClass() const override { return classIConfigSystem; }

    // Null when the table can't be loaded, or is neither listed nor open. Valid until it is closed.
    virtual const KTableFile* GetTableFile(int id) = 0;
    virtual void CloseTableFile(int id) = 0;
    // Loads a table of the same format from a path; true when the id is open afterwards.
    virtual bool OpenExtendTableFile(int id, const std::string& path) = 0;
};

}  // namespace ZR
