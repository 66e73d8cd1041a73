/*
 * Turns reward lines and battle winnings into pictures and captions, and credits the rewards that
 * are plain stocks. kGoods joins a reward's type, and for card packs its number, to its keys in
 * the table of gifts and to the member of PlayerData that holds it; captions and crediting both
 * search it through FindGoods. Souls, statues and statue pieces aren't in it and are looked up by
 * their definition ids. CreditReward ends in Earn, so the cap on stocks holds for rewards too.
 */
#include "Classes/dispatch/RewardTools.h"

#include <algorithm>

#include "Classes/Common/LookUpTools.h"
#include "Classes/dispatch/Purse.h"

namespace ZR::Tools {

namespace {

// Amounts and levels stand in lists beside the ids and may be shorter than these. Past the end the
// fallback counts: 0 for an amount, 1 for a statue's level.
int NumberAt(const std::vector<int>& numbers, std::size_t index, int otherwise) {
    return index < numbers.size() ? numbers[index] : otherwise;
}

// The rewards that have a row in the table of gifts, which knows their names and pictures.
struct Goods {
    int type;
    int pack;
    const char* key;
    const char* vipLevelKey;
    // Null for card packs. The code below takes this as the mark that tells a pack from a stock.
    int PlayerData::*stock = nullptr;
};

// The numbers of packs and keys don't run alike: pack 2 goes by "Card_Name_3" in the first column
// and by "Card_Name_2" in the second, pack 3 the other way round. The first column also serves
// battle winnings, the second only gifts for a VIP level.
constexpr Goods kGoods[] = {
    {REWARD_MONEY, 0, "Money_Name", "Money_Name", &PlayerData::m_Money},
    {REWARD_GOLD, 0, "Gold_Name", "Gold_Name", &PlayerData::m_Gold},
    {REWARD_WOOD, 0, "Wood_Name", "Wood_Name", &PlayerData::m_Wood},
    {REWARD_MINERAL, 0, "Mine_Name", "Mine_Name", &PlayerData::m_Mineral},
    {REWARD_CARD_PACK, 1, "Card_Name_1", "Card_Name_1"},
    {REWARD_CARD_PACK, 2, "Card_Name_3", "Card_Name_2"},
    {REWARD_CARD_PACK, 3, "Card_Name_2", "Card_Name_3"},
};

// A stock is found by its type alone, whatever param the line carries. A card pack must match in
// its number too, so pack 4 gives null.
const Goods* FindGoods(int type, int param) {
    const Goods* found = std::ranges::find_if(kGoods, [&](const Goods& goods) {
        return goods.type == type && (goods.stock || goods.pack == param);
    });
    return found == std::end(kGoods) ? nullptr : found;
}

std::string GetPrizeName(int type, int defId) {
    switch (type) {
        case REWARD_STAMINA:
            return "体力";
        case REWARD_SOUL:
            return GetWuhunNameByDefID(defId);
        case REWARD_WEAPON:
            return GetEquipmentNameByDefID(defId);
        case REWARD_STATUE:
            return GetStoneNameByDefID(defId);
        case REWARD_CARD_PACK:
            return GetCardPackName(defId);
        case REWARD_STATUE_PIECE:
            return GetStonePiecesNameKeyByDefID(defId);
        default:
            // Card packs were dealt with above, so only stocks can be found here. Any other kind
            // gets an empty name, which GetPrizeInfo relies on.
            const Goods* goods = FindGoods(type, defId);
            return goods ? GetGiftNameByKey(goods->key) : "";
    }
}

}  // namespace

std::vector<RewardLook> GetRewardLooks(const WinData& won) {
    std::vector<RewardLook> looks;
    const auto add = [&](std::string picture, const std::string& name, int amount) {
        // A negative amount is shown as x0.
        looks.push_back({std::move(picture), name + "x" + std::to_string(std::max(amount, 0))});
    };
    for (std::size_t i = 0; i < won.m_SoulDefIds.size(); ++i) {
        const int soul = won.m_SoulDefIds[i];
        add(GetWuhunHeadImageNameByDefID(soul), GetWuhunNameByDefID(soul, "???"),
            NumberAt(won.m_SoulAmounts, i, 0));
    }
    for (std::size_t i = 0; i < won.m_StonePieceDefIds.size(); ++i) {
        const int piece = won.m_StonePieceDefIds[i];
        add(GetStonePieceImgNameByDefID(piece), GetStonePieceNameByDefID(piece),
            NumberAt(won.m_StonePieceAmounts, i, 0));
    }
    for (std::size_t i = 0; i < won.m_StoneDefIds.size(); ++i) {
        const int statue = won.m_StoneDefIds[i];
        add(GetStoneImageName(statue, NumberAt(won.m_StoneLevels, i, 1)),
            GetStoneNameByDefID(statue), NumberAt(won.m_StoneAmounts, i, 0));
    }
    for (std::size_t i = 0; i < won.m_CardPackDefIds.size(); ++i) {
        const int pack = won.m_CardPackDefIds[i];
        const Goods* goods = FindGoods(REWARD_CARD_PACK, pack);
        // A pack that the table doesn't know still gets a picture, that of pack 1.
        add(GetGiftImageNameByKey(goods ? goods->key : "Card_Name_1"), GetCardPackName(pack),
            NumberAt(won.m_CardPackAmounts, i, 0));
    }
    if (won.m_BonusMoney > 0) add("icon-tongqian.png", "铜钱", won.m_BonusMoney);
    if (won.m_BonusGold > 0) add("icon-yuanbao.png", "元宝", won.m_BonusGold);
    if (won.m_FruitMachinePlayTimes > 0)
        add("choujiang3.png", "抽奖币", won.m_FruitMachinePlayTimes);
    return looks;
}

RewardLook GetRewardLook(const HaveGiftInitInfo& reward, RewardPlace place) {
    const bool isOnMachine = place == RewardPlace::FruitMachine;
    const bool isForLevel = place == RewardPlace::VipLevelGift;
    const int which = reward.m_ParamId;
    const std::string amount = std::to_string(reward.m_Amount);
    const std::string times = (isForLevel ? "×" : "*") + amount;
    if (const Goods* goods = FindGoods(reward.m_RewardType, which)) {
        const char* key = isForLevel ? goods->vipLevelKey : goods->key;
        // The machine shows bare amounts, a VIP level's gift does so only for stocks. There 300
        // wood reads "300", but two of pack 1 read as the pack's name and "×2".
        const bool isNameless = isOnMachine || (isForLevel && goods->stock);
        return {GetGiftImageNameByKey(key), isNameless ? amount : GetGiftNameByKey(key) + times};
    }
    if (reward.m_RewardType == REWARD_SOUL) {
        // A soul's caption leaves the amount out, unlike a statue's below.
        return {GetWuhunHeadImageNameByDefID(which),
                isOnMachine ? "" : GetWuhunNameByDefID(which, "")};
    }
    if (reward.m_RewardType == REWARD_STATUE)
        return {GetStoneImageNameByKey(which),
                isOnMachine ? "" : GetStoneNameByDefID(which) + times};
    // Anywhere else this kind falls through to the empty look, as stamina, weapons and statue
    // pieces do in every place.
    if (reward.m_RewardType == REWARD_NOTHING && isOnMachine) return {"icon-xxcy.png", ""};
    return {};
}

std::string GetPrizeInfo(int rewardType, int defId, int amount) {
    const std::string name = GetPrizeName(rewardType, defId);
    // Without a name the amount goes too, so that no lone "X3" is shown.
    return name.empty() ? "" : name + "X" + std::to_string(amount);
}

HaveGiftInitInfo ReadReward(const ink::Json& line) {
    // The values go in by position. All come from the same kind of call, so two in the wrong order
    // would still compile.
    return {line.integer("rewardType"), line.integer("amount"), line.integer("paramId"),
            line.integer("achievementDefId")};
}

bool ReadRewards(const ink::Json& block, std::vector<HaveGiftInitInfo>& rewards) {
    return ReadEach(block, rewards, [](const ink::Json& line, HaveGiftInitInfo& reward) {
        reward = ReadReward(line);
        return HasBlock(line);
    });
}

bool CreditReward(const HaveGiftInitInfo& reward) {
    const Goods* goods = FindGoods(reward.m_RewardType, reward.m_ParamId);
    // Card packs are in the table but have no stock, so they are refused like the kinds it lacks.
    if (!goods || !goods->stock) return false;
    Earn(goods->stock, reward.m_Amount);
    return true;
}

}  // namespace ZR::Tools
