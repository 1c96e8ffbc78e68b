#pragma once

#include <cstdint>
#include <deque>

#include "client/Namespace.h"
#include "engine/base/Event.h"

namespace vanta {

class ZonePlayer;

// Warns the player by a sound, a voice or a vibration, one after the other: of low health, a full bag, few potions, and
// of fights with other players.
class PlayerAlarms {
public:
    explicit PlayerAlarms(ZonePlayer& player) : _player(player) {}

    // For a new character.
    void InitAlramValue();
    // Play begins: the bag is complete, and is watched from now on.
    void Begin();
    // How many of the chosen health potion the bag has.
    void InitPotionValue(int64_t count);

    // New values. The rates are fractions.
    void CheckHPPotionAlram(int64_t count);
    void CheckHPRateAlram(float rate);
    void CheckInventoryWeightAlram(float rate);
    // Another player has hit the character, or was killed by it.
    void AddPvPDamagedAlram() { AddAlram(Alarm::PvPDamaged, false); }
    void AddKillAlram() { AddAlram(Alarm::Kill, true); }

    // In each frame.
    void UpdateAlram();

private:
    enum class Alarm { PvPDamaged, HPPotion, HPRate, InventoryWeight, Kill };
    // What the player is warned of when it begins, and again while it lasts unless once is enough.
    struct Condition {
        // The last value that was reported: a count of potions, or a percentage.
        int64_t last = 0;
        // Until the next alarm, in seconds.
        float delay = RepeatTime;
    };
    // What the player has chosen for one kind of alarm.
    struct Settings;

    // Until a lasting condition is told again, in seconds.
    static constexpr float RepeatTime = 10;

    static Settings SettingsOf(Alarm alarm);
    void CheckBag();
    // A new value has, or has not, crossed the player's limit.
    void Cross(Alarm alarm, Condition& condition, bool hasCrossed);
    // Call it once per CheckInterval.
    void Repeat(Alarm alarm, Condition& condition, bool holds);
    // Each of them waits only once.
    void AddAlram(Alarm alarm, bool forceFront);
    void Process(Alarm alarm);
    Condition* ConditionOf(Alarm alarm);

    ZonePlayer& _player;
    Subscription _status;
    Subscription _items;
    std::deque<Alarm> _waiting;
    float _untilNextCheck = 0;
    // By real time: no sooner does the next one play, or one for a hit.
    double _nextAlarmTime = 0;
    double _nextPvPAlarmTime = 0;
    Condition _potions{.last = INT32_MAX};
    Condition _hp{.last = 100};
    Condition _weight;
};

}
