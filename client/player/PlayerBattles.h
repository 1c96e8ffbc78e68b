#pragma once

#include <cstdint>
#include <string>

#include "client/zone/ZCCRef.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

class ZoneBattleCharacter;
class ZoneCharacter;
class ZonePlayer;

// Whom the player's character has fought lately.
class PlayerBattles {
public:
    explicit PlayerBattles(ZonePlayer& player) : _player(player) {}

    // The one who struck the character after its death.
    std::string MurdererName;
    // How often each has struck it, by zone ids. Automatic play fights them first.
    OrderedMap<int32_t, int> DamageAggroTable;

    void OnDamaged(ZoneCharacter& attacker);
    // Another player has struck the character: the zone id.
    Event<int32_t> OnHitByPlayer;
    void OnAttack(ZoneCharacter& enemy);
    // In each frame.
    void UpdateRecentBattle(float dt);
    void SetBattleState(bool battle);
    // The character stays in battle for some time from now on.
    void SaveBattleStateTime();

    // It has struck the character lately, or was struck.
    bool IsBattleTarget(int32_t zid) const { return _recentAttacker.Has(zid) || _recentDamageDealt.Has(zid); }
    // It has begun a blow at the character. A light one, or one that misses, leaves no other trace.
    void OnBlowBegun(int32_t attackerZid);
    // Whether it fights the character, also with such blows.
    bool IsFighting(int32_t zid) const { return IsBattleTarget(zid) || _recentBlows.Has(zid); }
    // Whether anybody who is still alive does, or is running up.
    bool IsAnyoneFighting() const;
    // The last player, or the last monster.
    bool HasRecentBattleTarget(int32_t zid) const;
    bool IsPvPState() const { return IsInBattleSince(_lastBattlePvPTime); }
    bool IsPvEState() const { return IsInBattleSince(_lastBattlePvETime); }
    void ClearAggroTable() { DamageAggroTable.Clear(); }

private:
    // The seconds that are left, by zone ids.
    using Recent = OrderedMap<int32_t, float>;

    bool IsAboutToAttack(const ZoneBattleCharacter& other) const;
    bool IsInBattleSince(double time) const;
    void RecentBattleAttacker(ZoneCharacter& enemy, bool isAttacker);
    void Fade(bool areAttackers, float seconds);
    Recent& RecentOnes(bool areAttackers) { return areAttackers ? _recentAttacker : _recentDamageDealt; }

    ZonePlayer& _player;
    Recent _recentAttacker;
    Recent _recentDamageDealt;
    Recent _recentBlows;
    float _untilNextCheck = 0;
    // These are by real time. Before the first fight they lie in the past.
    double _battleStateEnd = 0;
    double _lastBattlePvPTime = -1e9;
    double _lastBattlePvETime = -1e9;
    ZCCRef _lastBattlePlayer;
    ZCCRef _lastBattleMonster;
};

}
