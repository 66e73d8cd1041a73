// The library that a Java machine loads: what Java calls on the native side, and the native side's
// way to Java.

#include <jni.h>

#include <memory>

#include "Classes/quorvel_sdk1.0.8/JniLogic.h"
#include "Classes/services/DeviceServices.h"
#include "Classes/services/JavaSide.h"
#include "engine/log.h"

namespace {

constexpr const char* kPlatformClass = "quorvel/sdk/android/framework/JavaLogic";
constexpr const char* kActivityClass = "com/quorvel/orchard/qx/Orchard_QX";

// Java's own "UTF" texts differ from UTF-8 beyond the first 65536 characters, so texts travel as
// bytes that Java reads and writes as true UTF-8.
jstring ToJava(JNIEnv* env, const std::string& text) {
    const auto size = static_cast<jsize>(text.size());
    jbyteArray bytes = env->NewByteArray(size);
    env->SetByteArrayRegion(bytes, 0, size, reinterpret_cast<const jbyte*>(text.data()));
    jclass type = env->FindClass("java/lang/String");
    jmethodID constructor = env->GetMethodID(type, "<init>", "([BLjava/lang/String;)V");
    return static_cast<jstring>(
        env->NewObject(type, constructor, bytes, env->NewStringUTF("UTF-8")));
}

std::string FromJava(JNIEnv* env, jstring text) {
    if (!text) return "";
    jclass type = env->FindClass("java/lang/String");
    jmethodID getBytes = env->GetMethodID(type, "getBytes", "(Ljava/lang/String;)[B");
    auto* bytes =
        static_cast<jbyteArray>(env->CallObjectMethod(text, getBytes, env->NewStringUTF("UTF-8")));
    std::string utf8(env->GetArrayLength(bytes), '\0');
    env->GetByteArrayRegion(bytes, 0, static_cast<jsize>(utf8.size()),
                            reinterpret_cast<jbyte*>(utf8.data()));
    return utf8;
}

// Calls from the native side into Java; the thread is made known to the machine when it isn't yet.
// What a call leaves behind in Java, references and exceptions, ends with it.
class Call {
  public:
    explicit Call(JavaVM* machine) {
        machine->AttachCurrentThreadAsDaemon(reinterpret_cast<void**>(&env), nullptr);
        env->PushLocalFrame(16);
    }
    ~Call() {
        ForgetException();
        env->PopLocalFrame(nullptr);
    }
    Call(const Call&) = delete;
    Call& operator=(const Call&) = delete;

    // Null, after a word in the log, when the class has no such method.
    jmethodID Find(jclass type, const char* name, const char* signature, bool isStatic = false) {
        if (!type) return nullptr;
        jmethodID method = isStatic ? env->GetStaticMethodID(type, name, signature)
                                    : env->GetMethodID(type, name, signature);
        if (!method) ink::log("Java has no %s%s", name, signature);
        ForgetException();
        return method;
    }

    JNIEnv* env = nullptr;

  private:
    void ForgetException() {
        if (!env->ExceptionCheck()) return;
        env->ExceptionDescribe();
        env->ExceptionClear();
    }
};

// JniSide reaches the Java half through the machine that has loaded this library.
class JniSide : public ZR::JavaSide {
  public:
    // The classes are looked up while the library is loaded: only then does Java search where the
    // program's own classes are.
    JniSide(JavaVM* machine, JNIEnv* env)
        : m_Machine(machine),
          m_Platform(Keep(env, kPlatformClass)),
          m_Activity(Keep(env, kActivityClass)) {}

    void cToJavaCallBack(const std::string& notify) override {
        Call call(m_Machine);
        jmethodID method = call.Find(m_Platform, "cToJavaCallBack", "(Ljava/lang/String;)V", true);
        if (method) call.env->CallStaticVoidMethod(m_Platform, method, ToJava(call.env, notify));
    }
    bool Ask(const std::string& name) override {
        Call call(m_Machine);
        jobject activity = RunningActivity(call);
        jmethodID method = call.Find(m_Activity, name.c_str(), "()Z");
        if (!activity || !method) return true;
        const bool answer = call.env->CallBooleanMethod(activity, method) == JNI_TRUE;
        return answer || call.env->ExceptionCheck();
    }
    void Do(const std::string& name) override {
        Call call(m_Machine);
        jobject activity = RunningActivity(call);
        jmethodID method = call.Find(m_Activity, name.c_str(), "()V");
        if (activity && method) call.env->CallVoidMethod(activity, method);
    }
    void Do(const std::string& name, const std::string& text) override {
        Call call(m_Machine);
        jobject activity = RunningActivity(call);
        jmethodID method = call.Find(m_Activity, name.c_str(), "(Ljava/lang/String;)V");
        if (activity && method) call.env->CallVoidMethod(activity, method, ToJava(call.env, text));
    }

  private:
    static jclass Keep(JNIEnv* env, const char* name) {
        jclass found = env->FindClass(name);
        if (!found) {
            env->ExceptionClear();
            ink::log("Java has no class %s", name);
            return nullptr;
        }
        return static_cast<jclass>(env->NewGlobalRef(found));
    }
    jobject RunningActivity(Call& call) const {
        jmethodID method = call.Find(m_Activity, "rtnActivity", "()Ljava/lang/Object;", true);
        return method ? call.env->CallStaticObjectMethod(m_Activity, method) : nullptr;
    }

    JavaVM* const m_Machine;
    const jclass m_Platform;
    const jclass m_Activity;
};

}  // namespace

extern "C" {

JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* machine, void*) {
    JNIEnv* env = nullptr;
    if (machine->GetEnv(reinterpret_cast<void**>(&env), JNI_VERSION_1_6) != JNI_OK) return JNI_ERR;
    ZR::JavaSide::Set(std::make_unique<JniSide>(machine, env));
    return JNI_VERSION_1_6;
}

JNIEXPORT jstring JNICALL Java_quorvel_sdk_android_framework_JniLogic_GetInitInfo(JNIEnv* env,
                                                                                  jobject) {
    return ToJava(env, JniLogic::GetInitInfo());
}

JNIEXPORT void JNICALL Java_quorvel_sdk_android_framework_JniLogic_SetLoginCheckInfo(JNIEnv* env,
                                                                                     jobject,
                                                                                     jstring json) {
    JniLogic::SetLoginCheckInfo(FromJava(env, json));
}

JNIEXPORT void JNICALL Java_quorvel_sdk_android_framework_JniLogic_SetPayParam(JNIEnv* env, jobject,
                                                                               jstring json) {
    JniLogic::SetPayParam(FromJava(env, json));
}

JNIEXPORT jstring JNICALL Java_quorvel_sdk_android_framework_JniLogic_GetOrderParam(JNIEnv* env,
                                                                                    jobject) {
    return ToJava(env, JniLogic::GetOrderParam());
}

JNIEXPORT void JNICALL Java_quorvel_sdk_android_framework_JniLogic_javaToCCallBack(JNIEnv* env,
                                                                                   jobject,
                                                                                   jstring notify) {
    JniLogic::javaToCCallBack(FromJava(env, notify));
}

JNIEXPORT void JNICALL Java_com_quorvel_orchard_common_PlayVideoView_nativePlayCompletion(JNIEnv*,
                                                                                          jobject) {
    ZR::PlayVideoView::nativePlayCompletion();
}

JNIEXPORT void JNICALL Java_com_quorvel_orchard_common_PlayVideoView_nativePlayJump(JNIEnv*,
                                                                                    jobject) {
    ZR::PlayVideoView::nativePlayJump();
}
}
