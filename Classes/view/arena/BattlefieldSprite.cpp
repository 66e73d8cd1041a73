#include "Classes/view/arena/BattlefieldSprite.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/widgets/LabelLine.h"
#include "engine/menu.h"

namespace ZR {

namespace {

constexpr int kMinute = 60;
constexpr int kHour = 60 * kMinute;
constexpr int kDay = 24 * kHour;
constexpr int kMayBeAvenged = 1;
constexpr ink::Color kGreen{0, 255, 0};

// What stands before and behind the opponent's name.
struct Wording {
    const char* before;
    const char* behind;
    ink::Color color;
    bool hasPoints;
};

// By type, from 1.
constexpr std::array<Wording, 5> kWordings{{
    {"", "成功的战胜了你。", ink::kRed, false},
    {"", "挑战你但被你击败。", kGreen, false},
    {"你挑战", "成功，获得", kGreen, true},
    {"你挑战", "失败，获得", ink::kRed, true},
    {"你成功的对", "进行了复仇，获得", kGreen, true},
}};

struct Age {
    long long count;
    std::string unit;
};

Age GetAge(long long seconds) {
    if (seconds <= kHour) return {std::max(1LL, seconds / kMinute), "分钟前："};
    if (seconds <= kDay) return {seconds / kHour, "小时前："};
    return {seconds / kDay, "天前："};
}

}  // namespace

bool BattlefieldSprite::CanTell(int type) {
    return type >= 1 && type <= std::ssize(kWordings);
}

BattlefieldSprite::BattlefieldSprite(const BattlefieldInfo& entry, long long now,
                                     ink::Callback<ink::Node*> revenge)
    : ink::Sprite(kPicture) {
    const Wording& wording = kWordings.at(entry.m_Type - 1);
    const Age age = GetAge(now - std::atoll(entry.m_CreateTime.c_str()));
    const auto count = Tools::CreateLabel(std::to_string(age.count), 12);
    count->setAnchor({0, 0.5f});
    Tools::AddAt(*this, count, {0.03f, 0.5f});

    LabelLine line(*count);
    line.Add(age.unit + wording.before, wording.color);
    line.Add(entry.m_Name);
    line.Add(wording.behind, wording.color);
    if (wording.hasPoints) {
        line.Add(std::to_string(entry.m_Point));
        line.Add("积分", wording.color);
    }

    if (entry.m_Status != kMayBeAvenged) return;
    const auto item =
        ink::MenuItemImage::create("fc_normal.png", "fc_selected.png", std::move(revenge));
    item->setPosition(contentSize().at({0.882f, 0.525f}));
    const auto menu = ink::Menu::create({item});
    menu->setPosition({0, 0});
    addChild(menu);
}

}  // namespace ZR
