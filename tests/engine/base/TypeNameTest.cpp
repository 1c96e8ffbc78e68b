/*
 * Checks the readable names made from type information: dots between scopes unless another
 * separator is given, and a short form without the outer scopes.
 */
#include <gtest/gtest.h>

#include "engine/base/TypeName.h"

using engine::ShortTypeName;
using engine::TypeName;

namespace shop {
struct Card {
    virtual ~Card() = default;
    struct Slot {};
};
struct ItemCard : Card {};
template <class T>
struct List {};
}

namespace {
struct Hidden {};
}

TEST(TypeName, NamesTypesWithAndWithoutNamespaces) {
    // The object is an ItemCard behind a reference to its base. Card has a virtual function, so
    // typeid(card) gives the type of the object, not of the reference.
    const shop::Card& card = shop::ItemCard();
    struct {
        const std::type_info& type;
        const char* name;
        const char* shortName;
    } cases[] = {
        {typeid(card), "shop.ItemCard", "ItemCard"},
        {typeid(shop::Card::Slot), "shop.Card.Slot", "Slot"},
        {typeid(shop::List<shop::Card>), "shop.List<shop.Card>", "List<shop.Card>"},
        {typeid(Hidden), "Hidden", "Hidden"},
        {typeid(int), "int", "int"},
    };
    for (auto& [type, name, shortName] : cases) {
        EXPECT_EQ(TypeName(type), name);
        EXPECT_EQ(ShortTypeName(type), shortName);
    }
    EXPECT_EQ(TypeName<shop::Card>("::"), "shop::Card");
}
