#include "engine/files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <set>
#include <thread>

#include "engine/log.h"
#include "engine/user_defaults.h"
#include "tests/temp_folder.h"
#include "tests/unreadable.h"

using namespace ink;
namespace fs = std::filesystem;

namespace {

struct FilesTest : testing::Test {
    ~FilesTest() override { setLogListener({}); }

    TempFolder temp;
    const fs::path& folder = temp.path();
};

}  // namespace

TEST_F(FilesTest, RealResourcesWinAndTheRootComesLast) {
    for (const char* name : {"painted/hd/a", "painted/hd/b", "painted/config/a", "painted/c",
                             "painted/hd/c", "real/a", "painted/hd/sound/d"}) {
        temp.put(name, name);
    }
    Files& files = Files::instance();
    files.setRoots({folder / "real", folder / "painted"});
    files.setSearchFolders({"config", "hd"});
    EXPECT_EQ(files.read("a"), "real/a");
    EXPECT_EQ(files.read("b"), "painted/hd/b");
    EXPECT_EQ(files.read("c"), "painted/hd/c");
    EXPECT_EQ(files.read("sound/d"), "painted/hd/sound/d");
    EXPECT_EQ(files.read((folder / "real/a").string()), "real/a");
    EXPECT_EQ(files.read("missing"), std::nullopt);
    EXPECT_FALSE(files.exists("sound")) << "a folder is no resource";
}

// What lies beside the file while it is written is put there again, as a kill would leave it.
TEST_F(FilesTest, TheNextWriteClearsAwayWhatAKillHasLeft) {
    temp.put("a/b", "old");
    std::thread writer([&] { writeFileSafely(folder / "a/b", std::string(1 << 24, 'x')); });
    std::set<fs::path> seen;
    while (seen.size() < 2 && Files::instance().read((folder / "a/b").string()) == "old") {
        for (const auto& entry : fs::directory_iterator(folder / "a"))
            seen.insert("a" / entry.path().filename());
    }
    writer.join();
    for (const fs::path& left : seen)
        temp.put(left, "half");
    EXPECT_TRUE(writeFileSafely(folder / "a/b", "new"));
    EXPECT_EQ(std::distance(fs::directory_iterator(folder / "a"), {}), 1);
}

TEST_F(FilesTest, WhatTheDiskRefusesHalfwayIsToldAndLeavesTheOldFile) {
    temp.put("a/b", "old");
    std::string error;
    setLogListener([&](std::string_view line, bool bad) { error = bad ? line : error; });
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit all{};
    getrlimit(RLIMIT_FSIZE, &all);
    const rlimit few{1 << 20, all.rlim_max};
    setrlimit(RLIMIT_FSIZE, &few);
    EXPECT_FALSE(writeFileSafely(folder / "a/b", std::string(2 << 20, 'x')));
    setrlimit(RLIMIT_FSIZE, &all);
    std::signal(SIGXFSZ, SIG_DFL);
    EXPECT_TRUE(error.starts_with("files: can't write ")) << error;
    EXPECT_EQ(Files::instance().read((folder / "a/b").string()), "old");
    EXPECT_EQ(std::distance(fs::directory_iterator(folder / "a"), {}), 1);
}

TEST_F(FilesTest, TwoWritersNeverMixTheirContents) {
    const auto write = [&](char sign) {
        for (int i = 0; i < 50; ++i)
            EXPECT_TRUE(writeFileSafely(folder / "a", std::string(1 << 20, sign)));
    };
    std::thread other(write, 'b');
    write('a');
    other.join();
    const std::string content = Files::instance().read((folder / "a").string()).value();
    EXPECT_EQ(content, std::string(1 << 20, content.front()));
}

TEST_F(FilesTest, SettingsSurviveARestart) {
    UserDefaults& settings = UserDefaults::instance();
    settings.setText("name", "吕布 \"x\"\n=1");
    settings.setInteger("Name", -5);
    settings.setReal("level", 0.1F);
    settings.setPrecise("exact", 0.1);
    settings.setFlag("on", true);
    settings.setFlag("gone", true);
    settings.remove("gone");
    settings.reload();
    EXPECT_EQ(settings.text("name"), "吕布 \"x\"\n=1");
    EXPECT_EQ(settings.integer("Name"), -5);
    EXPECT_EQ(settings.real("level"), 0.1F);
    EXPECT_EQ(settings.precise("exact"), 0.1);
    EXPECT_TRUE(settings.flag("on"));
    EXPECT_FALSE(settings.has("gone"));
    EXPECT_EQ(settings.text("gone"), "");
    EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 1) << "no half-written file stays";
}

TEST_F(FilesTest, SettingsThatCannotBeReadStayAsTheyAre) {
    temp.put("settings.json", R"({"name": "吕布"})");
    {
        const Unreadable unreadable(folder / "settings.json");
        UserDefaults::instance().setInteger("a", 1);
    }
    EXPECT_EQ(Files::instance().read((folder / "settings.json").string()), R"({"name": "吕布"})");
}

TEST_F(FilesTest, BrokenSettingsArePutAside) {
    temp.put("settings.json", "{\"name\": \"吕");
    std::string error;
    setLogListener([&](std::string_view line, bool bad) { error = bad ? line : error; });
    UserDefaults::instance().setInteger("a", 1);
    EXPECT_EQ(Files::instance().read((folder / "settings.json.broken").string()),
              "{\"name\": \"吕");
    EXPECT_TRUE(error.starts_with("settings: ")) << error;
}
