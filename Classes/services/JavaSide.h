#pragma once

#include <memory>
#include <string>

namespace ZR {

// JavaSide is the half of the program that a phone runs in Java: the login and payment views of the
// publisher's platform, and what only the device can do. All that crosses over is text. On a
// desktop, DesktopSide stands in for it; the library for a Java machine (jni/) reaches the real
// one.
//
// Used on the main thread. What Java has to say comes back through JniLogic and PlayVideoView.
class JavaSide {
  public:
    virtual ~JavaSide() = default;

    // A notify of the platform layer: JavaLogic.cToJavaCallBack.
    virtual void cToJavaCallBack(const std::string& notify) = 0;

    // The service methods of the game's activity, by name. One that doesn't exist or fails is
    // skipped, and a question then answered with yes: a broken network check keeps nobody out.
    virtual bool Ask(const std::string& method) = 0;
    virtual void Do(const std::string& method) = 0;
    virtual void Do(const std::string& method, const std::string& text) = 0;

    // Null when there is none.
    static JavaSide* Get();
    static void Set(std::unique_ptr<JavaSide> side);
};

}  // namespace ZR
