#pragma once

#include <string>
#include <string_view>

#include "Classes/records/StageData.h"
#include "engine/menu.h"
#include "engine/sprite.h"

// The rows of the stage map's list and the stages in them, made from the stage collections of
// KGlobalObject whenever they come into view. A tap on a stage starts its battle, or tells why not.
namespace ZR {

// The ground of the special tab's rows. All rows are as large as it.
inline constexpr const char* kSpecialRowPicture = "levelSpriteBg.png";

// LevelSprite is a normal stage: a camp that is taken, open or still shut.
class LevelSprite : public ink::Sprite {
  public:
    explicit LevelSprite(const StageData& stage);
    ink::Menu* GetLevelMenu() const { return m_pLevelMenu.get(); }

  private:
    ink::Ref<ink::Menu> m_pLevelMenu;
};

// LevelBoxSprite is a row of the common tab, centred on its place: a place's name, and a road over
// three stages to its boss.
class LevelBoxSprite : public ink::Node {
  public:
    explicit LevelBoxSprite(int row);
    ink::Sprite* GetBoxBgSprite() const { return m_pBoxBgSprite.get(); }  // stages: tags 0 to 2
    ink::Menu* GetBoxMenu() const { return m_pBoxMenu.get(); }

    static std::string PlaceNameDef(std::string_view name);  // one character a line
    static void Hangup();

  private:
    void AddPlaceName(int place);
    void AddBoss(const StageData& boss);

    ink::Ref<ink::Sprite> m_pBoxBgSprite;
    ink::Ref<ink::Menu> m_pBoxMenu;
};

// LevelSpecialSprite is an elite stage: a boss once more, and stronger, after he has been beaten.
class LevelSpecialSprite : public ink::Sprite {
  public:
    explicit LevelSpecialSprite(const StageData& stage);
    ink::Menu* GetLevelSpecialMenu() const { return m_pLevelSpecialMenu.get(); }

  private:
    ink::Ref<ink::Menu> m_pLevelSpecialMenu;
};

// LevelSpecialBoxSprite is a row of the special tab, centred on its place: up to four elite stages.
class LevelSpecialBoxSprite : public ink::Node {
  public:
    static constexpr int kBossesPerRow = 4;

    explicit LevelSpecialBoxSprite(int row);
    ink::Sprite* GetBoxBgSprite() const { return m_pBoxBgSprite.get(); }  // stages: tags from 0

  private:
    ink::Ref<ink::Sprite> m_pBoxBgSprite;
};

}  // namespace ZR
