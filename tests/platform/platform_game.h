#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "Classes/Common/Settings.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/services/SdkHelper.h"
#include "engine/log.h"
#include "server/game_server.h"
#include "tests/engine/stage.h"
#include "tests/kernel/running_core.h"

// The game with its events on an empty scene, and the publisher's servers for it to ask.
class PlatformGame : public Stage {
  protected:
    PlatformGame() {
        ZR::KGlobalObject::Destory();
        ZR::Settings settings = before_;
        const std::string url = server.url();
        settings.accountUrl = settings.billingUrl = url.substr(0, url.find("/Server"));
        settings.noticeUrl = settings.accountUrl + "/wuvo/";
        ZR::Settings::Use(settings);
        ink::setLogListener([this](std::string_view line, bool) { (log += line) += '\n'; });
        ZR::GameEventProcessCenter::g_pScene = scene;
        ZR::GameEventProcessCenter::GetInstance()->RegisterEvent();
        for (unsigned id = 0; id < ZR::kEventCount; ++id)
            ZR::KGameRoot::s_pEventSystem->RegisterEvent(
                id, [this](const ZR::EVENT* event, unsigned) {
                    events.push_back(std::to_string(event->id) + (event->Has(0) ? " " : "") +
                                     event->Text(0));
                });
        ZR::Post(ZR::EVENT_SDK_INIT);
        frame();
        events.clear();
    }
    ~PlatformGame() override {
        ZR::SdkHelper::Destory();
        ink::setLogListener({});
        ZR::Settings::Use(before_);
        ZR::KGlobalObject::Destory();
    }

    void frame() {
        step(0.02);
        ZR::KGameRoot::MainLoop();
    }
    // Plays on until it is so; the servers are real, so it takes real time.
    bool waitFor(const std::function<bool()>& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return true;
    }
    bool waitForEvent(const std::string& event) {
        return waitFor([&] { return std::count(events.begin(), events.end(), event) > 0; });
    }

    server::GameServer server;
    RunningCore core;
    std::vector<std::string> events;  // "id argument" of all that were delivered
    std::string log;

  private:
    const ZR::Settings before_ = ZR::Settings::Get();
};
