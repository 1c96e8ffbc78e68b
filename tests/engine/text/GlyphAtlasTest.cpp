#include <cmath>

#include <gtest/gtest.h>

#include "engine/text/GlyphAtlas.h"

namespace engine {
namespace {

TEST(GlyphAtlas, TellsWhatHasChanged) {
    GlyphAtlas atlas;
    Font boxes;
    const GlyphAtlas::Spot spot = atlas.Find(boxes, 0, {.size = 20});
    EXPECT_EQ(spot.page->TakeChanged(), (PageArea{0, 0, GlyphPage::Side, GlyphPage::Side})) << "a new page";
    EXPECT_EQ(atlas.Find(boxes, 0, {.size = 20}).area, spot.area);
    EXPECT_EQ(spot.page->TakeChanged(), std::nullopt);

    const GlyphAtlas::Spot larger = atlas.Find(boxes, 0, {.size = 40});
    EXPECT_EQ(larger.page, spot.page);
    PageArea changed = spot.page->TakeChanged().value();
    EXPECT_EQ(changed.x, std::lround(larger.area.x * GlyphPage::Side));
    EXPECT_EQ(changed.height, std::lround(larger.area.height * GlyphPage::Side));
}

TEST(GlyphAtlas, PagesAreUsedAnewWhenNobodyHoldsThem) {
    GlyphAtlas atlas;
    Font boxes;
    float size = 100;
    auto beginPage = [&] {
        GlyphAtlas::Spot spot;
        do spot = atlas.Find(boxes, 0, {.size = size += 1 / 64.0f});
        while (spot.area.x > 0 || spot.area.y > 0);
        return spot.page;
    };
    GlyphPage* first = beginPage();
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
