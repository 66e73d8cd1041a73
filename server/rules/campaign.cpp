#include "server/rules/campaign.h"

#include <algorithm>

#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/refusal.h"
#include "server/rules/statues.h"

namespace server {

namespace {

Stage openStage(const PlayerState& player) {
    return {std::min(player.campaign.stageComplete + 1, stageCount)};
}

// One of those that the player has fewest of.
int pieceFor(const PlayerState& player, Stage stage, Dice& dice) {
    std::vector<int> pieces;
    for (int kind = 1; kind <= std::min(stage.region(), statueKinds); ++kind)
        std::ranges::copy(piecesOfKind(kind), std::back_inserter(pieces));
    dice.shuffle(pieces);
    return std::ranges::min(pieces, {}, [&](int piece) { return piecesOwned(player, piece); });
}

Rewards prizesOfFirstWin(Stage stage) {
    if (stage.elite) return {{RewardKind::CardPack, 1, int(region(stage.region()).elitePack)}};
    Rewards prizes;
    if (stage.isBoss()) prizes.push_back({RewardKind::FruitPlay, 1});
    if (stage.endsRegion()) prizes.push_back({RewardKind::Soul, 1, bossOf(stage.place())});
    return prizes;
}

// Elite stages have a list of their own, with one entry for each place.
int ratingIndex(Stage stage) {
    return (stage.elite ? stage.place() : stage.number) - 1;
}

void noteVictory(PlayerState& player, Stage stage, Rating rating) {
    Campaign& campaign = player.campaign;
    std::vector<Rating>& ratings = stage.elite ? campaign.eliteRatings : campaign.ratings;
    const int index = ratingIndex(stage);
    if (index >= std::ssize(ratings)) ratings.resize(index + 1);
    if (ratings[index] == Rating::None || rating < ratings[index]) ratings[index] = rating;
    if (!stage.elite) campaign.stageComplete = std::max(campaign.stageComplete, stage.number);
}

Spoils win(PlayerState& player, Stage stage, Rating rating, Dice& dice) {
    Spoils spoils = usualSpoils(stage, rating);
    if (++player.campaign.wins % sample("campaign")["pay"]["winsPerPiece"].asInt() == 0)
        spoils.card.push_back({RewardKind::Piece, 1, pieceFor(player, stage, dice)});
    const bool isFirst = stage.elite ? bestRating(player, stage) == Rating::None
                                     : stage.number > player.campaign.stageComplete;
    if (isFirst) std::ranges::copy(prizesOfFirstWin(stage), std::back_inserter(spoils.card));
    noteVictory(player, stage, rating);
    return spoils;
}

Spoils consolation(Stage stage) {
    const double share = sample("campaign")["pay"]["expOfDefeat"].asDouble();
    return {int(share * usualSpoils(stage, Rating::S).exp), {}};
}

void settle(PlayerState& player, Spoils& spoils) {
    collect(player, spoils);
    player.campaign.lastCounted = spoils.counted;
    player.campaign.lastBonus = {};
    for (const Reward& reward : spoils.card) {
        if (reward.kind == RewardKind::Money) player.campaign.lastBonus.money += reward.amount;
        if (reward.kind == RewardKind::Gold) player.campaign.lastBonus.gold += reward.amount;
    }
}

}  // namespace

std::vector<Region> openRegions(const PlayerState& player) {
    std::vector<Region> regions;
    for (int number = 1; number <= openStage(player).region(); ++number)
        regions.push_back(region(number));
    return regions;
}

void requireOpenRegion(const PlayerState& player, int region) {
    if (region < 1 || region > openStage(player).region()) throw Refusal{StageLocked};
}

Rating bestRating(const PlayerState& player, Stage stage) {
    const Campaign& campaign = player.campaign;
    const std::vector<Rating>& ratings = stage.elite ? campaign.eliteRatings : campaign.ratings;
    const int index = ratingIndex(stage);
    return index < std::ssize(ratings) ? ratings[index] : Rating::None;
}

bool campaignWaits(const PlayerState& player) {
    return player.stamina.points >= staminaCost(openStage(player));
}

void requireReadyFor(const PlayerState& player, Stage stage) {
    const bool exists = stage.number >= 1 && (stage.isBoss() || !stage.elite);
    if (!exists || stage.number > openStage(player).number) throw Refusal{StageLocked};
    requireLineUp(player);
    requireStamina(player, staminaCost(stage));
}

SettledBattle fightStage(PlayerState& player, Stage stage, int angle, Dice& dice) {
    requireReadyFor(player, stage);
    payStamina(player, staminaCost(stage));
    Battle battle = attack(player, armyOf(stage), angle);
    Spoils spoils =
        battle.won() ? win(player, stage, battle.outcome.scores.rating, dice) : consolation(stage);
    settle(player, spoils);
    return {std::move(battle), std::move(spoils)};
}

void winTutorialFight(PlayerState& player, int number) {
    if (number < 1 || number > tutorialFights) return;
    if (!player.campaign.tutorialsWon.insert(number).second) return;
    const Json::Value& pay = sample("campaign")["tutorials"][number - 1];
    Spoils spoils{0, readResources(pay["counted"]), rewardsOf(readResources(pay["bonus"]))};
    noteVictory(player, {number}, Rating::S);
    settle(player, spoils);
}

}  // namespace server
