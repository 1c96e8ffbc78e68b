/*
 * Converts colors between floats, packed numbers, HSV and text. The packed forms all go through
 * RGBA with red in the highest byte, and ARGB is the same number rotated by one byte. Floats are
 * limited to 0 to 1 only when they are packed.
 */
#include "engine/base/Color.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace engine {
namespace {

struct NamedColor {
    std::string_view name;
    uint32_t rgba;
};

constexpr NamedColor NamedColors[] = {
    {"white", 0xFFFFFFFF}, {"red", 0xFF0000FF},  {"orange", 0xFFA500FF}, {"yellow", 0xFFFF00FF},
    {"lime", 0x00FF00FF},  {"cyan", 0x00FFFFFF}, {"grey", 0x808080FF},
};

uint32_t ToByte(float part) {
    // Written so that what is not a number becomes 0.
    return part > 0 ? static_cast<uint32_t>(std::lrint(std::min(part, 1.0f) * 255)) : 0;
}

}

Color Color::FromBytes(uint8_t r, uint8_t g, uint8_t b, uint8_t a) {
    return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f};
}

Color Color::FromRgba(uint32_t number) {
    auto byte = [&](int shift) { return static_cast<uint8_t>(number >> shift); };
    return FromBytes(byte(24), byte(16), byte(8), byte(0));
}

Color Color::FromArgb(uint32_t number) {
    // 0xFF112233 becomes 0x112233FF.
    return FromRgba(std::rotl(number, 8));
}

Color Color::FromHsv(Hsv hsv, float a) {
    // All three follow the hue by the same curve, a third of a turn apart.
    auto part = [&](float start) {
        // For hue 0, red starts at 5 and gets a share of 0, the full value; green at 3 and blue at
        // 1 get a share of 1 and are lowered by the saturation.
        float sixths = std::fmod(start + hsv.hue * 6, 6.0f);
        float share = std::clamp(std::min(sixths, 4 - sixths), 0.0f, 1.0f);
        return hsv.value * (1 - hsv.saturation * share);
    };
    return {part(5), part(3), part(1), a};
}

std::optional<Color> Color::Parse(std::string_view text) {
    for (const NamedColor& named : NamedColors) {
        if (text == named.name) return FromRgba(named.rgba);
    }
    std::string digits = ReplaceAll(ReplaceAll(text, "0x", ""), "#", "");
    if (digits.size() < 6) return {};
    // Six digits get a full alpha. Any other length but eight is cut to its first six digits as
    // well.
    if (digits.size() != 8) digits.replace(6, digits.npos, "FF");
    uint32_t number = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + 8, number, 16);
    // Parsing stops without an error at the first character that is no hex digit, so the end has
    // to be compared too.
    if (error != std::errc() || end != digits.data() + 8) return {};
    return FromRgba(number);
}

uint32_t Color::ToRgba() const {
    return ToByte(r) << 24 | ToByte(g) << 16 | ToByte(b) << 8 | ToByte(a);
}

uint32_t Color::ToArgb() const {
    return std::rotr(ToRgba(), 8);
}

Hsv Color::ToHsv() const {
    float high = std::max({r, g, b});
    float range = high - std::min({r, g, b});
    // Greys have no hue, and the division below would be by 0.
    if (range <= 0) return {0, 0, high};
    float sixths = high == r ? (g - b) / range : high == g ? 2 + (b - r) / range : 4 + (r - g) / range;
    // Negative if red is highest and blue exceeds green: (1, 0, 0.5) gives -0.5, which wraps to
    // 5.5 and a hue of about 0.917.
    return {(sixths < 0 ? sixths + 6 : sixths) / 6, range / high, high};
}

std::string Color::ToText() const {
    return Format("{0:X8}", ToRgba());
}

}
