#include <deque>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/FightingSouls.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/BattleInfo.h"
#include "Classes/view/battle_scenes/CutScene.h"
#include "Classes/view/battle_scenes/DuelPanel.h"
#include "engine/random.h"

namespace ZR {

namespace {

constexpr const char* kHitSound = "sound/se_pk.mp3";
constexpr std::size_t kMostExchanges = 10;  // each takes 3.6 s

bool TossCoin() {
    return ink::randomInt(0, 1) == 1;
}

// CCBattlePKLayer is the duel of two balls that have met. After its logo and a flash of lightning
// the two panels slide in, and the exchanges of blows that the server has fought are played one by
// one. Each writes the souls' health into the battle's records; a tombstone closes the scene.
class CCBattlePKLayer : public CutScene {
  public:
    CCBattlePKLayer() {
        m_Attacker.Bind(Bind(), SIDE_ATTACK);
        m_Defender.Bind(Bind(), SIDE_DEFENSE);
    }

    void onExit() override {
        Audio().unloadEffect(kHitSound);
        CutScene::onExit();
    }

  protected:
    void Initialization() override;
    bool Play() override;
    void HandBack() override;

  private:
    enum class Winner { Nobody, Attacker, Defender };

    void ShowLightingView();
    void MovePKView();
    void ProcessPKAction();
    ink::ActionRef Blow(DuelPanel& striker, DuelPanel& struck);
    void ShowSlash(const DuelPanel& striker);
    void SettleExchange();
    void ShowMubei();
    ink::Sprite& AddToMiddle();

    ink::Bound<ink::Sprite> m_pPKSprite{Bind(), "m_pPKSprite"};
    DuelPanel m_Attacker;
    DuelPanel m_Defender;
    int m_PKVsDataId = -1;            // below 0 in the tutorial
    std::deque<VSData> m_VSDataList;  // the front is being played
    Winner m_PKWinner = Winner::Nobody;
};

const bool registered = RegisterScreen<CCBattlePKLayer>(
    {.name = "CCBattlePKLayer", .touch = {.priority = TOUCH_SCREEN}});

void CCBattlePKLayer::Initialization() {
    Audio().preloadEffect(kHitSound);
    m_Attacker.Initialization(contentSize().height / 2);
    m_Defender.Initialization(contentSize().height / 2);
}

bool CCBattlePKLayer::Play() {
    m_PKVsDataId = GetVariable("vsdataid", m_PKVsDataId);
    const auto& duels = Game().m_VSDataMap;
    const auto duel = duels.find(std::max(m_PKVsDataId, 0));
    if (duel == duels.end() || duel->second.empty()) return false;
    // A fallen soul ends it. Of a longer one the last exchanges are played, which decide it.
    for (const VSData& exchange : duel->second) {
        m_VSDataList.push_back(exchange);
        if (m_VSDataList.size() > kMostExchanges) m_VSDataList.pop_front();
        if (exchange.m_AttackHp <= 0 || exchange.m_DefenseHp <= 0) break;
    }

    const VSData& first = m_VSDataList.front();
    if (auto* soul = FindSoulDragonBoneData(first.m_AttackSoulDragonBoneId)) m_Attacker.Fill(*soul);
    if (auto* soul = FindSoulDragonBoneData(first.m_DefenseSoulDragonBoneId))
        m_Defender.Fill(*soul);

    m_pPKSprite->setScale(0.001f);
    m_pPKSprite->runAction(ink::sequence({ink::easeElasticOut(ink::scaleTo(1, 1)),
                                          ink::call({this, &CCBattlePKLayer::ShowLightingView})}));
    return true;
}

// The lightning stays, and parts the two.
void CCBattlePKLayer::ShowLightingView() {
    AddToMiddle().runAction(ink::sequence({ActionUtil::PlaySheet("gif-dg", 4), ink::delay(0.3f),
                                           ink::call({this, &CCBattlePKLayer::MovePKView})}));
}

void CCBattlePKLayer::MovePKView() {
    m_pPKSprite->removeFromParent();
    m_Attacker.SlideIn({this, &CCBattlePKLayer::ProcessPKAction});
    m_Defender.SlideIn();
}

void CCBattlePKLayer::ProcessPKAction() {
    if (m_VSDataList.empty()) return ShowMubei();
    const auto next = [this] {
        SettleExchange();
        ProcessPKAction();
    };
    runAction(ink::sequence(
        {Blow(m_Attacker, m_Defender), Blow(m_Defender, m_Attacker), ink::call({this, next})}));
}

ink::ActionRef CCBattlePKLayer::Blow(DuelPanel& striker, DuelPanel& struck) {
    const auto strike = [this, &striker] {
        striker.Lunge();
        ShowSlash(striker);
    };
    const auto hit = [&struck] {
        Audio().playEffect(kHitSound);
        struck.Stagger(TossCoin() ? ActionUtil::PlaySheet("shangkou2", 10)
                                  : ActionUtil::PlaySheet("shangkou", 6));
    };
    return ink::sequence(
        {ink::call({this, strike}), ink::delay(1), ink::call({this, hit}), ink::delay(0.8f)});
}

// "jian" is painted cutting to the right, "jian2" to the left.
void CCBattlePKLayer::ShowSlash(const DuelPanel& striker) {
    const bool cutsLeft = TossCoin();
    ink::Sprite& slash = AddToMiddle();
    slash.setScale(2);
    slash.setFlipX(cutsLeft == striker.IsAttacker());
    slash.runAction(ActionUtil::PlaySheet(cutsLeft ? "jian2" : "jian", 12));
}

void CCBattlePKLayer::SettleExchange() {
    const VSData exchange = m_VSDataList.front();
    m_VSDataList.pop_front();
    Post(EVENT_UPDATE_WUHUN_INFO);
    SoulDragonBoneData* attacker = FindSoulDragonBoneData(exchange.m_AttackSoulDragonBoneId);
    SoulDragonBoneData* defender = FindSoulDragonBoneData(exchange.m_DefenseSoulDragonBoneId);
    if (!attacker || !defender) return;

    attacker->m_Hp = exchange.m_AttackHp;
    defender->m_Hp = exchange.m_DefenseHp;
    m_Attacker.ShowGauges(*attacker);
    m_Defender.ShowGauges(*defender);
    if (attacker->m_Hp <= 0) {
        m_PKWinner = defender->m_Hp <= 0 ? Winner::Nobody : Winner::Defender;
    } else if (defender->m_Hp <= 0) {
        m_PKWinner = Winner::Attacker;
    }
}

// Without a winner both get one, even if nobody fell.
void CCBattlePKLayer::ShowMubei() {
    if (m_PKWinner != Winner::Attacker) m_Attacker.ShowTombstone({this, &CCBattlePKLayer::End});
    if (m_PKWinner != Winner::Defender) m_Defender.ShowTombstone({this, &CCBattlePKLayer::End});
}

void CCBattlePKLayer::HandBack() {
    while (!m_VSDataList.empty())  // closed early: the blows count all the same
        SettleExchange();
    Post(EVENT_CLEAN_BATTLE_DEAD_BALL);
    Post(m_PKVsDataId < 0 ? EVENT_RESUM_BATTLE_GC : EVENT_RESUM_BATTLE_PK);
}

ink::Sprite& CCBattlePKLayer::AddToMiddle() {
    return *Tools::AddAt(*this, ink::Sprite::create(), {0.5f, 0.5f});
}

}  // namespace
}  // namespace ZR
