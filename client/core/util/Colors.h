#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/base/Color.h"

namespace vanta {

// 0xRRGGBBAA, as colours are sent in packets.
Color IntToColor(int32_t hexColor);
int32_t ColorToInt(const Color& color);
// 0xAARRGGBB
Color ARGBIntToColor(uint32_t hexColor);
uint32_t ColorToARGBInt(const Color& color);

// With the opposite hue, and opaque.
Color Complementary(const Color& color);
// Whether no component differs by more than `epsilon`.
bool Equal(const Color& a, const Color& b, float epsilon = 0.01f);

}
