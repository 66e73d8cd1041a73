/*
 * Declares the store of logic data, keyed by the object's address, together with the table of
 * manipulaters that commands are sent to.
 */
#pragma once

#include <array>
#include <map>
#include <memory>

#include "Classes/kernel/ILogicCoreSystem.h"

namespace ZR {

// KLogicCoreSystem keeps the data by object and knows a single manipulator, number 0.
class KLogicCoreSystem : public ILogicCoreSystem {
  public:
    static inline const KRuntimeClass classKLogicCoreSystem{
        "KLogicCoreSystem", &classILogicCoreSystem, &CreateNew<KLogicCoreSystem>};
    const KRuntimeClass& GetRuntimeClass() const override { return classKLogicCoreSystem; }

    void Release() override;

    // The first call for an object makes an empty entry, later ones return the same. Map entries
    // don't move, so the pointer holds until DestroyLogicData or Release.
    LogicData* CreateLogicData(const IObject* object) override { return &m_LogicDataMap[object]; }
    void DestroyLogicData(const IObject* object) override { m_LogicDataMap.erase(object); }
    void RegisterManipulater(std::unique_ptr<IManipulater> manipulater) override;
    void PushCommand(const CommandData& command) override;

  private:
    std::map<const IObject*, LogicData> m_LogicDataMap;
    std::array<std::unique_ptr<IManipulater>, 1> m_Manipulaters;
};

}  // namespace ZR
