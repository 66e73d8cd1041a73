// The list of achievements. Their rewards come with the battles' replies.

#include "server/rules/achievements.h"

#include "server/features/replies.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value getAchievementDef(Call& call) {
    const PlayerState& player = call.player();
    const auto type = Counter(call.number("achievementType", 1, int(std::size(counters))));
    Json::Value data;
    for (const Counter counter : counters) {
        data["achievementTypeInfo"].append(int(counter));
        Json::Value& entry = data["userStatisticInfo"].append({});
        entry["type"] = int(counter);
        entry["Value"] = progress(player, counter);
    }
    for (const Achievement& achievement : achievements()) {
        if (achievement.counter != type) continue;
        Json::Value& entry = data["achievementDefInfo"].append({});
        entry["achievementDefId"] = achievement.id;
        entry["status"] = int(player.achievementsPaid.contains(achievement.id));
        entry["conditionType"] = int(achievement.counter);
        entry["conditionValue"] = achievement.goal;
    }
    return data;
}

const Commands commands{{"getAchievementDef", getAchievementDef}};

}  // namespace

}  // namespace server
