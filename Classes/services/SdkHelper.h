#pragma once

#include <string>

#include "Classes/Common/Singleton.h"
#include "Classes/quorvel_sdk1.0.8/QuorvelPlatform.h"
#include "engine/object.h"

namespace ZR {

// SdkHelper is the game's side of the publisher's platform: events 129 to 138 reach the platform
// through it, and what the platform reports becomes events. Screens only post and hear events.
//
// Before SDKInit the other operations do nothing.
class SdkHelper : public Singleton<SdkHelper>, public ink::Object {
  public:
    ~SdkHelper() override;

    void SDKInit();  // starts the platform; from then on it runs with the frames
    void SDKLogin();
    void SDKLogout();
    void SDKEnterPlatform();
    // The fields of a product on sale joined by "_": id, price, full price, count, gold; what
    // follows belongs to a prepaid card and is not used. A text with fewer does nothing.
    void ShowPayDetailInfo(const std::string& product);

  private:
    void SDKLoop(float);

    sp_platform::QuorvelPlatform* m_pPlatform = nullptr;
};

}  // namespace ZR
