#pragma once

#include <cstdint>

#include "Classes/kernel/KClass.h"

namespace ZR {

class IObject;

// The data and commands of the object system's objects. Like that system it runs, but nothing uses
// it at present.

// What the logic core knows of an object: the ids under which it can be found.
struct LogicData {
    std::int32_t clientId = -1;
    std::int32_t serverId = -1;
};

// A command for one of the manipulators; whoever sends one derives from it.
struct CommandData {
    std::int32_t manipulater = 0;
};

// IManipulater carries out the commands that name its index.
class IManipulater {
  public:
    virtual ~IManipulater() = default;
    virtual int GetIndex() const = 0;
    virtual void OnCommand(const CommandData& command) = 0;
};

// ILogicCoreSystem keeps the data of the object system's objects apart from the objects.
class ILogicCoreSystem : public KClass {
  public:
    static inline const KRuntimeClass classILogicCoreSystem{"ILogicCoreSystem", &classKClass};
    const KRuntimeClass& GetRuntimeClass() const override { return classILogicCoreSystem; }

    virtual LogicData* CreateLogicData(const IObject* object) = 0;
    virtual void DestroyLogicData(const IObject* object) = 0;
    virtual void RegisterManipulater(std::unique_ptr<IManipulater> manipulater) = 0;
    virtual void PushCommand(const CommandData& command) = 0;
};

}  // namespace ZR
