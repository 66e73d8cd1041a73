#pragma once

#include <array>
#include <string>
#include <string_view>

#include "Classes/records/StageData.h"
#include "Classes/view/campaign/StageMarks.h"
#include "engine/label.h"

// The rows of the stage map's table and the stages in them. They are built empty and filled from
// the stage collections of KGlobalObject, again whenever the table reuses them. A tap on a stage
// starts its battle, or tells why not.
namespace ZR {

// The ground of the special tab's rows. All rows are as large as it.
inline constexpr const char* kSpecialRowPicture = "levelSpriteBg.png";

// StageRow is a row of either tab, centred on its place.
class StageRow : public ink::Node {
  public:
    virtual void updateWithCellIndex(int row) = 0;
    ink::Sprite* GetBoxBgSprite() const { return m_pBoxBgSprite.get(); }

  protected:
    explicit StageRow(std::string_view picture);

    ink::Ref<ink::Sprite> m_pBoxBgSprite;  // holds everything else; its stages are tagged from 0
};

// LevelSprite is a normal stage: a camp that is taken, open or still shut.
class LevelSprite : public ink::Sprite {
  public:
    LevelSprite();
    void UpdateWithData(const StageData& stage);
    ink::Menu* GetLevelMenu() const { return m_pLevelMenu.get(); }

  private:
    void EnterToBattle();

    StageData m_StageData;
    ink::Ref<ink::MenuItemImage> m_pLevelMenuItem;
    ink::Ref<ink::Menu> m_pLevelMenu;
    ink::Ref<RankSprite> m_pRankSprite;
    ink::Ref<ink::Node> m_pFireParticle;
    ink::Ref<ink::Node> m_pPromptArrow;
};

// LevelBoxSprite is a row of the common tab: a place's name, and a road over three stages to its
// boss.
class LevelBoxSprite : public StageRow {
  public:
    LevelBoxSprite();
    void updateWithCellIndex(int row) override;
    ink::Menu* GetBoxMenu() const { return m_pBoxMenu.get(); }

    static std::string PlaceNameDef(std::string_view name);  // one character a line
    static void Hangup();

  private:
    void BossPK();

    StageData m_Boss;
    ink::Ref<ink::Label> m_pPlaceNameLabel;
    std::array<ink::Ref<LevelSprite>, kStagesPerRow - 1> m_Stages;
    ink::Ref<BossHead> m_pBossMenuItem;
    ink::Ref<ink::Menu> m_pBoxMenu;
    ink::Ref<RankSprite> m_pRankSprite;
    ink::Ref<ink::Node> m_pPromptArrow;
};

// LevelSpecialSprite is an elite stage: a boss once more, and stronger, after he has been beaten.
class LevelSpecialSprite : public ink::Sprite {
  public:
    LevelSpecialSprite();
    void UpdateWithData(const StageData& stage);
    ink::Menu* GetLevelSpecialMenu() const { return m_pLevelSpecialMenu.get(); }

  private:
    void EnterToBattle();

    StageData m_StageData;
    ink::Ref<BossHead> m_pLevelMenuItem;
    ink::Ref<ink::Menu> m_pLevelSpecialMenu;
    ink::Ref<RankSprite> m_pRankSprite;
};

// LevelSpecialBoxSprite is a row of the special tab: up to four elite stages.
class LevelSpecialBoxSprite : public StageRow {
  public:
    static constexpr int kBossesPerRow = 4;

    LevelSpecialBoxSprite();
    void updateWithCellIndex(int row) override;

  private:
    std::array<ink::Ref<LevelSpecialSprite>, kBossesPerRow> m_Bosses;  // hidden where there is none
};

}  // namespace ZR
