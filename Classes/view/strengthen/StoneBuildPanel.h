#pragma once

#include <array>

#include "Classes/records/StoneStorage.h"
#include "Classes/view/strengthen/BuildSprites.h"
#include "Classes/view/strengthen/StorePanel.h"
#include "Classes/widgets/ListView.h"

namespace ZR {

// StoneBuildPanel builds a statue of the kind chosen in its strip from one of each of its five
// pieces; the store beside it shows the last page, where the new one comes. A tap on a piece leads
// to the players from whom it can be snatched.
class StoneBuildPanel : public StorePanel {
  public:
    struct Rules {
        ink::Point (*statuePlace)(ink::Size panel) = [](ink::Size panel) {
            return panel.at({0.25f, 0.63f});
        };
        bool tellsShortage = true;
        bool showsZero = false;  // on a piece that has been used up
        Analytics analytics = {"石像打造事件触发"};
    };

    StoneBuildPanel(PanelHost& host, PagedGrid& grid, const Rules& rules);

    void Open(int ball) override;
    bool ccTouchBegan(ink::Touch* touch) override;

  private:
    bool ReadFirstPage(const ink::Json& data) override;
    std::optional<Page> ReadPage(const ink::Json& data) override;
    bool ReadChosenKind(const ink::Json& data);
    void ShowPieces();
    void ShowBuilt();

    void AddStrip();
    void RemovePieces();
    void OnKindTapped(int index);
    void OnPieceTapped(int index);
    void OnMenuItemStoneBuild();

    const Rules m_Rules;
    ink::Bound<ink::Sprite> m_pDownBox{m_Host.Bind(), "m_pDownBox"};
    ink::Bound<ink::Node> m_pStoneCreateMenu{m_Host.Bind(), "m_pStoneCreateMenu"};
    std::array<ink::Ref<ink::Sprite>, kPiecesPerStatue> m_PiecePlaces;
    std::vector<ink::Ref<StonePieceSprite>> m_Pieces;
    ink::Ref<ListView> m_pStrip;
    ink::Ref<ink::Sprite> m_pLeftStone;  // null until the first reply

    int m_StoneFighterDefId = 1;
};

}  // namespace ZR
