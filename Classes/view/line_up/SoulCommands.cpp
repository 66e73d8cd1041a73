#include "Classes/view/line_up/SoulCommands.h"

#include <algorithm>

#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/ReadDragonBone.h"
#include "Classes/records/ReadSoul.h"
#include "Classes/widgets/SoulSprites.h"

namespace ZR {

SoulPlace SoulPlace::Of(const MySoulTopSprite& head, SoulPosition area) {
    return {area, head.GetOrderId(), {head.GetSouId(), head.GetSoulDefId()}};
}

namespace SoulCommands {

namespace {

using Souls = JuXianZhuangWuHunInfo;

ServerRequest MakeRequest(Act act) {
    return ServerRequest(PACK_JUXIANZHUANG_WUHUN_INFO, act).User();
}

ServerRequest BallCommand(Act act, const SoulPlace& ball, const SoulPlace& other) {
    return MakeRequest(act).Add("orderId", ball.ball).Add("soulId", other.soul.m_SoulId);
}

ServerRequest StoreCommand(Act act, const SoulPlace& aid, const SoulPlace& stored) {
    return MakeRequest(act)
        .Add("supportSoulId", aid.soul.m_SoulId)
        .Add("wareHouseSoulId", stored.soul.m_SoulId);
}

bool ReadSouls(const ink::Json& list, std::vector<MySoulInfo>& souls) {
    return ReadStored(list, souls,
                      {{"soulId", &MySoulInfo::m_SoulId},
                       {"soulDefId", &MySoulInfo::m_SoulDefId},
                       {"stars", &MySoulInfo::m_Stars}});
}

void PutOnBall(int ball, const MySoulInfo& comer) {
    std::vector<SoulInfo>& lineUp = Game().m_SoulInfos;
    std::erase_if(lineUp, [ball](const SoulInfo& soul) { return soul.m_OrderId == ball; });
    if (comer.m_SoulId.empty()) return;
    SoulInfo& soul = lineUp.emplace_back();
    soul.m_SoulId = comer.m_SoulId;
    soul.m_SoulDefId = comer.m_SoulDefId;
    soul.m_Position = SOUL_ON_BALL;
    soul.m_OrderId = ball;
}

void SwapBalls(int one, int other) {
    for (SoulInfo& soul : Game().m_SoulInfos) {
        if (soul.m_OrderId == one || soul.m_OrderId == other)
            soul.m_OrderId = soul.m_OrderId == one ? other : one;
    }
}

}  // namespace

// --- Requests -----------------------------------------------------------------------------------

ServerRequest List(int pageSize) {
    return MakeRequest(LookUp("getSoulInfoForJuXianZhuang")).Add("pageSize", pageSize);
}

ServerRequest Page(int page, int pageSize) {
    return MakeRequest(LookUp("getSoulInfoForJuXianZhuangByPage"))
        .Add("pageId", page)
        .Add("pageSize", pageSize);
}

ServerRequest Move(const SoulMove& move) {
    const auto& [from, to] = move;
    if (move.Goes(SOUL_ON_BALL, SOUL_ON_BALL)) {
        const bool fetches = from.soul.m_SoulId.empty();  // only a soul can be sent
        return BallCommand("soulToSoul", fetches ? from : to, fetches ? to : from);
    }
    if (from.area == SOUL_ON_BALL) {
        return BallCommand("soulToSupportSoulOrWareHouseSoul", from, to)
            .Add("position", int(to.area));
    }
    if (to.area == SOUL_ON_BALL) {
        ServerRequest request = BallCommand("supportSoulOrWareHouseSoulToSoul", to, from);
        return from.area == SOUL_IN_AID ? request.WithGuideStep() : request;
    }
    return from.area == SOUL_IN_AID
               ? StoreCommand("supportSoulAsWareHouseSoulReplaceSoul", from, to)
               : StoreCommand("wareHouseSoulAsSupportSoulReplaceSoul", to, from);
}

ServerRequest Drop(const std::string& soulId) {
    return MakeRequest("deleteSoul").Add("soulId", soulId);
}

ServerRequest OpenBall(int ball) {
    return MakeRequest("openDragonBone").Add("orderId", ball);
}

// --- Replies ------------------------------------------------------------------------------------

bool ReadList(const ink::Json& data, AidOrder order) {
    if (!HasBlock(data)) return false;
    Souls& souls = Game().m_pJuXianZhuangWuHunInfo.Make();
    ReadPageInfo(data, souls);
    ReadFigures(data);
    if (!ReadSouls(data["supportSoulInfo"], souls.m_SupportSoulInfo)) return false;
    if (order == AidOrder::MostStarsFirst)
        std::ranges::stable_sort(souls.m_SupportSoulInfo, std::greater(), &MySoulInfo::m_Stars);
    return ReadSouls(data["soulStorageIdInfo"], souls.m_SoulStorageIdInfo);
}

void ReadFigures(const ink::Json& data) {
    ReadFightingValues(data, Game().m_pJuXianZhuangWuHunInfo.Make());
}

void ReadPage(const ink::Json& data) {
    Souls& souls = Game().m_pJuXianZhuangWuHunInfo.Make();
    ReadPageInfo(data, souls);
    ReadSouls(data["soulInfo"], souls.m_SoulStorageIdInfo);
}

void ReadOpenedBall(const ink::Json& data) {
    DragonBoneInfo bone;
    if (!ReadRecord(data, bone, kDragonBoneFields)) return;
    Game().m_DragonBoneInfos.push_back(bone);
    ReadGoldLeft(data);
    Post(EVENT_UPDATE_BASE_MENU);
}

void ReadMoved(const SoulMove& move, const ink::Json& data) {
    if (move.Goes(SOUL_ON_BALL, SOUL_ON_BALL)) {
        SwapBalls(move.from.ball, move.to.ball);
    } else if (move.from.area == SOUL_ON_BALL) {
        PutOnBall(move.from.ball, move.to.soul);
    } else if (move.to.area == SOUL_ON_BALL) {
        PutOnBall(move.to.ball, move.from.soul);
    }
    RefreshLineUp(data["soulInfo"], Game().m_SoulInfos);
    Post(EVENT_UPDATE_BASE_MENU);  // the city's bar is seen beside both screens
}

const JuXianZhuangWuHunInfo& Known() {
    static const Souls none;
    const Souls* souls = Game().m_pJuXianZhuangWuHunInfo;
    return souls ? *souls : none;
}

bool MayTurn(int page, int step) {
    return step < 0 ? page > 1 : page < Known().m_TotalPages;
}

}  // namespace SoulCommands

}  // namespace ZR
