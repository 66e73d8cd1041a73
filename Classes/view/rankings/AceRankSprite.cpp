/*
 * Builds one row of a ranking: place, name, caption, score and two buttons on the row's picture.
 * CreateAceRankSprite makes the row first and hands it to the helpers, which place their parts by
 * shares of its size, so the layout follows the picture. No state is kept between calls.
 */
#include "Classes/view/rankings/AceRankSprite.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/kernel/Post.h"
#include "Classes/widgets/RowText.h"
#include "engine/menu.h"

namespace ZR {

namespace {

constexpr int kLastPlaceOfHonour = 3;
constexpr int kPlaceSize = 28;
constexpr int kTextSize = 12;

void AddPlace(ink::Sprite& row, int ranking) {
    const std::string text = std::to_string(ranking);
    // Places up to and including 3 are drawn with picture digits; from 4 on, plain text is used.
    // The text is centred on its point, while the digits start at theirs, hence the two different
    // positions.
    if (ranking > kLastPlaceOfHonour) {
        AddRowText(row, text, kPlaceSize, {0.067f, 0.165f})->setAnchor({0.5f, 0});
        return;
    }
    const auto digits = Tools::CreateDigits(text, "phshuzi.png", {kPlaceSize, kPlaceSize});
    digits->setAnchor({0, 0});
    Tools::AddAt(row, digits, {0.03f, 0.165f});
}

ink::Ref<ink::MenuItem> CreateDisabledItem(const std::string& picture,
                                           ink::Callback<ink::Node*> action = {}) {
    auto item = ink::MenuItemImage::create(picture + "_normal.png", picture + "_selected.png",
                                           picture + "_disabled.png", std::move(action));
    // Disabled from the start, so an action passed in cannot run unless the item is enabled later.
    item->setEnabled(false);
    return item;
}

void AddButtons(ink::Sprite& row) {
    const ink::Size size = row.contentSize();
    const auto addFriend =
        CreateDisabledItem("jhy", {&row, [] { Post(EVENT_SHOW_RANK_PROMPT_LAYER, 0, 0); }});
    addFriend->setPosition(size.at({0.72f, 0.456f}));
    const auto whisper = CreateDisabledItem("sl");
    // Stands to the right of the first button, by that button's width and a gap taken from the
    // row's height. In a row of 400 by 100 with a button 50 wide, x is 280 + 50 + 22 = 352.
    whisper->setPosition(0.7f * size.width + addFriend->contentSize().width + 0.22f * size.height,
                         size.height / 2);
    const auto menu = ink::Menu::create({addFriend, whisper});
    // With the menu at the origin, the positions worked out from the row's size hold for the items
    // as they are.
    menu->setPosition(0, 0);
    row.addChild(menu);
}

}  // namespace

ink::Ref<ink::Sprite> CreateAceRankSprite(const AceRankPlayerInfo& player,
                                          const ScoreCaption& caption) {
    auto row = ink::Sprite::create(kRankRowPicture);
    AddPlace(*row, player.m_Ranking);
    AddRowText(*row, player.m_Name, kTextSize, {0.15f, 0.72f});
    AddRowText(*row, caption.text, kTextSize, {0.15f, 0.25f}, ink::kYellow);
    // Captions differ in length, so each says where its figure begins.
    AddRowText(*row, std::to_string(player.m_Score), kTextSize, {caption.figureAt, 0.25f});
    AddButtons(*row);
    return row;
}

}  // namespace ZR
