#include <gmock/gmock.h>
#include <httplib.h>

#include <thread>

#include "Classes/UpdateAppRes/CCBHttpDownload.h"
#include "Classes/UpdateAppRes/MyCCBHttpDownloadHelper.h"
#include "Classes/kernel/KGlobalObject.h"
#include "engine/scheduler.h"
#include "tests/update/update_stage.h"

using namespace ZR;
using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Download : testing::Test, UpdateStage, CCBHttpDownloadDelegate {
    Download() { serve("a.png", whole); }

    ResDownLoadResponInfo request(const std::string& version = "1") const {
        return {{"ui/a.png", urlOf("a.png"), "ui/", version}};
    }
    bool fetch(const ResDownLoadResponInfo& what) {
        heard.clear();
        CCBHttpDownload download(folder());
        download.setDelegate(this);
        const bool isStored = download.getHttpData(what, true);
        EXPECT_THAT(heard, ElementsAre(isStored ? "finished" : "failed 0"));
        return isStored;
    }
    bool fetch() { return fetch(request()); }
    std::string lastRange() const { return player.server.ranges("a.png").back(); }

    void downloadFinished(ResDownLoadResponInfo) override { heard.push_back("finished"); }
    void downloadFailed(ResDownLoadResponInfo, int code) override {
        heard.push_back("failed " + std::to_string(code));
    }
    using CCBHttpDownloadDelegate::downloadProgress;
    void downloadProgress(const char* percent, const char* size, const char*) override {
        progress = std::string(percent) + " " + size;
    }

    const std::string whole = numbered(1000);
    std::vector<std::string> heard;
    std::string progress;
};

// Names a size of 1000 bytes, and then answers as the test likes.
struct OddServer {
    explicit OddServer(const httplib::Server::Handler& answer) {
        http.set_keep_alive_max_count(1);
        http.Get("/a.png", [answer](const httplib::Request& request, httplib::Response& response) {
            if (request.method == "HEAD") return response.set_content(numbered(1000), "text/plain");
            answer(request, response);
        });
        url = "http://127.0.0.1:" + std::to_string(http.bind_to_any_port("127.0.0.1")) + "/a.png";
        thread = std::jthread([this] { http.listen_after_bind(); });
        while (!http.is_running())
            std::this_thread::yield();
    }
    ~OddServer() { http.stop(); }

    static void send(httplib::Response& response, int status, const std::string& body) {
        response.status = status;
        response.set_content_provider("text/plain", [body](std::size_t, httplib::DataSink& sink) {
            sink.write(body.data(), body.size());
            return false;
        });
    }

    httplib::Server http;
    std::string url;
    std::jthread thread;
};

}  // namespace

TEST_F(Download, GoesOnFromThePartialCopyAndReplacesTheOldFile) {
    struct Case {
        std::string copy;
        std::vector<std::string> ranges;
    };
    for (const auto& [copy, ranges] : {Case{"", {""}}, Case{whole.substr(0, 300), {"bytes=300-"}},
                                       Case{whole, {}}, Case{whole + "!", {""}}}) {
        SCOPED_TRACE(copy.size());
        std::vector<std::string> expected = player.server.ranges("a.png");
        expected.insert(expected.end(), ranges.begin(), ranges.end());
        put("ui/a.png", "old");
        put("ui/a.png.temp", copy);
        EXPECT_TRUE(fetch());
        EXPECT_EQ(stored("ui/a.png"), whole);
        EXPECT_EQ(player.server.ranges("a.png"), expected);
        EXPECT_THAT(files(), ElementsAre("ui/a.png"));
    }
}

TEST_F(Download, ResumesOnlyTheSameFile) {
    serve("b/a.png", whole);
    const auto cutOff = [&](const ResDownLoadResponInfo& what) {
        player.server.trouble("a.png", {.times = 1, .cut = 300});
        EXPECT_FALSE(fetch(what));
        EXPECT_EQ(stored("ui/a.png.temp"), whole.substr(0, 300));
    };
    cutOff(request());
    EXPECT_TRUE(fetch());
    EXPECT_EQ(lastRange(), "bytes=300-");

    cutOff(request());
    EXPECT_TRUE(fetch(request("2")));
    EXPECT_EQ(lastRange(), "") << "another version";

    cutOff(request());
    EXPECT_TRUE(fetch({{"ui/a.png", urlOf("b/a.png"), "ui/", "1"}}));
    EXPECT_THAT(player.server.ranges("b/a.png"), ElementsAre("")) << "another address";

    const ResDownLoadResponInfo list{{kResourceListName, urlOf("a.png"), "ui/", "1"}};
    cutOff(list);
    EXPECT_TRUE(fetch(list));
    EXPECT_EQ(lastRange(), "") << "the list";

    cutOff(request());
    serve("a.png", "new" + whole);
    EXPECT_TRUE(fetch());
    EXPECT_EQ(stored("ui/a.png"), "new" + whole) << "another size";
}

TEST_F(Download, NeverGluesTheHeadOfAFileToItsPartialCopy) {
    put("ui/a.png.temp", whole.substr(0, 300));
    player.server.trouble("a.png", {.cut = 700, .ignoresRanges = true});
    EXPECT_FALSE(fetch());
    EXPECT_EQ(stored("ui/a.png.temp"), "");
    player.server.trouble("a.png", {.ignoresRanges = true});
    EXPECT_TRUE(fetch());
    EXPECT_EQ(stored("ui/a.png"), whole);
}

TEST_F(Download, BeginsNothingWithoutASizeOrASafeAddress) {
    for (const char* how : {"404", "503", "nolength"}) {
        player.server.trouble("a.png", server::Trouble::read(how).value());
        EXPECT_FALSE(fetch()) << how;
    }
    EXPECT_THAT(player.server.ranges("a.png"), IsEmpty());
    serve("res.db", whole);
    for (const std::string& url : {std::string(), std::string("a.png"), urlOf("res.db"),
                                   "file://" + (served() / "a.png").string()}) {
        EXPECT_FALSE(fetch({{"a.png", url, "", "1"}})) << url;
    }
    EXPECT_THAT(files(), IsEmpty());
}

TEST_F(Download, AppendsNothingButTheBytesItAskedFor) {
    const std::string rest = whole.substr(300);
    const httplib::Server::Handler answers[] = {
        [&](auto&, httplib::Response& response) { OddServer::send(response, 503, rest); },
        [&](auto&, httplib::Response& response) {
            response.set_header("Content-Range", "bytes 30-729/1000");
            OddServer::send(response, 206, rest);
        },
        [&](auto&, httplib::Response& response) {
            response.set_redirect("file://" + (served() / "a.png").string());
        },
    };
    for (const auto& answer : answers) {
        const OddServer odd(answer);
        CBFileUtils::delete_file(folder());
        put("a.png.temp", whole.substr(0, 300));
        EXPECT_FALSE(fetch({{"a.png", odd.url, "", "1"}}));
        EXPECT_EQ(stored("a.png.temp"), whole.substr(0, 300));
    }

    const OddServer moved([&](auto&, auto& response) { response.set_redirect(urlOf("a.png")); });
    std::filesystem::remove(folder() + "a.png.temp.temp");
    EXPECT_TRUE(fetch({{"a.png", moved.url, "", "1"}}));
    EXPECT_EQ(stored("a.png"), whole);
}

TEST_F(Download, BreaksOffAnAnswerThatOutgrowsItsSize) {
    const OddServer odd(
        [](auto&, auto& response) { OddServer::send(response, 200, std::string(4 << 20, 'x')); });
    EXPECT_FALSE(fetch({{"a.png", odd.url, "", "1"}}));
    EXPECT_LT(stored("a.png.temp").value_or("").size(), 1u << 20);
}

TEST_F(Download, FailsWhenTheFileCannotTakeItsPlace) {
    put("ui/a.png/in-the-way", "");
    EXPECT_FALSE(fetch());
    EXPECT_EQ(stored("ui/a.png.temp"), whole);
}

TEST_F(Download, TheResultPassWatchesAnotherThreadAndTriesABrokenTransferAgain) {
    player.server.trouble("a.png", {.times = 1, .cut = 300});
    CCBHttpDownload download(folder());
    download.setDelegate(this);
    ink::Scheduler::instance().schedule(&download, &CCBHttpDownload::dispatchResponseDataCallbacks,
                                        0);
    const std::jthread worker([&] { download.getHttpData(request(), true); });
    ASSERT_TRUE(waitFor([&] { return stored("ui/a.png") == whole; }));
    download.dispatchResponseDataCallbacks(0);
    EXPECT_THAT(heard, ElementsAre("failed 0", "finished", "finished"));
    EXPECT_EQ(progress, "100.00% 700/700b");
}

TEST_F(Download, TheResultPassGivesUpAfterFiveRetriesAndDropsWhatIsTooLong) {
    player.server.trouble("a.png", {.cut = 10});
    CCBHttpDownload download(folder());
    download.setDelegate(this);
    download.getHttpData(request(), true);
    for (int run = 0; run < 6; ++run)
        download.dispatchResponseDataCallbacks(0);
    EXPECT_EQ(player.server.ranges("a.png").size(), 6u);
    EXPECT_EQ(heard.back(), "failed 18");

    const OddServer odd(
        [&](auto&, auto& response) { OddServer::send(response, 200, whole + "!"); });
    download.getHttpData({{"ui/a.png", odd.url, "ui/", "1"}}, true);
    download.dispatchResponseDataCallbacks(0);
    EXPECT_EQ(heard.back(), "failed -4");
    EXPECT_THAT(files(), IsEmpty());
}

TEST_F(Download, TheWorkerIsBrokenOffAtOnceAndStartsAgain) {
    player.server.trouble("a.png", {.late = 60s, .times = 1});
    MyCCBHttpDownloadHelper::GetInstance()->DoDownLoad(request());
    ASSERT_TRUE(waitFor([&] { return !player.server.ranges("a.png").empty(); }));
    const auto start = std::chrono::steady_clock::now();
    MyCCBHttpDownloadHelper::Destory();
    EXPECT_LT(std::chrono::steady_clock::now() - start, 10s);
    player.wait(0.02);
    const ResDownLoadResponInfo& result = *Game().m_pResDownLoadResponInfo;
    EXPECT_EQ(result.m_Name, "ui/a.png");
    EXPECT_EQ(result.m_Success, 0);

    MyCCBHttpDownloadHelper::GetInstance()->DoDownLoad(request());
    EXPECT_TRUE(waitFor([&] { return result.m_Success == 1; }));
    EXPECT_EQ(player.posted(EVENT_DO_RES_DOWNLOAD_CALLBACK).size(), 2u);
    MyCCBHttpDownloadHelper::Destory();
}
