/*
 * Chooses a notice by the event's first number; most are fixed texts, and a few put in a figure
 * from the shared records. Only the dragon bone question gives OK something to do, by way of
 * UpgradeDragonBone. OnAnswered adds a second task: closing a prompt that stands over a battle
 * also leads out of that battle.
 */
#include "Classes/view/prompts/CCStrongPromptLayer.h"

#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/StrongInfo.h"
#include "Classes/widgets/PromptHosts.h"

namespace ZR {

namespace {

// Reads an int field of a record that may be absent, with the field named by a member pointer. An
// absent record gives "0", so the notice still appears where a null pointer would otherwise be
// followed.
template <class Record>
std::string Figure(const Owned<Record>& record, int Record::*field) {
    return std::to_string(record ? (*record).*field : 0);
}

// The screen is looked up when OK is pressed; if it is not open, no upgrade is requested.
void UpgradeDragonBone() {
    if (auto* bones = GameEventProcessCenter::FindScreen<DragonBoneHost>())
        bones->RequestStrongDragonInfo(DragonBoneRequest::Upgrade);
}

const bool registered = RegisterScreen<CCStrongPromptLayer>(
    {.name = "CCStrongPromptLayer", .touch = kPromptTouches, .layout = kBuiltInCode});

}  // namespace

std::optional<PromptLayer::Prompt> CCStrongPromptLayer::Describe(const EVENT& event) {
    const KGlobalObject& game = Game();
    // For notices without buttons: the two that refuse a worship and the two that tell how a
    // snatch ended.
    const auto bare = [](const char* text) {
        return Prompt{.text = text, .buttons = Buttons::None};
    };

    switch (event.Int(0)) {
        case STRONG_PROMPT_UPGRADE_DRAGON_BONE:
            return Prompt{
                .text = "您是否花费下列资源来将龙骸升级？",
                .confirmed = UpgradeDragonBone,
                .secondLine = "铜钱：" + Figure(game.m_pStrongInfo, &StrongInfo::m_Money)};
        case STRONG_PROMPT_LACK_COPPER:
            return Prompt{"对不起，您的铜钱不足"};
        case STRONG_PROMPT_SNATCH_NEEDS_LEVEL:
            return Prompt{"10级以后才可以进行碎片抢夺"};
        case STRONG_PROMPT_LACK_STAMINA:
            return Prompt{"您的体力值不足"};
        case STRONG_PROMPT_SOUL_MAX_LEVEL:
            return Prompt{"武魂已达到最高等级！"};
        case STRONG_PROMPT_DRAGON_BONE_MAX_LEVEL:
            return Prompt{"龙骸已达到最高等级！"};
        case STRONG_PROMPT_NO_CHALLENGES_LEFT:
            return Prompt{"英雄！饶了这群读书人吧……\n(您的挑战次数已用完)"};
        case STRONG_PROMPT_NEGOTIATION_GOLD:
            return Prompt{"此次谈判获得" +
                          Figure(game.m_pWordsWarInfo, &WordsWarInfo::m_RewardTotalGold) + "元宝"};
        case STRONG_PROMPT_WORSHIP_NOT_YET:
            return bare("现在还不能参拜，请稍后再来……");
        case STRONG_PROMPT_WORSHIP_DAILY_LIMIT:
            return bare("您今日的参拜次数已满，请明天再来！");
        case STRONG_PROMPT_WORSHIP_COPPER:
            return Prompt{"武圣显灵！获得铜钱" +
                          Figure(game.m_pBaiErGeInfo, &BaiErGeInfo::m_MoneyAmount) + "."};
        case STRONG_PROMPT_CHAT_TIMES_USED:
            return Prompt{"今日您的聊天次数已经用完了"};
        case STRONG_PROMPT_STONE_BAG_FULL:
            return Prompt{"您的石像背包已满"};
        case STRONG_PROMPT_SNATCH_WON:
            return bare("您成功的打败了对方，抢夺到了战利品");
        case STRONG_PROMPT_SNATCH_ESCAPED:
            return bare("虽然您击败了敌人，但是被他携带\n着石像碎片逃脱了");
    }
    // A kind without a case gives no prompt.
    return std::nullopt;
}

void CCStrongPromptLayer::OnAnswered(Answer answer) {
    // Only the close answer counts, and only while the battle screen exists. OK, or closing the
    // prompt elsewhere, changes no scene.
    if (answer != Answer::Close || !GameEventProcessCenter::FindScreen("CCBattleLayer")) return;
    // A snatch leads back to the base, and a battle of another kind to the world.
    const bool wasSnatch = Game().m_BattleType == BATTLE_KIND_SNATCH;
    Post(wasSnatch ? EVENT_SHOW_BASE_SCENCE : EVENT_SHOW_WORLD_SCENCE);
}

}  // namespace ZR
