#include "Classes/Common/ActionUtil.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/BattleInfo.h"
#include "bench/features.h"
#include "bench/measure.h"
#include "engine/texture.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

// From cold caches.
Timing timeOfOpening(std::string_view screen, const std::vector<std::string_view>& sheets) {
    std::vector<Timing> timings;
    for (int tries = 0; tries < 5; ++tries) {
        ink::SpriteFrames::instance().purge();
        ink::TextureCache::instance().purge();
        const Stopwatch watch;
        Screen* opened = GameEventProcessCenter::OpenScreen(screen);
        for (const std::string_view sheet : sheets)
            ActionUtil::CreatFrames(sheet);
        finishDrawing();
        timings.push_back(watch.read());
        opened->removeFromParent();
        finishDrawing();
    }
    return medianOf(timings);
}

}  // namespace

void measureCutScenes() {
    const Player player;
    Game().m_SoulDragonBoneDataMap["own"].m_SoulDefId = 60;
    Game().m_SoulDragonBoneDataMap["enemy"].m_SoulDefId = 4;
    Game().m_VSDataMap[0] = {
        {.m_AttackSoulDragonBoneId = "own", .m_DefenseSoulDragonBoneId = "enemy"}};
    report("opening a duel, with its sheets",
           timeOfOpening("CCBattlePKLayer", {"gif-dg", "jian", "jian2", "shangkou", "shangkou2"}),
           40);

    Game().m_SkillCasterKey = "own";
    Game().m_SkillParamB = 0;
    Timing slowest;
    for (const char* sheet : {"dajianqun", "bingjian", "yunshiyu", "xue", "long", "zhenguan",
                              "guangzhu", "daizi", "xixue", "lipei"}) {
        ++Game().m_SkillParamB;
        slowest = std::max(slowest, timeOfOpening("CCBattleSkillLayer", {sheet}));
    }
    report("opening the slowest skill, with its sheet", slowest, 40);
}
