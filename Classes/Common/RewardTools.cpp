/*
 * Turns what was won into pictures with captions, in a fixed order: souls, statue pieces, statues,
 * card packs, then money, gold and draw coins. Ids and amounts lie in parallel vectors matched by
 * index, and NumberAt fills in where the second one is shorter.
 */
#include "Classes/Common/RewardTools.h"

#include "Classes/Common/LookUpTools.h"

namespace ZR::Tools {

namespace {

int NumberAt(const std::vector<int>& numbers, std::size_t index, int otherwise) {
    return index < numbers.size() ? numbers[index] : otherwise;
}

}  // namespace

std::vector<RewardLook> GetRewardLooks(const WinData& won) {
    std::vector<RewardLook> looks;
    const auto add = [&](std::string picture, const std::string& name, int amount) {
        // An amount of 3 ends the caption in "x3"; a negative one is shown as "x0".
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
        // The statue's id also serves as the kind of its picture, and a missing level counts as 1.
        add(GetStoneImageName(statue, NumberAt(won.m_StoneLevels, i, 1)),
            GetStoneNameByDefID(statue), NumberAt(won.m_StoneAmounts, i, 0));
    }
    for (std::size_t i = 0; i < won.m_CardPackDefIds.size(); ++i) {
        add("icon-kabao1.png", GetCardPackName(won.m_CardPackDefIds[i]),
            NumberAt(won.m_CardPackAmounts, i, 0));
    }
    // These three appear only when above zero, whereas a listed id is shown even with an amount of
    // 0.
    if (won.m_BonusMoney > 0) add("icon-tongqian.png", "铜钱", won.m_BonusMoney);
    if (won.m_BonusGold > 0) add("icon-yuanbao.png", "元宝", won.m_BonusGold);
    if (won.m_FruitMachinePlayTimes > 0)
        add("choujiang3.png", "抽奖币", won.m_FruitMachinePlayTimes);
    return looks;
}

}  // namespace ZR::Tools
