/*
 * Puts buffs on actors, lets them pulse and takes them away. New ones go through AddBuff and ended
 * ones through EndBuffsIf, and both update the actor's stats, so that these follow its list of
 * buffs. ApplyBuffs only adds to the result of its caller, who has to send it, while GiveBuff and
 * EndBuffsIf tell the zone themselves. StepBuffs compares the zone's time with the pulses and ends
 * that were set when a buff was given.
 */
#include "demo/server/Buffs.h"

#include <algorithm>
#include <span>

#include "client/core/util/BitFlag.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/guild/LoaderGuildSkill.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/data/loaders/skill/LoaderSkillBuffTypeConfig.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Monsters.h"
#include "demo/server/Records.h"
#include "demo/server/Stats.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// Of Buffapply_Value.
constexpr int32_t CertainBuff = 10'000;

void TellOfBuff(Zone& zone, const Actor& bearer, const Buff& buff, eSEPackageState state) {
    BattleActionResultPacket result{
        .actionType = eBattleActionType::BuffOnly, .senderZid = buff.casterZid, .receiverZid = bearer.zId};
    result.buffDic.Add(bearer.zId, {buff.ToPacket(state, zone.world.now)});
    zone.Tell(std::move(result));
}

// The zone hears of each buff before it is erased, and the stats are worked out once, after the
// last. The test runs while the list is being changed, so it must not touch the actor's buffs
// itself.
template <class Test>
void EndBuffsIf(Zone& zone, Actor& actor, Test isOver) {
    size_t ended = std::erase_if(actor.buffs, [&](const Buff& buff) {
        if (!isOver(buff)) return false;
        TellOfBuff(zone, actor, buff, eSEPackageState::Remove);
        return true;
    });
    if (ended > 0) actor.UpdateStats();
}

// A new buff takes the place of those of its group, so the bearer has one of each group at most.
// The stats come after the list has changed, and so do the checks at the end, since the new buff
// may be what holds its bearer.
void AddBuff(Zone& zone, Actor& bearer, Buff buff, BattleActionResultPacket& result) {
    std::vector<BuffPacket>& told = result.buffDic.GetOrAdd(bearer.zId);
    // The client replaces the same buff by itself.
    std::erase_if(bearer.buffs, [&](const Buff& other) {
        if (other.row->skillBuffGroupID != buff.row->skillBuffGroupID) return false;
        if (other.row != buff.row) told.push_back(other.ToPacket(eSEPackageState::Remove, zone.world.now));
        // Only the same row stacks. With a maximum of 3, a stack of 2 becomes 3, and a further one
        // leaves it at 3 but still renews its end.
        bool isStacked = other.row == buff.row && buff.row->OverlappedType == eOverlappedType::OverlappedStackTrue;
        if (isStacked) buff.stack = std::min(other.stack + 1, buff.row->StackMaxCount);
        return true;
    });
    bearer.buffs.push_back(buff);
    told.push_back(buff.ToPacket(eSEPackageState::Add, zone.world.now));
    bearer.UpdateStats();
    if (IsKeptFrom(bearer, eBuffConfig::Move) && bearer.isWalking) bearer.Stop();
    if (IsKeptFrom(bearer, eBuffConfig::NormalWeaponAttack)) bearer.skill.reset();
}

// Both kinds of HP options add up to one change: 30 and 20 give 50. A buff without a stat group
// has no effect here.
void PulseBuff(Zone& zone, Actor& actor, const Buff& buff) {
    using enum eStatType;
    int32_t HP = 0;
    int32_t MP = 0;
    auto options = Tables::Get<LoaderStatGroupData>().GetStatListByGroupId(buff.row->StatGroupId);
    if (!options) return;
    for (const StatOption& option : *options) {
        eStatType type = option.Data->StatType;
        if (type == IncreaseHP || type == SkillRecoveryHP) HP += option.Value;
        if (type == SkillRecoveryMP) MP += option.Value;
    }
    ChangeHealth(zone, actor, HP, MP, buff.casterZid);
}

}

// The time that remains is 0 for a lasting buff, and also for one whose end has passed but which
// has not been taken away yet.
BuffPacket Buff::ToPacket(eSEPackageState state, DateTime now) const {
    return {.state = state,
            .buffId = row->Id,
            .skillBuffSetId = setId,
            .casterZid = casterZid,
            .stack = stack,
            .remainApplyTime = IsLasting() ? 0 : std::max(0.0f, static_cast<float>((end - now).TotalSeconds())),
            .endTime = end,
            .morphGroupId = morphGroupId,
            .petId = petId};
}

// A buff that logging out does not remove has its time stopped: with 90 seconds left, it has 90
// again on return, however long that took. Others keep their old end, and if that has passed, the
// next StepBuffs takes them away. The first pulse comes a full cycle after the return.
std::optional<Buff> Buff::Resume(const BuffPacket& kept, DateTime now) {
    Row<SkillBuff> row = Tables::Get<LoaderSkillBuff>().GetSkillBuff(kept.buffId);
    if (!row) return std::nullopt;
    bool hasPaused = row->RemoveOnLogoutType == eRemoveOnLogoutType::RemoveFalse;
    return Buff{.row = row,
                .setId = kept.skillBuffSetId,
                .casterZid = kept.casterZid,
                .stack = kept.stack,
                .end = hasPaused ? now + TimeSpan::FromSeconds(kept.remainApplyTime) : kept.endTime,
                .nextPulse = now + TimeSpan::FromSeconds(row->RepeatCycleTime),
                .morphGroupId = kept.morphGroupId,
                .petId = kept.petId};
}

// If nobody was struck, only the entries for the caster count. The dead get nothing, which is
// checked for each entry anew.
void ApplyBuffs(Zone& zone, int32_t setId, Actor& caster, Actor* struck, BattleActionResultPacket& result) {
    auto set = Tables::Get<LoaderSkillbuffset>().GetBuffSetList(setId);
    if (!set) return;
    Random& random = zone.world.random;
    DateTime now = zone.world.now;
    for (const BuffSet& entry : *set) {
        bool isForCaster = entry.data->ApplyTargetType == eApplyTargetType::Self;
        Actor* bearer = isForCaster ? &caster : struck;
        // An entry succeeds if the draw is below its value: at 2500 that is one time in four, and
        // at 10000 it is certain.
        if (!bearer || bearer->IsDead() || random.Below(CertainBuff) >= entry.buffValue) continue;
        const SkillBuff& row = *entry.data;
        // A maximum below the minimum counts as the minimum, so 10 and 0 give 10 seconds. Such a
        // buff lasts until it is taken away, though, as its maximum is 0.
        int seconds = random.Between(row.UseApplyTimeMin, std::max(row.UseApplyTimeMin, row.UseApplyTimeMax) + 1);
        AddBuff(zone, *bearer,
                {.row = &row,
                 .setId = setId,
                 .casterZid = caster.zId,
                 .end = now + TimeSpan::FromSeconds(seconds),
                 .nextPulse = now + TimeSpan::FromSeconds(row.RepeatCycleTime)},
                result);
        if (row.SkillBuffType == eSkillBuffType::ProvokeDeBuff) Provoke(*bearer, caster);
    }
}

void GiveBuff(Zone& zone, Actor& bearer, const SkillBuff& row) {
    GiveBuff(zone, bearer, Buff{.row = &row});
}

void GiveBuff(Zone& zone, Actor& bearer, Buff buff) {
    BattleActionResultPacket result{
        .actionType = eBattleActionType::BuffOnly, .senderZid = bearer.zId, .receiverZid = bearer.zId};
    DateTime now = zone.world.now;
    buff.casterZid = bearer.zId;
    // An end that has not been set equals a default DateTime. One that is set stays, so a buff
    // that is resumed does not start over.
    if (buff.end == DateTime()) buff.end = now + TimeSpan::FromSeconds(buff.row->UseApplyTimeMax);
    buff.nextPulse = now + TimeSpan::FromSeconds(buff.row->RepeatCycleTime);
    AddBuff(zone, bearer, buff, result);
    zone.Tell(std::move(result));
}

// Pulses come before ends, so a pulse that is due at the very end of a buff still counts.
void StepBuffs(Zone& zone, Actor& actor) {
    DateTime now = zone.world.now;
    // A pulse may kill, and then the buffs are gone.
    for (size_t i = 0; i < actor.buffs.size(); ++i) {
        Buff& buff = actor.buffs[i];
        if (buff.row->RepeatCycleTime <= 0 || now < buff.nextPulse) continue;
        // Counted from when the pulse was due and not from now, so late steps do not shift the
        // rhythm: with a cycle of 3 seconds, a pulse due at 10 and made at 10.4 is followed by one
        // at 13. It has to be set before the pulse, which may remove the buff.
        buff.nextPulse = buff.nextPulse + TimeSpan::FromSeconds(buff.row->RepeatCycleTime);
        // The copy outlives the buff in the list, to which a reference would dangle if the pulse
        // ended it.
        PulseBuff(zone, actor, Buff(buff));
    }
    EndBuffsIf(zone, actor, [now](const Buff& buff) { return !buff.IsLasting() && buff.end <= now; });
}

void EndBuffs(Zone& zone, Actor& actor, eSkillBuffType type) {
    EndBuffsIf(zone, actor, [type](const Buff& buff) { return buff.row->SkillBuffType == type; });
}

void EndBuffsOfGroup(Zone& zone, Actor& actor, int32_t groupId) {
    EndBuffsIf(zone, actor, [groupId](const Buff& buff) { return buff.row->skillBuffGroupID == groupId; });
}

// A weight of 450 with a maximum of 600 is 75 percent. The lower bound of 1 prevents a division by
// zero.
void UpdateBurden(Zone& zone, Actor& bearer, const CharacterRecord& character) {
    // In percent of what it can carry.
    auto weight = static_cast<int32_t>(WeightOf(character) * 100 / std::max(1, Stats(bearer)[eStatType::MaxWeight]));
    const std::vector<WeightData>& grades = Tables::Get<LoaderConstantConfig>().GetWeightList();
    // Searched from the back, so the grades have to be in rising order. With grades from 50, 80
    // and 100, a weight of 85 gets the one from 80.
    auto grade = std::ranges::find_if(grades.rbegin(), grades.rend(),
                                      [weight](const WeightData& other) { return weight >= other.minWeight; });
    int32_t buffId = grade == grades.rend() ? 0 : grade->passiveSkillId;
    auto isBurden = [&](const Buff& buff) {
        return std::ranges::count(grades, buff.row->Id, &WeightData::passiveSkillId) > 0;
    };
    // The right burden is left alone, so calling this often neither restarts it nor tells clients
    // again.
    if (std::ranges::count(bearer.buffs, buffId, [](const Buff& buff) { return buff.row->Id; }) > 0) return;
    EndBuffsIf(zone, bearer, isBurden);
    if (Row<SkillBuff> row = Tables::Get<LoaderSkillBuff>().GetSkillBuff(buffId)) GiveBuff(zone, bearer, *row);
}

// Without a guild the list of skills is empty, so all guild buffs end. A skill's id is also the id
// of its buff. Those that the bearer already has stay as they are, and other kinds of buffs are
// not touched.
void UpdateGuildBuffs(Zone& zone, Actor& bearer, const GuildRecord* guild) {
    const auto& table = Tables::Get<LoaderGuildSkill>();
    std::span<const GuildSkillPacket> skills;
    if (guild) skills = guild->skills;
    EndBuffsIf(zone, bearer, [&](const Buff& buff) {
        return table.IsGuildSkillBuff(buff.row->Id) &&
               std::ranges::count(skills, buff.row->Id, &GuildSkillPacket::skillId) == 0;
    });
    for (const GuildSkillPacket& skill : skills) {
        Row<SkillBuff> row = Tables::Get<LoaderSkillBuff>().GetSkillBuff(skill.skillId);
        if (row && std::ranges::count(bearer.buffs, row, &Buff::row) == 0) GiveBuff(zone, bearer, *row);
    }
}

void EndBuffsOfTheDead(Zone& zone, Actor& actor) {
    EndBuffsIf(zone, actor, [](const Buff& buff) { return buff.row->RemoveOnDeadType; });
}

bool HasBuff(const Actor& actor, eSkillBuffType type) {
    return std::ranges::any_of(actor.buffs, [type](const Buff& buff) { return buff.row->SkillBuffType == type; });
}

// What a buff prevents depends on its type alone, by the flags in the table of types. One such
// buff is enough.
bool IsKeptFrom(const Actor& actor, eBuffConfig what) {
    const auto& types = Tables::Get<LoaderSkillBuffTypeConfig>();
    return std::ranges::any_of(actor.buffs, [&](const Buff& buff) {
        return BitFlag::Is(types.GetSkillBuffTypeConfigFlag(buff.row->SkillBuffType), what);
    });
}

}
