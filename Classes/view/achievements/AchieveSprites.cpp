/*
 * Builds the two kinds of picture on the achievements screen out of a background sprite and small
 * labels. The constructors do the work from the records handed in, so a change of data shows only
 * in newly made sprites. A tap on a row posts an event that asks for the definition's soul info.
 */
#include "Classes/view/achievements/AchieveSprites.h"

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/Screen.h"
#include "Classes/records/Find.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/widgets/RowText.h"

namespace ZR {

namespace {

constexpr ink::Point kMiddle{0.5f, 0.5f};
constexpr ink::Point kLowerLeft{0, 0};
constexpr ink::Color kDimmed{85, 85, 85};

ink::Ref<ink::Label> AddText(ink::Sprite& picture, const std::string& text, int fontSize,
                             ink::Point anchor, ink::Point place) {
    return AddRowText(picture, text, fontSize, place, ink::kBlack, anchor);
}

}  // namespace

AchieveTpyeSprite::AchieveTpyeSprite(int type, bool isChosen) : ink::Sprite(kPicture) {
    AddText(*this, Tools::GetAchieveTypeNameByDefID(type), 12, kMiddle, kMiddle);
    if (!isChosen) setColor(kDimmed);
}

AchieveSprite::AchieveSprite(const AchieveContentInfo& achievement,
                             const std::vector<AchieveContentMolecularInfo>& counters) {
    // An achievement finds its progress by condition type, so several rows may share one counter.
    // Without a counter the progress is 0.
    const auto* counter =
        FindBy(counters, &AchieveContentMolecularInfo::m_Type, achievement.m_ConditionType);
    const int count = counter ? counter->m_Value : 0;
    const int goal = achievement.m_ConditionValue;
    // Either the count or the status is enough. With a goal of 100, a count of 130 shows 100/100,
    // and so does a count of 0 with status 1; the stamp below needs the status.
    const bool isReached = count >= goal || achievement.m_Status == 1;
    setPicture(isReached ? kReachedPicture : "chengjiu3.png");

    const auto text = [&](int column) {
        return Tools::GetAchieveContentByDefID(achievement.m_AchievementDefId, column);
    };
    AddText(*this, text(0), 12, kMiddle, {0.16f, 0.5f});
    AddText(*this, text(1), 10, kLowerLeft, {0.3f, 2 / 3.0f});
    AddText(*this, text(2), 10, kLowerLeft, {0.3f, 0.25f})->setColor(ink::kWhite);
    AddText(*this, std::to_string(isReached ? goal : count) + "/" + std::to_string(goal), 10,
            kLowerLeft, {0.8f, 2 / 3.0f});
    if (achievement.m_Status != 1) return;
    const auto stamp = ink::Sprite::create("yilingqu.png");
    stamp->setAnchor({0, 0.5f});
    Tools::AddAt(*this, stamp, {0.15f, 0.3f});
}

ink::Rect AchieveSprite::GetCollisionRect() const {
    // The box is relative to the parent, so adding the parent's position lifts it one level up.
    ink::Rect rect = boundingBox();
    if (parent()) rect.origin = rect.origin + parent()->position();
    return rect;
}

void AchieveSprite::CallMenuBack() {
    PlayClick();
    Post(EVENT_SHOW_SOUL_INFO_LAYER, 1, SOUL_INFO_OF_DEFINITION);
}

}  // namespace ZR
