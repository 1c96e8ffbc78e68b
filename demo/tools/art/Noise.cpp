/*
 * Gives each whole-numbered corner of space a fixed value by mixing its bits, and blends the eight
 * corners around a place.
 */
#include "demo/tools/art/Noise.h"

#include <cstdint>

namespace engine::art {

static float Corner(int x, int y, int z) {
    uint32_t mixed = static_cast<uint32_t>(x) * 0x8DA6B343u ^ static_cast<uint32_t>(y) * 0xD8163841u ^
                     static_cast<uint32_t>(z) * 0xCB1AB31Fu;
    mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6Du;
    mixed = (mixed ^ mixed >> 12) * 0x297A2D39u;
    // The low 16 bits, 0 to 65535, become -1 to 1.
    return static_cast<float>((mixed ^ mixed >> 15) & 0xFFFF) / 32767.5f - 1;
}

float Noise(Vector3 at) {
    // A bare cast would round -0.3 to 0; floor gives -1, so cells stay even across zero.
    int x = static_cast<int>(std::floor(at.x)), y = static_cast<int>(std::floor(at.y)),
        z = static_cast<int>(std::floor(at.z));
    auto soft = [](float t) { return t * t * (3 - 2 * t); };
    float u = soft(at.x - static_cast<float>(x)), v = soft(at.y - static_cast<float>(y)),
          w = soft(at.z - static_cast<float>(z));
    auto row = [&](int dy, int dz) { return Lerp(Corner(x, y + dy, z + dz), Corner(x + 1, y + dy, z + dz), u); };
    return Lerp(Lerp(row(0, 0), row(1, 0), v), Lerp(row(0, 1), row(1, 1), v), w);
}

}
