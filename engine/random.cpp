/*
 * Draws numbers from one Mersenne Twister that the whole program shares, so a seed fixes the
 * sequence.
 */
#include "engine/random.h"

#include <algorithm>

namespace ink {

std::mt19937& random() {
    static std::mt19937 generator{std::random_device{}()};
    return generator;
}

void seedRandom(std::uint32_t seed) {
    random().seed(seed);
}

int randomInt(int low, int high) {
    // The distribution demands ordered ends; (6, 1) draws like (1, 6).
    return std::uniform_int_distribution(std::min(low, high), std::max(low, high))(random());
}

float randomFloat(float low, float high) {
    const float share = static_cast<float>(random()()) / static_cast<float>(std::mt19937::max());
    return low + (high - low) * share;
}

}  // namespace ink
