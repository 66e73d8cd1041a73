#include <gtest/gtest.h>

#include <chrono>
#include <mutex>
#include <thread>

#include "Classes/kernel/KEventSystem.h"
#include "Classes/kernel/KGameRoot.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/KNetSystem.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/PlayerData.h"
#include "engine/clock.h"
#include "engine/json.h"
#include "engine/log.h"
#include "server/game_server.h"
#include "tests/server/visitor.h"

using namespace ZR;
using namespace std::chrono_literals;

namespace {

// The client against the local game server, a frame at a time.
struct NetSystemTest : testing::Test {
    NetSystemTest() {
        KGlobalObject::Destory();
        Game().m_ServerUrl = server_.url();
        Game().m_ClientVersion = "1.2.3";
        KGameRoot::s_pEventSystem = &events_;
        net_.Initial();
        for (const unsigned id : {PACK_BEGIN_INFO, PACK_USER_INFO, PACK_PLAYER_SERVER_INFO})
            net_.RegisterDataPack(
                id,
                [this](const DATA_PACK* reply, unsigned value) {
                    EXPECT_EQ(value, 7u);
                    EXPECT_EQ(std::this_thread::get_id(), main_);
                    replies_.push_back(*reply);
                },
                7);
    }
    ~NetSystemTest() override {
        net_.Release();
        KGameRoot::s_pEventSystem = nullptr;
        KGlobalObject::Destory();
    }

    void send(unsigned id, const std::string& act, int reportGuideStep = 0,
              const std::string& url = "") {
        DATA_PACK pack{.id = id};
        pack.Add("act", act).Add("text", "50% & 1+1=2 好");
        net_.SendPacket(&pack, reportGuideStep, url);
    }

    // Runs frames until so many replies are there.
    void wait(std::size_t count) {
        const auto end = std::chrono::steady_clock::now() + 10s;
        while (replies_.size() < count && std::chrono::steady_clock::now() < end) {
            const std::size_t before = replies_.size();
            net_.Tick();
            ASSERT_LE(replies_.size(), before + 1) << "more than one reply in a frame";
            std::this_thread::sleep_for(1ms);
        }
        ASSERT_EQ(replies_.size(), count);
    }

    server::GameServer server_;
    KEventSystem events_;
    KNetSystem net_;
    std::vector<DATA_PACK> replies_;
    const std::thread::id main_ = std::this_thread::get_id();
};

}  // namespace

TEST_F(NetSystemTest, EachRequestGetsItsReplyInAFrameOfItsOwn) {
    server_.trouble("getUserInfo", *server::Trouble::read("nonsense"));
    send(PACK_BEGIN_INFO, "checkVersion");
    send(PACK_USER_INFO, "getUserInfo");
    send(kPackCount, "checkVersion");
    send(PACK_BEGIN_INFO, "checkVersion", 0, "http://127.0.0.1:1/");
    DATA_PACK last{.id = PACK_PLAYER_SERVER_INFO, .raisedIndicator = true};
    net_.SendPacket(&last.Add("act", "getServerList"));
    wait(4);

    EXPECT_EQ(ink::Json::parse(replies_[0].Reply())["data"].text("versionId"), "1.2.3");
    EXPECT_STREQ(replies_[1].Reply(), "<html>502 Bad Gateway</html>");
    EXPECT_STREQ(replies_[2].Reply(), "");
    EXPECT_EQ(replies_[3].id, PACK_PLAYER_SERVER_INFO);
    EXPECT_TRUE(replies_[3].raisedIndicator);
    EXPECT_FALSE(replies_[0].raisedIndicator);
    EXPECT_EQ(server_.last("checkVersion").text("text"), "50% & 1+1=2 好");
}

TEST_F(NetSystemTest, SendsSessionClockAndEachGuideStepOnce) {
    Game().m_pPlayerData.Make().m_SessionId = "5e55";
    Game().m_pConstantInfo.Make().m_ServerTimeOffset =
        std::time(nullptr) + 3600 - ink::steadyClock() / ink::kSecond;
    ink::setWallClock([] { return 1.0; });  // whatever time the desktop shows
    Game().m_GuideMode = true;
    Game().m_GuideStep = 5;
    std::mutex lock;
    std::string log;
    ink::setLogListener([&](std::string_view line, bool) {
        std::lock_guard guard(lock);
        log += line;
    });

    const auto secondsAhead = [this] {
        const server::Request request = server_.last("checkVersion");
        return double(request.number("requestTimestamp") - std::time(nullptr));
    };
    send(PACK_BEGIN_INFO, "checkVersion");
    wait(1);
    EXPECT_FALSE(server_.last("checkVersion").has("guideStep"));
    EXPECT_NEAR(secondsAhead(), 3600, 2);
    send(PACK_BEGIN_INFO, "checkVersion", 1);
    wait(2);
    const server::Request request = server_.last("checkVersion");
    EXPECT_EQ(request.text("guideStep"), "5");
    EXPECT_EQ(request.text("sessionId"), "5e55");
    EXPECT_NEAR(secondsAhead(), 0, 2) << "the first reply has told the server's time";
    send(PACK_BEGIN_INFO, "checkVersion", 1);
    wait(3);
    EXPECT_FALSE(server_.last("checkVersion").has("guideStep"));

    ink::setWallClock({});
    ink::setLogListener({});
    EXPECT_NE(log.find("request::" + server_.url() + "act=checkVersion&"), std::string::npos);
    EXPECT_EQ(log.find("5e55"), std::string::npos);
}

TEST_F(NetSystemTest, AnExpiredRequestGoesOutOnceMoreWithTheServersTime) {
    Visitor visitor(server_);
    visitor.login();
    Game().m_pPlayerData.Make().m_SessionId = visitor.sessionId;
    // What was true at the login, until somebody set the clock.
    Game().m_pConstantInfo.Make().m_ServerTimeOffset =
        std::time(nullptr) - 3600 - ink::steadyClock() / ink::kSecond;
    ink::setWallClock([] { return 1.0; });
    Game().m_GuideMode = true;
    Game().m_GuideStep = 5;
    const auto code = [this](std::size_t reply) {
        return ink::Json::parse(replies_[reply].Reply()).integer("code");
    };

    send(PACK_USER_INFO, "getUserInfo");
    send(PACK_USER_INFO, "getUserInfo", 1);
    wait(2);
    EXPECT_EQ(code(0), 1);
    EXPECT_EQ(code(1), 1);
    EXPECT_EQ(server_.last("getUserInfo").text("guideStep"), "5");
    send(PACK_USER_INFO, "getUserInfo");
    wait(3);
    EXPECT_EQ(server_.count("getUserInfo"), 5) << "the third request knows the time";

    server_.trouble("getUserInfo", server::Trouble::code(101));
    send(PACK_USER_INFO, "getUserInfo");
    wait(4);
    EXPECT_EQ(code(3), 101);
    EXPECT_EQ(server_.count("getUserInfo"), 7);
    ink::setWallClock({});
}

TEST(SignedForm, SignsPlainValuesInTheOrderOfTheirKeys) {
    // The digest of "act=axyz=1+1key", by another program.
    EXPECT_EQ(WriteSignedForm({"xyz=1+1", "act=a"}, "key"),
              "act=a&xyz=1%2B1&sign=73ab197f5b6d27e2304aacdbc88f6b6e");
}
