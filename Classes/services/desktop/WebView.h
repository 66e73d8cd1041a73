#pragma once

#include <string>

#include "Classes/Common/HttpWorker.h"
#include "engine/node.h"

namespace ZR {

// WebView fetches a page and opens it over the scene that asked for it. A page that can't be had
// never shows, and one that comes too late for its scene doesn't either.
class WebView : public ink::Object {
  public:
    void Show(const std::string& url);
    void Remove();

  private:
    void TakePage(float);
    void Open(const std::string& html);

    HttpWorker m_Worker{{}};
    ink::Weak<ink::Scene> m_pScene;  // that waits for a page
};

}  // namespace ZR
