/*
 * Moves statues between the defence ground and the store, and clears weeds for money. A statue's
 * cell tells where it stands, and its place in the player's list gives its order in the store, so
 * moves have to keep both right.
 */
#include "server/rules/ground.h"

#include <utility>

#include "server/rules/data.h"
#include "server/rules/player.h"
#include "server/rules/refusal.h"
#include "server/rules/statues.h"

namespace server {

void replaceStatue(PlayerState& player, int id, int replacedId, Cell cell) {
    Statue& statue = findStatue(player, id);
    Statue& replaced = findStatue(player, replacedId);
    if (!cell.exists() || replaced.cell != cell) throw Refusal{BadRequest};
    // The cells change owners first, then the whole entries change places in the list, so each
    // statue ends with the other's cell and the other's slot.
    std::swap(statue.cell, replaced.cell);
    std::swap(statue, replaced);  // the pages of the store keep their order
}

void storeStatue(PlayerState& player, int id) {
    // A copy, because loseStatue takes the entry out of the list. Room is checked before that, so
    // a refusal costs no statue.
    Statue statue = findStatue(player, id);
    if (!statue.onGround()) throw Refusal{BadRequest};
    requireRoomForStatue(player);
    loseStatue(player, id);
    statue.cell = {};
    player.statues.push_back(statue);
}

int weedPrice(int weed) {
    return weed < 1 ? 0 : sample("statues")["weedPrices"][weed - 1].asInt();
}

void clearWeed(PlayerState& player, Cell cell) {
    if (!cell.exists() || player.weeds[cell.number()] == 0) throw Refusal{BadRequest};
    // Paid while the weed is still noted, as its kind sets the price.
    pay(player, {.money = weedPrice(player.weeds[cell.number()])});
    player.weeds[cell.number()] = 0;
}

}  // namespace server
