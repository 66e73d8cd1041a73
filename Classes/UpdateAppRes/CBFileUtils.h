#pragma once

#include <string>

#include "Classes/kernel/Singleton.h"

namespace ZR {

// CBFileUtils knows the private folder into which resource updates are downloaded and unpacked.
class CBFileUtils : public Singleton<CBFileUtils> {
  public:
    // Chooses the folder and makes it: on the memory card where there is one, else in the writable
    // folder. Once, at start-up.
    void checkAppResourcePath();
    const std::string& getAppResourcePath() const { return m_AppResourcePath; }  // ends in "/"

    // Makes every missing folder of the path. An empty one gives false.
    static bool createDirs(const std::string& path);

  private:
    std::string m_AppResourcePath;
};

}  // namespace ZR
