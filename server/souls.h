#pragma once

#include <json/value.h>

#include "server/command.h"

namespace server {

// The player's souls. The state keeps which ones there are, their levels and the balls of the
// line-up that carry them; how strong a soul is follows from data/souls.json.

// The souls of the line-up in full, as the client reads them.
Json::Value lineUp(Call& call);

}  // namespace server
