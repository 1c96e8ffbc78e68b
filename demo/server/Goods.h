#pragma once

#include <cstdint>

#include "client/data/records/Item.h"
#include "demo/server/World.h"

namespace vanta::demo {

// The only code that changes a character's items, money and experience.
class Goods {
public:
    Goods(World& world, AccountRecord& account, CharacterRecord& character)
        : _world(world), _account(account), _character(character) {}

    // Money and experience are items too. Throws std::invalid_argument if there is no such item.
    void Give(int32_t itemId, int64_t count = 1);
    // The character puts on what it has of this item, in place of what it wears there.
    void Wear(int32_t itemId);

private:
    void AddExp(int64_t exp);
    void AddItems(const ItemData& item, int64_t count);

    World& _world;
    AccountRecord& _account;
    CharacterRecord& _character;
};

}
