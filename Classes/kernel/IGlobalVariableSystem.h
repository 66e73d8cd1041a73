#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "Classes/Common/StringUtil.h"
#include "Classes/kernel/KClass.h"

namespace ZR {

// IGlobalVariableSystem keeps named values for the length of the run; screens pass parameters to
// each other through it. Values are texts whatever wrote them, so a value written in one type can
// be read in any other.
class IGlobalVariableSystem : public KClass {
  public:
    static inline const KRuntimeClass classIGlobalVariableSystem{"IGlobalVariableSystem",
                                                                 &classKClass};
    const KRuntimeClass& GetRuntimeClass() const override { return classIGlobalVariableSystem; }

    // A text or a number. An empty name is ignored, and so is a null text.
    template <class Value>
    void SetGlobalVariable(std::string_view name, const Value& value) {
        if constexpr (std::is_pointer_v<Value>) {
            if (!value) return;
        }
        SetText(name, StringUtil::valueOf(value));
    }

    // All getters answer whether the name was ever set, and leave the value as it is when not.
    virtual bool GetGlobalVariable(std::string_view name, std::string& value) const = 0;
    bool GetGlobalVariable(std::string_view name, int& value) const;
    bool GetGlobalVariable(std::string_view name, unsigned& value) const;
    bool GetGlobalVariable(std::string_view name, float& value) const;

  protected:
    virtual void SetText(std::string_view name, std::string value) = 0;
};

}  // namespace ZR
