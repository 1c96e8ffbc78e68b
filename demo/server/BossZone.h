#pragma once

#include <cstdint>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/data/records/Zone.h"
#include "demo/server/Travel.h"

namespace vanta::demo {

class Zone;

// A zone that opens for one fight against a boss, with all its monsters anew. All who come share it, and are sent back
// together.
class BossZone {
public:
    explicit BossZone(World& world) : _world(world) {}

    void Open(int32_t zoneId, int32_t bossId);
    // Whoever is there is sent back, and so is whoever still arrives.
    void Close() { _instance = 0; }
    bool IsOpen() const { return _instance != 0; }
    bool IsOpenFor(int32_t level) const { return IsOpen() && level >= _zone->EntryLevel; }
    // The level that counts is the character's own for some bosses, and the highest one it has had for others. Throws a
    // Refusal if the player cannot go there now.
    Destination FindWay(Player& player, int32_t level) const;

    // Also those who are on their way.
    std::vector<Player*> Guests() const;
    bool Has(const Player& player) const;
    // Somebody has killed the boss.
    bool IsWon() const;
    // What the death of the boss brings to everyone there, whoever has killed it.
    void Reward() const;
    // Until the next step no monster attacks.
    void KeepPeace() const;
    // Sends back whoever no longer belongs there.
    void Step() const;

private:
    Zone& Place() const;

    World& _world;
    Row<ZoneSettingData> _zone;
    Row<CharacterBase> _boss;
    // 0 while it is closed.
    int64_t _instance = 0;
};

}
