#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/view/plunder/ChipSprite.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

namespace {

constexpr int kRows = 6;  // what the panel has room for
// Parts of the panel's size.
constexpr ink::Point kFirstRow{0.5f, 0.77f};
constexpr float kRowStep = 0.12f;

// CCChipSnatchLayer lists the players who hold the statue piece that was tapped in statue building,
// and starts the battle for it. The screen beneath takes no touch as long as it finds this one.
class CCChipSnatchLayer : public Screen {
  public:
    CCChipSnatchLayer();

    void UpdateChipSnatInfo(const std::string& text);
    void ShowStamina();

  private:
    void Initialization() override;
    void UpdateLayer();
    void SnatchChip(const std::string& holderId);
    void Close(void (*sound)());

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Label> m_pLastPageTTF{Bind(), "m_pLastPageTTF"};
    ink::Bound<ink::Label> m_pCurrentHp{Bind(), "m_pCurrentHp"};
    ink::Bound<ink::Label> m_pChipSpeciesTTF{Bind(), "m_pChipSpeciesTTF"};
    ink::Bound<ink::Label> m_pLifeCostTTF{Bind(), "m_pLifeCostTTF"};
    ink::Bound<ink::Node> m_pRows{Bind(), "m_pRows"};
    int m_PieceDefId = 0;
};

const bool registered = RegisterScreen<CCChipSnatchLayer>({
    .name = "CCChipSnatchLayer",
    .replies = {{PACK_CHIP_SNAT_INFO, &CCChipSnatchLayer::UpdateChipSnatInfo}},
    .events = {{EVENT_UPDATE_BASE_MENU, &CCChipSnatchLayer::ShowStamina}},
    .replacesOlder = true,
});

CCChipSnatchLayer::CCChipSnatchLayer() {
    Bind().menuItem("OnMenuItemClose", {this, [this] { Close(PlayClose); }});
    Bind().menuItem("OnMenuItemLastPage", {this, [this] { Close(PlayClick); }});
}

void CCChipSnatchLayer::Initialization() {
    m_pLifeCostTTF->setText("每次抢夺消耗" + std::to_string(GetBattleCost(BATTLE_KIND_SNATCH)) +
                            "点体力");
    m_PieceDefId = GetVariable("ChipStoneDefId", m_PieceDefId);
    ServerRequest(PACK_CHIP_SNAT_INFO, LookUp("getStoneFighterPieceList"))
        .User()
        .Add("stoneFighterPieceDefId", m_PieceDefId)
        .WithGuideStep()
        .Send();
}

void CCChipSnatchLayer::UpdateChipSnatInfo(const std::string& text) {
    const ServerReply reply(text);
    if (!reply.Accept() || !HasBlock(reply.Data())) return;
    std::vector<ChipSnatchInfo>& holders = Game().m_ChipSnatchInfos;
    const bool isWhole = ReadRecords(reply.Data(), holders,
                                     {{"userId", &ChipSnatchInfo::m_UserId},
                                      {"level", &ChipSnatchInfo::m_Level},
                                      {"name", &ChipSnatchInfo::m_Name},
                                      {"attackMin", &ChipSnatchInfo::m_AttackMin},
                                      {"attackMax", &ChipSnatchInfo::m_AttackMax}});
    for (ChipSnatchInfo& holder : holders)
        holder.m_Name = ZBase64::Decode(holder.m_Name);
    if (isWhole) UpdateLayer();
}

void CCChipSnatchLayer::UpdateLayer() {
    m_pRows->removeAllChildren();
    int index = 0;
    for (const ChipSnatchInfo& holder : Game().m_ChipSnatchInfos) {
        if (index == kRows) break;
        const auto row =
            CreateChipSprite(holder, {this, [this, id = holder.m_UserId] { SnatchChip(id); }});
        row->setPosition(
            m_pBgSprite->contentSize().at({kFirstRow.x, kFirstRow.y - kRowStep * float(index++)}));
        m_pRows->addChild(row);
    }
    ShowStamina();
    m_pChipSpeciesTTF->setText(Tools::GetStonePieceNameByDefID(m_PieceDefId));
}

void CCChipSnatchLayer::ShowStamina() {
    const PlayerData& me = GetPlayerData();
    m_pCurrentHp->setText("当前体力:" + std::to_string(me.m_Hp) + "/" + std::to_string(me.m_HpMax));
}

void CCChipSnatchLayer::SnatchChip(const std::string& holderId) {
    if (!CheckLineUp()) return;
    if (GetPlayerData().m_Hp >= GetBattleCost(BATTLE_KIND_SNATCH)) {
        KGlobalObject& game = Game();
        game.m_DefenseUserId = holderId;
        game.m_StoneFighterPieceDefId = m_PieceDefId;
        EnterBattle(BATTLE_KIND_SNATCH);
        setTouchesRefused(true);
    } else {
        Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_LACK_STAMINA, 0);
    }
    RecordEvent("碎片抢夺", "Snatchdebris_1");
}

void CCChipSnatchLayer::Close(void (*sound)()) {
    sound();
    removeFromParent();
}

}  // namespace

}  // namespace ZR
