#include <array>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/GauntletReply.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/view/gauntlet/HeadRow.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/label.h"
#include "engine/random.h"

namespace ZR {

namespace {

constexpr int kRevivalGold = 5;
constexpr ink::Point kRolePlace{0.15f, 0.5f};

// CCGGZJLayer shows the gauntlet's next stage and who holds it, and starts its battle; after a
// defeat it offers the revival instead. The activity bar opens it on a fresh record. A battle's
// result screen opens it over itself to continue, and then it asks the server first.
class CCGGZJLayer : public Screen {
  public:
    CCGGZJLayer();

    void UpdateGGZJInfo(const std::string& text);

  private:
    void Initialization() override;
    void UpdateLayer();
    void OnMenuItemBeginClicked();
    void OnMenuItemCloseClicked();
    void Revive();
    void StartNextStage() const;
    void Close() { Tools::RunLayerCloseAction(m_pBgSprite.get(), this); }

    HeadRow m_Heads{Bind()};
    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pSubBgSprite{Bind(), "m_pSubBgSprite"};
    ink::Bound<ink::Menu> m_pMenuBegin{Bind(), "m_pMenuBegin"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Label> m_pBeginLable{Bind(), "m_pBeginLable"};
    ink::Bound<ink::Label> m_pPointsNumberLabel{Bind(), "m_pPointsNumberLabel"};
    std::array<ink::Ref<ink::Label>, 6> m_Descriptions;
    bool m_Continues = false;
};

const bool registered = RegisterScreen<CCGGZJLayer>({
    .name = "CCGGZJLayer",
    .replies = {{PACK_GGZJ_INFO, &CCGGZJLayer::UpdateGGZJInfo}},
    .replacesOlder = true,
});

CCGGZJLayer::CCGGZJLayer() {
    for (std::size_t i = 0; i < m_Descriptions.size(); ++i)
        Bind().member("m_pDes" + std::to_string(i + 1) + "Lable", m_Descriptions[i]);
    Bind().menuItem("OnMenuItemBeginClicked", {this, &CCGGZJLayer::OnMenuItemBeginClicked});
    Bind().menuItem("OnMenuItemCloseClicked", {this, &CCGGZJLayer::OnMenuItemCloseClicked});
}

void CCGGZJLayer::Initialization() {
    const auto role = ink::Sprite::create(Tools::GetTalkImageName(GetPlayerData().m_AvatarId));
    Tools::AddAt(*m_pBgSprite, role, kRolePlace);

    const int continues = GetVariable("ContinueGGZJ", 0);
    m_Continues = continues != 0;
    if (!m_Continues) return UpdateLayer();
    ServerRequest(PACK_GGZJ_INFO, LookUp("getGuoGuanZhanJiangStageInfo"))
        .User()
        .WithGuideStep()
        .Send();
}

void CCGGZJLayer::UpdateGGZJInfo(const std::string& text) {
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.Accept()) return Close();
    if (reply.Data()) ParseGGZJ(reply.Data());
    UpdateLayer();
}

void CCGGZJLayer::UpdateLayer() {
    const GGZJInfo* run = Game().m_pGGZJInfo;
    if (!run) {
        Post(EVENT_SHOW_TIP_MSG, kBadNetwork);
        return Close();
    }
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
    m_pPointsNumberLabel->setText(std::to_string(run->m_StageComplete + 1));
    m_Heads.Show(*m_pSubBgSprite, run->m_SoulIdList, HeadRow::Side::Enemy);
}

void CCGGZJLayer::OnMenuItemBeginClicked() {
    PlayClick();
    if (!CheckLineUp()) return;
    if (Game().m_pGGZJInfo->m_IsGameOver) {
        ShowConfirmView(*this, "您已经在过关斩将中被敌方击败，是否花费5元宝来报仇雪恨再次挑战？",
                        {this, &CCGGZJLayer::Revive}, {}, PlayClick);
        return;
    }
    Game().m_BattleBgIndex = ink::randomInt(1, 2);
    StartNextStage();
    removeFromParent();
}

// The server takes the gold with the fight, whose reply tells what is left.
void CCGGZJLayer::Revive() {
    if (CheckGold(kRevivalGold)) {
        GetPlayerData().m_Gold -= kRevivalGold;
        StartNextStage();
        RecordPurchase("过关斬将", kRevivalGold);
    }
    Close();
}

void CCGGZJLayer::StartNextStage() const {
    Game().m_StageDefId = Game().m_pGGZJInfo->m_StageComplete + 1;
    EnterBattle(BATTLE_KIND_GAUNTLET, m_Continues);
}

void CCGGZJLayer::OnMenuItemCloseClicked() {
    ClosePanel(m_pBgSprite.get());
    if (GameEventProcessCenter::FindScreen("CCBattleLayer")) Post(EVENT_SHOW_BASE_SCENCE);
}

}  // namespace

}  // namespace ZR
