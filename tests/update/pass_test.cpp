#include <gmock/gmock.h>

#include <thread>

#include "Classes/Common/Settings.h"
#include "Classes/UpdateAppRes/CCUpdataAppResHelper.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/services/MainQueue.h"
#include "tests/update/package.h"
#include "tests/update/update_stage.h"

using namespace ZR;
using namespace std::literals;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr const char* kListFailed = "资源更新列表加载失败";

// The player has no role, so a pass ends in the choice of one.
struct Pass : testing::Test, UpdateStage {
    Pass() : UpdateStage({960, 640}) {
        Settings settings = Settings::Get();
        settings.update = "on";
        Settings::Use(settings);
    }

    static std::string row(const std::string& name, int version = 1) {
        return name + "\t" + std::to_string(version) + "\t{files}/" + name + "\n";
    }
    static void publish(int version, const std::string& rows) {
        serve("version.txt", std::to_string(version));
        serve("resources.txt", "STRING\tINT\tSTRING\n" + rows);
    }
    static std::string installed() {
        return KGameRoot::s_pUserDefault->GetStringForKey("res_version");
    }

    // As after a kill: only what is on the disk is left.
    void begin() {
        CCUpdataAppResHelper::Destory();
        MainQueue::Clear();
        GameEventProcessCenter::SwitchToEmptyScene();
        Post(EVENT_CHECK_CLIENT_RES_VALID);
    }
    bool waitForNext(EventId event) {
        std::size_t seen = player.posted().size();
        return waitFor([&] {
            while (seen < player.posted().size()) {
                if (player.posted()[seen++].id == event) return true;
            }
            return false;
        });
    }
    bool run() {
        begin();
        return waitForNext(EVENT_SHOW_SELECT_ROLE_SCENCE);
    }
    std::size_t fetched(const std::string& name) const { return player.server.ranges(name).size(); }
    bool isCovered() const {
        return player.screen("CCLoadingLayer") || player.screen("NetIndicator");
    }
};

}  // namespace

TEST(Update, IsOffAsShipped) {
    UpdateStage stage;
    Post(EVENT_CHECK_CLIENT_RES_VALID);
    stage.player.wait(0.1);
    EXPECT_EQ(stage.player.posted(EVENT_SHOW_SELECT_ROLE_SCENCE).size(), 1u);
    EXPECT_EQ(stage.player.server.count("resourceDownload"), 0);
    EXPECT_THAT(stage.files(), IsEmpty());
}

TEST_F(Pass, BringsTheSampleAndThePlayerHome) {
    std::filesystem::copy(server::updateSampleFolder(), served(),
                          std::filesystem::copy_options::recursive);
    player.enterCity();
    Game().m_ServerUrl = "http://127.0.0.1:1/";  // not the one that is asked
    player.server.trouble("scenery.zip", {.slow = 1ms});
    begin();
    ASSERT_TRUE(waitFor([&] {
        const std::vector<EVENT> steps = player.posted(EVENT_DO_RES_DOWNLOAD_PROGRESS);
        return std::ranges::any_of(
            steps, [](const EVENT& step) { return step.Float(0) > 0.3f && step.Float(0) < 1; });
    }));
    EXPECT_TRUE(player.reads("强烈建议您使用WIFI下载"));
    player.savePicture("update-loading");
    Game().m_ServerUrl = player.server.url();
    ASSERT_TRUE(waitForNext(EVENT_RESET_BASE_SCENCE));

    EXPECT_EQ(player.server.last("resourceDownload").text("screenId"), "2");
    EXPECT_TRUE(stored("news.txt") && stored("texts/greeting.txt") && stored("scenery/199.bin"));
    EXPECT_FALSE(stored("scenery.zip"));
    EXPECT_EQ(installed(), "1");
    EXPECT_TRUE(Game().m_ResDownloadDone);
    EXPECT_TRUE(waitFor([&] { return !isCovered(); }));

    Post(EVENT_CHECK_CLIENT_RES_VALID);
    EXPECT_TRUE(waitForNext(EVENT_RESET_BASE_SCENCE));
    EXPECT_EQ(player.server.count("resourceDownload"), 1) << "once a run";
    begin();
    EXPECT_TRUE(waitForNext(EVENT_RESET_BASE_SCENCE));
    EXPECT_EQ(fetched("resources.txt"), 1u) << "the versions are equal";
}

TEST_F(Pass, FetchesWhatDiffersFromTheRecord) {
    for (const char* name : {"same", "older", "x/a_v2.png", "other"})
        serve(name, name);
    const std::string renamed = "ui/a.png\t1\t{files}/x/a_v2.png\n";
    publish(12, row("same") + row("older", 5) + renamed + "same\t2\t{files}/other\nno-url\t1\n");
    ASSERT_TRUE(run());
    EXPECT_THAT(files(), ElementsAre("older", "res.db", "resources.txt", "same", "ui/a_v2.png"));

    publish(11, row("same") + row("older", 4) + renamed);
    ASSERT_TRUE(run());
    publish(13, row("older", 4));
    ASSERT_TRUE(run());
    EXPECT_EQ(fetched("older"), 2u);
    EXPECT_EQ(fetched("same") + fetched("x/a_v2.png"), 2u);

    publish(14, "");
    ASSERT_TRUE(run());
    EXPECT_EQ(installed(), "14");
}

TEST_F(Pass, OffersToRetryTheFailedFilesAlone) {
    for (const char* name : {"a", "b", "c"})
        serve(name, name);
    publish(1, row("a") + row("b") + row("c"));
    player.server.trouble("b", server::Trouble::code(503));
    begin();
    ASSERT_TRUE(waitForNext(EVENT_SHOW_REDOWNLOAD_CLIENT_RES));
    player.wait(0.5);
    EXPECT_TRUE(player.reads("部分资源加载失败"));
    EXPECT_TRUE(player.screen("CCLoadingLayer")) << "a full bar has taken it away";
    player.savePicture("update-retry");
    player.tap("CCTipLayer", "m_pOKMenu");
    ASSERT_TRUE(
        waitFor([&] { return player.posted(EVENT_SHOW_REDOWNLOAD_CLIENT_RES).size() == 2; }));

    player.server.mend("b");
    Post(EVENT_RE_RES_DOWNLOAD);
    Post(EVENT_RE_RES_DOWNLOAD);
    player.wait(0.02);
    EXPECT_EQ(installed(), "0");
    ASSERT_TRUE(waitForNext(EVENT_SHOW_SELECT_ROLE_SCENCE));
    EXPECT_EQ(stored("b"), "b");
    EXPECT_EQ(fetched("a") + fetched("b") + fetched("c"), 3u);
}

TEST_F(Pass, LetsThePlayerInWhenAFileGoesOnFailing) {
    serve("a", "a");
    publish(1, row("a") + row("b"));
    begin();
    ASSERT_TRUE(waitForNext(EVENT_SHOW_REDOWNLOAD_CLIENT_RES));
    player.wait(0.5);
    player.tap("CCTipLayer", "m_pCloseMenu");
    player.wait(1);
    EXPECT_EQ(player.posted(EVENT_SHOW_SELECT_ROLE_SCENCE).size(), 1u);
    EXPECT_FALSE(isCovered() || player.screen("CCTipLayer"));
    EXPECT_EQ(installed(), "0");

    serve("b", "b");
    ASSERT_TRUE(run());
    EXPECT_EQ(stored("b"), "b");
    EXPECT_EQ(fetched("a"), 1u);
}

TEST_F(Pass, StopsWithATipAtABadReplyOrList) {
    serve("a", "a");
    const auto expectStop = [&](const char* tip) {
        begin();
        ASSERT_TRUE(waitForNext(EVENT_SHOW_TIP_MSG));
        player.wait(0.5);
        EXPECT_TRUE(player.reads(tip));
        EXPECT_FALSE(isCovered());
        EXPECT_EQ(installed(), "0");
        EXPECT_EQ(fetched("a"), 0u);
    };
    expectStop(kListFailed);  // there is none
    for (const std::string& list : {"<html>"s, "STRING\na\n"s, "INT\tINT\tINT\na\t1\t{files}/a\n"s,
                                    "STRING\tINT\tSTRING\n\0a\t1\t{files}/a\n"s}) {
        serve("resources.txt", list);
        expectStop(kListFailed);
    }
    for (const char* bad : {"../b\t1\t{files}/a", "b\t1\t{files}/res.db", "b\t1\t{files}/",
                            "b\t1\tfile:///etc/passwd", "-resource_list_***.txt\t1\t{files}/a"}) {
        SCOPED_TRACE(bad);
        publish(1, row("a") + bad);
        expectStop(kListFailed);
    }
    publish(1, row("a"));
    player.server.trouble("resourceDownload", server::Trouble::read("nodata").value());
    expectStop(kListFailed);
    player.server.trouble("resourceDownload", server::Trouble::read("nonsense").value());
    expectStop("网络不给力");

    Post(EVENT_CHECK_CLIENT_RES_VALID);
    EXPECT_TRUE(waitForNext(EVENT_SHOW_SELECT_ROLE_SCENCE)) << "the next try lets the player pass";
}

TEST_F(Pass, GoesOnAfterAKillAtAnyPoint) {
    Entries entries;
    for (int number = 0; number < 100; ++number)
        entries.emplace_back("Resources/p/" + std::to_string(number), numbered(1000));
    serve("a", "a");
    serve("p.zip", packageOf(entries));
    publish(1, row("a") + row("p.zip"));
    // Frames, and so the main thread's next step, wait while the worker gets there.
    const auto untilThere = [&](const char* name) {
        for (int tries = 0; tries < 10'000 && !stored(name); ++tries)
            std::this_thread::sleep_for(1ms);
        return stored(name).has_value();
    };

    begin();
    ASSERT_TRUE(waitForNext(EVENT_DO_REQUEST_SERVER_RES_INFO_SUC) && untilThere("a"));

    player.server.trouble("p.zip", {.times = 1, .slow = 1s});
    begin();
    ASSERT_TRUE(waitForNext(EVENT_DO_RES_DOWNLOAD_CALLBACK));
    EXPECT_EQ(fetched("a"), 2u) << "it was in place, but had no row";
    ASSERT_TRUE(waitForNext(EVENT_DO_RES_DOWNLOAD_PROGRESS));
    EXPECT_EQ(installed(), "0");

    begin();
    ASSERT_TRUE(waitFor([&] { return installed() == "1"; }));
    CCUpdataAppResHelper::Destory();
    EXPECT_THAT(player.server.ranges("p.zip"), ElementsAre("", testing::StartsWith("bytes=")));
    EXPECT_TRUE(stored("p.zip") || stored("p/99"));

    ASSERT_TRUE(run());
    EXPECT_EQ(files().size(), entries.size() + 3);
    EXPECT_EQ(stored("p/99"), numbered(1000));
    EXPECT_EQ(fetched("a") + fetched("p.zip"), 4u);
}

TEST_F(Pass, WithEqualVersionsRestartsOnceAndUnpacksWhatLiesThere) {
    // Neither ending of this folder's name makes its files partial or packages.
    const std::string card = ink::Files::instance().writablePath() + "card.zip.temp";
    std::filesystem::create_directories(card);
    CBFileUtils::GetInstance()->setSdCardPath(card);
    CBFileUtils::GetInstance()->checkAppResourcePath();
    KGameRoot::s_pUserDefault->SetStringForKey("res_version", "1");
    const auto holding = [](const std::string& text) { return packageOf({{"Resources/x", text}}); };
    put("b.zip", holding("b"));
    put("a.zip", holding("a"));
    put("broken.zip", claimingSize(holding("broken"), 99));
    put("sub/d.zip", holding("d"));
    put("plain", holding("plain"));
    ASSERT_TRUE(run());
    EXPECT_EQ(stored("x"), "b");
    EXPECT_THAT(files(), ElementsAre("broken.zip", "plain", "sub/d.zip", "x"));
    EXPECT_EQ(player.posted(EVENT_DO_RES_UNZIP_CALLBACK_FAIL).size(), 2u);
    EXPECT_THAT(player.posted(EVENT_UPDATA_LOADING_LAYER_TIP), IsEmpty());

    put("c.zip.temp", holding("c"));
    ASSERT_TRUE(run());
    EXPECT_EQ(player.posted(EVENT_UPDATA_LOADING_LAYER_TIP).size(), 1u);
    EXPECT_EQ(stored("x"), "b");
    EXPECT_TRUE(stored("c.zip.temp"));
    EXPECT_EQ(fetched("resources.txt"), 0u);
}
