#pragma once

#include <cstdint>
#include <deque>
#include <utility>

namespace engine {

// Uniform random numbers.
class Random {
public:
    explicit Random(uint64_t seed) : _state(seed) {}

    // The one that the program draws from, seeded from the date. May be assigned another.
    static Random& Shared();

    // From 0 to below 1.
    double Share();
    // From 0 to below `end`; 0 if there is nothing below it.
    int Below(int end) { return end > 0 ? Between(0, end) : 0; }
    // From `start` to below `end`; `start` if both are equal.
    int Between(int start, int end);
    float Between(float start, float end) { return start + static_cast<float>(Share()) * (end - start); }

    // For tests: these come first as what Share() answers and everything else is made from.
    void Preset(std::deque<double> shares) { _preset = std::move(shares); }

private:
    uint64_t _state;
    std::deque<double> _preset;
};

}
