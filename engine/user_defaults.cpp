#include "engine/user_defaults.h"

#include <json/value.h>
#include <json/writer.h>

#include <utility>

#include "engine/files.h"
#include "engine/json.h"
#include "engine/log.h"
#include "engine/numbers.h"

namespace ink {

namespace {

std::filesystem::path storePath() {
    return Files::instance().writablePath() + "settings.json";
}

}  // namespace

UserDefaults& UserDefaults::instance() {
    static UserDefaults defaults;
    return defaults;
}

std::string UserDefaults::text(std::string_view key) const {
    load();
    const auto found = values_.find(key);
    return found == values_.end() ? std::string() : found->second;
}

int UserDefaults::integer(std::string_view key) const {
    return static_cast<int>(toWhole(text(key)));
}

float UserDefaults::real(std::string_view key) const {
    return static_cast<float>(toReal(text(key)));
}

double UserDefaults::precise(std::string_view key) const {
    return toReal(text(key));
}

bool UserDefaults::flag(std::string_view key) const {
    return toReal(text(key)) != 0;
}

bool UserDefaults::has(std::string_view key) const {
    load();
    return values_.contains(key);
}

void UserDefaults::setText(std::string_view key, std::string_view value) {
    set(key, std::string(value));
}

void UserDefaults::setInteger(std::string_view key, int value) {
    set(key, std::to_string(value));
}

void UserDefaults::setReal(std::string_view key, float value) {
    set(key, toText(value));
}

void UserDefaults::setPrecise(std::string_view key, double value) {
    set(key, toText(value));
}

void UserDefaults::setFlag(std::string_view key, bool value) {
    set(key, value ? "true" : "false");
}

void UserDefaults::remove(std::string_view key) {
    load();
    if (const auto found = values_.find(key); found != values_.end()) {
        values_.erase(found);
        save();
    }
}

void UserDefaults::reload() {
    values_.clear();
    loaded_ = false;
}

void UserDefaults::load() const {
    if (std::exchange(loaded_, true)) return;
    const std::filesystem::path path = storePath();
    const auto stored = Files::instance().read(path.string());
    if (!stored) return;
    const Json settings = Json::parse(*stored);
    if (!settings) {
        // The next write would replace the file, so what the player had is put aside.
        logError("settings", "%s can't be read; it is kept as .broken", path.c_str());
        std::error_code ignored;
        std::filesystem::rename(path, path.string() + ".broken", ignored);
    }
    for (const Json& value : settings) {
        values_[value.name()] = value.text();
    }
}

void UserDefaults::set(std::string_view key, std::string value) {
    load();
    values_.insert_or_assign(std::string(key), std::move(value));
    save();
}

void UserDefaults::save() const {
    ::Json::Value stored(::Json::objectValue);
    for (const auto& [key, value] : values_) {
        stored[key] = value;
    }
    ::Json::StreamWriterBuilder builder;
    builder["emitUTF8"] = true;
    builder["indentation"] = "    ";
    writeFileSafely(storePath(), ::Json::writeString(builder, stored) + "\n");
}

}  // namespace ink
