#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "Classes/Common/Settings.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/PlayerData.h"
#include "Classes/services/CCTalkingDataHelper.h"
#include "Classes/services/DeviceServices.h"
#include "Classes/services/desktop/DesktopSide.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "tests/platform/platform_game.h"
#include "tests/server/local_time.h"

using namespace ZR;

namespace {

class Services : public PlatformGame {};

std::string Read(const std::filesystem::path& file) {
    std::ifstream stream(file);
    return {std::istreambuf_iterator<char>(stream), {}};
}

}  // namespace

TEST_F(Services, TellTheNetworkAsSettingsSay) {
    Settings settings = Settings::Get();
    EXPECT_TRUE(CCCheckNetwork::DoCheckNetwork());
    settings.network = "none";
    Settings::Use(settings);
    EXPECT_FALSE(CCCheckNetwork::DoCheckNetwork());
    JavaSide::Set(nullptr);
    EXPECT_TRUE(CCCheckNetwork::DoCheckNetwork());
    JavaSide::Set(std::make_unique<DesktopSide>());
}

TEST_F(Services, RemindOnceWhenTheWineIsReady) {
    const std::filesystem::path folder = ink::Files::instance().writablePath();
    const auto shown = folder / "shown";
    std::ofstream(folder / "notify-send") << "#!/bin/sh\nprintf '%s|' \"$@\" >>\"${0%/*}/shown\"\n";
    chmod((folder / "notify-send").c_str(), 0755);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (folder.string() + ":" + path).c_str(), 1);
    ink::setWallClock([] { return localTime(31, 17, 59) + 59.9; });

    CCSendLocalNotificationHelper::SendLocalNotification("nobody knows the hours yet");
    ConstantInfo& constants = Game().m_pConstantInfo.Make();
    constants.m_DrinkFirstStartTime = "12:00";
    constants.m_DrinkSecondStartTime = "18:00";
    CCSendLocalNotificationHelper::SendLocalNotification("replaced");
    CCSendLocalNotificationHelper::SendLocalNotification("$(reboot) \"酒\"");
    EXPECT_EQ(Read(shown), "");
    EXPECT_TRUE(
        player.waitFor([&] { return Read(shown).ends_with("|琉砂夜曲|$(reboot) \"酒\"|"); }));
    EXPECT_EQ(Read(shown).find("replaced"), std::string::npos);

    std::filesystem::remove(folder / "notify-send");
    setenv("PATH", folder.c_str(), 1);
    std::atomic<bool> isToldMissing = false;
    ink::setLogListener([&](std::string_view line, bool isError) {
        if (isError && line.find("notify-send") != line.npos) isToldMissing = true;
    });
    CCSendLocalNotificationHelper::SendLocalNotification("unseen");
    EXPECT_TRUE(player.waitFor([&] { return isToldMissing.load(); }));

    ink::setLogListener({});
    ink::setWallClock({});
    setenv("PATH", path.c_str(), 1);
    EXPECT_EQ(NextTimeOfDay("12:00", localTime(31, 18)), localTime(32, 12));
    EXPECT_EQ(NextTimeOfDay("", 0), -1);
}

TEST_F(Services, ReportToAnalytics) {
    Game().m_pPlayerData.Make().m_AvatarId = 4;
    Post(EVENT_TALKING_DATA_START, "SECRETKEY", "3");
    Post(EVENT_TALKING_DATA_ACCOUNT, "userId_123_level_7");
    Post(EVENT_TALKING_DATA_EVENT, "碎片抢夺", "a_1_b_2_a_3_odd");
    Post(EVENT_TALKING_DATA_REWARD, "30", "竞技场奖励");
    Post(EVENT_TALKING_DATA_PURCHASE, "铜钱_1_20");
    Post(EVENT_TALKING_DATA_PURCHASE);
    player.wait(0.02);
    CCTalkingDataHelper::OnChargeRequest("QX1", "gold60", 6, 60);
    std::string reports;
    std::istringstream lines(log);
    for (std::string line; std::getline(lines, line);)
        if (line.starts_with("TDCC")) reports += line.substr(line.find("::") + 2) + "\n";
    EXPECT_EQ(reports,
              "onStart 3\nsetAccount 123\nsetLevel 7\nsetGameServer 0\nsetGender 2\n"
              "setAccountType 12\nonEvent 碎片抢夺 a=1 b=2\nonReward 30 竞技场奖励\n"
              "onPurchase 铜钱 1 20\nonPurchase  0 0\n"
              "onChargeRequest QX1 gold60 6 CNY 60 自由渠道充值\n");
}
