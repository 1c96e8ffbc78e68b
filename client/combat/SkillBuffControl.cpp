/*
 * Holds the buffs on a character, and applies and takes back what they bring: effects, abnormal
 * states, pets and, for the player's own character, stats. What comes from the server goes through
 * Add or Remove, and coUpdate removes what has run out. Not every buff is listed in _buffList, so
 * _statStacks separately records how many times each one's stats are in the totals. Public methods
 * that change buffs call NotifyStats once at their end, so that listeners hear of a whole batch
 * together and not of its parts.
 */
#include "client/combat/SkillBuffControl.h"

#include <algorithm>
#include <array>
#include <utility>

#include "client/combat/StatUtil.h"
#include "client/core/Waiters.h"
#include "client/core/util/BitFlag.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/data/loaders/skill/LoaderSkillBuffTypeConfig.h"
#include "client/data/records/Effect.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

Row<SkillBuff> BuffOf(int32_t buffId) {
    return DataManager::Get<LoaderSkillBuff>().GetSkillBuff(buffId);
}

Row<StatOptions> StatsOf(const SkillBuff& row) {
    return DataManager::Get<LoaderStatGroupData>().GetStatListByGroupId(row.StatGroupId);
}

int32_t StackOf(const BuffPacket& info) {
    // At least 1, because SetStats takes a stack of 0 as removal.
    return std::max(info.stack, 1);
}

bool EffectLoops(const SkillBuff& row) {
    return CellOf(EffectManager::GetCEData(row.BuffEffectId), &CommonEffectData::isLoop);
}

float SecondsOf(const SkillBuff& row, const BuffPacket& info) {
    // A packet without a remaining time leaves the duration to the table.
    return info.remainApplyTime > 0 ? info.remainApplyTime : static_cast<float>(row.UseApplyTimeMin);
}

}

float SkillBuffInstance::RemainTime() const {
    return static_cast<float>(std::max(0.0, endRealTime - Clock::RealTime()));
}

bool SkillBuffInstance::IsBuff() const {
    return VantaCommon::IsBuff(*seData);
}

bool SkillBuffInstance::IsDebuff() const {
    return VantaCommon::IsDeBuff(*seData);
}

bool SkillBuffInstance::IsPassive() const {
    return VantaCommon::IsPassive(*seData);
}

void SkillBuffControl::SetList(const std::vector<BuffPacket>& buffs) {
    RemoveAll();
    for (const BuffPacket& buff : buffs) Add(buff);
    NotifyStats();
}

void SkillBuffControl::Clear() {
    RemoveAll();
    NotifyStats();
}

void SkillBuffControl::AddSkillBuff(const BuffPacket& info) {
    Add(info);
    NotifyStats();
}

void SkillBuffControl::RemoveSkillBuff(const BuffPacket& info) {
    Remove(info);
    NotifyStats();
}

void SkillBuffControl::Change(const std::vector<BuffPacket>& buffs) {
    // In the order of the list, so a buff that is removed and then added again is there
    // afterwards. Other states change nothing.
    for (const BuffPacket& buff : buffs) {
        if (buff.state == eSEPackageState::Add) Add(buff);
        if (buff.state == eSEPackageState::Remove) Remove(buff);
    }
    NotifyStats();
}

void SkillBuffControl::RemoveDeadStateType() {
    RemoveWhere([](const SkillBuffInstance& buff) { return buff.seData->RemoveOnDeadType; });
    NotifyStats();
}

void SkillBuffControl::OnNewBody() {
    EffectManager& effects = EffectManager::Instance();
    for (SkillBuffInstance& buff : _buffList) {
        // Effects that do not loop are not played again, or an old buff would look like a new one
        // on the new body.
        if (!EffectLoops(*buff.seData)) continue;
        effects.ReleaseEffectImmediately(buff.fxTicket);
        buff.fxTicket = effects.PlayCEOnAdd(buff.seData->BuffEffectId, &_owner);
    }
}

void SkillBuffControl::UpdateRoutine() {
    _owner.StartRoutine(_updateRoutine, coUpdate());
}

bool SkillBuffControl::IsRestriction(eBuffConfig bits) const {
    return std::ranges::any_of(
        _buffList, [bits](const SkillBuffInstance& buff) { return BitFlag::Is(buff.seBuffConfigFlag, bits); });
}

const SkillBuffInstance* SkillBuffControl::GetSkillBuff(int32_t buffId) const {
    return FindBy(_buffList, buffId, &SkillBuffInstance::id);
}

const SkillBuffInstance* SkillBuffControl::GetSkillBuffByGroupId(int32_t groupId) const {
    // Buffs without a group would otherwise count as rivals of each other.
    if (groupId <= 0) return nullptr;
    return FindBy(_buffList, groupId, [](const SkillBuffInstance& buff) { return buff.seData->skillBuffGroupID; });
}

int64_t SkillBuffControl::GetTotalBuffStat(eStatType type) const {
    int64_t total = 0;
    for (const SkillBuffInstance& buff : _buffList) {
        Row<StatOptions> stats = StatsOf(*buff.seData);
        if (!stats) continue;
        for (const StatOption& option : *stats) {
            if (option.Data->StatType == type) total += option.Value;
        }
    }
    return total;
}

void SkillBuffControl::Add(const BuffPacket& info) {
    Row<SkillBuff> row = BuffOf(info.buffId);
    // If a stronger rival refuses the buff, it brings neither its state nor its stats.
    if (!row || !AddAbnormal(*row, info)) return;
    auto* pc = dynamic_cast<ZoneCharacterPC*>(&_owner);
    // A summon brings only the pet, and ends here without an abnormal state or stats.
    if (row->SkillBuffType == eSkillBuffType::PetSummon && pc) return pc->CreatePet(info.petId);
    _owner.SetSpecialAbnormal(row->SkillBuffType, true, SecondsOf(*row, info));
    SetStats(*row, StackOf(info));
}

bool SkillBuffControl::AddAbnormal(const SkillBuff& row, const BuffPacket& info) {
    double now = Clock::RealTime();
    if (auto* held = FindBy(_buffList, row.Id, &SkillBuffInstance::id)) {
        held->casterZid = info.casterZid;
        held->endRealTime = now + info.remainApplyTime;
        held->stack = StackOf(info);
        held->morphGroupId = info.morphGroupId;
        held->petId = info.petId;
        // Listeners get a copy, which stays valid even if one of them changes the list. The effect
        // already running goes on and is not played again.
        OnSkillBuff(SkillBuffInstance(*held), eOnSkillBuffType::refresh);
        return true;
    }
    if (const SkillBuffInstance* rival = GetSkillBuffByGroupId(row.skillBuffGroupID)) {
        // Against a level 3 of the same group, a level 2 is refused. A level 3 or 4 is accepted,
        // and replaces the old one only if that one's type says so; otherwise both stay.
        if (rival->seData->skillBuffLevel > row.skillBuffLevel) return false;
        if (rival->seData->OverlappedType == eOverlappedType::OverlappedTrue) Remove(*rival->seData);
    }

    bool isListed = VantaCommon::IsBuff(row) || VantaCommon::IsDeBuff(row) || VantaCommon::IsPassive(row);
    // Nothing would end the others' effects.
    bool isSeen = isListed || !EffectLoops(row);
    int64_t fxTicket = isSeen ? EffectManager::Instance().PlayCEOnAdd(row.BuffEffectId, &_owner) : 0;
    // An unlisted buff has no end here, but true lets Add apply its state and stats.
    if (!isListed) return true;
    SkillBuffInstance buff{
        .id = row.Id,
        .seData = &row,
        .stack = StackOf(info),
        .casterZid = info.casterZid,
        .buffsetId = info.skillBuffSetId,
        .morphGroupId = info.morphGroupId,
        .petId = info.petId,
        .endRealTime = now + SecondsOf(row, info),
        .seBuffConfigFlag = DataManager::Get<LoaderSkillBuffTypeConfig>().GetSkillBuffTypeConfigFlag(row.SkillBuffType),
        .fxTicket = fxTicket,
    };
    _buffList.push_back(buff);
    OnSkillBuff(buff, eOnSkillBuffType::addNew);
    return true;
}

void SkillBuffControl::Remove(const BuffPacket& info) {
    if (Row<SkillBuff> row = BuffOf(info.buffId)) Remove(*row);
}

void SkillBuffControl::Remove(const SkillBuff& row) {
    auto held = std::ranges::find(_buffList, row.Id, &SkillBuffInstance::id);
    if (held != _buffList.end()) {
        // Copied and erased before anyone is told, so that listeners find it gone and EndEffects
        // does not count it among the buffs that keep its state going.
        SkillBuffInstance removed = *held;
        _buffList.erase(held);
        OnRemoved(removed);
    }
    // Also for a buff that is not in the list, since unlisted ones have states and stats to take
    // back as well.
    EndEffects(row);
}

void SkillBuffControl::RemoveWhere(bool (*isChosen)(const SkillBuffInstance&)) {
    // Goes through a copy, because Remove erases from the list itself.
    for (const SkillBuffInstance& buff : std::vector(_buffList)) {
        if (isChosen(buff)) Remove(*buff.seData);
    }
}

void SkillBuffControl::RemoveAll() {
    // The list is empty before the first removal, so no buff still waiting its turn keeps an
    // abnormal state alive.
    for (const SkillBuffInstance& buff : std::exchange(_buffList, {})) {
        OnRemoved(buff);
        EndEffects(*buff.seData);
    }
    // What is left belongs to buffs that were never listed. Without this their stats would stay in
    // the totals for good.
    for (int32_t buffId : _statStacks.Keys()) SetStats(*BuffOf(buffId), 0);
    // Last, so that the listeners still hear of the removals above.
    OnSkillBuff.Clear();
}

Routine SkillBuffControl::coUpdate() {
    constexpr float Interval = 0.1f;
    while (true) {
        co_await Waiters::Seconds(Interval);
        // Passives have no end. The others go up to a tenth of a second late, as time is checked
        // only once per interval.
        RemoveWhere([](const SkillBuffInstance& buff) { return !buff.IsPassive() && buff.RemainTime() <= 0; });
        NotifyStats();
    }
}

void SkillBuffControl::OnRemoved(const SkillBuffInstance& buff) {
    OnSkillBuff(buff, eOnSkillBuffType::remove);
    if (EffectManager* effects = EffectManager::Existing()) effects->StopEffect(buff.fxTicket);
}

void SkillBuffControl::EndEffects(const SkillBuff& row) {
    auto* pc = dynamic_cast<ZoneCharacterPC*>(&_owner);
    constexpr std::array ofPets{eSkillBuffType::PetBuff, eSkillBuffType::PetPassive, eSkillBuffType::PetSummon};
    if (pc && Contains(ofPets, row.SkillBuffType)) pc->RemovePet();
    bool goesOn = std::ranges::any_of(
        _buffList, [&](const SkillBuffInstance& other) { return other.seData->SkillBuffType == row.SkillBuffType; });
    // With two buffs of the same type, the state ends with the second one. The stats below are
    // counted by buff and go at once.
    if (!goesOn) _owner.SetSpecialAbnormal(row.SkillBuffType, false, 0);
    SetStats(row, 0);
}

void SkillBuffControl::SetStats(const SkillBuff& row, int32_t stack) {
    // The server applies what repeats, and sends its results.
    if (!_owner.IsMyPC || row.RepeatCycleTime > 0) return;
    // Set even if the buff has no stats, so the listeners are told of it too.
    _haveStatsChanged = true;
    Row<StatOptions> stats = StatsOf(row);
    if (!stats) return;
    for (const StatOption& option : *stats) StatUtil::RefreshStatFlag(_changedStats, option.Data->StatType);
    // Only the difference is added: from 1 to 3 adds the group twice, from 3 to 0 takes it back
    // three times, and the same stack again adds nothing.
    _owner.CharacterStatus.StatTotal.AddStats(stats, int64_t{stack} - _statStacks[row.Id]);
    _statStacks.Set(row.Id, stack);
    if (stack == 0) _statStacks.Remove(row.Id);
}

void SkillBuffControl::NotifyStats() {
    // Both the flag and the changed stats are emptied before the listeners are called, so a change
    // made by one of them is kept for the next notification.
    if (!std::exchange(_haveStatsChanged, false)) return;
    StatUtil::NotifyChanges(_owner.CharacterStatus, std::exchange(_changedStats, {}));
}

}
