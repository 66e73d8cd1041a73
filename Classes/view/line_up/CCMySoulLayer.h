#pragma once

#include <array>
#include <string>
#include <vector>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/view/line_up/DragBoard.h"
#include "Classes/widgets/MarkerGrid.h"

namespace ZR {

class ServerReply;

// CCMySoulLayer is the manor's tab of the player's souls: the balls, the aid area and a page of the
// storehouse. Heads are dragged onto each other and change places at once; a move that the server
// refuses is taken back. A tap opens the soul's details.
class CCMySoulLayer : public Screen {
  public:
    CCMySoulLayer();

    void UpdateJuXianZhuangWuHunInfo(const std::string& text);

    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    void ccTouchCancelled(ink::Touch* touch) override;

  private:
    // A caption and the value beside it.
    struct Figure {
        ink::Ref<ink::Label> caption;
        ink::Ref<ink::Label> value;
    };
    enum FigureId { COUNT, ATTACK, DEFENSE, CRIT, DODGE, BLOCK, AID, FIGURES };

    void Initialization() override;

    void TurnPage(int step);
    void RequestPage(int page);
    void OnFailure(SoulRequest asked, const ServerReply& reply);
    void OnMoved(const ink::Json& data);

    void UpdateLayer();
    void ShowFigures();
    void ShowPageNumber(int page);
    void initTopPosition();
    void drawRightBlock();
    void FillGrid(SoulPosition area, ink::Node& parent, const MarkerGrid& grid,
                  const std::vector<MySoulInfo>& souls, int places);
    void UpdateTurnPage();

    bool MayPick(const DragBoard::Place& place);
    bool MayDrop(const DragBoard::Place& picked, const DragBoard::Place& target);
    bool Drop(DragBoard::Place& picked, DragBoard::Place& target);

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    std::array<Figure, FIGURES> m_Figures;
    std::array<ink::Ref<ink::Sprite>, kBallCount> m_pBalls;
    std::array<ink::Ref<ink::Sprite>, kBallCount> m_pChains;  // the first ball has none
    MarkerGrid m_AidGrid;
    MarkerGrid m_StoreGrid;  // in the block
    ink::Bound<ink::Sprite> m_pRightBar{Bind(), "m_pRightBar"};
    ink::Ref<ink::Sprite> m_pRightBlock;
    ink::Bound<ink::Label> m_pPageNumber{Bind(), "m_pPageNumber"};
    int m_PageId = 1;

    DragBoard m_Board;
    DragBoard::Place* m_pPicked = nullptr;
    bool m_IsTap = true;

    OneRequest<SoulRequest> m_Request{*this};
    int m_AskedPage = 1;
    SoulMove m_AskedMove;
    std::array<DragBoard::Place*, 2> m_pExchanged{};  // by that move
};

}  // namespace ZR
