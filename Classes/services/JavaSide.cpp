#include "Classes/services/JavaSide.h"

#include <utility>

#include "Classes/quorvel_sdk1.0.8/Notify.h"
#include "Classes/services/desktop/DesktopSide.h"

namespace ZR {

namespace {

std::unique_ptr<JavaSide>& Slot() {
    static std::unique_ptr<JavaSide> side = std::make_unique<DesktopSide>();
    return side;
}

// The platform layer knows nothing of the game, and has something to tell Java from its first line.
const bool connected = [] {
    InitJavaCallBack([](const std::string& notify) {
        if (JavaSide* java = JavaSide::Get()) java->cToJavaCallBack(notify);
    });
    return true;
}();

}  // namespace

JavaSide* JavaSide::Get() {
    return Slot().get();
}

void JavaSide::Set(std::unique_ptr<JavaSide> side) {
    Slot() = std::move(side);
}

}  // namespace ZR
