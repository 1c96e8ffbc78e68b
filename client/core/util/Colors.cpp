/*
 * Converts colours to and from packed numbers, and compares them as plain numbers with a
 * tolerance.
 */
#include "client/core/util/Colors.h"

#include "client/core/util/Vectors.h"
#include "engine/base/Numbers.h"

namespace vanta {

Color IntToColor(int32_t hexColor) {
    return Color::FromRgba(static_cast<uint32_t>(hexColor));
}

int32_t ColorToInt(const Color& color) {
    return static_cast<int32_t>(color.ToRgba());
}

Color ARGBIntToColor(uint32_t hexColor) {
    return Color::FromArgb(hexColor);
}

uint32_t ColorToARGBInt(const Color& color) {
    return color.ToArgb();
}

Color Complementary(const Color& color) {
    Hsv hsv = color.ToHsv();
    // The hue runs from 0 to 1, so half a turn is 0.5. Going down from the upper half keeps it in
    // range: 0.7 becomes 0.2.
    hsv.hue += hsv.hue > 0.5f ? -0.5f : 0.5f;
    return Color::FromHsv(hsv);
}

bool Equal(const Color& a, const Color& b, float epsilon) {
    return Equal(ToNumbers(a), ToNumbers(b), epsilon);
}

}
