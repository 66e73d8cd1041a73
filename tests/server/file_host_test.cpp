#include <gtest/gtest.h>
#include <httplib.h>

#include "server/game_server.h"
#include "tests/temp_folder.h"

TEST(FileHost, ServesRangesOfItsFolderAndNothingOutside) {
    const TempFolder folder;
    folder.put("served/ui/a.txt", "0123456789");
    folder.put("served-not/secret", "secret");
    std::filesystem::create_symlink("../served-not/secret", folder.path() / "served/link");
    server::Options options;
    options.files = folder.path() / "served";
    const server::GameServer server(options);
    httplib::Client client(server.host());
    const auto get = [&](const std::string& name, const httplib::Headers& headers = {}) {
        const auto answer = client.Get("/files/" + name, headers);
        return !answer                ? "no answer"
               : answer->status < 300 ? answer->body
                                      : std::to_string(answer->status);
    };

    EXPECT_EQ(get("ui/a.txt"), "0123456789");
    for (const auto& [range, expected] :
         {std::pair{"7-", "789"}, {"2-3", "23"}, {"8-99", "89"}, {"-1", "9"}, {"10-", "416"}}) {
        EXPECT_EQ(get("ui/a.txt", {{"Range", std::string("bytes=") + range}}), expected);
    }
    for (const std::string& name :
         {std::string("../served-not/secret"), std::string("link"), std::string("ui"),
          (folder.path() / "served-not/secret").string()}) {
        EXPECT_EQ(get(name), "404") << name;
    }

    client.Post("/admin/trouble", "act=ui/a.txt&how=503&times=1",
                "application/x-www-form-urlencoded");
    EXPECT_EQ(get("ui/a.txt"), "503");
    EXPECT_EQ(get("ui/a.txt"), "0123456789");
}
