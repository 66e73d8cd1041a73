#pragma once

#include <array>
#include <string>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/view/buildings/BuildingReply.h"
#include "Classes/view/buildings/CooldownView.h"
#include "Classes/widgets/NextLevelView.h"
#include "engine/control_button.h"
#include "engine/menu.h"

namespace ZR {

// What a building's screen says and sends. Buildings.cpp describes all four.
struct BuildingKind {
    struct Command {
        Act act = nullptr;
        const char* purchase = nullptr;  // what the analytics call it; null when they don't hear
        bool takesGuideStep = false;
    };

    PackId pack;
    std::array<Command, 6> commands;  // by BuildingRequest
    int ConstantInfo::*levelLimit;
    const char* pictures;              // "baimufang" for baimufang1.png to baimufang5.png
    const char* upgradeEvent;          // what the analytics call a press on "upgrade"
    bool countsEveryPress = true;      // also one that only leads to the question for gold
    const char* upgradeRest = "建筑";  // the word for it when one pays for its end
    bool checksGold = false;           // before that question; the server does in any case
    bool readsFullRestAgain = false;   // while a rest is shown
    void (*closeSound)() = PlayClose;
};

// BuildingLayer is the screen of a building that the player upgrades, with materials or with gold.
// After an upgrade the building rests, and gold ends the rest. The town opens it; it shows itself
// when the server has told how the building stands.
class BuildingLayer : public Screen {
  public:
    void UpdateBuilding(const std::string& reply);
    // What the next level costs, red where the purse holds less. Others may have filled it.
    void ShowCosts();

  protected:
    BuildingLayer(const BuildingKind& kind, UpgradableBuilding& building);

    void Initialization() override;

    void Request(BuildingRequest request);
    // Asks first whether the player wants to spend the gold; its amount stands between the texts.
    // The end of a rest is no longer bought when it is over.
    void Ask(const std::string& before, BuildingRequest request, const std::string& after,
             const CooldownView* rest = nullptr);
    virtual std::string PriceOf(BuildingRequest request) const;

    // Takes over the "data" of a good reply.
    virtual void Read(BuildingRequest asked, const ink::Json& data) = 0;
    virtual void UpdateBuildInfo();

    const BuildingKind& m_Kind;
    ink::Bound<ink::Sprite> m_pUpGradeBg{Bind(), "m_pUpGradeBg"};
    // What the building yields or endures.
    ink::Bound<ink::Label> m_pBloodLable{Bind(), "m_pBloodLable"};
    ink::Ref<ink::DigitLabel> m_pLevelAtlas;

  private:
    void OnMenuItemCloseClicked();
    void OnControlButtonUpdateClicked();
    void OnControlButtonUpdateQuickClicked();

    void Fail(int code);
    void RecordIfPaid(BuildingRequest asked) const;
    bool IsAtHighestLevel() const;
    void EnableUpgrade();

    UpgradableBuilding& m_Building;
    OneRequest<BuildingRequest> m_Request{*this};
    CooldownView m_UpgradeRest;
    NextLevelView m_NextLevel;

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Label> m_pBuildInfoLable{Bind(), "m_pBuildInfoLable"};
    // Marks the place of the level's number.
    ink::Bound<ink::Label> m_pLevelLable{Bind(), "m_pLevelLable"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::ControlButton> m_pControlButtonUpdate{Bind(), "m_pControlButtonUpdate"};
    ink::Bound<ink::ControlButton> m_pUpdateQuickControlButton{Bind(),
                                                               "m_pUpdateQuickControlButton"};
};

// Makes a building's screen known to the events, the server's replies and the layout reader.
template <class T>
bool RegisterBuilding(const char* name, const BuildingKind& kind) {
    return RegisterScreen<T>({.name = name,
                              .touch = {.priority = TOUCH_SCREEN},
                              .replies = {{kind.pack, &T::UpdateBuilding}},
                              .events = {{EVENT_UPDATE_BASE_INFO, &T::ShowCosts, 3}},
                              .replacesOlder = true});
}

}  // namespace ZR
