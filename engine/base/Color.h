#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Maths.h"

namespace engine {

// Hue, saturation and value, each in 0..1.
struct Hsv {
    float hue = 0;
    float saturation = 0;
    float value = 0;
};

// Red, green, blue and alpha in 0..1. White by default.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    static Color FromBytes(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255);
    static Color FromRgba(uint32_t number);
    static Color FromArgb(uint32_t number);
    static Color FromHsv(Hsv hsv, float a = 1);
    // Reads "#RRGGBB" or "#RRGGBBAA", also with "##", "0x" or no prefix, and white, red, orange, yellow, lime, cyan and
    // grey. Digits beyond the sixth count only if there are eight.
    static std::optional<Color> Parse(std::string_view text);

    uint32_t ToRgba() const;
    uint32_t ToArgb() const;
    Hsv ToHsv() const;
    // "RRGGBBAA"
    std::string ToText() const;

    constexpr bool operator==(const Color&) const = default;
};

constexpr Color Lerp(const Color& a, const Color& b, float share) {
    return {Lerp(a.r, b.r, share), Lerp(a.g, b.g, share), Lerp(a.b, b.b, share), Lerp(a.a, b.a, share)};
}

}
