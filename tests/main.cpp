#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>

#ifdef __SANITIZE_ADDRESS__
// The leak checker can't name what belongs to a library that was unloaded, as graphics drivers are.
extern "C" int dlclose(void*) {
    return 0;
}
#endif

// Runs every test and closes with one plain line that people and scripts can read.
int main(int argc, char** argv) {
    setenv("SDL_AUDIODRIVER", "dummy", 0);  // nobody listens, and looking for a device takes time
    testing::InitGoogleTest(&argc, argv);
    const int result = RUN_ALL_TESTS();
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", all.successful_test_count(), all.failed_test_count());
    return result;
}
