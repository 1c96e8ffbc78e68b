/*
 * Keeps HP and MP, and reads maxima, factors and speeds out of the totals in StatTotal. What class
 * and level give is remembered in _defaults, so that the next level or class can replace it
 * without touching what else was added. InitializeDefault looks up its group in _data, so Reset or
 * ChangeClass has to come before it. AdjustHPMP compares the maxima with those of its last call.
 */
#include "client/combat/CharacterStatus.h"

#include <algorithm>
#include <utility>

#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterStat.h"
#include "client/data/records/Character.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

void FollowMaximum(int32_t& value, int32_t& lastMaximum, int32_t maximum) {
    // A maximum that rises leaves the value alone: 500 stays 500 when 800 becomes 1000, but
    // becomes 400 when 1000 falls to 400.
    if (maximum < std::exchange(lastMaximum, maximum)) value = std::min(value, maximum);
}

}

void CharacterStatus::Reset(Row<CharacterBase> data) {
    _data = data;
    _defaults.Clear();
    // Nothing is below 0 here, so the first maximum of the new character does not count as fallen
    // and cuts nothing.
    _lastMaxHP = _lastMaxMP = 0;
    StatTotal.Reset(CellOf(data, &CharacterBase::Id));
    Collections.clear();
    ResetInstanceInfo();
    OnPCStatEvent.Clear();
}

void CharacterStatus::InitializeDefault(int32_t level) {
    int32_t group = CellOf(_data, &CharacterBase::CharacterStatGroupId);
    std::optional next = DataManager::Get<LoaderCharacterStat>().GetStatDic(group, level);
    if (!next) return;
    auto former = std::exchange(_defaults, *next);
    // Only the difference goes into the totals: 120 now after 100 before adds 20.
    for (const auto& [stat, value] : *next) StatTotal.AddStatValueTmp(stat, int64_t{value} - former[stat]);
    AdjustHPMP();
}

void CharacterStatus::ChangeClass(Row<CharacterBase> data) {
    _data = data;
    StatTotal.ChangeCharacter(data->Id);
}

void CharacterStatus::AdjustHPMP() {
    FollowMaximum(_hp, _lastMaxHP, MaxHP());
    FollowMaximum(_mp, _lastMaxMP, MaxMP());
}

float CharacterStatus::GetStat(eStatType stat) const {
    float unit = stat == eStatType::IncreaseMoveSpeedPer ? CellOf(_data, &CharacterBase::Speed) : 1;
    return GetStatValue(stat) * unit;
}

int32_t CharacterStatus::WholeStat(eStatType stat) const {
    // Converting a float beyond the range of int32_t is undefined, and double holds both limits
    // exactly.
    return static_cast<int32_t>(std::clamp<double>(GetStatValue(stat), INT32_MIN, INT32_MAX));
}

float CharacterStatus::GetBattleSpeed(eBattleStatType type) const {
    switch (type) {
        case eBattleStatType::AttackSpeed:
            return GetAttackSpeed();
        case eBattleStatType::MoveSpeed:
            return GetMoveSpeed();
        case eBattleStatType::CastSpeed:
            return GetCastSpeed();
        default:
            return 0;
    }
}

float CharacterStatus::GetMoveSpeed() const {
    return CellOf(_data, &CharacterBase::Speed) * (GetStatValue(eStatType::IncreaseMoveSpeedPer) + 1);
}

void CharacterStatus::SetUpdatableAbnTime(UpdatableAbnType type, float seconds) {
    double& end = _abnTimes.at(static_cast<size_t>(type));
    double newEnd = Clock::RealTime() + seconds;
    if (seconds <= 0 || newEnd > end) end = newEnd;
}

float CharacterStatus::GetTime(UpdatableAbnType type) const {
    return static_cast<float>(std::max(0.0, _abnTimes.at(static_cast<size_t>(type)) - Clock::RealTime()));
}

void CharacterStatus::ResetInstanceInfo() {
    IsSilence = false;
    _abnTimes.fill(0);
}

}
