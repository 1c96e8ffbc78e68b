/*
 * Checks how an item packet answers for each equipment set and what remains of it when another
 * packet is copied over it. The slot lists are indexed by set, and the count in the incoming
 * packet decides how much is taken over.
 */
#include <gtest/gtest.h>

#include "client/protocol/Item.h"

namespace vanta {
namespace {

TEST(Item, IsWornInEachSetOnItsOwn) {
    ItemPacket ring{.equipSlot = {0, 34}, .equipSlotLR = {0, 1}};
    EXPECT_EQ(ring.EquipSlotType(eEquipSetType::Set_1), eEquipSlotType::None);
    EXPECT_EQ(ring.EquipSlotType(eEquipSetType::Set_2), eEquipSlotType::Ring);
    EXPECT_EQ(ring.EquipSlotLR(eEquipSetType::Set_2), eEquipSlotLR::Right);
    EXPECT_EQ(ItemPacket().EquipSlotType(eEquipSetType::Set_2), eEquipSlotType::None);

    ItemPacket helmet{.equipSlot = {21}, .equipSlotLR = {1}};
    EXPECT_EQ(helmet.EquipSlotType(eEquipSetType::Set_1), eEquipSlotType::Helmet);
    // An empty list means worn nowhere, but a list that is too short for the set throws.
    EXPECT_THROW(helmet.EquipSlotType(eEquipSetType::Set_2), std::out_of_range);
}

TEST(Item, KeepsWhatItWasWhenNothingIsLeftOfIt) {
    ItemPacket item{.itemId = 3, .count = 2, .serial = 1001, .equipSlot = {21, 0}, .enchantLevel = 5};
    // With a count of 0 the slots and the enchantment stay, while the level is still taken over.
    item.Copy({.itemId = 3, .count = 0, .serial = 1001, .charLevel = 40});
    EXPECT_EQ(item.count, 0);
    EXPECT_EQ(item.charLevel, 40);
    EXPECT_EQ(item.equipSlot, std::vector({21, 0}));
    EXPECT_EQ(item.enchantLevel, 5);

    // With a count above 0 everything is replaced, even by fields left empty.
    item.Copy({.count = 1});
    EXPECT_TRUE(item.equipSlot.empty());
    EXPECT_EQ(item.enchantLevel, 0);
}

}
}
