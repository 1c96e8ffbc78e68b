#pragma once

#include <cstdint>
#include <vector>

#include "client/data/records/CashStore.h"
#include "client/data/records/Shop.h"
#include "client/protocol/CashStore.h"
#include "client/protocol/Shop.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// How often a character, or all of its household, has bought what a shop limits, and any product of the cash store. The
// counts begin anew with each day, week or month since the first purchase.
class Purchases {
public:
    // Of a character whose player may be away.
    Purchases(const World& world, HouseholdRecord& household, CharacterRecord& character)
        : _world(world), _household(household), _character(character) {}
    // Of the one that the player plays.
    explicit Purchases(Player& player) : Purchases(player.world, player.Household(), player.Hero()) {}

    // To add throws a Refusal beyond the limit.

    // Of a shop's product, in bundles.
    ShopPacket CountOf(const ShopItemData& product) const;
    void Add(const ShopItemData& product, int32_t count);

    // Of a product of the cash store.
    BMPacket CountOf(const BMStoreData& product) const;
    BMPacket Add(const BMStoreData& product, int32_t count);

private:
    using Records = OrderedMap<int32_t, PurchaseRecord>;

    // Where the counts are that the product's limit is about.
    Records& HeldFor(const ShopItemData& product) const;
    Records& HeldFor(const BMStoreData& product) const;
    PurchaseRecord Current(const Records& held, int32_t id, eUpdateCycle cycle) const;

    const World& _world;
    HouseholdRecord& _household;
    CharacterRecord& _character;
};

}
