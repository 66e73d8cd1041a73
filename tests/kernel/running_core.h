#pragma once

#include "Classes/kernel/KGameRoot.h"
#include "tests/resources.h"
#include "tests/temp_folder.h"

// The framework as it runs in the game, with the shipped resources and a settings file of its own,
// for the length of a test.
class RunningCore {
  public:
    RunningCore() {
        ink::Files::instance().setRoots({resourceFolder()});
        ink::Files::instance().setSearchFolders({"config"});
        ZR::KGameRoot::InitGameCore();
    }
    ~RunningCore() { ZR::KGameRoot::ReleaseGameCore(); }
    RunningCore(const RunningCore&) = delete;
    RunningCore& operator=(const RunningCore&) = delete;

    const TempFolder folder;
};
