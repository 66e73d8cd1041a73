#pragma once

#include <string>

#include "Classes/quorvel_sdk1.0.8/JsonRecord.h"

// How the platform layer tells the game what has happened, and how it talks with its Java half.

enum quorvel_CallBackNotifyCode : int {
    GAME_NOTIFY_CODE_OK = 0,
    GAME_NOTIFY_CODE_FAIL = 1,
    GAME_NOTIFY_CODE_NET = 3,
};

enum quorvel_CallBackNotifyType : int {
    GAME_NOTIFY_PLATFORM_INIT = 0,
    GAME_NOTIFY_PLATFORM_INIT_OVER = 1,
    GAME_NOTIFY_LOGIN_VIEW_OPEN = 2,
    GAME_NOTIFY_LOGIN_VIEW_CLOSE = 3,
    GAME_NOTIFY_LOGIN_CHECK_RESULT = 4,
    GAME_NOTIFY_LOGOUT = 5,
    GAME_NOTIFY_REGIST_RESULT = 6,
    GAME_NOTIFY_CREATE_ORDER_RESULT = 262,
    GAME_NOTIFY_ORDER_SUBMITTED = 263,
    GAME_NOTIFY_CONNECTION_CREATE = 513,  // before each request: the game shows that it waits
    GAME_NOTIFY_CONNECTION_ERROR = 514,   // in place of a result
};

struct quorvel_CallBackNotifyData {
    int notifyCode = GAME_NOTIFY_CODE_OK;  // what comes from Java bears Java's code
    int notifyType = GAME_NOTIFY_PLATFORM_INIT;
    std::string message;
};

// Called on the thread of the sender: the main one, the platform's worker or one of Java's.
using NotifyCallBack = void (*)(const quorvel_CallBackNotifyData& notify, const void* sender);

// The receiver is whom the callback serves; without one, nothing is installed.
void InitNotifyCallBack(NotifyCallBack callback, const void* receiver);
// Dropped while nobody listens, without a sender, and with a code or type beyond the known ones.
void SendQuorvelNotify(const quorvel_CallBackNotifyData& notify, const void* sender);

// What the native and the Java half tell each other. The numbers mean the same both ways.
enum AndroidNotifyType : int {
    QUORVEL_NOTIFY_TYPE_ENVIRONMENT_INIT = 1,
    QUORVEL_NOTIFY_TYPE_OPEN_LOGIN_VIEW = 2,
    QUORVEL_NOTIFY_TYPE_LOGIN_CHECK = 3,
    QUORVEL_NOTIFY_TYPE_CLOSE_LOGIN_VIEW = 4,
    QUORVEL_NOTIFY_TYPE_CREATE_ORDER = 257,
    ANDROID_NOTIFY_TYPE_ORDERSUBMITED = 258,
    QUORVEL_NOTIFY_TYPE_OPEN_USER_CENTER = 513,
    QUORVEL_NOTIFY_TYPE_OPEN_BBS = 514,
    QUORVEL_NOTIFY_TYPE_OPEN_USER_REFLECT = 515,
    QUORVEL_NOTIFY_TYPE_LOGIN_OUT = 769,
    QUORVEL_NOTIFY_TYPE_REGIST = 770,
    QUORVEL_NOTIFY_TYPE_GAME_PAUSE = 771,
    QUORVEL_NOTIFY_TYPE_CONNECTION_CREATE = 1025,
    QUORVEL_NOTIFY_TYPE_CONNECTION_TIMEOUT = 1026,
};

// Carries a notify to the Java half; until one is installed, they are dropped.
using JavaCallBack = void (*)(const std::string& json);
void InitJavaCallBack(JavaCallBack callback);

struct AndroidNotifyCallBack {
    int notifyType = -1;
    int notifyCode = -1;

    // Reads a notify of the Java half; a text that is none gives type and code 0.
    static AndroidNotifyCallBack FromJson(const std::string& json);
    static void SendAndroidNotify(int type, int code = -1);

    static void Describe(auto& self, auto&& field) {
        field("notifyType", self.notifyType);
        field("notifyCode", self.notifyCode);
    }
};
