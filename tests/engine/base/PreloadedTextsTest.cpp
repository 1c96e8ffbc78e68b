/*
 * Checks that texts are found by file name without folder and last extension, that the first text
 * added under a name stays, and that a text already held outlives Clear.
 */
#include <gtest/gtest.h>

#include "engine/base/PreloadedTexts.h"

using engine::PreloadedTexts;

TEST(PreloadedTexts, AreFoundByNameWithoutFolderAndExtension) {
    PreloadedTexts::Add("Data/Binary/Items.v2.bytes", "first");
    PreloadedTexts::Add("Items.v2.json", "second");
    auto held = PreloadedTexts::Find("/Other.Place/Items.v2.csv");
    ASSERT_TRUE(held);
    EXPECT_EQ(PreloadedTexts::Find("Items.json"), nullptr);
    PreloadedTexts::Clear();
    EXPECT_EQ(PreloadedTexts::Find("Items.v2.bytes"), nullptr);
    EXPECT_EQ(*held, "first");
}
