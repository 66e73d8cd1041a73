#pragma once

namespace ink {

// The language of the desktop.
enum class Language { English, Chinese, Other };
Language currentLanguage();
void setCurrentLanguage(Language language);  // overrides the desktop's

}  // namespace ink
