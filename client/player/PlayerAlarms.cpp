/*
 * Watches health, potions and bag weight, and sounds an alarm when one of them passes the limit in
 * the options. The Check methods compare a new value with the last one and hand a crossing to
 * Cross, which queues the alarm or makes it due for Repeat. UpdateAlram, meant to run each frame,
 * lets Repeat look at lasting conditions once a second and takes at most one alarm from the queue,
 * which Process then plays. The last values must be set before changes are watched, or the first
 * value could count as a crossing.
 */
#include "client/player/PlayerAlarms.h"

#include <algorithm>

#include "client/core/item/InstanceItem.h"
#include "client/core/sound/SoundManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderSoundData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quickslots/QuickslotAutoUse.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"
#include "engine/device/Device.h"

namespace vanta {
namespace {

// In seconds: how often lasting conditions are looked at, and the least time between two alarms.
constexpr float CheckInterval = 1;
constexpr float Pause = 3;

// No alarm has a higher limit.
int ToPercent(float rate) {
    // Fractions are cut off, so 0.299 gives 29 and is below a limit of 30. The clamp keeps the
    // result from 0 to 1000.
    return static_cast<int>(std::clamp(rate, 0.0f, 10.0f) * 100);
}

}

struct PlayerAlarms::Settings {
    bool isEnabled;
    eSettingType sound;
    int soundIndex;
    bool vibrates;
    // Stays true for alarms that tell of an event and have no condition that could last.
    bool isOnce = true;
};

// Reads the options at each call, so a change counts from the next alarm on.
PlayerAlarms::Settings PlayerAlarms::SettingsOf(Alarm alarm) {
    const Setting_NotifyOptions& o = VantaOptions::notify;
    switch (alarm) {
        case Alarm::PvPDamaged:
            return {o.AlramAttackedEnable, eSettingType::PvPHitAlarm, o.AlramAttackedIndex, o.AlramAttackedVibe};
        case Alarm::HPPotion:
            return {o.AlramHPPotionEnable, eSettingType::HpPotionAlarm, o.AlramHPPotionIndex, o.AlramHPPotionVibe,
                    o.AlramHPPotionOnce};
        case Alarm::HPRate:
            return {o.AlramHPEnable, eSettingType::HpConditionAlarm, o.AlramHPIndex, o.AlramHPVibe, o.AlramHPOnce};
        case Alarm::InventoryWeight:
            return {o.AlramInvenEnable, eSettingType::WeightConditionAlarm, o.AlramInvenSlotIndex, o.AlramInvenSlotVibe,
                    o.AlramInvenSlotOnce};
        default:
            return {o.AlramKillEnable, eSettingType::KillSoundAlarm, o.AlramKillIndex, o.AlramKillVibe};
    }
}

void PlayerAlarms::InitAlramValue() {
    CharacterStatus& status = _player.PC()->CharacterStatus;
    // Whoever returns to life has no health yet, and will have all of it.
    _hp.last = status.HP() > 0 ? ToPercent(status.HPRate()) : 100;
    _status = status.OnPCStatEvent.Subscribe([this](const CharacterStatus& now) { CheckHPRateAlram(now.HPRate()); });
    _weight.last = ToPercent(InventoryManager::Instance().InventoryFillRate());
    // Alarms still queued from before are dropped.
    _waiting.clear();
}

void PlayerAlarms::Begin() {
    InventoryManager& bag = InventoryManager::Instance();
    // The count at the start is only noted, so having few potions from the outset is no crossing.
    InitPotionValue(bag.GetItemStackCount(QuickslotAutoUse::GetHPPotionID(false)));
    CheckBag();
    _items = bag.OnItemsChanged.Subscribe([this, &bag](const InventoryManager::Items& items) {
        CheckBag();
        int32_t potion = QuickslotAutoUse::GetHPPotionID(false);
        // Other items may change without the potions being counted again.
        if (FindBy(items, potion, &InstanceItem::itemId)) CheckHPPotionAlram(bag.GetItemStackCount(potion));
    });
}

void PlayerAlarms::CheckBag() {
    // Until the player is ready, the last weight stays, and the first check afterwards compares
    // with it.
    if (_player.IsPlayerReady()) CheckInventoryWeightAlram(InventoryManager::Instance().InventoryFillRate());
}

void PlayerAlarms::InitPotionValue(int64_t count) {
    _potions.last = count;
}

void PlayerAlarms::CheckHPPotionAlram(int64_t count) {
    int limit = VantaOptions::notify.AlramHPPotionCount;
    // With a limit of 20, going from 20 to 19 is a crossing, but going on to 18 is not. The last
    // count must therefore be replaced only after the comparison.
    Cross(Alarm::HPPotion, _potions, count < limit && _potions.last >= limit);
    _potions.last = count;
}

void PlayerAlarms::CheckHPRateAlram(float rate) {
    int percent = ToPercent(rate);
    int limit = VantaOptions::notify.AlramHPRate;
    Cross(Alarm::HPRate, _hp, percent < limit && _hp.last >= limit);
    _hp.last = percent;
}

void PlayerAlarms::CheckInventoryWeightAlram(float rate) {
    int percent = ToPercent(rate);
    int limit = VantaOptions::notify.AlramInvenSlotRate;
    // Weight counts upwards: with a limit of 80, going from 79 to 80 is the crossing.
    Cross(Alarm::InventoryWeight, _weight, percent >= limit && _weight.last < limit);
    _weight.last = percent;
}

void PlayerAlarms::UpdateAlram() {
    if (!_player.IsPlayerReady()) return;
    _untilNextCheck -= Clock::FrameTime();
    if (_untilNextCheck > 0) return;
    // These go by the last values noted and do not ask for new ones.
    Repeat(Alarm::HPPotion, _potions, _potions.last < VantaOptions::notify.AlramHPPotionCount);
    Repeat(Alarm::HPRate, _hp, _hp.last < VantaOptions::notify.AlramHPRate);
    Repeat(Alarm::InventoryWeight, _weight, _weight.last > VantaOptions::notify.AlramInvenSlotRate);
    _untilNextCheck = CheckInterval;
    if (_waiting.empty() || Clock::RealTime() <= _nextAlarmTime) return;
    // The pause starts even if Process then stays silent.
    _nextAlarmTime = Clock::RealTime() + Pause;
    Process(TakeFirst(_waiting));
}

void PlayerAlarms::Cross(Alarm alarm, Condition& condition, bool hasCrossed) {
    if (!hasCrossed) return;
    if (SettingsOf(alarm).isOnce) return AddAlram(alarm, false);
    // Repeat finds it due at once.
    condition.delay = 0;
}

// Counts the delay down by one interval per call, which fits only because UpdateAlram calls it
// once per interval. A delay of 5 is due on the sixth call. While the condition does not hold, the
// delay stands still.
void PlayerAlarms::Repeat(Alarm alarm, Condition& condition, bool holds) {
    if (!holds || SettingsOf(alarm).isOnce) return;
    if (condition.delay <= 0) AddAlram(alarm, false);
    condition.delay -= CheckInterval;
}

void PlayerAlarms::AddAlram(Alarm alarm, bool forceFront) {
    // An alarm that already waits keeps its place, even with forceFront. Repeat relies on this, as
    // a due alarm is added again at each check until Process resets its delay.
    if (Contains(_waiting, alarm)) return;
    _waiting.insert(forceFront ? _waiting.begin() : _waiting.end(), alarm);
}

void PlayerAlarms::Process(Alarm alarm) {
    double now = Clock::RealTime();
    if (alarm == Alarm::PvPDamaged) {
        // Hits within the pause are dropped, not put off.
        if (now < _nextPvPAlarmTime) return;
        _nextPvPAlarmTime = now + Pause;
    }
    // Set before the silence check, so an alarm swallowed by a conversation comes again only after
    // the full delay.
    if (Condition* condition = ConditionOf(alarm)) condition->delay = RepeatTime;
    // Nothing is heard while somebody speaks.
    if (QuestManager::Instance().Talk().IsSettingPortrait() || TutorialContents::Instance().Screens().IsDiaglogShow()) {
        return;
    }

    Settings settings = SettingsOf(alarm);
    Row<SettingSoundData> sound =
        DataManager::Get<LoaderSoundData>().GetSoundSettingData(settings.sound, settings.soundIndex);
    int soundId = CellOf(sound, &SettingSoundData::SoundId);
    int voiceId = CellOf(sound, &SettingSoundData::VoiceId);
    // The voice is played only where the row has no sound of its own.
    if (settings.isEnabled && soundId > 0)
        SoundManager::PlaySound(soundId);
    else if (settings.isEnabled && voiceId > 0)
        SoundManager::Instance().PlayVoiceSound(voiceId);
    // Does not depend on isEnabled, which governs the sound alone.
    if (settings.vibrates) Device::Instance().Vibrate();
}

// Null for the alarms that tell of an event, as they have no delay to reset.
PlayerAlarms::Condition* PlayerAlarms::ConditionOf(Alarm alarm) {
    if (alarm == Alarm::HPPotion) return &_potions;
    if (alarm == Alarm::HPRate) return &_hp;
    return alarm == Alarm::InventoryWeight ? &_weight : nullptr;
}

}
