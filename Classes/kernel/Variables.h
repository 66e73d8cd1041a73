#pragma once

#include <string_view>

#include "Classes/kernel/IGlobalVariableSystem.h"
#include "Classes/kernel/KGameRoot.h"

// The named variables in which events and screens leave their parameters for the next screen.
namespace ZR {

// GetVariable("whichWeapon", 0) or GetVariable<std::string>("soulinfoid").
template <class Value>
Value GetVariable(std::string_view name, Value whenUnset = {}) {
    KGameRoot::s_pGlobalVariableSystem->GetGlobalVariable(name, whenUnset);
    return whenUnset;
}

template <class Value>
void SetVariable(std::string_view name, const Value& value) {
    KGameRoot::s_pGlobalVariableSystem->SetGlobalVariable(name, value);
}

}  // namespace ZR
