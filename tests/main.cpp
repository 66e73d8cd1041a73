#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>

#include "tests/resources.h"

#ifdef __SANITIZE_ADDRESS__
// The leak checker can't name what belongs to a library that was unloaded, as graphics drivers are.
extern "C" int dlclose(void*) {
    return 0;
}

// So that the random player gets to name his seed.
extern "C" const char* __asan_default_options() {
    return "abort_on_error=1";
}
// Newer graphics drivers keep what they know of the display until the program ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libEGL_mesa.so";
}
extern "C" const char* __ubsan_default_options() {
    return "abort_on_error=1:print_stacktrace=1";
}
#endif

#ifdef __SANITIZE_THREAD__
// The software renderer's threads agree in ways that the sanitizer can't see.
extern "C" const char* __tsan_default_suppressions() {
    return "race:swrast_dri.so";
}
#endif

// Runs every test and closes with one plain line that people and scripts can read.
int main(int argc, char** argv) {
    forgetOuterSettings();
    setenv("TZ", "CST-8", 1);               // the players' own, where every day has 24 hours
    setenv("SDL_AUDIODRIVER", "dummy", 0);  // nobody listens, and looking for a device takes time
    testing::InitGoogleTest(&argc, argv);
    const int result = RUN_ALL_TESTS();
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", all.successful_test_count(), all.failed_test_count());
    std::fflush(stdout);  // the leak checker, which comes last, may crash by itself
    return result;
}
