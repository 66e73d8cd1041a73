/*
 * Tells the language to use: the one set by the program, else the one the environment names, which
 * is read again at each call.
 */
#include "engine/language.h"

#include <cstdlib>
#include <optional>
#include <string_view>

namespace ink {

namespace {

std::optional<Language> chosen;

Language desktopLanguage() {
    // The first variable that isn't empty decides, even if its locale is only Other.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        const std::string_view locale = value ? value : "";
        if (locale.empty()) continue;
        if (locale.starts_with("zh")) return Language::Chinese;
        const bool plain = locale == "POSIX" || locale == "C" || locale.starts_with("C.");
        return plain || locale.starts_with("en") ? Language::English : Language::Other;
    }
    return Language::English;
}

}  // namespace

Language currentLanguage() {
    return chosen ? *chosen : desktopLanguage();
}

void setCurrentLanguage(Language language) {
    chosen = language;
}

}  // namespace ink
