#include "server/rules/fight.h"

#include <algorithm>
#include <cmath>

#include "server/rules/bones.h"
#include "server/rules/data.h"
#include "server/rules/dice.h"
#include "server/rules/statues.h"

namespace server::fight {

namespace {

// The rows of SkillText up to this one are cast; the others always work.
constexpr int lastCastSkill = 10;
enum Passive { IronWall = 11, Swiftness = 12, DeadlyBlow = 13, Rally = 14 };

// The numbers of data/fight.json, which says what they mean.
struct Rules {
    const Json::Value& numbers = sample("fight");
    double speed = numbers["speed"].asDouble();
    int widestAngle = fight::widestAngle();
    int leastAngle = numbers["leastAngle"].asInt();
    int interval = numbers["interval"].asInt();
    int timeLimit = numbers["timeLimit"].asInt();
    int afterglow = numbers["afterglow"].asInt();
    int comboTime = numbers["comboTime"].asInt();
    int calmAfterLastBall = numbers["calmAfterLastBall"].asInt();

    double duelDistance = numbers["duels"]["distance"].asDouble();
    int duelFactor = numbers["duels"]["factor"].asInt();
    int mostExchanges = numbers["duels"]["mostExchanges"].asInt();
    int mostDuels = numbers["duels"]["most"].asInt();
    int winnersRest = numbers["duels"]["winnersRest"].asInt();

    int fullGauge = constant("fightSoulDragonBoneSpMax");
    int pointsPerHit = numbers["skills"]["pointsPerHit"].asInt();
    int skillFactor = numbers["skills"]["factor"].asInt();
    int mostSkills = numbers["skills"]["most"].asInt();
    int passivePoints = numbers["skills"]["passivePoints"].asInt();
    int rallyPercent = numbers["skills"]["rallyPercent"].asInt();

    Rating rate(int sumOfScores) const {
        int rating = int(Rating::S);
        for (const Json::Value& least : numbers["ratings"])
            rating += sumOfScores < least.asInt();
        return Rating(rating);
    }
};

bool mendsOwnWall(int skill) {
    constexpr int aimColumn = 3;
    constexpr int ownWall = 2;
    return table("SkillText").at(skill - 1).number(aimColumn) == ownWall;
}

bool has(const Ball& ball, Passive skill) {
    return std::ranges::count(ball.skills, int(skill)) > 0;
}

// The balls of an army as they fight, with the skills that always work.
std::vector<Ball> withPassives(std::vector<Ball> balls, const Rules& rules) {
    const bool rallied = std::ranges::any_of(balls, [](const Ball& b) { return has(b, Rally); });
    for (Ball& ball : balls) {
        Strength& strength = ball.strength;
        if (has(ball, IronWall)) strength.block += rules.passivePoints;
        if (has(ball, Swiftness)) strength.dodge += rules.passivePoints;
        if (has(ball, DeadlyBlow)) strength.criticalHit += rules.passivePoints;
        if (!rallied) continue;
        strength.attackMin += strength.attackMin * rules.rallyPercent / 100;
        strength.attackMax += strength.attackMax * rules.rallyPercent / 100;
    }
    return balls;
}

int damage(int attack, int defense, Luck luck) {
    if (luck.dodged || attack <= 0) return 0;
    std::int64_t taken = std::int64_t(attack) * attack / (attack + defense);
    if (luck.critical) taken *= 2;
    if (luck.blocked) taken /= 2;
    return int(std::max<std::int64_t>(taken, 1));
}

void hurt(int& health, int taken) {
    health = std::max(0, health - taken);
}

// A ball during the fight.
struct Flyer {
    Side side;
    int index;
    Ball ball;
    int health;
    Course course;
    Timeline timeline = {};
    Contact next = {};
    int nextStatue = 0;  // which one, if `next` is with a statue
    int skillPoints = 0;
    int combo = 0;
    double lastHit = -never;
    std::array<bool, ballCount> slipsPast = {};  // the attacker's: by enemy ball, after a dodge

    bool flies() const { return !timeline.empty() && health > 0; }
    double share() const { return double(health) / ball.strength.hp; }
};

// An army during the fight.
struct Camp {
    const Army& army;
    int wall;
    std::vector<Values> statues = {};  // with the health that is left
    std::vector<Flyer> flyers = {};
    int skillsCast = 0;

    double share() const { return double(wall) / army.wall; }
    bool hasLost() const {
        const auto hasFallen = [](const Flyer& flyer) { return flyer.health == 0; };
        return wall == 0 || (!flyers.empty() && std::ranges::all_of(flyers, hasFallen));
    }
};

// Simulation goes from one incident to the next: a ball appears, runs into something, or comes near
// an enemy ball.
class Simulation {
  public:
    Simulation(const Army& attacker, const Army& defender, int angle, std::uint64_t seed)
        : dice_(seed), camps_{{{attacker, attacker.wall}, {defender, defender.wall}}} {
        angle = std::clamp(angle, -rules_.widestAngle, rules_.widestAngle);
        muster(Attacker, angle);
        muster(Defender, drawAngleAgainst(angle));
    }

    Outcome run() {
        while (!camps_[Attacker].hasLost() && !camps_[Defender].hasLost()) {
            const Incident next = nextIncident();
            now_ = std::min<double>(next.time, rules_.timeLimit);
            if (next.time >= rules_.timeLimit) break;
            if (next.other)
                meet(*next.flyer, *next.other, next.touches);
            else if (next.flyer->flies())
                collide(*next.flyer);
            else
                appear(*next.flyer);
        }
        return finish();
    }

  private:
    struct Incident {
        double time = never;
        Flyer* flyer = nullptr;
        Flyer* other = nullptr;  // the defender's ball, when two meet
        bool touches = false;    // else they have only come near enough for a duel
    };

    // Two rows of balls that stay at one height would only turn each other back.
    int drawAngleAgainst(int attackers) {
        std::vector<int> angles;
        for (int angle = -rules_.widestAngle; angle <= rules_.widestAngle; ++angle) {
            if (std::min(std::abs(angle), std::abs(angle - attackers)) >= rules_.leastAngle)
                angles.push_back(angle);
        }
        return dice_.pick(angles);
    }

    void muster(Side side, int angle) {
        Camp& camp = camps_[side];
        for (const Statue& statue : camp.army.statues)
            camp.statues.push_back(statueValues(statue.kind, statue.level));
        for (const Ball& ball : withPassives(camp.army.balls, rules_)) {
            const int index = int(camp.flyers.size());
            const double time = index * rules_.interval;
            camp.flyers.push_back(
                {side, index, ball, ball.strength.hp, launch(side, time, angle, rules_.speed)});
            calmUntil_ = std::max(calmUntil_, time + rules_.calmAfterLastBall);
        }
    }

    Incident nextIncident() {
        Incident first;
        const auto consider = [&](const Incident& incident) {
            if (incident.time < first.time) first = incident;
        };
        for (Camp& camp : camps_) {
            for (Flyer& flyer : camp.flyers) {
                if (flyer.health > 0)
                    consider({flyer.flies() ? flyer.next.time : flyer.course.since, &flyer});
            }
        }
        for (Flyer& one : camps_[Attacker].flyers) {
            if (!one.flies()) continue;
            for (Flyer& other : camps_[Defender].flyers) {
                if (!other.flies()) continue;
                const auto within = [&](double distance) {
                    return timeOfApproach(one.course, other.course, now_, distance);
                };
                consider({within(rules_.duelDistance), &one, &other, false});
                consider({within(2 * ballRadius), &one, &other, true});
            }
        }
        return first;
    }

    // Finds what ends the ball's course.
    void lookAhead(Flyer& flyer) {
        const Course course{now_, flyer.course.at(now_), flyer.course.speed};
        const Side side = enemyOf(flyer.side);
        const Camp& enemy = camps_[side];
        flyer.next = contactWithBounds(course, flyer.side);
        double nearest = 0;
        for (int i = 0; i < int(enemy.statues.size()); ++i) {
            if (enemy.statues[i].hp == 0) continue;
            const Point centre = centreOf(side, enemy.army.statues[i].cell);
            const Contact contact = contactWithCell(course, centre);
            if (contact.time > flyer.next.time) continue;
            // Neighbours show one front; the blow is for the one that the ball is more before.
            const Point place = course.at(contact.time);
            const double distance = std::hypot(place.x - centre.x, place.y - centre.y);
            if (contact.time == flyer.next.time && distance >= nearest) continue;
            flyer.next = contact;
            flyer.nextStatue = i;
            nearest = distance;
        }
    }

    // Ends the stretch that the ball has flown since its last event.
    void arrive(Flyer& flyer) {
        const double begin = flyer.timeline.back().end;
        if (begin == now_) return;
        flyer.timeline.push_back(
            {Move{}, begin, now_, flyer.course.at(now_), flyer.health, flyer.skillPoints});
    }

    void note(Flyer& flyer, const decltype(Event::what)& what) {
        flyer.timeline.push_back(
            {what, now_, now_, flyer.course.at(now_), flyer.health, flyer.skillPoints});
    }

    void appear(Flyer& flyer) {
        note(flyer, Appear{});
        lookAhead(flyer);
    }

    void turn(Flyer& flyer, bool alongX) {
        arrive(flyer);
        flyer.course = rebound(flyer.course, now_, alongX);
        lookAhead(flyer);
    }

    void collide(Flyer& flyer) {
        const Contact contact = flyer.next;
        const int statue = flyer.nextStatue;
        turn(flyer, contact.turnsX);
        if (contact.with != Contact::EnemyWall && contact.with != Contact::EnemyStatue) return;

        flyer.combo = now_ - flyer.lastHit <= rules_.comboTime ? flyer.combo + 1 : 0;
        flyer.lastHit = now_;
        flyer.skillPoints = std::min(flyer.skillPoints + rules_.pointsPerHit, rules_.fullGauge);
        if (contact.with == Contact::EnemyStatue)
            hitStatue(flyer, statue);
        else
            hitWall(flyer);
        if (mayCast(flyer)) cast(flyer);
    }

    void hitWall(Flyer& flyer) {
        int& wall = camps_[enemyOf(flyer.side)].wall;
        const bool critical = dice_.chance(flyer.ball.strength.criticalHit);
        hurt(wall, damage(rollAttack(flyer), 0, {.critical = critical}));
        note(flyer, WallHit{wall, critical, flyer.combo});
    }

    void hitStatue(Flyer& flyer, int index) {
        Values& statue = camps_[enemyOf(flyer.side)].statues[index];
        const Luck luck = rollLuck(flyer);
        hurt(statue.hp, damage(rollAttack(flyer), statue.defense, {.critical = luck.critical}));
        hurt(flyer.health, damage(statue.attack, rollDefense(flyer),
                                  {.blocked = luck.blocked, .dodged = luck.dodged}));
        note(flyer, StatueHit{index, statue.hp, luck, flyer.combo});
        if (statue.hp > 0) return;
        for (Flyer& ally : camps_[flyer.side].flyers) {
            if (ally.flies()) lookAhead(ally);
        }
    }

    bool mayCast(const Flyer& flyer) const {
        return flyer.skillPoints == rules_.fullGauge && flyer.health > 0 && now_ >= calmUntil_ &&
               camps_[flyer.side].skillsCast < rules_.mostSkills &&
               camps_[enemyOf(flyer.side)].wall > 0;
    }

    void cast(Flyer& flyer) {
        const auto& skills = flyer.ball.skills;
        const auto skill = std::ranges::find_if(skills, [](int s) { return s <= lastCastSkill; });
        if (skill == skills.end()) return;
        const bool mends = mendsOwnWall(*skill);
        const Side aim = mends ? flyer.side : enemyOf(flyer.side);
        Camp& camp = camps_[aim];
        const int force = rules_.skillFactor * rollAttack(flyer);
        camp.wall = std::clamp(camp.wall + (mends ? force : -force), 0, camp.army.wall);
        ++camps_[flyer.side].skillsCast;
        flyer.skillPoints = 0;
        note(flyer, SkillCast{*skill, aim, camp.wall});
    }

    void meet(Flyer& one, Flyer& other, bool touches) {
        bool& slipsPast = one.slipsPast.at(other.index);
        if (touches && slipsPast) return;
        slipsPast = false;
        if (now_ >= calmUntil_ && int(outcome_.duels.size()) < rules_.mostDuels) {
            slipsPast = dodges(one) || dodges(other);
            if (!slipsPast) duel(one, other);
        } else if (touches) {
            turn(one, true);
            turn(other, true);
        }
    }

    bool dodges(Flyer& flyer) {
        if (!dice_.chance(flyer.ball.strength.dodge)) return false;
        arrive(flyer);
        note(flyer, Dodge{});
        return true;
    }

    void duel(Flyer& one, Flyer& other) {
        arrive(one);
        arrive(other);
        Duel duel{{one.index, other.index}, {}};
        for (int count = 1; one.health > 0 && other.health > 0; ++count) {
            const Luck mine = rollLuck(one);
            const Luck theirs = rollLuck(other);
            Flyer& fitter = one.share() > other.share() ? one : other;
            const int myRest = restOf(one);
            const int theirRest = restOf(other);
            strike(one, mine, other, theirs);
            strike(other, theirs, one, mine);
            // A duel is long to watch; it should have a winner.
            if (one.health <= 0 && other.health <= 0) fitter.health = 1;
            if (count == rules_.mostExchanges && one.health > 0 && other.health > 0)
                (one.share() > other.share() ? other : one).health = 0;
            if (other.health <= 0) one.health = std::max(one.health, myRest);
            if (one.health <= 0) other.health = std::max(other.health, theirRest);
            duel.exchanges.push_back({{{one.health, mine}, {other.health, theirs}}});
        }
        note(one, DuelStart{int(outcome_.duels.size())});
        outcome_.duels.push_back(std::move(duel));
    }

    // What the next exchange leaves him if it makes him the winner: enough to be seen.
    int restOf(const Flyer& flyer) const {
        return std::min(flyer.health, flyer.ball.strength.hp * rules_.winnersRest / 100);
    }

    void strike(const Flyer& striker, Luck strikers, Flyer& target, Luck targets) {
        const int attack = rollAttack(striker);
        const int defense = rollDefense(target);
        hurt(target.health,
             rules_.duelFactor *
                 damage(attack, defense, {strikers.critical, targets.blocked, targets.dodged}));
    }

    int rollAttack(const Flyer& flyer) {
        return dice_.between(flyer.ball.strength.attackMin, flyer.ball.strength.attackMax);
    }

    int rollDefense(const Flyer& flyer) {
        return dice_.between(flyer.ball.strength.defenseMin, flyer.ball.strength.defenseMax);
    }

    Luck rollLuck(const Flyer& flyer) {
        const Strength& strength = flyer.ball.strength;
        const bool critical = dice_.chance(strength.criticalHit);
        const bool dodged = dice_.chance(strength.dodge);
        return {critical, !dodged && dice_.chance(strength.block), dodged};
    }

    Side winner() const {
        const auto& [attacker, defender] = camps_;
        if (attacker.hasLost() != defender.hasLost())
            return defender.hasLost() ? Attacker : Defender;
        return attacker.share() > defender.share() ? Attacker : Defender;
    }

    Scores scores() const {
        const Camp& camp = camps_[Attacker];
        const auto percent = [](double share) { return int(std::lround(100 * share)); };
        const double fallen = double(std::ranges::count(camp.statues, 0, &Values::hp));
        Scores scores;
        scores.time = percent(1 - now_ / rules_.timeLimit);
        scores.statues = percent(fallen > 0 ? 1 - fallen / double(camp.statues.size()) : 1);
        scores.wall = percent(camp.share());
        scores.rating = rules_.rate(scores.time + scores.statues + scores.wall);
        return scores;
    }

    Outcome finish() {
        outcome_.winner = winner();
        outcome_.scores = scores();
        outcome_.finishTime = now_ + rules_.afterglow;
        for (Camp& camp : camps_) {
            for (Flyer& flyer : camp.flyers) {
                if (flyer.flies()) arrive(flyer);
                // The game puts the launcher away when the last ball has left it.
                if (flyer.timeline.empty()) {
                    const auto [time, place, speed] = flyer.course;
                    flyer.timeline.push_back({Appear{}, time, time, place, flyer.health, 0});
                }
                outcome_.timelines[flyer.side].push_back(std::move(flyer.timeline));
            }
        }
        return std::move(outcome_);
    }

    const Rules rules_;
    Dice dice_;
    std::array<Camp, 2> camps_;
    double now_ = 0;
    // No cut-scene begins before: it pauses only the balls that are on the field.
    double calmUntil_ = 0;
    Outcome outcome_;
};

}  // namespace

int widestAngle() {
    return sample("fight")["widestAngle"].asInt();
}

Outcome simulate(const Army& attacker, const Army& defender, int angle, std::uint64_t seed) {
    return Simulation(attacker, defender, angle, seed).run();
}

}  // namespace server::fight
