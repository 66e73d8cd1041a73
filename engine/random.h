#pragma once

#include <cstdint>
#include <random>

namespace ink {

// The program's one source of chance. Tests seed it and get the same run every time.
std::mt19937& random();
void seedRandom(std::uint32_t seed);

// Both ends included.
int randomInt(int low, int high);
float randomFloat(float low, float high);

}  // namespace ink
