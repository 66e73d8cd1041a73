#pragma once

#include <string>

#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/JuXianZhuangWuHunInfo.h"
#include "Classes/records/SoulInfo.h"
#include "engine/json.h"

// What the two screens that arrange souls say to the server, and what its replies do to the game's
// records. Both use one pack.
namespace ZR {

class MySoulTopSprite;

inline constexpr int kAidPlaces = 15;

enum class SoulRequest { List, Page, Move, Drop, OpenBall };

// A place and who is there; a free place has a soul without an id.
struct SoulPlace {
    SoulPosition area = SOUL_IN_STOREHOUSE;
    int ball = 0;  // counts on a ball only
    MySoulInfo soul = {};

    static SoulPlace Of(const MySoulTopSprite& head, SoulPosition area);
};

// Every move is an exchange of two places.
struct SoulMove {
    SoulPlace from;
    SoulPlace to;

    bool Goes(SoulPosition start, SoulPosition end) const {
        return from.area == start && to.area == end;
    }
};

namespace SoulCommands {

ServerRequest List(int pageSize);  // the values, the aid area and the storehouse's first page
ServerRequest Page(int page, int pageSize);
ServerRequest Move(const SoulMove& move);
ServerRequest Drop(const std::string& soulId);
ServerRequest OpenBall(int ball);

// The line-up screen shows the aid area by stars, the manor as it comes.
enum class AidOrder { AsTold, MostStarsFirst };
// False when the list is missing or breaks off.
bool ReadList(const ink::Json& data, AidOrder order);
void ReadFigures(const ink::Json& data);  // of the whole line-up; a list brings them too
void ReadPage(const ink::Json& data);
void ReadOpenedBall(const ink::Json& data);
// The line-up is never asked for again, so an accepted move is repeated in the game's list. The
// values of a soul that comes are those that the reply tells.
void ReadMoved(const SoulMove& move, const ink::Json& data);

// What the replies have told; no souls and no pages before the first.
const JuXianZhuangWuHunInfo& Known();
// Whether there is a page before this one (step -1), or after it (step 1).
bool MayTurn(int page, int step);

}  // namespace SoulCommands

}  // namespace ZR
