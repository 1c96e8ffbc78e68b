#pragma once

#include <cstdint>
#include <optional>

#include "client/data/Row.h"
#include "client/data/records/Buff.h"
#include "client/protocol/Battle.h"
#include "engine/base/DateTime.h"

namespace vanta::demo {

class Zone;
struct Actor;
struct CharacterRecord;
struct GuildRecord;

// A buff or debuff that an actor bears.
struct Buff {
    Row<SkillBuff> row;
    int32_t setId = 0;
    int32_t casterZid = 0;
    int32_t stack = 1;
    // Without meaning for one that lasts until it is taken away.
    DateTime end;
    // Of those that heal or hurt again and again.
    DateTime nextPulse;
    // What it turns its bearer into, and the pet that it calls; 0 for most buffs.
    int32_t morphGroupId = 0;
    int32_t petId = 0;

    bool IsLasting() const { return row->UseApplyTimeMax <= 0; }
    BuffPacket ToPacket(eSEPackageState state, DateTime now) const;
    // One that its bearer has kept while it was in no zone. Nothing if it no longer exists.
    static std::optional<Buff> Resume(const BuffPacket& kept, DateTime now);
};

// What a skill's set does to its caster, and to whom it has struck, if anybody. Each buff has its own chance. The
// result tells of them.
void ApplyBuffs(Zone& zone, int32_t setId, Actor& caster, Actor* struck, BattleActionResultPacket& result);
// One that an item gives to whoever uses it.
void GiveBuff(Zone& zone, Actor& bearer, const SkillBuff& row);
// The bearer is its caster. Unless its end is set, it lasts as long as its row says.
void GiveBuff(Zone& zone, Actor& bearer, Buff buff);
// Lets them hurt, heal and end.
void StepBuffs(Zone& zone, Actor& actor);

// A hit wakes its target, and whoever strikes shows itself.
void EndBuffs(Zone& zone, Actor& actor, eSkillBuffType type);
void EndBuffsOfGroup(Zone& zone, Actor& actor, int32_t groupId);
// Gives the bearer the burden for the weight of its bag, in place of any other.
void UpdateBurden(Zone& zone, Actor& bearer, const CharacterRecord& character);
// Gives the bearer what its guild has learned, in place of what it had of one before. The guild may be null.
void UpdateGuildBuffs(Zone& zone, Actor& bearer, const GuildRecord* guild);
void EndBuffsOfTheDead(Zone& zone, Actor& actor);

bool HasBuff(const Actor& actor, eSkillBuffType type);
// Whether one of its buffs keeps the actor from that.
bool IsKeptFrom(const Actor& actor, eBuffConfig what);

}
