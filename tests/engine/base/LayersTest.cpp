/*
 * Checks that layer names are case-sensitive, that adding a known name returns its number, and
 * that a mask is that number's bit.
 */
#include <gtest/gtest.h>

#include "engine/base/Layers.h"

using engine::Layers;

TEST(Layers, HaveNumbersByName) {
    EXPECT_EQ(Layers::Index("Default"), 0);
    EXPECT_EQ(Layers::Index("ui"), -1);
    int ui = Layers::Index("UI");
    EXPECT_GT(ui, 0);
    EXPECT_EQ(Layers::Mask(ui), 1u << ui);
    EXPECT_EQ(Layers::Add("UI"), ui);

    int added = Layers::Add("named in a row");
    EXPECT_EQ(Layers::Index("named in a row"), added);
    // An unknown name has index -1, and Mask must tell it from a real layer.
    EXPECT_NE(Layers::Mask(added), Layers::Mask(Layers::Index("none")));
}
