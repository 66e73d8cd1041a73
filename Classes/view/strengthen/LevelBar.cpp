#include "Classes/view/strengthen/LevelBar.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr float kFillTime = 1;
constexpr float kLongestPlay = 8;  // of a gain, with the glide that ends it
constexpr float kFull = 100;
constexpr int kLongestClimb = 50;  // nothing has more levels

}  // namespace

LevelBar::LevelBar(ink::Bindings& names, DigitPlace digitPlace) : m_DigitPlace(digitPlace) {
    names.member("m_pGradeSprite", m_pGradeSprite);
    names.member("m_pGradeSpriteBg", m_pGradeSpriteBg);
}

void LevelBar::Initialization() {
    m_pBar = Tools::AddProgressBar(*m_pGradeSprite, 0);
    // The layouts shorten it, so that it ends before the digits.
    m_pBar->setScaleX(m_pGradeSprite->scaleX());

    m_pDigits = Tools::CreateDigits("0", "shuzi-qh.png", {10, 15});
    m_pDigits->setAnchor({0.5f, 0.5f});
    m_pDigits->setPosition(m_pBar->position() + m_DigitPlace(m_pGradeSprite->contentSize()));
    m_pBar->parent()->addChild(m_pDigits);
    HideLevel();
}

void LevelBar::SetVisible(bool visible) {
    m_pGradeSpriteBg->setVisible(visible);
    m_pBar->setVisible(visible);
}

void LevelBar::ShowLevel(int level) {
    m_pDigits->setText(std::to_string(level));
    m_pDigits->setVisible(true);
}

void LevelBar::HideLevel() {
    m_pDigits->setVisible(false);
}

void LevelBar::SetShare(float share) {
    m_pBar->stopAllActions();
    m_pBar->setPercentage(share * kFull);
}

void LevelBar::Glide(float share, std::function<void()> done) {
    m_pBar->stopAllActions();
    m_pBar->runAction(ink::sequence({ink::progressTo(kFillTime, share * kFull),
                                     done ? ink::call({m_pBar.get(), done}) : nullptr}));
}

void LevelBar::Climb(int from, int to, const std::function<void(int level)>& reached) {
    const float time = std::min(kFillTime, (kLongestPlay - kFillTime) / float(to - from));
    std::vector<ink::ActionRef> steps;
    for (int level = from; level != to;) {
        const auto step = [this, reached, level = ++level] {
            Pulse(level);
            reached(level);
        };
        steps.push_back(ink::progressTo(time, kFull));
        steps.push_back(ink::call({m_pBar.get(), step}));
    }
    m_pBar->stopAllActions();
    m_pBar->runAction(ink::sequence(steps));
}

bool LevelBar::CanClimb(int from, int to) {
    return from >= 0 && to > from && to - from <= kLongestClimb;
}

void LevelBar::Pulse(int level) {
    ShowLevel(level);
    m_pDigits->runAction(ink::sequence({ink::scaleTo(0.1f, 1.5f), ink::scaleTo(0.1f, 1)}));
    m_pBar->setPercentage(0);
}

}  // namespace ZR
