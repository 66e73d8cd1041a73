#pragma once

#include <string>

// The log of the platform layer. Its lines go to standard output until the game takes them over.
using QVL_PrintSink = void (*)(const std::string& line);

// Null changes nothing. The first sink serves only as long as there is no second.
void INIT_QVL_PRINT(QVL_PrintSink sink);
void INIT_QVL_PRINT_2(QVL_PrintSink sink);

// One entry, from any thread. Whoever writes what came from outside masks its secrets first.
[[gnu::format(printf, 1, 2)]] int QVL_Print(const char* format, ...);
