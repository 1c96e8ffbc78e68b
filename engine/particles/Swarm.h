#pragma once

#include <array>
#include <cstddef>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

struct Particle {
    Vector3 place;
    Vector3 velocity;
    // From 0 to 1, and by how much it grows in a second.
    float age = 0;
    float ageing = 1;
    float size = 1;
    // In radians.
    float angle = 0;
    float spin = 0;
};

// Particles in motion, as one array for each of their numbers. They stay in the order in which they came. The dead,
// with an age of 1 and more, stay among them until they are many.
class Swarm {
public:
    enum Number { X, Y, Z, VelocityX, VelocityY, VelocityZ, Age, Ageing, Diameter, Angle, Spin };

    void Clear();
    void Add(const Particle& particle);
    // `acceleration` acts on all of them; `drag` is the share of their speed that they lose in a second.
    void Step(float seconds, Vector3 acceleration, float drag);

    // The dead included.
    size_t Size() const { return _numbers[Age].size(); }
    size_t Living() const { return Size() - _dead; }
    const float* All(Number number) const { return _numbers[number].data(); }

private:
    void RemoveDead();

    std::array<std::vector<float>, Spin + 1> _numbers;
    size_t _dead = 0;
    bool _turns = false;
};

}
