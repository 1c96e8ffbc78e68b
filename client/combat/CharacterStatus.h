#pragma once

#include <array>
#include <cstdint>

#include "client/Namespace.h"
#include "client/combat/CharacterStat.h"
#include "client/data/Lookup.h"
#include "client/data/Row.h"
#include "client/protocol/enums/Battle.h"
#include "engine/base/Event.h"

namespace vanta {

struct CharacterBase;
struct CollectionData;

// A character's health, its stats, and for how long buffs and blows keep it from acting.
class CharacterStatus {
public:
    Event<const CharacterStatus&> OnPCStatEvent;
    CharacterStat StatTotal;
    // Whose bonuses are in the totals; see StatUtil.
    RowList<CollectionData> Collections;
    bool IsSilence = false;

    // For a new character: also removes the listeners. HP and MP stay until the server sends them.
    void Reset(Row<CharacterBase> data);
    // For the player's own character: it has what its class has at this level, in place of what it had from its last
    // level or class.
    void InitializeDefault(int32_t level);
    // Its stats stay until InitializeDefault, but count as they do for the new class.
    void ChangeClass(Row<CharacterBase> data);
    void Notify() const { OnPCStatEvent(*this); }

    // The setters raise no event.
    int32_t HP() const { return _hp; }
    int32_t MP() const { return _mp; }
    void SetHP(int32_t hp) { _hp = hp; }
    void SetMP(int32_t mp) { _mp = mp; }
    // Of whoever is no player; nothing else is known of its stats.
    void SetMaxHP(int32_t maxHP) { StatTotal.AddStatValueTmp(eStatType::MaxHP, int64_t{maxHP} - MaxHP()); }
    // 0 for other players.
    int32_t MaxHP() const { return WholeStat(eStatType::MaxHP); }
    int32_t MaxMP() const { return WholeStat(eStatType::MaxMP); }
    // How much of them it has, from 0 to 1; 1 if the maximum is not known.
    float HPRate() const { return ShareOf(_hp, MaxHP()); }
    float MPRate() const { return ShareOf(_mp, MaxMP()); }
    // After changes of the stats: HP and MP follow a maximum that has fallen.
    void AdjustHPMP();

    // Percentages are fractions: 0.2 is 20%. Only they can be forced.
    float GetStatValue(eStatType stat) const { return StatTotal.GetStatValue(stat); }
    void SetForceValue(eStatType stat, float value) { StatTotal.SetForceValue(stat, value); }
    // The same as GetStatValue, but what is added to the speed at which it moves is in units per second.
    float GetStat(eStatType stat) const;
    // Its whole part.
    int32_t WholeStat(eStatType stat) const;
    // Factors, but for the speed at which it moves.
    float GetBattleSpeed(eBattleStatType type) const;
    float GetAttackSpeed() const { return GetStatValue(eStatType::IncreaseAttackSpeedPer) + 1; }
    float GetCastSpeed() const { return GetStatValue(eStatType::IncreaseCastSpeedPer) + 1; }
    float GetMoveSpeed() const;

    // For how many more seconds an abnormal state lasts. A shorter one does not cut a longer one; 0 or less ends it.
    void SetUpdatableAbnTime(UpdatableAbnType type, float seconds);
    float GetTime(UpdatableAbnType type) const;
    // No such state lasts, nor does silence.
    void ResetInstanceInfo();

private:
    static float ShareOf(int32_t value, int32_t max) {
        return max > 0 ? static_cast<float>(value) / static_cast<float>(max) : 1;
    }

    Row<CharacterBase> _data;
    // What the totals have of its class and level.
    Lookup<eStatType, int32_t> _defaults;
    int32_t _hp = 0;
    int32_t _mp = 0;
    int32_t _lastMaxHP = 0;
    int32_t _lastMaxMP = 0;
    // Their ends, by real time.
    std::array<double, static_cast<size_t>(UpdatableAbnType::Max)> _abnTimes{};
};

}
