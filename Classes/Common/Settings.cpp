/*
 * Fills the settings from three sources and keeps one set of them for the whole process. A table
 * holds each setting's name, field, default and check; loading walks it once, takes the
 * environment's value or else the file's, and puts in the default where the check fails. Reading
 * and replacing go through the same static object, which loads itself on first use. A new setting
 * needs a field in the struct and a row in the table.
 */
#include "Classes/Common/Settings.h"

#include <cstdlib>
#include <map>
#include <sstream>
#include <vector>

#include "Classes/Common/HttpWorker.h"
#include "Classes/Common/StringUtil.h"
#include "engine/files.h"
#include "engine/log.h"

namespace ZR {

namespace {

constexpr const char* kFile = "settings.txt";

bool IsKey(std::string_view value, const char* digits) {
    return value.size() == 32 && value.find_first_not_of(digits) == std::string::npos;
}

// Case counts: "A" to "F" fail here, while the analytics key wants its letters in upper case.
bool IsSigningKey(std::string_view value) {
    return IsKey(value, "0123456789abcdef");
}

bool IsAnalyticsKey(std::string_view value) {
    return IsKey(value, "0123456789ABCDEF");
}

bool IsLogin(std::string_view value) {
    return value == "direct" || value == "panel";
}

bool IsNetwork(std::string_view value) {
    return value == "connected" || value == "none";
}

bool IsSwitch(std::string_view value) {
    return value == "on" || value == "off";
}

struct Entry {
    const char* name;
    // Points to the field, so that one loop in Load can fill them all.
    std::string Settings::*member;
    std::string standard;
    bool (*isValid)(std::string_view value);
    // Ends the log's sentence "a good one ...", so it begins with a verb.
    const char* rule;
};

const std::vector<Entry>& Entries() {
    static const std::string local = "http://127.0.0.1:" + std::to_string(kLocalServerPort);
    static constexpr const char* address = "begins with http:// or https://";
    static const std::vector<Entry> entries = {
        {"server_url", &Settings::serverUrl, local + "/Server/server/index.php?", IsWebAddress,
         address},
        {"signing_key", &Settings::signingKey, kLocalSigningKey, IsSigningKey,
         "has 32 digits, 0 to 9 and a to f"},
        {"notice_url", &Settings::noticeUrl, local + "/wuvo/", IsWebAddress, address},
        {"account_url", &Settings::accountUrl, local, IsWebAddress, address},
        {"billing_url", &Settings::billingUrl, local, IsWebAddress, address},
        {"analytics_key", &Settings::analyticsKey, std::string(32, '0'), IsAnalyticsKey,
         "has 32 digits, 0 to 9 and A to F"},
        {"login", &Settings::login, "direct", IsLogin, "is direct or panel"},
        {"network", &Settings::network, "connected", IsNetwork, "is connected or none"},
        {"update", &Settings::update, "off", IsSwitch, "is on or off"},
    };
    return entries;
}

std::string Trimmed(std::string text) {
    StringUtil::Trim(text);
    return text;
}

// Lines of the form "name = value"; "#" begins a comment line.
std::map<std::string, std::string> ReadFile() {
    std::map<std::string, std::string> values;
    const auto text = ink::Files::instance().read(kFile);
    if (!text) {
        ink::logError("settings", "%s is missing, the defaults of the local server hold", kFile);
        // With the defaults filled in, Load doesn't report each setting as missing after the line
        // above. An environment variable still goes before them.
        for (const Entry& entry : Entries())
            values[entry.name] = entry.standard;
        return values;
    }
    std::istringstream lines(*text);
    for (std::string line; std::getline(lines, line);) {
        // The first "=" divides, so a value may hold more of them: "a = b?c=1" gives "b?c=1". A
        // name that comes twice keeps its last value.
        const std::size_t sign = line.find('=');
        if (Trimmed(line).starts_with("#") || sign == std::string::npos) continue;
        values[Trimmed(line.substr(0, sign))] = Trimmed(line.substr(sign + 1));
    }
    return values;
}

// "login" asks for LIUSHA_LOGIN. Null when the variable isn't set.
const char* FromEnvironment(std::string name) {
    StringUtil::ToUpperCase(name);
    return std::getenv(("LIUSHA_" + name).c_str());
}

Settings& Present() {
    static Settings settings = Settings::Load();
    return settings;
}

}  // namespace

const Settings& Settings::Get() {
    return Present();
}

// Assigns to the one shared object, so references that Get gave out earlier show the new values
// too.
void Settings::Use(Settings settings) {
    Present() = std::move(settings);
}

Settings Settings::Load() {
    Settings settings;
    const auto file = ReadFile();
    for (const Entry& entry : Entries()) {
        const char* outer = FromEnvironment(entry.name);
        const auto found = file.find(entry.name);
        std::string& value = settings.*entry.member;
        // A variable that is set goes before the file even when it is empty or wrong; the default
        // then holds, not the file's value.
        value = outer ? outer : found != file.end() ? found->second : "";
        if (entry.isValid(value)) continue;
        // Not the value itself: it may be a key.
        ink::logError("settings", "%s is %s: a good one %s; its default holds", entry.name,
                      value.empty() ? "missing" : "wrong", entry.rule);
        value = entry.standard;
    }
    return settings;
}

}  // namespace ZR
