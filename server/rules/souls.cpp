#include "server/rules/souls.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "server/rules/data.h"
#include "server/rules/refusal.h"

namespace server {

namespace {

std::vector<SoulKind> readKinds() {
    enum Column { Id, NameKey, DescriptionKey = 3, Country = 5, Stars, Skills = 8 };
    std::vector<SoulKind> kinds;
    for (const Row& row : table("WuHunText"))
        kinds.push_back({row.number(Id), row.text(NameKey), row.text(DescriptionKey),
                         row.number(Country), row.number(Stars), splitNumbers(row.text(Skills))});
    std::ranges::sort(kinds, {}, &SoulKind::id);
    return kinds;
}

const Json::Value& numbers() {
    static const Json::Value& souls = sample("souls");
    return souls;
}

Strength readUsualStrength() {
    const auto figure = [](const char* name) { return numbers()[name].asInt(); };
    return {figure("hpMax"),      figure("attackMin"), figure("attackMax"), figure("defenseMin"),
            figure("defenseMax"), figure("block"),     figure("dodge"),     figure("criticalHit")};
}

}  // namespace

const std::vector<SoulKind>& soulKinds() {
    static const std::vector<SoulKind> kinds = readKinds();
    return kinds;
}

const SoulKind& soulKind(int id) {
    const auto found = std::ranges::lower_bound(soulKinds(), id, {}, &SoulKind::id);
    if (found == soulKinds().end() || found->id != id) throw Refusal{BadRequest};
    return *found;
}

std::vector<int> soulKindsWithStars(int stars) {
    std::vector<int> ids;
    for (const SoulKind& kind : soulKinds()) {
        if (kind.stars == stars) ids.push_back(kind.id);
    }
    return ids;
}

Strength bareStrength(int kind, int level) {
    static const double growthPerLevel = numbers()["growthPerLevel"].asDouble();
    static const Strength usual = readUsualStrength();
    const double byStars = (2 + soulKind(kind).stars) / 6.0;
    const double grown = byStars * (1 + growthPerLevel * (level - 1));
    const auto value = [](int figure, double factor) { return int(std::lround(figure * factor)); };
    return {value(usual.hp, grown),         value(usual.attackMin, grown),
            value(usual.attackMax, grown),  value(usual.defenseMin, grown),
            value(usual.defenseMax, grown), value(usual.block, byStars),
            value(usual.dodge, byStars),    value(usual.criticalHit, byStars)};
}

std::vector<int> openSkills(int kind, int level) {
    std::vector<int> skills = soulKind(kind).skills;
    const std::size_t open = 1 + level / numbers()["levelsPerSkill"].asInt();
    skills.resize(std::min(open, skills.size()));
    return skills;
}

Soul& findSoul(PlayerState& player, int id) {
    const auto found = std::ranges::find(player.souls, id, &Soul::id);
    if (found == player.souls.end()) throw Refusal{NotOwned};
    return *found;
}

const Soul* soulOnBall(const PlayerState& player, int ball) {
    const auto found = std::ranges::find_if(player.souls, [ball](const Soul& soul) {
        return soul.position == Position::Ball && soul.ball == ball;
    });
    return found == player.souls.end() ? nullptr : &*found;
}

std::vector<Soul> soulsAt(const PlayerState& player, Position position) {
    std::vector<Soul> souls;
    for (const Soul& soul : player.souls) {
        if (soul.position == position) souls.push_back(soul);
    }
    if (position == Position::Ball) std::ranges::sort(souls, {}, &Soul::ball);
    return souls;
}

bool hasRoom(const PlayerState& player, Position position) {
    const int places = position == Position::Aid ? aidPlaces : storehousePlaces;
    return std::ranges::count(player.souls, position, &Soul::position) < places;
}

void requireRoomForSoul(const PlayerState& player) {
    if (!hasRoom(player, Position::Aid) && !hasRoom(player, Position::Storehouse))
        throw Refusal{NoRoomForSoul};
}

Soul& gainSoul(PlayerState& player, int kind, int level) {
    const bool aids = hasRoom(player, Position::Aid);
    player.collection.insert(soulKind(kind).id);
    return player.souls.emplace_back(Soul{.id = ++player.lastId,
                                          .kind = kind,
                                          .level = level,
                                          .position = aids ? Position::Aid : Position::Storehouse});
}

void loseSoul(PlayerState& player, int id) {
    if (std::erase_if(player.souls, [id](const Soul& soul) { return soul.id == id; }) == 0)
        throw Refusal{NotOwned};
}

int highestLevel(const Soul& soul) {
    return numbers()["levelsPerStar"].asInt() * soulKind(soul.kind).stars;
}

int experienceToNextLevel(const Soul& soul) {
    return numbers()["expPerLevel"].asInt() * soul.level;
}

void gainExperience(Soul& soul, int experience) {
    soul.exp += experience;
    while (soul.level < highestLevel(soul) && soul.exp >= experienceToNextLevel(soul)) {
        soul.exp -= experienceToNextLevel(soul);
        ++soul.level;
    }
    if (soul.level >= highestLevel(soul)) soul.exp = 0;
}

}  // namespace server
