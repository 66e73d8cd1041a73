#include "Classes/services/JavaSide.h"

#include <utility>

#include "Classes/services/desktop/DesktopSide.h"

namespace ZR {

namespace {

std::unique_ptr<JavaSide>& Slot() {
    static std::unique_ptr<JavaSide> side = std::make_unique<DesktopSide>();
    return side;
}

}  // namespace

JavaSide* JavaSide::Get() {
    return Slot().get();
}

void JavaSide::Set(std::unique_ptr<JavaSide> side) {
    Slot() = std::move(side);
}

}  // namespace ZR
