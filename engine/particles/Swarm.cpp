/*
 * Moves, ages and removes particles kept as parallel arrays, in which one index means the same
 * particle throughout. Add and RemoveDead therefore change all arrays together. Step moves and
 * ages everything, then counts the dead anew and clears them out once they exceed a quarter.
 */
#include "engine/particles/Swarm.h"

#include <cstdint>
#include <utility>

namespace engine {
namespace {

// Each array is an argument of its own, so that the compiler may take many numbers at once.
void Move(float* __restrict place, float* __restrict velocity, size_t count, float seconds, float push, float kept) {
    for (size_t i = 0; i < count; ++i) {
        // The new velocity, not the old one, moves the place.
        velocity[i] = (velocity[i] + push) * kept;
        place[i] += velocity[i] * seconds;
    }
}

void Grow(float* __restrict values, const float* __restrict speeds, size_t count, float seconds) {
    for (size_t i = 0; i < count; ++i) values[i] += speeds[i] * seconds;
}

size_t CountDead(const float* ages, size_t count) {
    uint32_t dead = 0;
    for (size_t i = 0; i < count; ++i) dead += ages[i] >= 1;
    return dead;
}

}

void Swarm::Clear() {
    for (std::vector<float>& numbers : _numbers) numbers.clear();
    _dead = 0;
    _turns = false;
}

void Swarm::Add(const Particle& particle) {
    const auto& [place, velocity, age, ageing, size, angle, spin] = particle;
    // In the order of Swarm::Number, which indexes the arrays; `size` lands under Diameter.
    std::array<float, Spin + 1> added{place.x, place.y, place.z, velocity.x, velocity.y, velocity.z,
                                      age,     ageing,  size,    angle,      spin};
    for (size_t i = 0; i < added.size(); ++i) _numbers[i].push_back(added[i]);
    // Stays set until Clear, and spares Step the turning when nothing spins.
    _turns |= spin != 0;
}

void Swarm::Step(float seconds, Vector3 acceleration, float drag) {
    size_t count = Size();
    // Drag 2 over 0.5 seconds keeps half. However long the step, this stays above 0, so drag
    // cannot reverse a flight.
    float kept = 1 / (1 + drag * seconds);
    for (auto [axis, push] :
         {std::pair(0, acceleration.x), std::pair(1, acceleration.y), std::pair(2, acceleration.z)}) {
        Move(_numbers[X + axis].data(), _numbers[VelocityX + axis].data(), count, seconds, push * seconds, kept);
    }
    if (_turns) Grow(_numbers[Angle].data(), _numbers[Spin].data(), count, seconds);
    Grow(_numbers[Age].data(), _numbers[Ageing].data(), count, seconds);
    _dead = CountDead(_numbers[Age].data(), count);
    // Whole division: of 8 particles 3 must be dead, of 3 a single one is enough.
    if (_dead > count / 4) RemoveDead();
}

void Swarm::RemoveDead() {
    const std::vector<float>& ages = _numbers[Age];
    size_t kept = 0;
    for (size_t i = 0; i < ages.size(); ++i) {
        if (ages[i] >= 1) continue;
        // `kept` never passes `i`, so no entry is overwritten before it is read, though `ages` is
        // one of these arrays. The order survives.
        for (std::vector<float>& numbers : _numbers) numbers[kept] = numbers[i];
        ++kept;
    }
    for (std::vector<float>& numbers : _numbers) numbers.resize(kept);
    _dead = 0;
}

}
