/*
 * Converts colours between floats and four bytes, and multiplies them as bytes. Converting works
 * implicitly in both directions; floats outside 0 to 1 are clamped on the way in.
 */
#pragma once

#include <cstdint>

#include "engine/base/Color.h"

namespace engine {

// A colour as pixels and vertices hold it. White by default.
struct ColorBytes {
    uint8_t r = 255;
    uint8_t g = 255;
    uint8_t b = 255;
    uint8_t a = 255;

    constexpr ColorBytes() = default;
    constexpr ColorBytes(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    constexpr ColorBytes(Color color) : r(Byte(color.r)), g(Byte(color.g)), b(Byte(color.b)), a(Byte(color.a)) {}

    operator Color() const { return Color::FromBytes(r, g, b, a); }
    constexpr bool operator==(const ColorBytes&) const = default;
    constexpr ColorBytes Tinted(ColorBytes tint) const {
        // Adding 127 rounds to the nearest: 128 * 127 / 255 is 63.75 and gives 64, not 63. A
        // factor of 255 changes nothing.
        auto times = [](int a, int b) { return static_cast<uint8_t>((a * b + 127) / 255); };
        return {times(r, tint.r), times(g, tint.g), times(b, tint.b), times(a, tint.a)};
    }

private:
    // Written so that NaN becomes 0.
    static constexpr uint8_t Byte(float share) {
        // Clamped before the cast, which would be undefined for a value too large for a byte.
        // Adding 0.5 rounds: 0.5 becomes 128, and 1 becomes 255.
        return share > 0 ? static_cast<uint8_t>((share < 1 ? share : 1) * 255 + 0.5f) : 0;
    }
};

}
