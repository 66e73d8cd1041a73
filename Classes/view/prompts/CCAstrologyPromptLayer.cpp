/*
 * Turns an event about the soul manor into one question or notice and ties OK to the request that
 * follows. Describe takes the kind from the event's first number, and prices and names from the
 * shared game records or the open inn. The Sends overloads wrap a request in a callback that looks
 * up its screen only when it runs, so a prompt holds no pointer to a screen. A kind whose record
 * is absent gives no prompt.
 */
#include "Classes/Common/LookUpTools.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/widgets/PromptHosts.h"
#include "Classes/widgets/PromptLayer.h"

namespace ZR {

namespace {

using std::to_string;

InnHost* FindInn() {
    return GameEventProcessCenter::FindScreen<InnHost>();
}

// What OK does: the request, if the player has the gold for it.
std::function<void()> Sends(InnRequest request, int gold = 0) {
    // The request and the price are captured by value, since both parameters are gone by the time
    // OK is pressed. If no inn is found then, the press sends nothing.
    return [=] {
        InnHost* inn = FindInn();
        if (CheckGold(gold) && inn) inn->RequestJuXianZhuangKeZhanInfo(request);
    };
}

std::function<void()> Sends(UpgradeRequest request, int gold = 0) {
    return [=] {
        // Asked at the press and not when the question was built, so a request that has lapsed in
        // between is dropped before the gold is checked.
        if (kManorUpgrade.IsTooLateFor(request)) return;
        auto* manor = GameEventProcessCenter::FindScreen<ManorUpgradeHost>();
        if (CheckGold(gold) && manor) manor->RequestJuxianzhuangUpInfo(request);
    };
}

// CCAstrologyPromptLayer is the questions and notices of the soul manor: of the inn, the upgrade
// and a locked place for a soul.
class CCAstrologyPromptLayer : public PromptLayer {
  public:
    CCAstrologyPromptLayer() : PromptLayer({.leavesAtOnce = false}) {}

  private:
    std::optional<Prompt> Describe(const EVENT& event) override;
};

std::optional<PromptLayer::Prompt> CCAstrologyPromptLayer::Describe(const EVENT& event) {
    const SoulInnBagInfo* rooms = Game().m_pSoulInnBagInfo;
    const UpgradeInfo* manor = kManorUpgrade.find();
    InnHost* inn = FindInn();
    const SoulInnInfo* offer = inn ? inn->GetChosenOffer() : nullptr;
    // The event's second number counts from 0 and the text from 1, so a 2 is shown as 3.
    const std::string slot = to_string(event.Int(1) + 1);

    switch (event.Int(0)) {
        case ASTROLOGY_PROMPT_OPEN_INN_SLOT:
            if (!rooms) break;
            return Prompt{"您是否开启第" + slot + "个武魂客栈位置，若开启此位置需要花费" +
                              to_string(rooms->m_OpenSlotNeedGold) + "元宝？",
                          Sends(InnRequest::OpenSlot, rooms->m_OpenSlotNeedGold)};
        case ASTROLOGY_PROMPT_COLLECT_FOR_GOLD:
            if (!offer) break;
            return Prompt{"您的材料不足,是否花费" + to_string(offer->m_GetSoulOfGoldPriceList) +
                              "元宝直接支付武魂收取费用？",
                          Sends(InnRequest::RecruitForGold, offer->m_GetSoulOfGoldPriceList)};
        case ASTROLOGY_PROMPT_DISCARD_SOUL:
            return Prompt{"您确定要丢弃这个武魂吗？", Sends(InnRequest::GiveUp)};
        case ASTROLOGY_PROMPT_UPGRADE_MANOR:
            if (!manor) break;
            return Prompt{"您是否要将聚贤庄升级至" + to_string(manor->m_Level + 1) + "级?",
                          Sends(UpgradeRequest::Upgrade)};
        case ASTROLOGY_PROMPT_UPGRADE_MANOR_FOR_GOLD:
            if (!manor) break;
            return Prompt{"您的材料不足，是否花费" + to_string(manor->m_NeedGold) + "元宝直接升级?",
                          Sends(UpgradeRequest::UpgradeForGold)};
        case ASTROLOGY_PROMPT_END_COOLING:
            if (!manor) break;
            return Prompt{
                "是否花费" + to_string(manor->m_CdEndTimeOfLevelUpNeedGold) + "元宝结束冷却时间？",
                Sends(UpgradeRequest::EndCooling, manor->m_CdEndTimeOfLevelUpNeedGold)};
        case ASTROLOGY_PROMPT_MAX_LEVEL:
            // A notice only: no callback is given, so OK has no request to send.
            return Prompt{.text = "升级失败！！\n提示：您当前的建筑已为最大等级！！",
                          .color = kWarningColor};
        case ASTROLOGY_PROMPT_UNLOCK_SOUL_SLOT:
            if (!rooms) break;
            return Prompt{"您在我的武魂已经解锁" + slot + "个位置，是否花费" +
                          to_string(rooms->m_OpenSlotNeedGold) + "元宝解锁这个位置"};
        case ASTROLOGY_PROMPT_SOUL_COLLECTED: {
            if (!offer) break;
            // The offer belongs to the chosen slot, so the name is read before that slot is
            // vacated. The inn needs no test of its own here, because an offer can only have come
            // from an inn that was found.
            const std::string name = Tools::GetWuhunNameByDefID(offer->m_SoulDefId);
            inn->VacateChosenSlot();
            return Prompt{"您已成功收取" + name};
        }
    }
    // Reached by an unknown kind, and by each break above when a record or offer is missing.
    return std::nullopt;
}

const bool registered = RegisterScreen<CCAstrologyPromptLayer>(
    {.name = "CCAstrologyPromptLayer", .touch = kPromptTouches, .layout = kBuiltInCode});

}  // namespace

}  // namespace ZR
