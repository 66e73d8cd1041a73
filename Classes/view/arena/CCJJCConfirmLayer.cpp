#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/records/Find.h"
#include "Classes/records/SoulInfo.h"
#include "Classes/view/arena/ArenaRecord.h"
#include "Classes/view/arena/CCJJCSelectLayer.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// JJCConfirmBattleSoulSprite is a soul's framed head and name, standing on its lower left corner.
class JJCConfirmBattleSoulSprite : public ink::Node {
  public:
    explicit JJCConfirmBattleSoulSprite(int soulDefId) {
        const auto frame = ink::Sprite::create("pk-whk.png");
        frame->setPosition(frame->contentSize().at({0.5f, 0.5f}));
        addChild(frame);

        const auto head = ink::Sprite::create(Tools::GetWuhunHeadImageNameByDefID(soulDefId));
        Tools::AddAt(*frame, head, {0.5f, 0.55f});

        const auto name = Tools::CreateLabel(Tools::GetWuhunNameByDefID(soulDefId), 9);
        name->setColor(ink::kYellow);
        Tools::AddAt(*frame, name, {0.5f, 0.12f});
    }
};

// Half is one side of the versus screen: "Left", the upper one, or "Right".
class Half {
  public:
    // In parts of the half: where the row of souls begins, and the step to the next.
    Half(ink::Bindings& names, const std::string& side, ink::Point firstSoul, float step)
        : m_FirstSoul(firstSoul), m_Step(step) {
        names.member("m_pBg" + side + "Sprite", m_pBgSprite);
        names.member("m_p" + side + "RoleSprite", m_pRoleSprite);
        names.member("m_p" + side + "NameLabel", m_pNameLabel);
        names.member("m_p" + side + "LevelLabel", m_pLevelLabel);
        names.member("m_p" + side + "RankLabel", m_pRankLabel);
        names.member("m_p" + side + "MarkLabel", m_pMarkLabel);
        names.member("m_p" + side + "WinRateLabel", m_pWinRateLabel);
    }

    void Show(const JJCEnemyInfo& who) {
        m_pRoleSprite->setPicture(Tools::GetRoleImageName(who.m_AvatarId));
        m_pNameLabel->setText(who.m_Name);
        m_pLevelLabel->setText("等级：" + Disclose(who, std::to_string(who.m_Level) + "级"));
        m_pRankLabel->setText("排名：" + Disclose(who, who.m_Ranking));
        m_pMarkLabel->setText("积分：" + Disclose(who, who.m_Point));
        m_pWinRateLabel->setText("胜率：" + Disclose(who, GetWinRateText(who.m_WinRate)));
        for (int k = 0; k < kBallCount && k < std::ssize(who.m_SoulDefIds); ++k) {
            const auto soul = ink::make<JJCConfirmBattleSoulSprite>(who.m_SoulDefIds[k]);
            Tools::AddAt(*m_pBgSprite, soul, m_FirstSoul + ink::Point{m_Step * k, 0},
                         kBallCount - k);
        }
    }

    void SlideTo(float y, ink::Callback<ink::Node*> done = {}) {
        m_pBgSprite->runAction(ink::sequence(
            {ink::delay(0.1f),
             ink::easeElasticOut(ink::moveTo(0.8f, {m_pBgSprite->position().x, y}), 0.3f),
             ink::call(std::move(done))}));
    }

  private:
    ink::Point m_FirstSoul;
    float m_Step;
    ink::Ref<ink::Sprite> m_pBgSprite;
    ink::Ref<ink::Sprite> m_pRoleSprite;
    ink::Ref<ink::Label> m_pNameLabel;
    ink::Ref<ink::Label> m_pLevelLabel;
    ink::Ref<ink::Label> m_pRankLabel;
    ink::Ref<ink::Label> m_pMarkLabel;
    ink::Ref<ink::Label> m_pWinRateLabel;
};

// The player, as an opponent would be told of.
JJCEnemyInfo DescribePlayer() {
    const PlayerData& player = GetPlayerData();
    JJCEnemyInfo own;
    own.m_Name = player.m_Name;
    own.m_AvatarId = player.m_AvatarId;
    own.m_Level = player.m_Level;
    own.m_Ranking = std::to_string(GetArena().m_Ranking);
    own.m_Point = std::to_string(GetArena().m_Point);
    own.m_WinRate = GetArena().m_WinRate;
    for (const SoulInfo& soul : Game().m_SoulInfos)
        own.m_SoulDefIds.push_back(soul.m_SoulDefId);
    return own;
}

// CCJJCConfirmLayer is the versus screen: the player above, the chosen opponent below, and the
// button that starts their battle. It comes over the arena, also for a revenge from the fight log.
class CCJJCConfirmLayer : public Screen {
  public:
    CCJJCConfirmLayer();

    void UpdateJJCConfirmInfo(const std::string& text);

  private:
    void Initialization() override;
    void OnMenuItemBattleClicked();
    void ShowLightingView();
    void MoveView();
    void OnMoveViewDone();

    Half m_Own{Bind(), "Left", {0.75f, 0.67f}, -0.14f};
    Half m_Opponent{Bind(), "Right", {0.1f, 0.03f}, 0.14f};
    ink::Bound<ink::Sprite> m_pVsSprite{Bind(), "m_pVsSprite"};
    ink::Bound<ink::Menu> m_pMenuBattle{Bind(), "m_pMenuBattle"};
    ink::Bound<ink::Menu> m_pMenuBack{Bind(), "m_pMenuBack"};
    // These two go with their buttons.
    ink::Bound<ink::Label> m_pBattleLabel{Bind(), "m_pBattleLabel"};
    ink::Bound<ink::Label> m_pBackLabel{Bind(), "m_pBackLabel"};
    JJCEnemyInfo m_EnemyInfo;
};

const bool registered = RegisterScreen<CCJJCConfirmLayer>({
    .name = "CCJJCConfirmLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_JJC_CONFIRM_INFO, &CCJJCConfirmLayer::UpdateJJCConfirmInfo}},
    .replacesOlder = true,
});

CCJJCConfirmLayer::CCJJCConfirmLayer() {
    Bind().menuItem("OnMenuItemBattleClicked", {this, &CCJJCConfirmLayer::OnMenuItemBattleClicked});
    Bind().menuItem("OnMenuItemBackClicked", {this, &CCJJCConfirmLayer::CloseAtOnce});
}

void CCJJCConfirmLayer::Initialization() {
    const JJCSelectRoleInfos& arena = GetArena();
    if (const auto* chosen = ElementAt(arena.m_EnemyInfos, arena.m_SelectIndex))
        m_EnemyInfo = *chosen;
    if (arena.m_RevengeType) m_EnemyInfo.m_Type = ENEMY_KNOWN;
    setVisible(false);
    ServerRequest(PACK_JJC_CONFIRM_INFO, LookUp("getFightPlayerVsInfo"))
        .User()
        .Add("vsUserId", arena.m_VsUserId)
        .Add("type", arena.m_PersonType)
        .Send();
}

void CCJJCConfirmLayer::UpdateJJCConfirmInfo(const std::string& text) {
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.Accept()) return removeFromParent();
    ReadEnemy(reply.Data()["userInfo"], m_EnemyInfo);
    for (const ink::Json& soul : reply.Data()["soulInfo"]) {
        if (!HasBlock(soul)) break;
        m_EnemyInfo.m_SoulDefIds.push_back(soul.integer("soulDefId"));
    }
    Tools::ShowTappable(*this, true);
    m_Own.Show(DescribePlayer());
    m_Opponent.Show(m_EnemyInfo);
}

void CCJJCConfirmLayer::OnMenuItemBattleClicked() {
    PlayClick();
    if (!CheckLineUp()) return;
    m_pMenuBattle->setVisible(false);
    m_pMenuBack->setVisible(false);
    m_pVsSprite->setVisible(false);
    ShowLightingView();
}

void CCJJCConfirmLayer::ShowLightingView() {
    ActionUtil::CreatFrames("gif-dg");
    const auto flash = ink::Sprite::createWithFrame("gif-dg-4.png");
    // It is painted upright, and runs along the seam.
    flash->setRotation(90);
    flash->setScaleY(contentSize().width / flash->contentSize().height);
    flash->runAction(ink::sequence({ActionUtil::PlaySheet("gif-dg", 4), ink::delay(0.3f),
                                    ink::call({this, &CCJJCConfirmLayer::MoveView})}));
    Tools::AddAt(*this, flash, {0.5f, 0.5f});
}

void CCJJCConfirmLayer::MoveView() {
    m_Own.SlideTo(0.75f * contentSize().height);
    m_Opponent.SlideTo(0.25f * contentSize().height, {this, &CCJJCConfirmLayer::OnMoveViewDone});
}

void CCJJCConfirmLayer::OnMoveViewDone() {
    const bool continues = CCJJCSelectLayer::IsInContinueMode();
    if (continues) {
        removeFromParent();
        KGlobalObject::Live<CCJJCSelectLayer>()->removeFromParent();
    }
    EnterBattle(BATTLE_KIND_ARENA, continues);
    ink::log("****进入战斗****");
}

}  // namespace

}  // namespace ZR
