#pragma once

#include <optional>
#include <string>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/view/formation/FormationBoard.h"
#include "Classes/view/formation/StatueDetail.h"
#include "Classes/widgets/PromptHosts.h"
#include "engine/control_button.h"
#include "engine/menu.h"

namespace ZR {

// CCPushStoneLayer is the formation screen, opened from the town wall: the player lays out statues
// on the defence ground and clears its weeds. Nothing is dragged. A tap selects a statue and opens
// the function panel beside it, a button there chooses what to do, and a second tap names the
// target. Closing hands the formation back to the home city.
class CCPushStoneLayer : public Screen, public WeedHost {
  public:
    CCPushStoneLayer();

    void UpdatePushStoneInfo(const std::string& text);
    void OnWeedCleared(int cell) override { m_Board.ClearWeed(cell); }

    void onExit() override;
    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;

    // For the guide, which also hands it touches.
    ink::Sprite* GetStoneBg() const { return m_Board.GetStoneBg(); }
    ink::Sprite* GetRightBar() const { return m_Board.GetRightBar(); }
    ink::ControlButton* GetControlButtonAdd() const { return m_pControlButtonAdd.get(); }
    ink::ControlButton* GetControlButtonReturn() const { return m_pControlButtonReturn.get(); }
    ink::Rect GetLeftChooseRect() const;  // on the ground, of what the last touch began on
    // The statue that the guide sets down and the cell for it, if store and ground have them.
    std::optional<ink::Rect> GetGuidedStatueRect() const;
    std::optional<ink::Rect> GetGuidedCellRect() const;
    bool GC_TouchEndControlButtonAddRect(const ink::Touch* touch) const;
    bool GC_TouchEndStone1Rect(const ink::Touch* touch) const;

    const FormationBoard& GetBoard() const { return m_Board; }

  private:
    using Place = Formation::Place;

    enum Request {
        PUSH_STONE_REQ_INFO,
        PUSH_STONE_REQ_DETAIL,
        PUSH_STONE_REQ_ADD,
        PUSH_STONE_REQ_MOVE,
        PUSH_STONE_REQ_UNDER,
        PUSH_STONE_REQ_PAGE,
        PUSH_STONE_REQ_DISCARD,
    };
    // What the next tap on the ground does with the selected statue.
    enum Mode {
        PUSH_STONE_MODE_NONE,
        PUSH_STONE_MODE_ADD,      // a stored one goes to a free cell
        PUSH_STONE_MODE_REPLACE,  // it changes places with one on the ground
    };
    // What a touch began on. It counts when the touch ends in the same rectangle.
    struct Aim {
        Place place;
        ink::Rect rect;
    };

    void BindButtons();

    // --- Set-up and the server, CCPushStoneLayer.cpp --------------------------------------------
    void Initialization() override;
    bool RequestForSelected(Request kind, Act act);
    bool RequestDrop(Place target);
    void TurnPage(int step);
    void RequestPage(int page);
    void TakeData(Request asked, const ink::Json& data);
    void ShowPageNumber();
    void BattleStontMoveToHelpBlock();
    void RemoveStone();
    void OpenDetail(const ink::Json& data);
    void CloseDetail();
    void CoverButtons(bool isCovered);
    void OnMenuItemGoToStrong();
    void Close();

    // --- Taps and the function panel, FormationEditing.cpp --------------------------------------
    std::optional<Aim> FindAim(ink::Point touch) const;
    std::optional<Aim> FindGuidedAim(ink::Point touch) const;
    void removeWeed(int cell);
    const Formation::Statue& GetSelected() const;
    void Select(Place place);
    void PlaceFunctionPanel(Place place);
    void BeginMode(Mode mode);
    void Drop(Place target);
    void resetStoneAndPosition();
    void onControlButtonView();
    void onControlButtonDiscard();

    FormationBoard m_Board{Bind()};
    StatueDetail m_Detail{Bind()};
    OneRequest<Request> m_Request{*this};

    Mode m_OperateType = PUSH_STONE_MODE_NONE;
    std::optional<Aim> m_Aim;
    std::optional<Place> m_Selected;
    Place m_DropSource;  // of the last drop
    Place m_DropTarget;
    int m_StoneFighterDefId = -1;  // of the statue whose details were asked for
    int m_PageId = 1;              // shown
    int m_AskedPageId = 1;

    ink::Bound<ink::ColorLayer> m_pBlackBg{Bind(), "m_pBlackBg"};
    ink::Bound<ink::Label> m_pOutLabel{Bind(), "m_pOutLabel"};
    ink::Bound<ink::Label> m_pPageNumber{Bind(), "m_pPageNumber"};
    ink::Bound<ink::Menu> m_pPageMenu{Bind(), "m_pPageMenu"};
    ink::Bound<ink::MenuItem> m_pTurnLeftItem{Bind(), "m_pTurnLeftItem"};
    ink::Bound<ink::MenuItem> m_pTurnRightItem{Bind(), "m_pTurnRightItem"};
    ink::Bound<ink::Menu> m_pCloseMenu{Bind(), "m_pCloseMenu"};
    ink::Bound<ink::Menu> m_pCloseDetailMenu{Bind(), "m_pCloseDetailMenu"};
    ink::Bound<ink::Menu> m_pCancelMenu{Bind(), "m_pCancelMenu"};
    ink::Bound<ink::MenuItem> m_pCancelItem{Bind(), "m_pCancelItem"};  // leaves a mode
    ink::Bound<ink::ControlButton> m_pControlButtonReturn{Bind(), "m_pControlButtonReturn"};

    ink::Bound<ink::Sprite> m_pFunctionSpriteBg{Bind(), "m_pFunctionSpriteBg"};
    ink::Bound<ink::ControlButton> m_pControlButtonAdd{Bind(), "m_pControlButtonAdd"};
    ink::Bound<ink::ControlButton> m_pControlButtonUnder{Bind(), "m_pControlButtonUnder"};
    ink::Bound<ink::ControlButton> m_pControlButtonReplace{Bind(), "m_pControlButtonReplace"};
    ink::Bound<ink::ControlButton> m_pControlButtonView{Bind(), "m_pControlButtonView"};
    ink::Bound<ink::ControlButton> m_pControlButtonDisCard{Bind(), "m_pControlButtonDisCard"};
    ink::Bound<ink::ControlButton> m_pControlButtonClose{Bind(), "m_pControlButtonClose"};
};

inline constexpr const char* kStoneUpSound = "sound/se_stone_up.mp3";
inline constexpr const char* kStoneDownSound = "sound/se_stone_down.mp3";

}  // namespace ZR
