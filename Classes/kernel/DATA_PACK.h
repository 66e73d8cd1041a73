#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Classes/Common/StringUtil.h"

namespace ZR {

// Who a request to the game server belongs to: its reply comes back under the same id.
enum PackId : unsigned {
    PACK_BEGIN_INFO = 0,
    PACK_TEAR_PACK_INFO = 1,
    PACK_WORLD_TITLE_ID = 2,
    PACK_LOGIN = 3,
    PACK_REGISTERED = 4,
    PACK_SELECT_ROLE_INFO = 5,
    PACK_BASE_HOME = 6,
    PACK_BASE_MENU_TOP = 7,
    PACK_USER_INFO = 8,
    PACK_GROUND_TRASH_PRICE = 9,
    PACK_CLEAR_GROUND_TRASH = 10,
    PACK_BATTLE_INFO = 11,
    PACK_DETAIL_SOUL_INFO = 13,
    PACK_OPERATE_PLAYER_INFO = 14,
    PACK_ZHONGJUNZHANG = 15,
    PACK_BAIMUFANG = 16,
    PACK_WUJINPU = 17,
    PACK_ZIZHONGYING = 18,
    PACK_SHENBINGKU_INFO = 19,
    PACK_WEAPON_INFO = 20,
    PACK_WEAPON_UP_MONEY_INFO = 21,
    PACK_JUHUNDING_SOUL_INFO = 22,
    PACK_JUXIANZHUANG_UP_INFO = 23,
    PACK_JUXIANZHUANG_TUJIAN_INFO = 24,
    PACK_JUXIANZHUANG_KEZHAN_INFO = 25,
    PACK_JUXIANZHUANG_WUHUN_INFO = 27,
    PACK_PUSH_STONE_INFO = 28,
    PACK_BARRIER = 29,
    PACK_STRONG_INFO = 30,
    PACK_STRONG_DRAGON_INFO = 31,
    PACK_STRONG_WEAPON_INFO = 32,
    PACK_STONE_CREATE_INFO = 33,
    PACK_STONE_STRONG_INFO = 34,
    PACK_GC_INFO = 35,
    PACK_JUHUNDING = 36,
    PACK_ACE_RANK = 37,
    PACK_ATTACK_RANK = 38,
    PACK_DEFFENCE_RANK = 39,
    PACK_ATHLETICS_RANK = 40,
    PACK_TALK_LAYER = 41,
    PACK_REFRESH_TALK = 42,
    PACK_GIFT_LAYER = 43,
    PACK_VIP_INFO = 44,
    PACK_ACTIVITY_INFO = 45,
    PACK_PAY_INFO = 46,
    PACK_KEEP_LOGING_PRIZE_INFO = 47,
    PACK_ANN_INFO = 48,
    PACK_CAN_BAI_INFO = 49,
    PACK_QMZJ_INFO = 50,
    PACK_WORDS_WAR_INFO = 51,
    PACK_GGZJ_INFO = 52,
    PACK_AUTO_MAT_INFO = 53,
    PACK_ACHIVE_INFO = 54,
    PACK_CHIP_SNAT_INFO = 55,
    PACK_MONEY_EXCHANGE_INFO = 56,
    PACK_UPDATA_APP_RES_INFO = 57,
    PACK_GUIDE_BATTLE_INFO = 58,
    PACK_PLAYER_SERVER_INFO = 59,
    PACK_CONTACT_GM_INFO = 60,
    PACK_JJC_SELECT_INFO = 61,
    PACK_JJC_CONFIRM_INFO = 62,
    PACK_BATTLEFIELD_INFO = 63,
    PACK_JJC_REWARD_INFO = 64,
    PACK_BATTLE_TIME_INFO = 65,
    kPackCount  // stays the last one
};

// DATA_PACK is one request to the game server or one reply of it. A request carries texts of the
// form key=value in the order they were added; a reply carries the reply text alone.
struct DATA_PACK {
    unsigned id = 0;
    std::vector<std::string> params = {};
    // The sender raised the network indicator for this request. The reply carries the mark back and
    // lowers it.
    bool raisedIndicator = false;
    // The sender covered the scene with the loading layer. Whoever reads the reply takes it away,
    // or the routing when nobody does.
    bool raisedLoading = false;
    // The command may change the player. When its answer is lost, nobody here knows whether it has.
    bool mayChangePlayer = false;

    template <class Value>
    DATA_PACK& Add(std::string_view key, const Value& value) {
        params.push_back(std::string(key) + "=" + StringUtil::valueOf(value));
        return *this;
    }
    // The text of a reply.
    const char* Reply() const { return params.empty() ? "" : params.front().c_str(); }
};

}  // namespace ZR
