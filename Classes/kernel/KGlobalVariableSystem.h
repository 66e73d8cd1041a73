/*
 * Declares the in-memory store behind IGlobalVariableSystem. The using declaration is needed
 * because the string overload would otherwise hide the numeric ones of the base.
 */
#pragma once

#include <map>

#include "Classes/kernel/IGlobalVariableSystem.h"

namespace ZR {

// KGlobalVariableSystem keeps the named values in memory.
class KGlobalVariableSystem : public IGlobalVariableSystem {
  public:
    static inline const KRuntimeClass classKGlobalVariableSystem{
        "KGlobalVariableSystem", &classIGlobalVariableSystem, &CreateNew<KGlobalVariableSystem>};
    const KRuntimeClass& GetRuntimeClass() const override { return classKGlobalVariableSystem; }

    using IGlobalVariableSystem::GetGlobalVariable;
    bool GetGlobalVariable(std::string_view name, std::string& value) const override;

  protected:
    void SetText(std::string_view name, std::string value) override;

  private:
    // The transparent std::less<> lets find() take a string_view without building a std::string.
    std::map<std::string, std::string, std::less<>> m_Variables;
};

}  // namespace ZR
