/*
 * Stores named values as text and converts them when they are read. The numeric getters of the
 * interface all go through the virtual string getter, so a concrete system only has to supply that
 * one and SetText.
 */
#include "Classes/kernel/KGlobalVariableSystem.h"

#include <cstdio>

namespace ZR {

bool IGlobalVariableSystem::GetGlobalVariable(std::string_view name, int& value) const {
    std::string text;
    // An unknown name leaves the caller's value as it was, so a default can be set beforehand.
    if (!GetGlobalVariable(name, text)) return false;
    value = StringUtil::IntValue(text);
    return true;
}

bool IGlobalVariableSystem::GetGlobalVariable(std::string_view name, unsigned& value) const {
    std::string text;
    if (!GetGlobalVariable(name, text)) return false;
    std::sscanf(text.c_str(), "%u", &value);  // a text without a number leaves the value alone
    return true;
}

bool IGlobalVariableSystem::GetGlobalVariable(std::string_view name, float& value) const {
    std::string text;
    if (!GetGlobalVariable(name, text)) return false;
    value = StringUtil::FloatValue(text);
    return true;
}

bool KGlobalVariableSystem::GetGlobalVariable(std::string_view name, std::string& value) const {
    const auto found = m_Variables.find(name);
    if (found == m_Variables.end()) return false;
    value = found->second;
    return true;
}

void KGlobalVariableSystem::SetText(std::string_view name, std::string value) {
    // A known name gets the new text in place of the old; an empty name is ignored.
    if (!name.empty()) m_Variables.insert_or_assign(std::string(name), std::move(value));
}

}  // namespace ZR
