#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/view/line_up/SoulCommands.h"
#include "Classes/widgets/MarkerGrid.h"
#include "Classes/widgets/SoulBall.h"
#include "engine/control_button.h"
#include "engine/menu.h"

namespace ZR {

class ServerReply;

// CCSoulBallConfigLayer is the line-up screen, behind the bottom bar's strip: the five balls, the
// aid area and a page of the storehouse. A tap on a head opens a menu beside it; a soul that is to
// go on a ball marks those it could take, and waits for a tap on one. LineUpTaps.cpp holds all that
// the player does, CCSoulBallConfigLayer.cpp the requests and what their replies draw.
class CCSoulBallConfigLayer : public Screen {
  public:
    CCSoulBallConfigLayer();
    ~CCSoulBallConfigLayer() override;

    void UpdateJuXianZhuangWuHunInfo(const std::string& text);
    void UpdateSoulBallConfigInfo();  // the balls

    bool ccTouchBegan(ink::Touch* touch) override;

    // For the guide. A hit on the first aid soul or on a ball moves it on.
    ink::Sprite* GetBall1() const { return m_Balls[0].GetBall(); }
    ink::Sprite* GetBall2() const { return m_Balls[1].GetBall(); }
    ink::Node* GetLeftPosHead1() const { return Member("m_pLeftPosHead1"); }
    ink::Node* GetLeftPosHead2() const { return Member("m_pLeftPosHead2"); }
    ink::Node* GetFirstAidSoul() const;  // null while the aid area is empty
    ink::Menu* GetMenuClose() const { return m_pMenuClose.get(); }
    ink::ControlButton* GetLeftBtnToBattle() const;
    bool GC_TouchAidSoulRect(ink::Touch* touch) const;
    bool GC_TouchBattelSoulRect1(ink::Touch* touch) const;
    bool GC_TouchBattelSoulRect2(ink::Touch* touch) const;
    bool GC_TouchEndLeftMenuToBattleRect(ink::Touch* touch) const;
    bool GC_TouchEndTopMenuToAidRect(ink::Touch* touch) const;

  private:
    using Heads = std::vector<ink::Ref<MySoulTopSprite>>;

    static constexpr int kTapButtons = 15;
    static constexpr const char* kSoundUp = "sound/se_soul_up.mp3";
    static constexpr const char* kSoundDown = "sound/se_soul_down.mp3";

    void Initialization() override;

    // Requests and replies
    void RequestList();
    void RequestMove(const SoulPlace& to);  // of the held soul
    void TurnPage(int step);
    void CloseWithoutList();
    void OnMoved(const ServerReply& reply);
    void ShowPage(int page);
    void FillGrid(Heads& heads, const MarkerGrid& grid, const std::vector<MySoulInfo>& souls,
                  int places);

    // Taps
    void BindTapMenus();
    void OnMenuItemCloseClicked();
    bool TapHead(MySoulTopSprite* head, SoulPosition area, ink::Point point);
    void showConfigMenu(ink::Point point);
    void HideConfigMenu();
    void ReleaseHead();
    void ShowOpenChainBall(int ball);

    // The buttons of the tap menus
    void OnTapButton(void (CCSoulBallConfigLayer::*action)());  // null for those that only close
    void OnDetail();
    void OnToAid();
    void OnToStore();
    void OnDrop();
    void toBattle();
    void replaceBattleSoul();

    // Choosing a ball
    bool ChooseAmong(const std::function<bool(const SoulBall&)>& isOffered);  // false if none is
    void TapMarker(ink::Point point);
    void OnToBattleCancleClicked();
    void ShowCancelButton(bool shown);
    void resetGetReadyBattlePos();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    SoulBalls m_Balls;
    std::array<ink::Ref<ink::Sprite>, kBallCount> m_pBattleMarkers;
    MarkerGrid m_AidGrid;
    MarkerGrid m_StoreGrid;
    Heads m_pSupportSprites;
    Heads m_pStorageSprites;
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Menu> m_pMenuCornerClose{Bind(), "m_pMenuCornerClose"};
    ink::Bound<ink::Menu> m_pMenuPrevPage{Bind(), "m_pMenuPrevPage"};
    ink::Bound<ink::Menu> m_pMenuNextPage{Bind(), "m_pMenuNextPage"};
    ink::Bound<ink::Label> m_pPagesLabel{Bind(), "m_pPagesLabel"};
    ink::Bound<ink::Label> m_pCloseLabel{Bind(), "m_pCloseLabel"};
    ink::Bound<ink::Label> m_pDescription{Bind(), "m_pDescription"};
    ink::Bound<ink::ControlButton> m_pBtnToBattleCancle{Bind(), "m_pBtnToBattleCancle"};
    std::array<ink::Ref<ink::Sprite>, 3> m_pTapMenus;  // by SoulPosition
    std::array<ink::Ref<ink::ControlButton>, kTapButtons> m_pTapButtons;

    ink::Weak<MySoulTopSprite> m_pSelectedSprite;  // the head that was tapped last
    SoulPlace m_Held;                              // and its place
    bool m_ChoosingBall = false;
    int m_CurrentPage = 1;

    OneRequest<SoulRequest> m_Request{*this};
    SoulMove m_AskedMove;
    int m_AskedPage = 1;
};

}  // namespace ZR
