#pragma once

#include <cstdint>
#include <deque>
#include <utility>

namespace engine {

// Uniform random numbers.
class Random {
public:
    explicit Random(uint64_t seed) : _state(seed) {}

    // The program's shared generator, seeded from the date. May be reassigned.
    static Random& Shared();

    // In [0, 1).
    double Share();
    // In [0, end); 0 if `end` is not positive.
    int Below(int end) { return end > 0 ? Between(0, end) : 0; }
    // In [start, end); `start` if both are equal.
    int Between(int start, int end);
    float Between(float start, float end) { return start + static_cast<float>(Share()) * (end - start); }

    // For tests: Share(), on which the other functions are built, returns these values first.
    void Preset(std::deque<double> shares) { _preset = std::move(shares); }

private:
    uint64_t _state;
    std::deque<double> _preset;
};

}
