#pragma once

#include <array>
#include <memory>

#include "Classes/kernel/IConfigSystem.h"
#include "Classes/kernel/IEventSystem.h"
#include "Classes/kernel/IGlobalVariableSystem.h"
#include "Classes/kernel/INetSystem.h"
#include "Classes/kernel/ITimeSystem.h"
#include "Classes/kernel/IUserDefault.h"
#include "Classes/kernel/KGameProcedure.h"
#include "Classes/kernel/KKernel.h"

namespace ZR {

class IJsonParseSystem;
class ILogicCoreSystem;
class IObjectSystem;

// KGameRoot builds the framework at start-up, runs it once per frame and takes it down at the end.
// Everybody reaches the systems through its pointers, which are null outside that time; the
// kernel's object tree owns them.
class KGameRoot {
  public:
    static inline std::unique_ptr<KKernel> s_pKernel;
    static inline ITimeSystem* s_pTimeSystem = nullptr;
    static inline IEventSystem* s_pEventSystem = nullptr;
    static inline IObjectSystem* s_pObjectSystem = nullptr;
    static inline ILogicCoreSystem* s_pLogicCoreSystem = nullptr;
    static inline INetSystem* s_pNetSystem = nullptr;
    static inline IJsonParseSystem* s_pJsonParseSystem = nullptr;
    static inline IConfigSystem* s_pConfigSystem = nullptr;
    static inline IUserDefault* s_pUserDefault = nullptr;
    static inline IGlobalVariableSystem* s_pGlobalVariableSystem = nullptr;

    static inline std::unique_ptr<KGameProcedure> s_pProcedure_Login;

    static void InitGameCore();
    static void ReleaseGameCore();

    // The change takes place in the next tick; null is ignored.
    static void SetActiveProc(KGameProcedure* procedure);

    // One frame: the systems and the active procedure are ticked, then all events are delivered.
    static void MainLoop();

  private:
    static void LogicTick();
    static std::array<KClass*, 9> Systems();  // in the order of their creation

    static inline KGameProcedure* s_pProcActive = nullptr;
    static inline KGameProcedure* s_pProcPrev = nullptr;
};

}  // namespace ZR
