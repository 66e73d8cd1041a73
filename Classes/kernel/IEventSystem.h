#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "Classes/Common/StringUtil.h"
#include "Classes/kernel/EventId.h"
#include "Classes/kernel/KClass.h"

namespace ZR {

// EVENT is one posted event: its id and its arguments as texts. Arguments are read by position; one
// that the event doesn't carry reads as the given default.
struct EVENT {
    unsigned id = 0;
    std::vector<std::string> params = {};

    bool Has(std::size_t index) const { return index < params.size(); }
    std::string Text(std::size_t index, std::string_view otherwise = "") const {
        return Has(index) ? params[index] : std::string(otherwise);
    }
    int Int(std::size_t index, int otherwise = 0) const {
        return Has(index) ? StringUtil::IntValue(params[index]) : otherwise;
    }
    float Float(std::size_t index, float otherwise = 0) const {
        return Has(index) ? StringUtil::FloatValue(params[index]) : otherwise;
    }
};

// The event is lent for the length of the call; the user value is the one given at registration.
using EventHandler = std::function<void(const EVENT* event, unsigned userValue)>;

// IEventSystem carries events between screens and services, on the main thread only. Nothing is
// handled while it is posted: all events are delivered together at the end of the frame's main
// loop, in the order of posting, those posted by handlers included.
class IEventSystem : public KClass {
  public:
    static inline const KRuntimeClass classIEventSystem{"IEventSystem", &classKClass};
    const KRuntimeClass& GetRuntimeClass() const override { return classIEventSystem; }

    // Posts an event with any number of texts and numbers as arguments. Numbers travel as decimal
    // text, fractions with six places. An unknown id is ignored.
    template <class... Values>
    void PushEvent(unsigned id, const Values&... values) {
        Post(EVENT{id, {StringUtil::valueOf(values)...}});
    }

    // Handlers of one id are called in the order of registration; nothing unregisters them.
    virtual void RegisterEvent(unsigned id, EventHandler handler, unsigned userValue = 0) = 0;
    virtual void ProcessEvent() = 0;

  protected:
    virtual void Post(EVENT event) = 0;
};

}  // namespace ZR
