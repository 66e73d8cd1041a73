#pragma once

#include <string>
#include <string_view>

namespace ink {

// Numbers in texts, for the engine's own formats: settings, property lists and JSON read and write
// them alike, whatever the user's locale says about commas.

// Reads the number a text begins with; 0 when there is none, "true" counts as 1.
double toReal(std::string_view text);
// The same for whole numbers: fractions are cut, what is too large stops at the limit.
long long toWhole(std::string_view text);

// The shortest text that reads back as the same value.
std::string toText(float value);
std::string toText(double value);

}  // namespace ink
