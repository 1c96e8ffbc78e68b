/*
 * Checks that the atlas draws a glyph once for each size and says rightly where on a page it lies,
 * and that it takes a page again once no shared pointer holds it.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/GlyphPage.h"

namespace engine {
namespace {

TEST(GlyphAtlas, GlyphsLieWhereTheirSpotsSay) {
    GlyphAtlas atlas;
    const Asset<Font> font = Font::Decode(*Files::Read("client/resources/Font/NanumSquareR.ttf"), "Font/NanumSquareR");
    std::vector<Glyph> glyphs;
    font->Shape(U"LL", glyphs);
    // Takes the first place on the page, so that the spot tested below does not simply begin at
    // zero.
    atlas.Find(*font, glyphs[0].id, {.size = 20});
    const GlyphAtlas::Spot spot = atlas.Find(*font, glyphs[0].id, {.size = 50});
    EXPECT_EQ(atlas.Find(*font, glyphs[1].id, {.size = 50}).area, spot.area) << "is drawn once";

    // A spot's area is given in shares of the page, hence the factor Side. y counts upwards from
    // the foot of the glyph.
    auto covered = [&](float x, float y) {
        return spot.page->Pixel(static_cast<int>((spot.area.x + x * spot.area.width) * GlyphPage::Side),
                                static_cast<int>((spot.area.y + y * spot.area.height) * GlyphPage::Side));
    };
    EXPECT_GT(covered(0.7f, 0.08f).a, 0.5f) << "the foot";
    EXPECT_EQ(covered(0.7f, 0.9f).a, 0) << "nothing above it";
    EXPECT_EQ(covered(0, 0).a, 0) << "an empty edge";
}

TEST(GlyphAtlas, PagesAreUsedAnewWhenNobodyHoldsThem) {
    GlyphAtlas atlas;
    Font boxes;
    float size = 100;
    auto beginPage = [&] {
        GlyphAtlas::Spot spot;
        // Each new size is a new glyph, so this fills the page until one lands in the corner where
        // a page begins.
        do spot = atlas.Find(boxes, 0, {.size = size += 1 / 64.0f});
        while (spot.area.x > 0 || spot.area.y > 0);
        return spot.page;
    };
    GlyphPage* first = beginPage();
    // This share alone keeps the first page from being used again; the plain pointer to the second
    // does not, so that one is taken anew.
    std::shared_ptr<GlyphPage> share = first->shared_from_this();
    GlyphPage* second = beginPage();
    EXPECT_NE(second, first);
    EXPECT_EQ(beginPage(), second);
    share = nullptr;
    EXPECT_EQ(beginPage(), first);
    // What lay there is drawn again.
    EXPECT_EQ(atlas.Find(boxes, 0, {.size = 101}).page, first);
}

}
}
