#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "Classes/dispatch/Screen.h"
#include "Classes/kernel/DATA_PACK.h"
#include "Classes/kernel/EventId.h"
#include "Classes/kernel/KGlobalObject.h"

namespace ZR {

// ScreenRegistry knows every screen that is built into the program. Nothing else names the classes:
// events open a screen by the text of its name, and replies and events find the live one through
// what it registered.
class ScreenRegistry {
  public:
    struct Entry {
        std::string name;    // of the class, as events and layouts say it
        std::string layout;  // "" when the screen is built in code
        TouchStyle touch;
        std::function<ink::Ref<Screen>()> create;
    };
    // Hands a reply to the live screen of a class; false when there is none.
    struct ReplyRoute {
        int rank;
        std::function<bool(const std::string& reply)> deliver;
    };
    struct EventRoute {
        int rank;
        std::function<void(const EVENT& event)> deliver;
    };

    static ScreenRegistry& Instance();

    void Add(Entry entry) { m_Entries.push_back(std::move(entry)); }
    void Add(PackId pack, ReplyRoute route);
    void Add(EventId event, EventRoute route);

    const Entry* Find(std::string_view name) const;
    const std::vector<Entry>& Entries() const { return m_Entries; }
    // In the order of their ranks.
    const std::vector<ReplyRoute>& Routes(PackId pack) const { return m_ReplyRoutes[pack]; }
    const std::vector<EventRoute>& Routes(EventId event) const { return m_EventRoutes[event]; }

  private:
    std::vector<Entry> m_Entries;
    std::array<std::vector<ReplyRoute>, kPackCount> m_ReplyRoutes;
    std::array<std::vector<EventRoute>, kEventCount> m_EventRoutes;
};

// What a screen tells about itself. Replies and events reach it only while it lives; where several
// screens share one, those of lower rank come first, and a reply goes to the first live one alone.
template <class T>
struct ScreenClass {
    struct Reply {
        PackId pack;
        void (T::*update)(const std::string& reply);
        int rank = 0;
    };
    // The function takes nothing, the event, or the event's first argument as a text. In the last
    // case an event that comes without one is dropped.
    struct Relay {
        template <class Function>
        Relay(EventId event, Function function, int rank = 0)
            : event(event), rank(rank), deliver([function](T& screen, const EVENT& posted) {
                  if constexpr (std::is_invocable_v<Function, T&>) {
                      std::invoke(function, screen);
                  } else if constexpr (std::is_invocable_v<Function, T&, const EVENT&>) {
                      std::invoke(function, screen, posted);
                  } else if (posted.Has(0)) {
                      std::invoke(function, screen, posted.Text(0));
                  }
              }) {}

        EventId event;
        int rank;
        std::function<void(T& screen, const EVENT& posted)> deliver;
    };

    const char* name;
    TouchStyle touch = {};
    std::vector<Reply> replies = {};
    std::vector<Relay> events = {};
    const char* layout = nullptr;  // the name and ".ccbi", unless told otherwise
    // For screens that wait for replies: these reach the newest one alone, so an older one, opened
    // by an event that came twice, would wait for ever and take every touch meanwhile.
    bool replacesOlder = false;
};

inline constexpr const char* kBuiltInCode = "";

// Makes a screen known, once, where it is implemented:
//
//   const bool registered = RegisterScreen<CCVipLayer>({
//       .name = "CCVipLayer",
//       .touch = {.priority = TOUCH_DIALOG},
//       .replies = {{PACK_VIP_INFO, &CCVipLayer::UpdateVipInfo}},
//   });
template <class T>
bool RegisterScreen(const ScreenClass<T>& info) {
    ScreenRegistry& registry = ScreenRegistry::Instance();
    registry.Add(ScreenRegistry::Entry{
        info.name, info.layout ? info.layout : std::string(info.name) + ".ccbi", info.touch,
        [name = info.name, touch = info.touch,
         replaces = info.replacesOlder]() -> ink::Ref<Screen> {
            if (T* older = KGlobalObject::Live<T>(); older && replaces) older->removeFromParent();
            const ink::Ref<T> screen = ink::make<T>();
            screen->SetClass(name, touch);
            KGlobalObject::SetLive(screen.get());
            return screen;
        }});
    for (const auto& reply : info.replies) {
        registry.Add(reply.pack, ScreenRegistry::ReplyRoute{
                                     reply.rank, [update = reply.update](const std::string& text) {
                                         const ink::Ref<T> screen(KGlobalObject::Live<T>());
                                         if (screen) (screen.get()->*update)(text);
                                         return bool(screen);
                                     }});
    }
    for (const auto& relay : info.events) {
        registry.Add(relay.event, ScreenRegistry::EventRoute{
                                      relay.rank, [deliver = relay.deliver](const EVENT& event) {
                                          const ink::Ref<T> screen(KGlobalObject::Live<T>());
                                          if (screen) deliver(*screen.get(), event);
                                      }});
    }
    return true;
}

// Lets a service or a feature act on an event that opens no screen, once, where it is implemented.
bool HandleEvent(EventId event, std::function<void(const EVENT& event)> handler, int rank = 0);
// The same for the replies of a pack. The handler answers whether anybody was there to take one.
bool HandleReply(PackId pack, std::function<bool(const std::string& reply)> handler);

}  // namespace ZR
