/*
 * Creates game objects, numbers them and finds them again by client id or server id.
 * CreateObject() has the kernel build an object below m_pObjRoot, so Initial() must have run
 * first; the object then fetches its LogicData, which holds both ids. Two maps point at the same
 * objects, and SetObjectServerID() keeps the server map and the id in LogicData in step.
 * DestroyObject() takes the same steps back.
 */
#include "Classes/kernel/KObjectSystem.h"

#include "Classes/kernel/KGameRoot.h"

namespace ZR {

namespace {

IObject* Find(const std::map<int, IObject*>& objects, int id) {
    const auto found = objects.find(id);
    return found == objects.end() ? nullptr : found->second;
}

}  // namespace

void KObject::Initial() {
    m_pCommonData = KGameRoot::s_pLogicCoreSystem->CreateLogicData(this);
}

void KObject::Release() {
    KGameRoot::s_pLogicCoreSystem->DestroyLogicData(this);
    m_pCommonData = nullptr;
}

int KObject::PushCommand(const CommandData& command) {
    OnCommand(command);
    return 1;
}

void KObjectSystem::Initial() {
    KKernel& kernel = *KGameRoot::s_pKernel;
    m_pObjRoot = kernel.CreateObject("KObject", kernel.GetRootObject(), "objroot");
}

void KObjectSystem::Release() {
    while (!m_ClientObjects.empty()) {
        DestroyObject(m_ClientObjects.begin()->second);
    }
}

IObject* KObjectSystem::CreateObject(std::string_view className, int serverId) {
    // Raised before anything can fail, so a failed creation uses up its number and no id is given
    // twice.
    const int clientId = ++m_LastClientId;
    KClass* created = KGameRoot::s_pKernel->CreateObject(className, m_pObjRoot,
                                                         "obj_" + StringUtil::valueOf(clientId));
    auto* object = dynamic_cast<IObject*>(created);
    if (object) object->Initial();
    LogicData* data = object ? object->GetCommonData() : nullptr;
    // The ids live in the logic data, so an object without it can't be registered. A class that
    // isn't an IObject ends here too, as the cast gives null.
    if (!data) {
        m_pObjRoot->RemoveChild(created);
        return nullptr;
    }
    data->clientId = clientId;
    m_ClientObjects[clientId] = object;
    SetObjectServerID(clientId, serverId);
    return object;
}

void KObjectSystem::DestroyObject(IObject* object) {
    if (!object) return;
    // Both map entries must go before Release(), which gives the logic data back; after that the
    // ids can't be read.
    SetObjectServerID(object->GetCommonData()->clientId, -1);
    m_ClientObjects.erase(object->GetCommonData()->clientId);
    object->Release();
    m_pObjRoot->RemoveChild(object);
}

IObject* KObjectSystem::FindObject(int clientId) const {
    return Find(m_ClientObjects, clientId);
}

IObject* KObjectSystem::FindServerObject(int serverId) const {
    return Find(m_ServerObjects, serverId);
}

void KObjectSystem::SetObjectServerID(int clientId, int serverId) {
    IObject* object = FindObject(clientId);
    if (!object) return;
    LogicData& data = *object->GetCommonData();
    // The old entry may belong to another object by now. If A had server id 7 and B was given 7
    // later, the map names B, and a change to A must leave that entry alone.
    if (FindServerObject(data.serverId) == object) m_ServerObjects.erase(data.serverId);
    if (serverId != -1) m_ServerObjects[serverId] = object;
    data.serverId = serverId;
}

}  // namespace ZR
