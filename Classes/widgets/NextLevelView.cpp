#include "Classes/widgets/NextLevelView.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/records/Buildings.h"
#include "Classes/widgets/PriceLabel.h"

namespace ZR {

namespace {

constexpr ink::Color kShadow{110, 110, 110};  // over what isn't built yet
constexpr ink::Color kPraise{0xf3, 0xd4, 0x8a};

}  // namespace

NextLevelView::NextLevelView(ink::Bindings& names, const Members& members, std::string pictures)
    : m_Pictures(std::move(pictures)) {
    names.member(members.picture, m_pPicture);
    names.member(members.money, m_Costs[0]);
    names.member(members.wood, m_Costs[1]);
    names.member(members.mineral, m_Costs[2]);
}

void NextLevelView::Initialization(ink::Node& panel, ink::Point praisePlace) {
    m_pPicture->setColor(kShadow);
    for (const auto& cost : m_Costs) {
        cost->setVisible(false);
    }

    m_pPraise = ink::Label::create("恭喜你已满级!", Tools::kUsualFont, Tools::GetFontSize(24));
    m_pPraise->setColor(kPraise);
    m_pPraise->setPosition(praisePlace);
    m_pPraise->setVisible(false);
    panel.addChild(m_pPraise);
    const auto ribbon = ink::Sprite::create("manji.png");
    Tools::AddAt(*m_pPraise, ribbon, {0.5f, 0.5f}, -1);
}

void NextLevelView::Show(int level, bool isHighest) {
    m_pPicture->setPicture(m_Pictures + std::to_string(PictureForLevel(level + 1)) + ".png");
    m_pPicture->setVisible(!isHighest);
    for (const auto& cost : m_Costs)
        cost->setVisible(!isHighest);
    m_pPraise->setVisible(isHighest);
}

void NextLevelView::ShowCosts(int money, int wood, int mineral) {
    ShowPrice(*m_Costs[0], &PlayerData::m_Money, money);
    ShowPrice(*m_Costs[1], &PlayerData::m_Wood, wood);
    ShowPrice(*m_Costs[2], &PlayerData::m_Mineral, mineral);
}

ink::Ref<ink::DigitLabel> AddLevelDigits(ink::Node& panel, const ink::Node& marker) {
    ink::Ref<ink::DigitLabel> digits = Tools::CreateDigits("0", "shuzi-qh.png", {10, 15});
    digits->setAnchor({0, 0.5f});
    digits->setPosition(marker.position());
    panel.addChild(digits);
    return digits;
}

}  // namespace ZR
