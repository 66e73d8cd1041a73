/*
 * Runs an update from the local stage and watches what it costs the game while it goes on. The
 * files are served first, then the loading layer is shown and the list of resources requested;
 * from there frames follow each other until the layer closes or two minutes have passed. The worst
 * frame and the highest memory seen on the way are reported.
 */
#include <unistd.h>

#include <thread>

#include "Classes/UpdateAppRes/CCUpdataAppResHelper.h"
#include "Classes/kernel/Post.h"
#include "bench/features.h"
#include "bench/measure.h"
#include "tests/update/package.h"
#include "tests/update/update_stage.h"

namespace {

constexpr int kMegabyte = 1 << 20;
// Multiplied by kMegabyte as an int, so it has to stay below 2048.
constexpr int kFileMegabytes = 50;
constexpr int kEntries = 2000;

double residentMegabytes() {
    // Both stay 0 if the file can't be read. The second number counts pages: 25600 of 4096 bytes
    // make 100 MB.
    long pages = 0;
    long resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return double(resident) * double(sysconf(_SC_PAGESIZE)) / kMegabyte;
}

void serveResources() {
    Entries entries;
    for (int number = 0; number < kEntries; ++number)
        entries.emplace_back("Resources/many/" + std::to_string(number), numbered(2000));
    UpdateStage::serve("many.zip", packageOf(entries));
    UpdateStage::serve("large.bin", "");
    // Resizing needs a file that exists, hence the empty one above. It then reads as 50 MB of
    // zeros that were never built in memory.
    std::filesystem::resize_file(UpdateStage::served() / "large.bin", kFileMegabytes * kMegabyte);
    UpdateStage::serve("resources.txt",
                       "STRING\tINT\tSTRING\n"
                       "large.bin\t1\t{files}/large.bin\n"
                       "many.zip\t1\t{files}/many.zip\n");
}

}  // namespace

void measureUpdate() {
    UpdateStage stage;
    Player& player = stage.player;
    serveResources();
    // The test player's frames draw nothing, so drawing is timed apart.
    ZR::Post(ZR::EVENT_SHOW_LOADING_LAYER);
    ZR::Post(ZR::EVENT_UPDATA_LOADING_LAYER_TIP, "加载#加载");
    player.wait(1);
    const double drawing = timeOfFrame();
    ZR::CCUpdataAppResHelper::GetInstance()->RequestResInfo(0);
    player.wait(0.02);  // the test player waits in it for the reply

    // Taken after the files are made and the list has been waited for, so neither counts as
    // growth.
    const double before = residentMegabytes();
    double growth = 0;
    double longest = 0;
    const Clock::time_point start = Clock::now();
    while (millisecondsSince(start) < 120'000) {
        const Clock::time_point frame = Clock::now();
        player.wait(0.02);
        // The frame that closes the layer ends the loop before it is counted.
        if (!player.screen("CCLoadingLayer")) break;
        longest = std::max(longest, millisecondsSince(frame));
        growth = std::max(growth, residentMegabytes() - before);
        // Fills a short frame up to 20 ms, outside the measured time; a longer one goes on at
        // once.
        std::this_thread::sleep_until(frame + std::chrono::milliseconds(20));
    }
    // Number 1999 is the last entry packed, so it stands for the whole package. Running out of
    // time shows here too.
    if (!stage.stored("many/" + std::to_string(kEntries - 1))) std::puts("the update has FAILED");
    report("the longest frame of an update", longest + drawing, 20);
    std::printf("%-52s %8.3f MB beside a file of %d\n", "the growth of memory meanwhile", growth,
                kFileMegabytes);
}
