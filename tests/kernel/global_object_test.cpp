#include <gtest/gtest.h>

#include <vector>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"
#include "Classes/records/PlayerData.h"
#include "Classes/records/SoulInfo.h"

namespace ZR {

namespace {

// Looks at its own word while it dies, as screens do that clean up after themselves.
class CCTestLayer : public ink::Object {
  public:
    CCTestLayer() { KGlobalObject::SetLive(this); }
    ~CCTestLayer() override { EXPECT_NE(KGlobalObject::Live<CCTestLayer>(), this); }
};

}  // namespace

TEST(KGlobalObject, FindsTheNewestLiveScreen) {
    EXPECT_EQ(KGlobalObject::Live<CCTestLayer>(), nullptr);
    auto older = ink::make<CCTestLayer>();
    EXPECT_EQ(KGlobalObject::Live<CCTestLayer>(), older.get());
    auto newer = ink::make<CCTestLayer>();
    older = nullptr;  // its closing animation took longer
    EXPECT_EQ(KGlobalObject::Live<CCTestLayer>(), newer.get());
    KGlobalObject::Destory();  // the process ends
    newer = nullptr;
    EXPECT_EQ(KGlobalObject::Live<CCTestLayer>(), nullptr);
}

TEST(KGlobalObject, KeepsARecordForTheRunAndStartsAfresh) {
    KGlobalObject::Destory();
    auto* state = KGlobalObject::GetInstance();
    EXPECT_FALSE(state->m_pPlayerData);
    PlayerData& player = state->m_pPlayerData.Make();
    EXPECT_EQ(&state->m_pPlayerData.Make(), &player);
    EXPECT_EQ(state->m_pPlayerData, &player);

    KGlobalObject::Destory();
    EXPECT_FALSE(KGlobalObject::GetInstance()->m_pPlayerData);
}

TEST(Find, AnswersNullForWhatTheServerMadeUp) {
    std::vector<SoulInfo> souls(2);
    souls[1].m_SoulId = "b";
    EXPECT_EQ(ElementAt(souls, 1), &souls[1]);
    EXPECT_EQ(ElementAt(souls, 2), nullptr);
    EXPECT_EQ(ElementAt(souls, -1), nullptr);
    EXPECT_EQ(FindBy(souls, &SoulInfo::m_SoulId, "b"), &souls[1]);
    EXPECT_EQ(FindBy(souls, &SoulInfo::m_SoulId, "c"), nullptr);
}

}  // namespace ZR
