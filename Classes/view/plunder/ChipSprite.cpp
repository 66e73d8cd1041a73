/*
 * Builds one row from a holder's record: texts and a button are placed by fractions of the
 * background picture's size, and the row is handed to the caller, who positions it. A tap on the
 * button runs the caller's callback.
 */
#include "Classes/view/plunder/ChipSprite.h"

#include "Classes/Common/SpriteTools.h"
#include "Classes/widgets/RowText.h"
#include "engine/menu.h"

namespace ZR {

ink::Ref<ink::Sprite> CreateChipSprite(const ChipSnatchInfo& holder, ink::Callback<> snatch) {
    constexpr ink::Point kButtonPlace{0.8f, 0.5f};
    auto row = ink::Sprite::create("qdsp1.png");
    AddRowText(*row, holder.m_Name, 10, {0.1f, 0.7f});
    AddRowText(*row, std::to_string(holder.m_Level) + "级", 10, {0.1f, 0.3f}, ink::kYellow);
    AddRowText(*row, "攻击力：", 12, {0.35f, 0.5f}, ink::kBlack);
    AddRowText(*row, std::to_string(holder.m_AttackMin) + "~" + std::to_string(holder.m_AttackMax),
               10, {0.5f, 0.5f}, ink::kRed);

    const auto menu = ink::Menu::create({ink::MenuItemImage::create(
        "btn_1_normal.png", "btn_1_selected.png", {snatch.owner(), [snatch] { snatch(); }})});
    Tools::AddAt(*row, menu, kButtonPlace);
    // Shares the button's place and follows it, so the caption lies on the button's picture; move
    // both through kButtonPlace.
    AddRowText(*row, "抢夺", 10, kButtonPlace, ink::kBlack, {0.5f, 0.5f});
    return row;
}

}  // namespace ZR
