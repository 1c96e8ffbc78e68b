/*
 * Checks in three fonts, at even sizes from 16 to 44, that a drawn period ends at the same height
 * as the zero before it, so that numbers with a fraction stand on one line.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/text/Font.h"

namespace engine {
namespace {

TEST(Font, PeriodsStandWhereDigitsDo) {
    for (const char* name : {"NanumSquareR", "NanumSquareB", "NanumBarunGothic"}) {
        const Asset<Font> font =
            Font::Decode(*Files::Read(std::string("client/resources/Font/") + name + ".ttf"), name);
        std::vector<Glyph> glyphs;
        font->Shape(U"0.", glyphs);
        for (float size = 16; size <= 44; size += 2) {
            EXPECT_EQ(font->Draw(glyphs[1].id, {.size = size}).bottom, font->Draw(glyphs[0].id, {.size = size}).bottom)
                << name << ", " << size;
        }
    }
}

}
}
