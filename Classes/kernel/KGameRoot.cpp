/*
 * Builds the kernel and its nine systems, drives them frame by frame and takes them down again.
 * InitGameCore registers the classes first, creates the systems by name under the kernel's root
 * object and then initialises them. Each frame switches the procedure if another was chosen, ticks
 * four of the systems and the procedure, and then empties the event queue.
 */
#include "Classes/kernel/KGameRoot.h"

#include <array>

#include "Classes/kernel/IJsonParseSystem.h"
#include "Classes/kernel/KConfigSystem.h"
#include "Classes/kernel/KEventSystem.h"
#include "Classes/kernel/KGlobalVariableSystem.h"
#include "Classes/kernel/KLogicCoreSystem.h"
#include "Classes/kernel/KNetSystem.h"
#include "Classes/kernel/KObjectSystem.h"
#include "Classes/kernel/KTimeSystem.h"
#include "Classes/kernel/KUserDefault.h"

namespace ZR {

namespace {

// A system that InitGameCore creates must be listed here, as the kernel finds a class by name
// among those registered.
constexpr std::array kClasses{
    &KClass::classKClass,
    &KTimeSystem::classKTimeSystem,
    &KObject::classKObject,
    &KEventSystem::classKEventSystem,
    &KObjectSystem::classKObjectSystem,
    &KLogicCoreSystem::classKLogicCoreSystem,
    &KNetSystem::classKNetSystem,
    &KJsonParseSystem::classKJsonParseSystem,
    &KConfigSystem::classKConfigSystem,
    &KUserDefault::classKUserDefault,
    &KGlobalVariableSystem::classKGlobalVariableSystem,
};

// The type of the pointer passed in chooses the cast. The kernel's tree owns the object, so the
// pointer must not be deleted.
template <class System>
void Create(System*& system, std::string_view className, std::string_view objectName) {
    KKernel& kernel = *KGameRoot::s_pKernel;
    system =
        dynamic_cast<System*>(kernel.CreateObject(className, kernel.GetRootObject(), objectName));
}

}  // namespace

void KGameRoot::InitGameCore() {
    ReleaseGameCore();
    s_pKernel = std::make_unique<KKernel>();
    for (const KRuntimeClass* runtimeClass : kClasses) {
        s_pKernel->RegisterClass(*runtimeClass);
    }
    s_pProcedure_Login = std::make_unique<KGameProcedure_Login>();

    Create(s_pTimeSystem, "KTimeSystem", "time");
    Create(s_pEventSystem, "KEventSystem", "event");
    Create(s_pObjectSystem, "KObjectSystem", "object");
    Create(s_pLogicCoreSystem, "KLogicCoreSystem", "logic");
    Create(s_pNetSystem, "KNetSystem", "net");
    Create(s_pJsonParseSystem, "KJsonParseSystem", "json");
    Create(s_pConfigSystem, "KConfigSystem", "config");
    Create(s_pUserDefault, "KUserDefault", "userdefault");
    Create(s_pGlobalVariableSystem, "KGlobalVariableSystem", "globalvariablesystem");

    // This waits until the pointers are set, so an Initial() can already reach the other systems,
    // though those later in the order aren't initialised yet.
    for (KClass* system : Systems()) {
        system->Initial();
    }
}

void KGameRoot::ReleaseGameCore() {
    for (KClass* system : Systems()) {
        // Before the first start the pointers are null, and InitGameCore comes through here then
        // too.
        if (system) system->Release();
    }
    s_pTimeSystem = nullptr;
    s_pEventSystem = nullptr;
    s_pObjectSystem = nullptr;
    s_pLogicCoreSystem = nullptr;
    s_pNetSystem = nullptr;
    s_pJsonParseSystem = nullptr;
    s_pConfigSystem = nullptr;
    s_pUserDefault = nullptr;
    s_pGlobalVariableSystem = nullptr;
    if (s_pKernel) s_pKernel->Release();
    s_pProcActive = nullptr;
    s_pProcPrev = nullptr;
    s_pProcedure_Login.reset();
}

std::array<KClass*, 9> KGameRoot::Systems() {
    return {s_pTimeSystem,      s_pEventSystem, s_pObjectSystem,
            s_pLogicCoreSystem, s_pNetSystem,   s_pJsonParseSystem,
            s_pConfigSystem,    s_pUserDefault, s_pGlobalVariableSystem};
}

void KGameRoot::SetActiveProc(KGameProcedure* procedure) {
    if (procedure) s_pProcActive = procedure;
}

void KGameRoot::LogicTick() {
    // If B and then C are set between two ticks while A runs, A is released and C initialised; B
    // sees neither call. Setting the running procedure again changes nothing.
    if (s_pProcActive != s_pProcPrev) {
        if (s_pProcPrev) s_pProcPrev->Release();
        if (s_pProcActive) s_pProcActive->Initial();
        s_pProcPrev = s_pProcActive;
    }
    for (KClass* system : std::array<KClass*, 4>{s_pEventSystem, s_pObjectSystem,
                                                 s_pLogicCoreSystem, s_pNetSystem}) {
        if (system) system->Tick();
    }
    if (s_pProcActive) s_pProcActive->Tick();
}

void KGameRoot::MainLoop() {
    LogicTick();
    // Events come last, so what was posted during the ticks above reaches its handlers in the same
    // frame.
    if (s_pEventSystem) s_pEventSystem->ProcessEvent();
}

}  // namespace ZR
