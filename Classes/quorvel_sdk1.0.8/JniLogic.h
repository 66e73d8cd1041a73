#pragma once

#include <string>

// JniLogic is what the Java half calls on the native side, as texts: the functions of its class of
// the same name. They may come on any thread, and before the platform stands they do nothing.
namespace JniLogic {

std::string GetInitInfo();
void SetLoginCheckInfo(const std::string& json);  // the channel's "userId" and "token"
void SetPayParam(const std::string& json);        // replaces the order in progress, sends nothing
std::string GetOrderParam();                      // the order as it is to be paid
void javaToCCallBack(const std::string& json);    // a notify; the login check is one of them

}  // namespace JniLogic
