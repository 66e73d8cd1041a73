/*
 * Declares the plain game object and the system that registers such objects under two ids. The
 * system's maps hold bare pointers and delete nothing: an object goes away when it is removed from
 * m_pObjRoot.
 */
#pragma once

#include <map>

#include "Classes/kernel/IObjectSystem.h"

namespace ZR {

// KObject is the plain object; its ids are kept by the logic core.
class KObject : public IObject {
  public:
    static inline const KRuntimeClass classKObject{"KObject", &classIObject, &CreateNew<KObject>};
    const KRuntimeClass& GetRuntimeClass() const override { return classKObject; }

    void Initial() override;
    void Release() override;

    int PushCommand(const CommandData& command) override;
    LogicData* GetCommonData() override { return m_pCommonData; }

  protected:
    // Hook for derived classes. PushCommand() drops the result and returns 1 whatever comes back
    // from here.
    virtual int OnCommand(const CommandData&) { return 0; }

  private:
    // Null before Initial() and again after Release().
    LogicData* m_pCommonData = nullptr;
};

// KObjectSystem keeps its objects below the framework object "objroot".
class KObjectSystem : public IObjectSystem {
  public:
    static inline const KRuntimeClass classKObjectSystem{"KObjectSystem", &classIObjectSystem,
                                                         &CreateNew<KObjectSystem>};
    const KRuntimeClass& GetRuntimeClass() const override { return classKObjectSystem; }

    void Initial() override;
    void Release() override;
    void Tick() override {}

    IObject* CreateObject(std::string_view className, int serverId) override;
    void DestroyObject(IObject* object) override;
    IObject* FindObject(int clientId) const override;
    IObject* FindServerObject(int serverId) const override;
    void SetObjectServerID(int clientId, int serverId) override;

  private:
    KClass* m_pObjRoot = nullptr;
    // The last id given out, not the next one: the first object gets 101.
    int m_LastClientId = 100;
    std::map<int, IObject*> m_ClientObjects;
    // Holds just the objects with a server id; -1 stands for none and is not entered.
    std::map<int, IObject*> m_ServerObjects;
};

}  // namespace ZR
