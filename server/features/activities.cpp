// The activity bar: what is on offer.

#include "server/rules/data.h"
#include "server/web/command.h"

namespace server {

namespace {

Json::Value getEventMenuDef(Call&) {
    return sample("activities")["menu"];
}

const Commands commands{{"getEventMenuDef", getEventMenuDef}};

}  // namespace

}  // namespace server
