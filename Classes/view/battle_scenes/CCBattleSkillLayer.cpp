#include <algorithm>
#include <array>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/FightingSouls.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/view/battle_scenes/CutScene.h"
#include "engine/action.h"

namespace ZR {

namespace {

// How the skills 1 to 10 look.
struct SkillLook {
    enum Painted {
        ForAnySide,
        ForTheAttacker,  // mirrored when the defender casts it
        ForTheDefender,  // flying left; mirrored when the attacker casts it
    };
    const char* title;
    const char* sheet;
    int frames;
    Painted painted;
    bool landsOnOneHalf = false;  // the others fill the middle
};

constexpr std::array<SkillLook, 10> kSkills{{
    {"jn-huijianzigong.png", "dajianqun", 13, SkillLook::ForAnySide, true},
    {"jn-shechuanjiutian.png", "bingjian", 12, SkillLook::ForTheDefender},
    {"jn-tianshenpenti.png", "yunshiyu", 12, SkillLook::ForTheDefender},
    {"jn-luanrenbiaoxue.png", "xue", 12, SkillLook::ForAnySide},
    {"jn-shenlongkuanglu.png", "long", 14, SkillLook::ForTheDefender},
    {"jn-yizhenyanshui.png", "zhenguan", 12, SkillLook::ForTheAttacker},
    {"jn-baogangpengquan.png", "guangzhu", 15, SkillLook::ForAnySide},
    {"jn-nenjuzhiguang.png", "daizi", 13, SkillLook::ForAnySide},
    {"jn-juebucelou.png", "xixue", 14, SkillLook::ForTheDefender},
    {"jn-gaojidahan.png", "lipei", 14, SkillLook::ForTheDefender},
}};

constexpr int kAimsAtEnemy = 1;

// CCBattleSkillLayer shows the skill that the replay has described in the game state: its title,
// the caster sweeping across the stage, and its effect. Afterwards the wall has its new health and
// the caster an empty gauge. Taps pass it.
class CCBattleSkillLayer : public CutScene {
  protected:
    bool Play() override;
    void HandBack() override;

  private:
    void ShowSkillNameView();
    void ShowSkillInitiateView();
    void ShowSkillEffectView();
    ink::Point PlaceOnHalf(bool left) const;

    ink::Bound<ink::ColorLayer> m_pBgColorLayer{Bind(), "m_pBgColorLayer"};  // the stage
    const SkillLook* m_pSkill = nullptr;
    bool m_IsCasterLeft = true;
    bool m_LandsLeft = false;
};

const bool registered = RegisterScreen<CCBattleSkillLayer>(
    {.name = "CCBattleSkillLayer", .touch = {.takesTouches = false}});

bool CCBattleSkillLayer::Play() {
    const KGlobalObject& game = Game();
    if (!FindSoulDragonBoneData(game.m_SkillCasterKey)) return false;
    m_pSkill = &kSkills[std::clamp<int>(game.m_SkillParamB, 1, kSkills.size()) - 1];
    m_IsCasterLeft = game.m_SkillParamA == SIDE_ATTACK;
    m_LandsLeft = m_IsCasterLeft != (game.m_SkillParamC == kAimsAtEnemy);

    const float width = m_pBgColorLayer->contentSize().width / 2 * Tools::GetFontScalRate();
    m_pBgColorLayer->setContentSize({width, contentSize().height});
    ShowSkillNameView();
    ShowSkillInitiateView();
    return true;
}

void CCBattleSkillLayer::ShowSkillNameView() {
    const auto title = ink::Sprite::create(m_pSkill->title);
    title->setPosition(contentSize().width / 2, 50 * Tools::GetFontScalRate());
    title->setScale(2);
    title->setOpacity(0);
    addChild(title, 2);
    title->runAction(ink::together({ink::scaleTo(0.2f, 1), ink::fadeIn(0.2f)}));
}

void CCBattleSkillLayer::ShowSkillInitiateView() {
    const auto soul = ink::Sprite::create(Tools::GetWuhunImageNameByDefID(Game().m_SkillSoulDefId));
    const ink::Size window = contentSize();
    const float width = soul->contentSize().width;
    soul->setPosition(m_IsCasterLeft ? -width : window.width + width / 2, window.height / 2);
    soul->setFlipX(!m_IsCasterLeft);
    m_pBgColorLayer->addChild(soul, 0);
    soul->runAction(ink::sequence(
        {ink::easeElasticOut(ink::moveTo(0.35f, PlaceOnHalf(m_IsCasterLeft))), ink::delay(0.3f),
         ink::together({ink::moveTo(0.15f, PlaceOnHalf(!m_IsCasterLeft)), ink::fadeOut(0.15f)}),
         ink::delay(0.1f), ink::call({this, &CCBattleSkillLayer::ShowSkillEffectView})}));
}

void CCBattleSkillLayer::ShowSkillEffectView() {
    const ink::ActionRef frames = ActionUtil::PlaySheet(m_pSkill->sheet, m_pSkill->frames);
    const auto effect = ink::Sprite::createWithFrame(std::string(m_pSkill->sheet) + "-1.png");
    effect->setScale(2);
    effect->setPosition(m_pSkill->landsOnOneHalf ? PlaceOnHalf(m_LandsLeft)
                                                 : m_pBgColorLayer->contentSize().at({0.5f, 0.5f}));
    effect->setFlipX(m_pSkill->painted ==
                     (m_IsCasterLeft ? SkillLook::ForTheDefender : SkillLook::ForTheAttacker));
    m_pBgColorLayer->addChild(effect, 1);
    effect->runAction(
        ink::sequence({frames, ink::delay(0.3f), ink::call({this, &CCBattleSkillLayer::End})}));
}

ink::Point CCBattleSkillLayer::PlaceOnHalf(bool left) const {
    return m_pBgColorLayer->contentSize().at({left ? 0.31f : 0.69f, 0.5f});
}

void CCBattleSkillLayer::HandBack() {
    const KGlobalObject& game = Game();
    Post(EVENT_UPDATE_PLAYER_HP, game.m_SkillWallHealth);
    if (SoulDragonBoneData* caster = FindSoulDragonBoneData(game.m_SkillCasterKey))
        caster->m_Sp = 0;
    Post(EVENT_UPDATE_BATTLE_SOUL_PP, game.m_SkillCasterKey);
    Post(EVENT_RESUM_BATTLE_SKILL);
}

}  // namespace
}  // namespace ZR
