#include "demo/server/Hunt.h"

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
// Hunters may overlap a little.
constexpr float Closeness = 0.8f;

// What it does to itself helps it in the fight.
bool IsForItself(const SkillBaseData& skill) {
    return skill.SkillApplyTargetType == eSkillApplyTargetType::Self;
}

// Those that take long to come again go first.
Row<SkillBaseData> ChooseSkill(const Zone& zone, const Actor& hunter, const Actor& prey) {
    for (const SkillPacket& skill : std::views::reverse(hunter.skills)) {
        Row<SkillBaseData> row = Tables::Get<LoaderSkillBaseData>().GetSkillBaseData(skill.skillId);
        if (!IsForItself(*row) && !IsWithin(hunter, prey, RangeOf(*row) * SureRange)) continue;
        const Actor& target = IsForItself(*row) ? hunter : prey;
        if (CheckSkill(zone, hunter, *row, target) == ePacketCommonResult::Success) return row;
    }
    return {};
}

// From how far it can always strike.
float ReachOf(const Actor& hunter) {
    for (const SkillPacket& skill : hunter.skills) {
        Row<SkillBaseData> row = Tables::Get<LoaderSkillBaseData>().GetSkillBaseData(skill.skillId);
        if (row->SkillAttackType == eSkillAttackType::NormalweaponAttack) return RangeOf(*row) * SureRange;
    }
    return 0;
}

// Whether the other one fights on its side, and stands so near to the place or is about to.
bool IsInTheWay(const Actor& other, const Actor& hunter, Vector2 place) {
    bool isOnItsSide = hunter.IsPlayer() ? other.IsPlayer() : other.hunt && !other.IsPlayer();
    if (!isOnItsSide || other.zId == hunter.zId) return false;
    Vector2 spot = other.path.empty() ? other.position : other.path.back();
    return (spot - place).Length() < (hunter.body->Radius + other.body->Radius) * Closeness;
}

// Of two that are in each other's way only one has to move.
bool IsCrowded(const Zone& zone, const Actor& hunter) {
    return std::ranges::any_of(zone.actors, [&](const auto& entry) {
        return entry.first < hunter.zId && IsInTheWay(entry.second, hunter, hunter.position);
    });
}

// The free one around the prey that is nearest to the hunter's own side.
Vector2 FindSpot(const Zone& zone, const Actor& hunter, const Actor& prey, float distance) {
    float own = AngleOf(hunter.position - prey.position);
    auto spotAt = [&](int turn) { return prey.position + DirectionOf(own + static_cast<float>(turn)) * distance; };
    auto isFree = [&](int turn) {
        return std::ranges::none_of(zone.actors,
                                    [&](const auto& entry) { return IsInTheWay(entry.second, hunter, spotAt(turn)); });
    };
    for (int turn = 0; turn <= 180; turn += SpotAngle) {
        if (isFree(turn)) return spotAt(turn);
        if (isFree(-turn)) return spotAt(-turn);
    }
    return spotAt(0);
}

// False if there is no way.
bool Chase(Zone& zone, Actor& hunter, const Actor& prey) {
    if (hunter.skills.empty() || IsKeptFrom(hunter, eBuffConfig::Move)) return true;
    float reach = ReachOf(hunter);
    if (IsWithin(hunter, prey, reach) && !IsCrowded(zone, hunter)) {
        if (hunter.isWalking) hunter.Stop();
        return true;
    }
    float distance = (reach + hunter.body->Radius + prey.body->Radius) * Approach;
    bool isOnItsWay = !hunter.path.empty() && (hunter.path.back() - prey.position).Length() <= distance + LongestLag;
    return isOnItsWay || zone.Walk(hunter, FindSpot(zone, hunter, prey, distance));
}

}

bool IsPrey(const Zone& zone, const Actor& hunter, const Actor& other) {
    return AreEnemies(zone, hunter, other) && !other.IsDead() && !other.isHidden &&
           !HasBuff(other, eSkillBuffType::HideBuff);
}

bool Pursue(Zone& zone, Actor& hunter) {
    auto found = zone.actors.find(hunter.hunt->preyZid);
    if (found == zone.actors.end() || !IsPrey(zone, hunter, found->second)) return false;
    if (hunter.skill) return true;
    Actor& prey = found->second;
    DateTime now = zone.world.now;
    Row<SkillBaseData> skill = now < hunter.hunt->nextBlow ? Row<SkillBaseData>() : ChooseSkill(zone, hunter, prey);
    if (!skill) return Chase(zone, hunter, prey);
    BeginSkill(zone, hunter, *skill, IsForItself(*skill) ? hunter : prey);
    hunter.hunt->nextBlow =
        hunter.skill->end + TimeSpan::FromSeconds(zone.world.random.Between(ShortestPause, LongestPause));
    return true;
}

}
