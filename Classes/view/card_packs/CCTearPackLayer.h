#pragma once

#include <array>
#include <string>
#include <vector>

#include "Classes/dispatch/OneRequest.h"
#include "Classes/view/card_packs/CardSpread.h"
#include "Classes/view/card_packs/PackTear.h"
#include "Classes/widgets/Carousel.h"
#include "engine/control_button.h"
#include "engine/json.h"
#include "engine/menu.h"

namespace ZR {

// CCTearPackLayer sells and opens the packs of weapon cards: silver, gold and platinum, on a
// carousel. A tap takes the front one, a swipe tears it (PackTear), the server draws three weapons,
// and the player spreads them out (CardSpread). The bottom bar and the activity bar open it.
class CCTearPackLayer : public Screen {
  public:
    static constexpr int kKinds = PackTear::kKinds;

    CCTearPackLayer();

    // --- Stock and buying, CCTearPackLayer.cpp --------------------------------------------------
    void UpdateTearPackInfo(const std::string& text);
    void UpdatePlayer();
    void UpdatePackInfo();

    // --- The steps of an opening, PackOpening.cpp -----------------------------------------------
    bool ccTouchBegan(ink::Touch* touch) override;
    void ccTouchMoved(ink::Touch* touch) override;
    void ccTouchEnded(ink::Touch* touch) override;
    bool IsInHand() const override { return m_Step != Step::Choosing; }

    bool GC_SelectPack1TouchBegin(const ink::Touch* touch) const;
    void GC_SelectPack1TouchEnd() { SelectPack(); }
    bool GC_TouchEndControlButtonOkRect(const ink::Touch* touch) const;

  private:
    enum class Request { Info, Open, BuyOne, BuyTen };
    enum class Step {
        Choosing,   // the carousel turns, and packs can be bought
        Tearing,    // along the arrow
        Torn,       // the cards are asked for; a refused pack is whole again
        Revealing,  // the halves fly off, the cards gather
        Spreading,  // until the last card rests
        Shown,      // until OK
    };

    void Initialization() override;
    static std::string GetMetalName(int pack);

    void RequestTearPackInfo(Request kind);
    void ReadPackInfo(const ink::Json& data);
    void ReadPurchase(const ink::Json& data);
    void ReadCards(const ink::Json& data);
    void UpdateLoginPrizeInfo();
    void UpdateBuyInfo();
    void ShowBuyOneCardView(const PacketData& pack);
    void OnMenuItemClose();

    void UpdateNextStepTip(Step step);
    void SelectPack();
    void BeginTear();
    void RevealCards(std::vector<CardData> drawn);
    void OnControlButtonOK();
    void ResetTearPack();

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    std::array<ink::Ref<ink::Label>, 1 + kKinds> m_RewardTipLables;
    ink::Bound<ink::Label> m_pOwnGoldLable{Bind(), "m_pOwnGoldLable"};
    ink::Bound<ink::Label> m_pBuyTipLable1{Bind(), "m_pBuyTipLable1"};
    ink::Bound<ink::Label> m_pBuyTipLable2{Bind(), "m_pBuyTipLable2"};
    ink::Bound<ink::Label> m_pOperateTipLable{Bind(), "m_pOperateTipLable"};
    ink::Bound<ink::ControlButton> m_pControlButtonBuy1{Bind(), "m_pControlButtonBuy1"};
    ink::Bound<ink::ControlButton> m_pControlButtonBuy2{Bind(), "m_pControlButtonBuy2"};
    ink::Bound<ink::ControlButton> m_pControlButtonOK{Bind(), "m_pControlButtonOK"};
    // These and the two lists of records run from silver to platinum.
    std::array<ink::Ref<ink::Sprite>, kKinds> m_Packs;
    std::array<ink::Ref<ink::Label>, kKinds> m_PackTipLables;
    ink::Ref<Carousel> m_pCarousel;
    const ink::Ref<PackTear> m_pTear = ink::make<PackTear>(Bind());
    const ink::Ref<CardSpread> m_pCards = ink::make<CardSpread>(Bind());

    std::vector<PacketData> m_PacketDataVec;
    std::vector<VipCardPackReward> m_VipCardPackRewards;
    OneRequest<Request> m_Request{*this};
    int m_ShownVipLevel = 0;
    int m_AskedPack = 0;  // the carousel may turn on while a request is under way

    Step m_Step = Step::Choosing;
    ink::Rect m_FrontRect;        // in the panel
    bool m_IsTouchSpent = false;  // on a button, or on a pack that has been refused
    bool m_IsTap = false;  // no drag, and the carousel rests: only so a pack is bought or taken
};

}  // namespace ZR
