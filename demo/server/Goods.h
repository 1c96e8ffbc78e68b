#pragma once

#include <cstdint>

#include "client/data/records/Item.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// The only code that changes items, money and experience.
class Goods {
public:
    // Of one of the player's characters.
    Goods(Player& player, CharacterRecord& character) : _player(player), _character(character) {}

    // Money and experience are items too. Throws std::invalid_argument if there is no such item.
    void Give(int32_t itemId, int64_t count = 1);
    // The character puts on one that it has of this item, in place of what it wears there.
    void Wear(int32_t itemId);

private:
    void AddCurrency(eItemType type, int64_t count);
    void RaiseLevel(int64_t exp);
    void AddItems(const ItemData& item, int64_t count);
    int32_t FreeSlot() const;

    Player& _player;
    CharacterRecord& _character;
};

}
