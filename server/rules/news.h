#pragma once

// The news that run through the city's top bar: who has won a rare weapon or a soul. They are made
// up by their number, so that nothing has to be kept but how far a player has read.

#include <optional>
#include <string>
#include <vector>

#include "server/rules/state.h"

namespace server {

struct News {
    enum class Of { Weapon = 2, Soul = 3 };

    Of what;
    std::string winner;
    int kind;    // of the soul; a weapon bears the id of its soul
    int stars;   // of the soul; the weapon's grade
    int source;  // the weapon's card pack; one of the game's four ways to a soul
};

// The bar shows ten news between two requests, and goes on in the new list where it stopped in the
// old one. So the list grows for as long as one bar asks, and what it has long passed is left
// blank.
std::vector<std::optional<News>> readNews(PlayerState& player);
// For a new bar.
void rewindNews(PlayerState& player);

}  // namespace server
