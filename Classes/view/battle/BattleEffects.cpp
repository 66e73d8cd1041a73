/*
 * Adds particles, shakes and word badges to the nodes of a battle. A ball's fire is found again by
 * its tag, so lighting it and putting it out need no handle kept between the calls. Badges start
 * large and shrink to normal size; the combo badge is held in a member for each side, so that
 * later blows count it up instead of adding another.
 */
#include "Classes/view/battle/BattleEffects.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "engine/action.h"
#include "engine/director.h"
#include "engine/particles.h"
#include "engine/random.h"
#include "engine/sprite.h"

namespace ZR {

namespace {

constexpr int TAG_BALL_PARTICLE = 919;

// Brings the node from the given scale to 1, then runs the further actions. Old actions are
// stopped first, so a badge that is struck again midway starts over instead of being scaled by two
// actions at once.
void Pop(ink::Node& node, float scale, float seconds, std::vector<ink::ActionRef> then = {}) {
    then.insert(then.begin(), ink::scaleTo(seconds, 1));
    node.stopAllActions();
    node.setScale(scale);
    node.runAction(ink::sequence(std::move(then)));
}

}  // namespace

void LightBallFire(ink::Node& ball) {
    // A fire that is there already is restarted with the colour it has; chance picks a colour for
    // a new fire only.
    if (auto* fire = dynamic_cast<ink::ParticleSystem*>(ball.childByTag(TAG_BALL_PARTICLE)))
        return fire->restart();
    constexpr float full = 200.f / 255;
    constexpr ink::ParticleSystem::Tone colours[] = {{full, 0, 0}, {0, full, 0}, {0, 0, full}};
    ink::ParticleSystem& fire = Tools::AddParticles(
        ball, "ps_fire.plist", ball.contentSize().at({0.5f, 0.5f}), 0, TAG_BALL_PARTICLE);
    fire.setScale(Tools::GetFontScalRate());
    fire.settings.placing = ink::ParticleSystem::Placing::Free;
    fire.settings.startTone = colours[ink::randomInt(0, 2)];
    fire.settings.startToneVariance = {0, 0, 0, 0};
    fire.settings.endTone = {full, full / 2, 0, 0};
}

void PutOutBallFire(ink::Node& ball) {
    ball.removeChildByTag(TAG_BALL_PARTICLE);
}

void AddArrowFire(ink::Node& arrow) {
    Tools::AddParticles(arrow, "arrowFire.plist", arrow.contentSize().at({0.36f, 0.65f}), 101)
        .setScale(Tools::GetFontScalRate() / 2);
}

void EffectHitWithPosition(ink::Node& field, ink::Point place) {
    Tools::AddParticles(field, "BallHitParticle.plist", place);
}

void EffectExplodeWithPosition(ink::Node& field, ink::Point place) {
    ink::ParticleSystem& shards =
        Tools::AddParticles(field, ink::ParticleSystem::explosion(), place);
    shards.setTexture(ink::TextureCache::instance().load("ball_1.png"));
    shards.settings.additive = true;
    shards.settings.life = {0.05f, 0.8f};
}

void EffectExplodeForCollisionWithPosition(ink::Node& field, ink::Point place) {
    Tools::AddParticles(field, "ps_collision.plist", place);
}

void EffectBgShake(ink::Node& field) {
    // The steps add up to zero on both axes, so the field ends where it began, after 0.2 seconds.
    field.runAction(ink::sequence({ink::moveBy(0.02f, {0, 1}), ink::moveBy(0.02f, {-1, 0}),
                                   ink::moveBy(0.04f, {0, -2}), ink::moveBy(0.04f, {2, 0}),
                                   ink::moveBy(0.04f, {0, 2}), ink::moveBy(0.02f, {-1, 0}),
                                   ink::moveBy(0.02f, {0, -1})}));
}

void SquashLauncher(ink::Node& launcher, bool isLastBall) {
    // Tall and narrow, then low and wide, then back to scale 1. The removal stands last in the
    // sequence, so the launcher finishes its squash before it goes.
    launcher.runAction(ink::sequence(
        {ink::easeBounceInOut(ink::sequence({ink::easeBounceIn(ink::scaleTo(0.1f, 0.6f, 2)),
                                             ink::easeBounceIn(ink::scaleTo(0.1f, 2, 0.6f)),
                                             ink::scaleTo(0.1f, 1)})),
         isLastBall ? ink::removeSelf() : nullptr}));
}

void HitBadges::ShowPKEffectWithSide(BattleSide side, PKEffectKind kind) {
    constexpr const char* pictures[] = {"lj.png", "gd.png", "sd.png", "bj.png"};
    const bool isLeft = side == SIDE_ATTACK;
    // Each kind has its own row, 30 apart: the offsets from the middle are 90 for a combo, 60 for
    // a block, 30 for a dodge and 0 for a critical hit, before the font rate is applied.
    const ink::Point fromMiddle{isLeft ? -210.f : 210.f, 90 - 30 * static_cast<float>(kind)};
    const ink::Point place = ink::Director::instance().winSize().at({0.5f, 0.5f}) +
                             fromMiddle * Tools::GetFontScalRate();
    const auto addBadge = [&] {
        const auto badge = ink::Sprite::create(pictures[kind]);
        badge->setPosition(place);
        addChild(badge);
        return badge;
    };
    if (kind != PK_EFFECT_COMBO)
        return Pop(*addBadge(), 2.5f, 0.4f, {ink::delay(1), ink::removeSelf()});

    Combo& combo = m_Combos[isLeft ? 0 : 1];
    if (!combo.badge) combo.badge = addBadge();
    CountCombo(combo, place);
}

void HitBadges::CountCombo(Combo& combo, ink::Point place) {
    if (!combo.number) {
        const float rate = Tools::GetFontScalRate();
        combo.number = Tools::CreateDigits("", "hhsz.png", {10, 15});
        // Anchored at its right edge, the number grows to the left when it gains a digit.
        combo.number->setAnchor({1, 0.5f});
        combo.number->setPosition(place - ink::Point{10, 5} * rate);
        addChild(combo.number);
    }
    // The count starts at 1 and is raised before it is shown, so the first combo blow reads 2 and
    // the next 3.
    combo.number->setText(std::to_string(++combo.count));
    Pop(*combo.badge, 2.3f, 0.3f);
    Pop(*combo.number, 2.5f, 0.3f);
}

// Heights of 1536 and more give 24, 640 to 1535 give 8, and anything lower gives 6.
float GetspeedMutiple(float windowHeight) {
    return windowHeight >= 1536 ? 24 : windowHeight >= 640 ? 8 : 6;
}

}  // namespace ZR
