#include <gtest/gtest.h>

#include "Classes/Common/GuideTools.h"
#include "Classes/kernel/KGlobalObject.h"

using namespace ZR;

TEST(GuideTools, TakesAPlayerBackIntoTheGuide) {
    const KGlobalObject state;
    const std::pair<int, int> restarts[] = {{-1, 0},  {1, 0},   {2, 2},   {11, 6},
                                            {12, 13}, {36, 32}, {37, 39}, {40, 39}};
    for (const auto& [step, restart] : restarts) {
        EXPECT_EQ(Tools::GC_NewHandGuidLastStepSplicing(step, state.m_GuideRestartSteps), restart);
    }
    EXPECT_EQ(Tools::GC_NewHandGuidLastStepSupply(20, state.m_GuideSupplySteps), 23);
    EXPECT_EQ(Tools::GC_NewHandGuidLastStepSupply(22, state.m_GuideSupplySteps), -1);
    std::map<int, int> reported{{9, 1}};
    Tools::GC_NewHandGuidLastStepSynShield(2, reported);
    EXPECT_EQ(reported, (std::map<int, int>{{0, 1}, {1, 1}, {2, 1}}));
    Tools::GC_NewHandGuidLastStepSynShield(2'000'000'000, reported);
    EXPECT_EQ(reported.rbegin()->first, Tools::kGuideFinished);
}
