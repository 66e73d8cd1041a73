#include "server/rules/achievements.h"

#include "server/rules/data.h"

namespace server {

const std::vector<Achievement>& achievements() {
    enum Column { Id, Type = 4, Goal, RewardType, Amount };
    static const std::vector<Achievement> all = [] {
        std::vector<Achievement> read;
        for (const Row& row : table("AchieveContentText")) {
            read.push_back({row.number(Id),
                            Counter(row.number(Type)),
                            row.number(Goal),
                            {RewardKind(row.number(RewardType)), row.number(Amount)}});
        }
        return read;
    }();
    return all;
}

int progress(const PlayerState& player, Counter counter) {
    switch (counter) {
        case Counter::Stages:
            return player.campaign.stageComplete;
        case Counter::Souls:
            return int(player.collection.size());
        case Counter::Weapons:
            return int(player.weapons.size());
        case Counter::Headquarters:
            return player.building(BuildingKind::Headquarters).level;
        case Counter::ArenaWins:
            return player.arena.wins;
        case Counter::StatuesBuilt:
            return player.statuesBuilt;
    }
    return 0;
}

std::vector<Achievement> payAchievements(PlayerState& player) {
    std::vector<Achievement> paid;
    for (const Achievement& achievement : achievements()) {
        if (progress(player, achievement.counter) < achievement.goal) continue;
        if (!player.achievementsPaid.insert(achievement.id).second) continue;
        book(player, achievement.reward);
        paid.push_back(achievement);
    }
    return paid;
}

}  // namespace server
