#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "client/data/records/Constant.h"
#include "client/protocol/Item.h"
#include "client/protocol/enums/Inventory.h"
#include "demo/server/Player.h"

namespace vanta::demo {

struct Actor;

// What a character has lost by dying, and can be restored for a time. Experience counts as an item.
class Losses {
public:
    using Kind = eLossListItemType;

    // Of a character whose player may be away.
    Losses(World& world, CharacterRecord& character) : _world(world), _character(character) {}
    // Of the one that the player plays.
    explicit Losses(Player& player) : Losses(player.world, player.Hero()) {}

    static Kind KindOf(const ItemPacket& loss);
    // A constant that both kinds have: "List", "KeepTimeSec" and so on.
    static const ConstantConfig& RuleOf(Kind kind, std::string_view name);

    LossListRecord& Of(Kind kind) const;
    // Null if there is none.
    const ItemPacket* Find(int64_t serial) const;

    // For a time that has begun so many seconds ago. The oldest loss of a full list is gone for good. Returns the loss
    // as the player is told of it.
    ItemPacket Keep(ItemPacket loss, double age = 0) const;
    void Remove(int64_t serial) const;
    // Those whose time is over are gone for good. Each day brings new free restores.
    void Update() const;
    // The player has been told of those of an earlier day.
    bool IsNewDay() const;

private:
    World& _world;
    CharacterRecord& _character;
};

// What its character's death costs the player, who loses it now: experience and, if another player is the killer, maybe
// some equipment. The killer may be null, or the character itself.
std::vector<ItemPacket> LoseByDeath(Player& player, const Actor* killer);

}
