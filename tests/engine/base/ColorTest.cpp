/*
 * Checks how Color converts between its float channels and texts, packed numbers and Hsv. Most
 * checks compare packed 8-bit values, where small float errors vanish in the rounding.
 */
#include <gtest/gtest.h>

#include "engine/base/Color.h"

using namespace engine;

TEST(Color, ReadsTexts) {
    struct Case {
        const char* text;
        uint32_t rgba;
    };
    // Six digits get the alpha FF. A seventh digit alone is half a channel and is dropped, so
    // #1234567 reads as 123456FF.
    const Case cases[] = {
        {"#FF000080", 0xFF000080}, {"##b0b0b0", 0xB0B0B0FF}, {"0x00FF00", 0x00FF00FF}, {"9CB753fe", 0x9CB753FE},
        {"#1234567", 0x123456FF},  {"lime", 0x00FF00FF},     {"grey", 0x808080FF},
    };
    for (const Case& c : cases) EXPECT_EQ(Color::Parse(c.text), Color::FromRgba(c.rgba)) << c.text;
    // Signs and blanks inside the digits are refused, though common number parsers would let some
    // of them pass.
    for (const char* text : {"", "#12345", "#GG0000", "#12 456", "-12345", "pink"}) {
        EXPECT_EQ(Color::Parse(text), std::nullopt) << text;
    }
}

TEST(Color, NumbersAndText) {
    EXPECT_EQ(Color::FromArgb(0xFF0000FF), (Color{0, 0, 1, 1}));
    for (uint32_t number : {0x00000000u, 0x01020304u, 0xFEFDFCFBu, 0xFFFFFFFFu}) {
        EXPECT_EQ(Color::FromRgba(number).ToRgba(), number);
        EXPECT_EQ(Color::FromArgb(number).ToArgb(), number);
    }
    // Channels are clamped before they are scaled: -1 gives 00, 2 gives FF, and 0.5 * 255 = 127.5
    // rounds up to 80.
    EXPECT_EQ((Color{-1, 2, 0.5f, 0}).ToText(), "00FF8000");
}

TEST(Color, HueSaturationValue) {
    // Hue is a fraction of the full circle, so yellow lies at 1/6. Greys have no hue and answer 0.
    struct Case {
        uint32_t rgba;
        Hsv hsv;
    };
    const Case cases[] = {
        {0xFF0000FF, {0, 1, 1}},        {0xFFFF00FF, {1 / 6.0f, 1, 1}}, {0x00FF00FF, {2 / 6.0f, 1, 1}},
        {0x00FFFFFF, {3 / 6.0f, 1, 1}}, {0x0000FFFF, {4 / 6.0f, 1, 1}}, {0xFF00FFFF, {5 / 6.0f, 1, 1}},
        {0x00000000, {0, 0, 0}},        {0xFFFFFFFF, {0, 0, 1}},
    };
    for (const Case& c : cases) {
        Color color = Color::FromRgba(c.rgba);
        Hsv hsv = color.ToHsv();
        EXPECT_FLOAT_EQ(hsv.hue, c.hsv.hue);
        EXPECT_FLOAT_EQ(hsv.saturation, c.hsv.saturation);
        EXPECT_FLOAT_EQ(hsv.value, c.hsv.value);
        // Hsv holds no alpha, so it is handed over separately.
        EXPECT_EQ(Color::FromHsv(c.hsv, color.a).ToRgba(), c.rgba);
    }
    EXPECT_EQ(Color::FromHsv(Color::FromRgba(0x9CB753FF).ToHsv()).ToRgba(), 0x9CB753FF);
}
