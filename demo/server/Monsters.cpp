#include "demo/server/Monsters.h"

#include <algorithm>
#include <ranges>

#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// Between two blows, in seconds.
constexpr float ShortestPause = 0.5f;
constexpr float LongestPause = 1;
// It strikes from nearer than it might, so that its prey cannot just lean back. It comes nearer still, and follows once
// its prey has walked on so far.
constexpr float SureRange = 0.8f;
constexpr float Approach = 0.9f;
constexpr float LongestLag = 1;
// Between the spots around a prey, in degrees.
constexpr int SpotAngle = 25;
// Monsters may overlap a little.
constexpr float Closeness = 0.8f;

bool IsPrey(const Actor& monster, const Actor& actor) {
    return AreEnemies(monster, actor) && !actor.IsDead() && !actor.isHidden &&
           !HasBuff(actor, eSkillBuffType::HideBuff);
}

const Actor* Notice(const Zone& zone, const Actor& monster) {
    const Actor* nearest = nullptr;
    auto sight = static_cast<float>(monster.body->SightRange);
    for (const auto& [zId, actor] : zone.actors) {
        float distance = (actor.position - monster.position).Length();
        if (distance >= sight || !IsPrey(monster, actor)) continue;
        sight = distance;
        nearest = &actor;
    }
    return nearest;
}

// Those that take long to come again go first.
Row<SkillBaseData> ChooseSkill(const Zone& zone, const Actor& monster, const Actor& prey) {
    for (const SkillPacket& skill : std::views::reverse(monster.skills)) {
        Row<SkillBaseData> row = Tables::Get<LoaderSkillBaseData>().GetSkillBaseData(skill.skillId);
        if (!IsWithin(monster, prey, RangeOf(*row) * SureRange)) continue;
        if (CheckSkill(zone, monster, *row, prey) == ePacketCommonResult::Success) return row;
    }
    return {};
}

void GoHome(Zone& zone, Actor& monster) {
    if (IsKeptFrom(monster, eBuffConfig::Move)) return;
    monster.hunt->preyZid = 0;
    monster.HP = monster.maxHP;
    if (!zone.Walk(monster, monster.hunt->home)) monster.hunt.reset();
}

// Whether the other one hunts, too, and stands so near to the place or is about to.
bool IsInTheWay(const Actor& other, const Actor& monster, Vector2 place) {
    if (!other.hunt || other.zId == monster.zId) return false;
    Vector2 spot = other.path.empty() ? other.position : other.path.back();
    return (spot - place).Length() < (monster.body->Radius + other.body->Radius) * Closeness;
}

// Of two that are in each other's way only one has to move.
bool IsCrowded(const Zone& zone, const Actor& monster) {
    return std::ranges::any_of(zone.actors, [&](const auto& entry) {
        return entry.first < monster.zId && IsInTheWay(entry.second, monster, monster.position);
    });
}

// The free one around the prey that is nearest to the monster's own side.
Vector2 FindSpot(const Zone& zone, const Actor& monster, const Actor& prey, float distance) {
    float own = AngleOf(monster.position - prey.position);
    auto spotAt = [&](int turn) { return prey.position + DirectionOf(own + static_cast<float>(turn)) * distance; };
    auto isFree = [&](int turn) {
        return std::ranges::none_of(zone.actors,
                                    [&](const auto& entry) { return IsInTheWay(entry.second, monster, spotAt(turn)); });
    };
    for (int turn = 0; turn <= 180; turn += SpotAngle) {
        if (isFree(turn)) return spotAt(turn);
        if (isFree(-turn)) return spotAt(-turn);
    }
    return spotAt(0);
}

void Chase(Zone& zone, Actor& monster, const Actor& prey) {
    if (monster.skills.empty() || IsKeptFrom(monster, eBuffConfig::Move)) return;
    Row<SkillBaseData> nearest = Tables::Get<LoaderSkillBaseData>().GetSkillBaseData(monster.skills.front().skillId);
    float range = RangeOf(*nearest) * SureRange;
    if (IsWithin(monster, prey, range) && !IsCrowded(zone, monster)) {
        if (monster.isWalking) monster.Stop();
        return;
    }
    float distance = (range + monster.body->Radius + prey.body->Radius) * Approach;
    bool isOnItsWay = !monster.path.empty() && (monster.path.back() - prey.position).Length() <= distance + LongestLag;
    if (!isOnItsWay && !zone.Walk(monster, FindSpot(zone, monster, prey, distance))) GoHome(zone, monster);
}

void Pursue(Zone& zone, Actor& monster) {
    Hunt& hunt = *monster.hunt;
    if (hunt.preyZid == 0) {
        if (monster.path.empty()) monster.hunt.reset();
        return;
    }
    if (monster.skill) return;
    auto found = zone.actors.find(hunt.preyZid);
    bool isLost = found == zone.actors.end() || !IsPrey(monster, found->second) ||
                  (monster.position - hunt.home).Length() > static_cast<float>(monster.body->AwayRange);
    if (isLost) return GoHome(zone, monster);
    Actor& prey = found->second;
    DateTime now = zone.world.now;
    Row<SkillBaseData> skill = now < hunt.nextBlow ? Row<SkillBaseData>() : ChooseSkill(zone, monster, prey);
    if (!skill) return Chase(zone, monster, prey);
    BeginSkill(zone, monster, *skill, prey);
    hunt.nextBlow = monster.skill->end + TimeSpan::FromSeconds(zone.world.random.Between(ShortestPause, LongestPause));
}

}

void StepMonster(Zone& zone, Actor& monster) {
    if (monster.hunt) return Pursue(zone, monster);
    if (monster.body->AggressiveType != eAggressiveType::FirstAttack) return;
    if (const Actor* prey = Notice(zone, monster)) Provoke(monster, *prey);
}

void Provoke(Actor& actor, const Actor& offender) {
    if (actor.body->CharacterBaseType != eCharacterBaseType::Monster) return;
    if (!actor.hunt) actor.hunt = {.home = actor.position};
    actor.hunt->preyZid = offender.zId;
}

}
