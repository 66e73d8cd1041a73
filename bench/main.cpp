// Prints how long the game and its engine take for what they do most, beside what they may take.
//   bench                   all features
//   bench line-up library   only these

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <vector>

#include "bench/features.h"
#include "engine/window.h"
#include "tests/resources.h"

namespace {

struct Feature {
    const char* name;
    void (*measure)();
};

constexpr Feature kFeatures[] = {
    {"engine", measureEngine},
    {"activities", measureActivities},
    {"arena", measureArena},
    {"battle-field", measureBattleField},
    {"card-packs", measureCardPacks},
    {"cut-scenes", measureCutScenes},
    {"fight", measureFight},
    {"formation", measureFormation},
    {"framework", measureFramework},
    {"guide", measureGuide},
    {"home-city", measureHomeCity},
    {"library", measureLibrary},
    {"line-up", measureLineUp},
    {"messages", measureMessages},
    {"rankings", measureRankings},
    {"soul-book", measureSoulBook},
    {"strengthening", measureStrengthening},
    {"update", measureUpdate},
};

// In a process of its own, so that no feature finds letters, pictures or tables that another has
// paid for, and its figures are the same whatever ran before.
bool measureAlone(const Feature& feature) {
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) {
        feature.measure();
        ink::Window::instance().close();
        std::exit(EXIT_SUCCESS);
    }
    int status = 0;
    if (child > 0 && waitpid(child, &status, 0) == child && status == 0) return true;
    std::printf("%s has FAILED\n", feature.name);
    return false;
}

int explainUsage() {
    std::printf("usage: bench [feature...]\nfeatures:");
    for (const Feature& feature : kFeatures)
        std::printf(" %s", feature.name);
    std::printf("\n");
    return 2;
}

}  // namespace

int main(int argc, char** argv) {
    forgetOuterSettings();
    std::vector<Feature> chosen;
    for (const std::string_view name : std::vector(argv + 1, argv + argc)) {
        const Feature* feature = std::ranges::find(kFeatures, name, &Feature::name);
        if (feature == std::end(kFeatures)) return explainUsage();
        chosen.push_back(*feature);
    }
    if (chosen.empty()) chosen.assign(std::begin(kFeatures), std::end(kFeatures));
    return std::ranges::count(chosen, false, measureAlone) == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}
