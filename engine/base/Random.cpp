/*
 * Produces random numbers from a 64-bit counter, with every range scaled from Share().
 */
#include "engine/base/Random.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Lists.h"

namespace engine {

Random& Random::Shared() {
    static Random shared(Clock::UtcTicks());
    return shared;
}

double Random::Share() {
    if (!_preset.empty()) return TakeFirst(_preset);
    // SplitMix64: a counter whose bits are mixed thoroughly.
    _state += 0x9E3779B97F4A7C15;
    uint64_t bits = _state;
    bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
    bits ^= bits >> 31;
    // The top 53 bits fit a double exactly, so the largest result is 1 - 2^-53, still below 1.
    return static_cast<double>(bits >> 11) * 0x1p-53;
}

int Random::Between(int start, int end) {
    // The difference is taken in double because end - start can overflow an int. From -3 to 2 with
    // a share of 0.5: -3 + floor(2.5) = -1.
    return static_cast<int>(start + std::floor(Share() * (static_cast<double>(end) - start)));
}

}
