#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
#include <string>

#include "server/game_server.h"

// A Java machine of its own loads the library and logs in through it, at a real account server.
TEST(JavaMachine, RunsThePlatform) {
#ifdef JAVA
    const server::GameServer server;
    setenv("LIUSHA_ACCOUNT_URL", server.host().c_str(), 1);
    const std::string command =
        JAVA " -Xrs -Dfile.encoding=UTF-8 -cp \"" JAR "\" PlatformTest \"" LIBRARIES "\" 2>&1";
    FILE* machine = popen(command.c_str(), "r");
    std::string output;
    char buffer[4096];
    while (std::fgets(buffer, sizeof(buffer), machine))
        output += buffer;
    EXPECT_EQ(pclose(machine), 0) << output;
    unsetenv("LIUSHA_ACCOUNT_URL");
    EXPECT_THAT(output, testing::HasSubstr("Java and the native half understand each other"));
#else
    GTEST_SKIP() << "no JDK was there when this was built";
#endif
}
