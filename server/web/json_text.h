#pragma once

// JSON as it travels and as it is saved: texts in, texts out.

#include <json/value.h>

#include <string>

namespace server {

// An empty object for a text that holds none.
Json::Value parseObject(const std::string& text);
// In one line, unless there is an indentation.
std::string writeJson(const Json::Value& value, const char* indentation = "");

// An object's members are written in the order of their keys. Where a reply needs another order,
// its keys name their places, up to 26; writeReply() leaves these out again.
std::string keyAt(std::size_t place, const std::string& key);
std::string writeReply(const Json::Value& reply);

}  // namespace server
