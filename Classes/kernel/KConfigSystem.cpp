/*
 * Loads the text tables and keeps them by id. Initial asks for each listed table once, so a
 * missing one shows in the log at the start and the others still load. GetTableFile opens a listed
 * table on demand through OpenExtendTableFile; a failed load leaves no entry, so the next request
 * tries the file again.
 */
#include "Classes/kernel/KConfigSystem.h"

#include <array>

#include "engine/files.h"
#include "engine/language.h"
#include "engine/log.h"

namespace ZR {

namespace {

// The base names of the listed tables, by table id.
constexpr std::array kTableNames{"NickNameMan",
                                 "NickNameWomen",
                                 "TipText",
                                 "WuHunText",
                                 "EquipmentText",
                                 "SkillText",
                                 "StoneSpriteText",
                                 "GroupNameText",
                                 "FightDialogText",
                                 "FightDialogVCText",
                                 "GCDialogVCText",
                                 "GCDialogText",
                                 "WuHunImageText",
                                 "EquipmentImageText",
                                 "StageNameText",
                                 "RaiderText",
                                 "GiftText",
                                 "GetGiftText",
                                 "StoneImageNameText",
                                 "StonePiecesNameText",
                                 "VipDecText",
                                 "AchieveTypeText",
                                 "AchieveContentText",
                                 "DirtyText",
                                 "CodeMessageText"};

// The file of a listed table for the language of the device; where only the Chinese texts exist,
// everybody reads those.
std::string FileName(int id) {
    // The id is used as an index unchecked, so it must be a listed one. For id 2 and a language of
    // Other this gives TipText-en.txt if that exists, else TipText-zh.txt.
    const std::string name = kTableNames[id];
    if (ink::currentLanguage() == ink::Language::Other) {
        std::string foreign = name + "-en.txt";
        if (ink::Files::instance().exists(foreign)) return foreign;
        ink::log("config: no %s, the Chinese texts take its place", foreign.c_str());
    }
    return name + "-zh.txt";
}

}  // namespace

void KConfigSystem::Initial() {
    for (int id = 0; id < static_cast<int>(kTableNames.size()); ++id) {
        if (!GetTableFile(id)) {
            ink::logError("config", "table %s can't be loaded", kTableNames[id]);
        }
    }
}

const KTableFile* KConfigSystem::GetTableFile(int id) {
    // Ids 0 to 24 are listed. Another one, such as 1024, yields null until it has been opened by
    // path.
    const bool listed = id >= 0 && id < static_cast<int>(kTableNames.size());
    if (listed && !m_Tables.contains(id)) OpenExtendTableFile(id, FileName(id));
    const auto found = m_Tables.find(id);
    return found == m_Tables.end() ? nullptr : found->second.get();
}

bool KConfigSystem::OpenExtendTableFile(int id, const std::string& path) {
    // An open id keeps its table and the new path is not looked at, so pointers already handed out
    // stay valid. To load another file under the same id, close it first.
    if (m_Tables.contains(id)) return true;
    auto table = std::make_unique<KTableFile>(id);
    if (!table->OpenTableFile(path)) return false;
    m_Tables.emplace(id, std::move(table));
    return true;
}

}  // namespace ZR
