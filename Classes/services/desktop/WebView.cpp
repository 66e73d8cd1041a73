#include "Classes/services/desktop/WebView.h"

#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/services/desktop/CCWebViewLayer.h"
#include "engine/scheduler.h"

namespace ZR {

void WebView::Show(const std::string& url) {
    m_pScene = GameEventProcessCenter::g_pScene;
    m_Worker.Send({[url] {
                       return HttpWorker::Post{url, "", true};
                   },
                   [this](const HttpWorker::Response& page) { Open(page.body); }});
    ink::Scheduler::instance().schedule(this, &WebView::TakePage, 0);
}

void WebView::Remove() {
    m_pScene = nullptr;
    GameEventProcessCenter::RemoveScreen("CCWebViewLayer");
}

void WebView::TakePage(float) {
    m_Worker.HandOver();
}

void WebView::Open(const std::string& html) {
    const bool isAwaited = m_pScene && m_pScene == GameEventProcessCenter::g_pScene.get();
    const std::vector<PageLine> lines = ReadPage(html);
    if (!isAwaited || lines.empty()) return;
    Remove();  // the one before
    auto* page = dynamic_cast<CCWebViewLayer*>(
        GameEventProcessCenter::OpenScreen("CCWebViewLayer", Z_LOADING));
    if (page) page->ShowPage(lines);
}

}  // namespace ZR
