#pragma once

#include <string_view>

#include "Classes/kernel/ILogicCoreSystem.h"

namespace ZR {

// Objects of the game world. The system starts with the others, but no screen keeps any object in
// it at present.

// IObject is something of the game world that can be found by id and takes commands.
class IObject : public KClass {
  public:
    static inline const KRuntimeClass classIObject{"IObject", &classKClass};
    const KRuntimeClass& GetRuntimeClass() const override { return classIObject; }

    virtual int PushCommand(const CommandData& command) = 0;
    virtual LogicData* GetCommonData() = 0;  // null before Initial and after Release
};

// IObjectSystem creates objects by class name and finds them by the id that it gives them, or by
// the id that the server gave them; -1 is no id.
class IObjectSystem : public KClass {
  public:
    static inline const KRuntimeClass classIObjectSystem{"IObjectSystem", &classKClass};
    const KRuntimeClass& GetRuntimeClass() const override { return classIObjectSystem; }

    virtual IObject* CreateObject(std::string_view className, int serverId) = 0;
    virtual void DestroyObject(IObject* object) = 0;
    virtual IObject* FindObject(int clientId) const = 0;
    virtual IObject* FindServerObject(int serverId) const = 0;
    virtual void SetObjectServerID(int clientId, int serverId) = 0;
};

}  // namespace ZR
