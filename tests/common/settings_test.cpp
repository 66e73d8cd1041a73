#include "Classes/Common/Settings.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "engine/files.h"
#include "engine/log.h"
#include "tests/temp_folder.h"

using namespace ZR;

TEST(Settings, ReportsWhatIsMissingOrWrongAndGoesOn) {
    const TempFolder folder;
    folder.put("settings.txt",
               "# comment = 1\n"
               "server_url = http://game.example/index.php?a=b\r\n"
               "signing_key = ABC\n"
               "notice_url=file:///etc/\n"
               "account_url = http://file.example\n"
               "billing_url = http://pay.example\n"
               "login = direct\nnetwork = none\nupdate = on\n");
    ink::Files::instance().setRoots({folder.path()});
    setenv("LIUSHA_ACCOUNT_URL", "https://outer.example", 1);
    std::string log;
    ink::setLogListener([&](std::string_view line, bool) { (log += line) += '\n'; });

    const Settings settings = Settings::Load();

    ink::setLogListener({});
    unsetenv("LIUSHA_ACCOUNT_URL");

    EXPECT_EQ(settings.serverUrl, "http://game.example/index.php?a=b");
    EXPECT_EQ(settings.accountUrl, "https://outer.example");
    EXPECT_EQ(settings.billingUrl, "http://pay.example");
    EXPECT_EQ(settings.signingKey, kLocalSigningKey);
    EXPECT_TRUE(settings.noticeUrl.starts_with("http://127.0.0.1"));
    EXPECT_NE(log.find("signing_key is wrong"), std::string::npos) << log;
    EXPECT_NE(log.find("notice_url is wrong"), std::string::npos);
    EXPECT_NE(log.find("analytics_key is missing"), std::string::npos);
    EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 3);
}
