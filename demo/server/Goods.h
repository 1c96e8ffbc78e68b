#pragma once

#include <cstdint>

#include "client/data/records/Item.h"
#include "demo/server/Player.h"

namespace vanta::demo {

constexpr int32_t ExperienceItem = 101;

// The only code that changes items, money and experience.
class Goods {
public:
    // Of a character, who shares some currencies with others. Its player may be away.
    Goods(World& world, HouseholdRecord& household, CharacterRecord& character)
        : _world(world), _household(household), _character(character) {}
    // Of the one that the player plays.
    explicit Goods(Player& player) : Goods(player.world, player.Household(), player.Hero()) {}

    // Money and experience are items too. Throws std::invalid_argument if there is no such item.
    void Give(int32_t itemId, int64_t count = 1);
    int64_t Amount(eItemType currency) const { return AmountOf(currency); }
    // False if there is less of that currency; then nothing is taken.
    bool Pay(eItemType currency, int64_t amount);
    // The character puts on one that it has of this item, in place of what it wears there.
    void Wear(int32_t itemId);

private:
    int64_t& AmountOf(eItemType currency) const;
    void AddCurrency(eItemType type, int64_t count);
    void RaiseLevel(int64_t exp);
    void AddItems(const ItemData& item, int64_t count);
    int32_t FreeSlot() const;

    World& _world;
    HouseholdRecord& _household;
    CharacterRecord& _character;
};

}
