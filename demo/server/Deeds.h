#pragma once

#include <cstdint>
#include <initializer_list>

#include "client/data/records/Item.h"
#include "client/protocol/enums/Item.h"
#include "demo/server/Deed.h"
#include "demo/server/Player.h"

namespace vanta::demo {

struct Actor;

// What a player's character has done. Whoever lets it do something reports it here, once it is done, and all that
// counts deeds learns of it.
class Deeds {
public:
    explicit Deeds(Player& player) : _player(player) {}

    void Kill(const Actor& victim);
    void Use(int32_t itemId, int32_t count);
    // From the ground.
    void PickUp(const ItemData& item, int64_t count);
    void Spend(eItemType currency, int64_t amount);
    // From a merchant.
    void Buy(int32_t itemId, int32_t count);
    // A product of the cash store.
    void BuyInStore(int32_t productId);
    void Wear(int32_t itemId);
    void Learn(int32_t skillId);
    // It has tried to make an item better. Lowering one on purpose is no such deed.
    void Enchant(bool hasSucceeded);
    // With that recipe, whatever has come of it.
    void Craft(int32_t recipeId, int32_t itemId, int32_t count);
    void TakeApart(int32_t itemId);
    void GainPet(eItemRank rank);
    void SummonPet();
    // By some levels.
    void RaisePet(int32_t levels);
    // So many times three pets of that rank.
    void CombinePets(eItemRank rank, int32_t count);
    void JoinGuild();
    void DonateToGuild();
    // To another level.
    void Rise();
    // Counts each minute in a zone. Call it in each step of it.
    void Stay();

private:
    void Count(std::initializer_list<Deed> deeds, int64_t count = 1);

    Player& _player;
};

}
