#pragma once

#include "engine/json.h"
#include "engine/label.h"
#include "engine/layout.h"
#include "engine/sprite.h"

namespace ZR {

// MarQuee is the strip of the top bar through which news of rare finds run, each three times. The
// bar asks the server for them, and says when a run is due.
class MarQuee {
  public:
    static constexpr float kSecondsPerRun = 10;

    explicit MarQuee(ink::Bindings& names);
    void Initialization();  // once the layout stands

    static void ParseMarQueeInfos(const ink::Json& news);
    // Starts the next run. False when no news is left: the strip folds away.
    bool ShowMarQUee();

  private:
    ink::Ref<ink::Sprite> m_pMarQueeBg;
    ink::Ref<ink::Label> m_pMarQueeLabel;
    std::size_t m_MarQueeIndex = 0;  // the news to run next
    int m_MarQueeShowCount = 0;      // how often it has run
};

}  // namespace ZR
