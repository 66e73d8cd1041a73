// The four rankings.

#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/view/rankings/RankListLayer.h"

namespace ZR {

namespace {

using Description = RankListLayer::Description;

constexpr Description kAttack{"CCAttackRankLayer", PACK_ATTACK_RANK, 1, {"最大攻击:"}};
constexpr Description kDeffence{"CCDeffenceRankLayer", PACK_DEFFENCE_RANK, 2, {"最大防御:"}};
constexpr Description kAce{"CCAceRankLayer", PACK_ACE_RANK, 3, {"铜钱:", 0.24f}};
constexpr Description kAthletics{
    .name = "CCAthleticsRankLayer",
    .pack = PACK_ATHLETICS_RANK,
    .rankType = 4,
    .caption = {"竞技积分:"},
    .ownerKey = "score",
    .withoutScore = "您还没有参加竞技场，所以没有产生排名。快快去竞技场看一看吧！",
};

// Each is a class of its own, so that a late reply never reaches another ranking.
template <const Description& description>
struct RankList : RankListLayer {
    RankList() : RankListLayer(description) {}

    // A list is asked before its frame, and leaves it the touch for the tabs.
    static bool Register() {
        return RegisterScreen<RankList>({
            .name = description.name,
            .touch = {.priority = TOUCH_SCREEN, .swallows = false},
            .replies = {{description.pack, &RankList::UpdateUserInfo}},
            .replacesOlder = true,
        });
    }
};

const bool registered = RankList<kAttack>::Register() && RankList<kDeffence>::Register() &&
                        RankList<kAce>::Register() && RankList<kAthletics>::Register();

}  // namespace

}  // namespace ZR
