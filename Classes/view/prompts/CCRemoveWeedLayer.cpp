/*
 * Builds the question that the variables promptIndex and whichWeed select, and carries out its OK.
 * The cauldron and drawn-soul kinds get HandBack as their callback, which passes the answer to the
 * screen concerned. The weed and library kinds send a request themselves and stay open; their
 * reply handlers close the prompt once the server has accepted. A weed's price arrives in a reply
 * of its own, which fills the shared record before the prompt is described from it.
 */
#include "Classes/view/prompts/CCRemoveWeedLayer.h"

#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/JuhundingSoulInfo.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/UserGroundInfo.h"
#include "Classes/widgets/PromptHosts.h"

namespace ZR {

namespace {

using std::to_string;

// The search gives the host interface, so the cast crosses over to Screen for removeFromParent. A
// dynamic_cast of null gives null, so nothing happens when no cauldron is open.
void LeaveCauldron() {
    auto* cauldron = dynamic_cast<Screen*>(GameEventProcessCenter::FindScreen<CauldronHost>());
    if (cauldron) cauldron->removeFromParent();
}

// What OK does for the cauldron and the drawn soul.
void HandBack(int action) {
    // Read when OK is pressed, so the gold check uses the price the record holds at that moment,
    // not the one printed in the question. Without the record, the actions that cost gold send
    // nothing.
    const JuhundingSoulInfo* soul = Game().m_pJuhundingSoulInfo;
    auto* cauldron = GameEventProcessCenter::FindScreen<CauldronHost>();
    // Finds the drawn-soul screen only for the actions that need it, and drops the request if that
    // screen is no longer there.
    const auto decide = [](DrawnSoulRequest request) {
        auto* drawn = GameEventProcessCenter::FindScreen<DrawnSoulHost>();
        if (drawn) drawn->RequestJuhundingInfo(request);
    };
    switch (action) {
        case HOME_OK_SUMMON:
            return Post(EVENT_SHOW_SOUL_PROMPT_LAYER, 0);
        // Both summon actions lead to the same gold check and the same request.
        case HOME_OK_SUMMON_FOR_GOLD:
        case HOME_OK_SUMMON_AT_TOLD_PRICE:
            if (soul && CheckGold(soul->m_Gold) && cauldron)
                cauldron->RequestJuHunDingInfo(CauldronRequest::SummonForGold);
            return;
        case HOME_OK_LEAVE_CAULDRON:
            return LeaveCauldron();
        case HOME_OK_COLLECT_SOUL:
            return decide(DrawnSoulRequest::Take);
        case HOME_OK_COLLECT_SOUL_FOR_GOLD:
            if (soul && CheckGold(soul->m_GetSoulNeedGold)) decide(DrawnSoulRequest::TakeForGold);
            return;
        case HOME_OK_STORE_SOUL:
            return decide(DrawnSoulRequest::Store);
        // Each paid action checks its own price: m_Gold for a summon, m_GetSoulNeedGold for taking
        // the soul and m_OpenSlotNeedGold for a room.
        case HOME_OK_BUY_INN_ROOM:
            if (soul && CheckGold(soul->m_OpenSlotNeedGold))
                decide(DrawnSoulRequest::BuyRoomAndStore);
            return;
        case HOME_OK_DISCARD_SOUL:
            return decide(DrawnSoulRequest::Discard);
    }
}

}  // namespace

CCRemoveWeedLayer::CCRemoveWeedLayer() : PromptLayer({.closeSound = PlayClose}) {}

// --- The table ----------------------------------------------------------------------------------

std::optional<PromptLayer::Prompt> CCRemoveWeedLayer::Describe(const EVENT&) {
    // The kind and the action come from variables, not from the event. The present values serve as
    // defaults, so a variable that is not set leaves its member unchanged.
    m_PromptIndex = GetVariable("promptIndex", m_PromptIndex);
    m_WhichWeed = GetVariable("whichWeed", m_WhichWeed);
    // These two return early because they bring their own callback, which the shared HandBack
    // further down would overwrite.
    if (m_PromptIndex == HOME_PROMPT_CLEAR_WEED) return DescribeWeed();
    if (m_PromptIndex == HOME_PROMPT_WEAPON_LIBRARY) return DescribeLibrary();

    // An empty result from the first table, be it for an unknown kind or a missing record, passes
    // the kind on to the second.
    std::optional<Prompt> prompt = DescribeCauldron();
    if (!prompt) prompt = DescribeDrawnSoul();
    if (!prompt) return std::nullopt;
    // The action is copied into the callback, so a later change of m_WhichWeed does not alter what
    // this OK does. HandBack ignores an action it has no case for.
    prompt->confirmed = [action = m_WhichWeed] { HandBack(action); };
    // The guide moves on only when the cost question could be built; without a cauldron or the
    // rules the method has already returned.
    if (m_PromptIndex == HOME_PROMPT_SUMMON_COST) ContinueGuide();
    return prompt;
}

std::optional<PromptLayer::Prompt> CCRemoveWeedLayer::DescribeCauldron() const {
    const JuhundingSoulInfo* soul = Game().m_pJuhundingSoulInfo;
    const ConstantInfo* rules = Game().m_pConstantInfo;
    const auto* cauldron = GameEventProcessCenter::FindScreen<CauldronHost>();
    switch (m_PromptIndex) {
        case HOME_PROMPT_SUMMON_FOR_GOLD:
            if (!soul) break;
            return Prompt{"您的招魂体力不足，是否花费" + to_string(soul->m_Gold) +
                          "元宝进行一次招魂"};
        case HOME_PROMPT_SOUL_BAG_FULL:
            return Prompt{.text = "对不起！您的武魂背包空位不足。",
                          .hasClose = false,
                          .buttons = Buttons::Back};
        case HOME_PROMPT_SUMMON_COST:
            if (!cauldron || !rules) break;
            // The cooling time is split as seconds: 150 reads as 2 minutes 30 seconds, and 45 as 0
            // minutes 45 seconds.
            return Prompt{"在" + cauldron->GetCountryName1() + "招魂会消耗" +
                          to_string(rules->m_JuhundingGetSoulConsumeHp) + "点体力，并产生" +
                          to_string(cauldron->GetSoulCDTime() / 60) + "分" +
                          to_string(cauldron->GetSoulCDTime() % 60) + "秒冷却时间"};
    }
    return std::nullopt;
}

std::optional<PromptLayer::Prompt> CCRemoveWeedLayer::DescribeDrawnSoul() const {
    const JuhundingSoulInfo* soul = Game().m_pJuhundingSoulInfo;
    const auto* drawn = GameEventProcessCenter::FindScreen<DrawnSoulHost>();
    // The drawn-soul prompts share one form, without a close button, so they are answered by their
    // other buttons.
    const auto ask = [](const std::string& text) {
        return Prompt{.text = text, .hasClose = false};
    };
    switch (m_PromptIndex) {
        case HOME_PROMPT_COLLECT_FOR_GOLD:
            if (!soul) break;
            return ask("您的材料不足,是否花费" + to_string(soul->m_GetSoulNeedGold) +
                       "元宝直接支付武魂收取费用？");
        case HOME_PROMPT_INN_ROOM_FOR_GOLD:
            if (!soul) break;
            return ask("您的武魂客栈空间不足，是否花费" + to_string(soul->m_OpenSlotNeedGold) +
                       "元宝增加一个客栈房间并暂存?");
        case HOME_PROMPT_DISCARD_SOUL:
            return ask("您确定要丢弃这个武魂吗？");
        case HOME_PROMPT_COLLECT_SOUL:
            // The soul's name comes from the open screen and not from the record, so this question
            // needs that screen.
            if (!drawn) break;
            return ask("您是否收取" + drawn->GetSoulName() + "?");
        case HOME_PROMPT_SOUL_STORED:
            return ask("该武魂暂存至武魂客栈 ,可以前往聚贤庄查看");
    }
    return std::nullopt;
}

// --- The weapon library -------------------------------------------------------------------------

std::optional<PromptLayer::Prompt> CCRemoveWeedLayer::DescribeLibrary() {
    const UpgradeInfo* library = kLibraryUpgrade.find();
    if (!library) return std::nullopt;
    const auto ask = [this](const std::string& text, UpgradeRequest request) {
        // Runs at each press of OK. If the upgrade state has made the request too late, the prompt
        // closes without sending; otherwise m_LibraryRequest remembers which request went out, so
        // that the reply can be matched to it.
        const auto send = [this, request] {
            if (kLibraryUpgrade.IsTooLateFor(request)) return Close();
            m_LibraryRequest.Send(request,
                                  kLibraryUpgrade.MakeRequest(PACK_WEAPON_UP_MONEY_INFO, request));
        };
        // The prompt stays after OK because UpdateMagicLibUpMoneyInfo has to receive the answer
        // and close it.
        return Prompt{.text = text, .confirmed = send, .staysOpen = true};
    };
    const std::string gold = to_string(library->m_NeedGold);
    switch (m_WhichWeed) {
        case HOME_OK_UPGRADE_LIBRARY:
            return ask("您是否要将神兵库升级至" + to_string(library->m_Level + 1) + "级?",
                       UpgradeRequest::Upgrade);
        case HOME_OK_UPGRADE_LIBRARY_FOR_GOLD:
            return ask("您的材料不足，是否花费" + gold + "元宝直接升级?",
                       UpgradeRequest::UpgradeForGold);
        case HOME_OK_END_LIBRARY_COOLING:
            return ask("您是否花费" + gold + "元宝结束建筑冷却时间？", UpgradeRequest::EndCooling);
    }
    return std::nullopt;
}

void CCRemoveWeedLayer::UpdateMagicLibUpMoneyInfo(const std::string& text) {
    // A reply that no request is waiting for is ignored. Finish then runs before the reply is
    // judged, so a refusal ends the waiting too; it leaves the prompt open, as Close is reached
    // only after acceptance.
    if (!m_LibraryRequest.IsWaiting()) return;
    const UpgradeRequest asked = m_LibraryRequest.Finish();
    const ServerReply reply(text);
    if (!reply.Accept()) return;
    // The reply is taken into the upgrade state first, so that the library screen is told only
    // after that state is up to date.
    kLibraryUpgrade.TakeReply(asked, reply.Data());
    auto* library = GameEventProcessCenter::FindScreen<LibraryHost>();
    if (library) library->UpdateBuildInfo(asked);
    Close();
}

// --- A weed -------------------------------------------------------------------------------------

std::optional<PromptLayer::Prompt> CCRemoveWeedLayer::DescribeWeed() {
    const GroundTrash* weed = Game().m_pGroundTrash;
    if (!weed) return std::nullopt;
    // The question is built anew, so a notice from an earlier showing must not count. If it did,
    // the first press without enough copper would close the prompt instead of explaining why.
    m_pLackMoneyTTF = nullptr;
    return Prompt{.text = "是否花费" + to_string(weed->m_MoneyPrice) + "铜钱清除杂草",
                  .confirmed = [this] { ClearWeed(); },
                  .staysOpen = true};
}

// A press has three outcomes. With enough copper the request is sent; without it, the first press
// adds a warning line, and the next one closes the prompt. m_pLackMoneyTTF tells those two apart.
void CCRemoveWeedLayer::ClearWeed() {
    if (IsEnough(&PlayerData::m_Money, Game().m_pGroundTrash.Make().m_MoneyPrice)) {
        // The cell counts from 0 and groundId from 1, so cell 4 is sent as 5. The cell is also
        // kept with the request for the reply.
        m_WeedRequest.Send(m_WhichWeed, ServerRequest(PACK_CLEAR_GROUND_TRASH, "clearGroundTrash")
                                            .User()
                                            .Add("groundId", m_WhichWeed + 1)
                                            .WithGuideStep());
    } else if (m_pLackMoneyTTF) {
        Close();
    } else {
        m_pLackMoneyTTF = AddSecondLine("对不起，您的铜钱不足！", kWarningColor);
    }
}

// The reply names no new balance.
void CCRemoveWeedLayer::UpdateClearGroundTrash(const std::string& text) {
    if (!m_WeedRequest.IsWaiting()) return;
    // The cell comes from the request and not from m_WhichWeed, which may have been set anew since
    // the request was sent.
    const int cell = m_WeedRequest.Finish();
    if (!ServerReply(text).Accept()) return;
    auto* ground = GameEventProcessCenter::FindScreen<WeedHost>();
    if (ground) ground->OnWeedCleared(cell);
    // The price is therefore taken off here: 1200 copper and a price of 200 leave 1000. This comes
    // before the event, so that its receivers read the reduced sum.
    GetPlayerData().m_Money -= Game().m_pGroundTrash.Make().m_MoneyPrice;
    Post(EVENT_UPDATE_BASE_INFO);
    Close();
}

void CCRemoveWeedLayer::UpdateGroundTrashPrice(const std::string& text) {
    const ServerReply reply(text);
    if (!reply.Accept() || !reply.Data()) return;
    // The price must be in the record before OnOpened runs, because DescribeWeed takes its text
    // from there. An empty event is enough, as Describe does not look at it.
    ReadRecord(reply.Data(), Game().m_pGroundTrash.Make(),
               {{"groundTrashDefId", &GroundTrash::m_GroundTrashDefId},
                {"moneyPrice", &GroundTrash::m_MoneyPrice}});
    OnOpened({});
}

namespace {

// The pack ids for clearing a weed and for the library are the ones ClearWeed and DescribeLibrary
// send with. Changing one there means changing it here, or the reply no longer reaches its
// handler.
const bool registered = RegisterScreen<CCRemoveWeedLayer>({
    .name = "CCRemoveWeedLayer",
    .touch = kPromptTouches,
    .replies = {{PACK_GROUND_TRASH_PRICE, &CCRemoveWeedLayer::UpdateGroundTrashPrice},
                {PACK_CLEAR_GROUND_TRASH, &CCRemoveWeedLayer::UpdateClearGroundTrash},
                {PACK_WEAPON_UP_MONEY_INFO, &CCRemoveWeedLayer::UpdateMagicLibUpMoneyInfo}},
    .layout = kBuiltInCode,
    .replacesOlder = true,
});

}  // namespace

}  // namespace ZR
