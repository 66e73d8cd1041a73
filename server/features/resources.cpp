// The resource update: which version of the files is served, and where their list is.

#include <algorithm>
#include <fstream>

#include "server/features/replies.h"
#include "server/web/command.h"
#include "server/web/file_host.h"

namespace server {

namespace {

Json::Value resourceDownload(Call& call) {
    int version = 0;
    if (!call.files().empty()) std::ifstream(call.files() / "version.txt") >> version;
    Json::Value data;
    // A game that has nothing yet holds version 0.
    data["resourceVersionId"] = std::to_string(std::max(version, 1));
    data["resourceUrl"] = encoded(call.filesAddress() + "/" + resourceList);
    return data;
}

// It goes to the built-in address, where the chosen server's session means nothing.
const Commands commands{{"resourceDownload", resourceDownload, For::Anyone}};

}  // namespace

}  // namespace server
