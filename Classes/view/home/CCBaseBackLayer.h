#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "Classes/dispatch/HomeHosts.h"
#include "Classes/dispatch/Screen.h"
#include "Classes/widgets/GroundInfor.h"
#include "Classes/widgets/StoneSprites.h"
#include "engine/label.h"

namespace ZR {

// CCBaseBackLayer is the home city, to which every other screen returns: a map wider than the
// window, with seven buildings and the town wall. Dragging moves the map, a tap opens a building.
// It asks the server for the player's whole state and then has the menu bars put around it.
//
// Building screens post EVENT_UPDATE_BASE_INFO when a level has changed, and start and stop the
// pulse of buildings whose yield waits; the formation screen has the drill ground drawn anew.
class CCBaseBackLayer : public Screen, public CityHost {
  public:
    enum Building {
        HEADQUARTERS,
        SUPPLY_CAMP,
        WEAPON_LIBRARY,
        SOUL_INN,
        LUMBER_MILL,
        HARDWARE_SHOP,
        SOUL_CAULDRON,
        TOWN_WALL,
        BUILDING_COUNT,
    };

    CCBaseBackLayer();

    void RequestBaseHome();
    void RequestUserGold();  // after a payment; the player goes on meanwhile
    void UpdateBaseHome(const std::string& reply);
    bool Retry() override;
    void OnTipClosed() override;

    // --- The town, CCBaseBackLayer.cpp ----------------------------------------------------------
    // Shows a building as its record says.
    void UpdateBuildInfo(int building);
    // The same for those that the new player's guide has come to; the others stay unbuilt.
    void GC_UpdateBaseBuild();
    void GC_SetAllBuildBuilding();

    ink::Sprite* GetBgSprite() const { return m_pBgSprite.get(); }
    ink::Sprite* GetBuildSprite(int building) const { return m_BuildSprites.at(building).get(); }

    // --- Drags and taps, HomeTouches.cpp ---------------------------------------------------------
    // The guide numbers the buildings in its own way, from 1 to 7.
    bool GC_TouchBuild(int number, const ink::Touch* touch) const;
    bool GC_TouchPush(const ink::Touch* touch) const;  // on the drill ground's marker
    void GC_OnMenuItemClicked(const ink::Touch* touch);

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    void ccTouchCancelled(ink::Touch*) override;

    // --- The drill ground on the wall, HomeGround.cpp -------------------------------------------
    void ShowBaseHomeStone() override;
    void RemoveBaseHomeStone();
    ink::Sprite* GetPushStoneSprite() const { return m_pPushStoneSprite.get(); }  // its marker
    void GlideToDrillGround();  // the map moves on until the marker is well in view

    // --- What moves by itself, HomeAmbience.cpp -------------------------------------------------
    void BuildStatusAction() override;
    void StopBuildAction() override;

  protected:
    void Initialization() override;

  private:
    void WatchForNewDay(float);
    bool TakeGoldReply(const std::string& text);
    void UpdateBaseHomeInfo();
    void InitBuildInfos();
    void AddBuilding(Building building);
    void ShowPicture(int building, int number);
    void InitializationSpriteTouchRect();
    // The building under the finger is darker, like a pressed button.
    std::optional<Building> BuildingAt(const ink::Touch* touch) const;
    void ReleaseBuildings();
    void OnBuildingClicked(Building building);
    float CheckMapMoveOffsetX(float way) const;
    float MoveMap(float way);  // answers how far it could

    void Glide(float seconds);
    void drawLeftPosition();
    void drawLeftStone();

    void StartAmbience();
    void BirdFly(float = 0);
    void SunShine(float = 0);
    void RequestMarQueeInfo(float = 0);
    void AddSealBoard();
    void CDZhaohunCountdown(float);
    void WelcomeToArena();

    ink::Ref<ink::Sprite> m_pBgSprite;
    std::array<ink::Ref<ink::Sprite>, BUILDING_COUNT> m_BuildSprites;
    std::array<ink::Rect, TOWN_WALL> m_TouchRects;  // in the window
    float m_MapMaxOffsetX = 0;                      // how far the map goes to the left
    float m_MapOffsetX = 0;                         // how far it is, from 0 down
    bool m_IsScrollTouch = false;                   // the touch has moved the map
    bool m_IsHalfBuilt = false;                     // as the guide needs it
    int m_GoldRequests = 0;                         // that are still unanswered
    int m_Day = 0;                                  // of the year, when the state was asked for
    int m_JuHunDingSoulInfo = 0;                    // the soul that waits in the cauldron

    ink::Ref<ink::Sprite> m_pZhaohunCDSprite;  // the cauldron's seal with its countdown
    ink::Ref<ink::Label> m_pZhaohunCDLabel;

    ink::Ref<ink::Sprite> m_pPushStoneSprite;  // opens the formation screen
    std::vector<ink::Ref<GroundInfor>> m_GroundArray;
    std::vector<ink::Ref<StoneStateSprite>> m_StoneArray;
};

}  // namespace ZR
