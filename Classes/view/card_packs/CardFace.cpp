#include "Classes/view/card_packs/CardFace.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/widgets/WeaponCard.h"
#include "engine/action.h"
#include "engine/label.h"
#include "engine/particles.h"

namespace ZR {

namespace {

constexpr int kRareStars = 4;

std::string GetEquipPreName(int stars) {
    constexpr const char* prefixes[] = {"苍", "真", "玄", "神"};
    return stars >= 2 && stars <= kMostStars ? prefixes[stars - 2] : "";
}

ink::Label& Write(ink::Sprite& card, const std::string& text, ink::Point place) {
    const auto label = ink::Label::create(text, Tools::kUsualFont, Tools::GetFontSize(18));
    label->setColor(ink::kBlack);
    Tools::AddAt(card, label, place);
    return *label;
}

void AddShine(ink::Sprite& card, int stars) {
    if (stars != kRareStars && stars != kMostStars) return;
    const auto halo = ink::Sprite::create("ui-card-halo" + std::to_string(stars) + ".png");
    halo->runAction(
        ink::repeatForever(ink::sequence({ink::fadeTo(0.6f, 150), ink::fadeTo(0.6f, 255)})));
    Tools::AddAt(card, halo, {0.5f, 0.5f}, -1);
    if (stars != kMostStars) return;
    Tools::AddAt(card, ink::Sprite::create("ui-card-divine.png"), {0.5f, 0.5f});
    const auto glitter = ink::ParticleSystem::create("CardGlitter.plist");
    glitter->settings.placing = ink::ParticleSystem::Placing::Grouped;
    Tools::AddAt(card, glitter, {0.5f, 0.5f});  // under the texts, which it would outshine
}

}  // namespace

void ShowCardFace(ink::Sprite& card, const CardData& drawn) {
    const int weapon = drawn.m_SoulEquipmentDefId;
    card.removeAllChildren();
    AddShine(card, drawn.m_Stars);
    Tools::AddAt(card, ink::Sprite::create(Tools::GetEquipmentCardImageNameByDefID(weapon)),
                 {0.5f, 0.5f});
    // The stars would be lost among the picture's clouds.
    Tools::AddAt(card, ink::Sprite::create("ui-card-stars.png"), {0.51f, 0.15f});
    DressWeaponCard(card, drawn.m_Stars, "ui-card-slips.png");

    Write(card,
          GetEquipPreName(drawn.m_Stars) +
              Tools::GetEquipmentNameByKey(Tools::GetEquipmentNameKeyByDefID(weapon)),
          {0.5f, 0.93f});
    const ink::Size size = card.contentSize();
    ink::Label& bearer =
        Write(card, Tools::GetWuhunNameByKey(Tools::GetWuhunNameKeyByDefID(weapon)), {0.1f, 0.5f});
    bearer.setDimensions({0.1f * size.width, size.height});  // one sign a line
    bearer.setVerticalAlignment(ink::VAlign::Center);
    Write(card, std::to_string(drawn.m_Attack), {0.37f, 0.06f}).setAnchor({0, 0.5f});
    Write(card, std::to_string(drawn.m_Defense), {0.75f, 0.06f}).setAnchor({0, 0.5f});

    const float star = Tools::GetPictureSize("xing.png").width;
    AddGradeStars(card, drawn.m_Stars, size.at({0.93f, 0.15f}) - ink::Point{star / 2, 0},
                  1.5f * Tools::GetFontScalRate());
}

void ShowCardResources(ink::Sprite& card, const CardData& drawn) {
    card.removeAllChildren();
    card.setPicture("bg_card.png");
    const auto write = [&](const char* caption, int amount, float y) {
        Write(card, caption + std::to_string(amount), {0.05f, y}).setAnchor({0, 0.5f});
    };
    write("金钱:", drawn.m_Money, 0.3f);
    write("木材:", drawn.m_Wood, 0.2f);
    write("矿石:", drawn.m_Mineral, 0.1f);
}

void ShowCardBack(ink::Sprite& card) {
    card.removeAllChildren();
    card.setPicture("ui-card-back.png");
}

}  // namespace ZR
