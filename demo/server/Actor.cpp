/*
 * Holds the state of one character in a zone: its place, walk, health, skills and buffs, and turns
 * it into packets. Walk sets a path and Advance moves along it with time, while Follow accepts
 * steps that a client reports itself. Such steps draw on _lead, a distance that Advance refills
 * and that limits how far a client can get ahead. Changes that others must hear of are marked in
 * news.
 */
#include "demo/server/Actor.h"

#include <algorithm>
#include <cmath>

#include "client/core/util/BitFlag.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/navigation/GroundPlane.h"
#include "demo/server/Skills.h"
#include "demo/server/Stats.h"
#include "demo/server/Tables.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// Between the steps that a player's client sends, in seconds.
constexpr float LongestGap = 1;
// Others are told again and again where it walks: while they see it flinch, they take no notice.
constexpr float Repetition = 0.5f;
// A client may be some seconds ahead after a delay, and its character faster than its kind.
constexpr float LongestLead = 10;
constexpr float MostSpeedUp = 1.5f;

constexpr TimeSpan FightTime(6 * TimeSpan::TicksPerSecond);

}

// Angles are in degrees from the y axis towards x: 0 gives (0, 1) and 90 gives (1, 0). AngleOf is
// the inverse, hence its atan2 with x first.
Vector2 DirectionOf(float angle) {
    return {std::sin(angle * DegreesToRadians), std::cos(angle * DegreesToRadians)};
}

float AngleOf(Vector2 way) {
    return std::atan2(way.x, way.y) * RadiansToDegrees;
}

Actor::Actor(const ProfilePacket& profile, std::vector<OtherItemPacket> equipment, Lookup<eStatType, int32_t> gear)
    : body(Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(profile._tableId)),
      profile(profile),
      equipment(std::move(equipment)),
      gear(std::move(gear)),
      skills(SkillsOf(*body, profile.level)) {
    // The maxima have to be known before health and mana can be filled to them.
    UpdateStats();
    HP = maxHP;
    MP = maxMP;
}

bool Actor::HasSkill(int32_t skillId) const {
    return std::ranges::count(skills, skillId, &SkillPacket::skillId) > 0 ||
           std::ranges::count(skillsOfGear, skillId, &SkillPacket::skillId) > 0;
}

// A skill that comes only from gear is not in this list and counts as level 1.
int32_t Actor::SkillLevel(int32_t skillId) const {
    auto* skill = FindBy(skills, skillId, &SkillPacket::skillId);
    return skill ? skill->level : 1;
}

bool Actor::IsFighting(DateTime now) const {
    return now < lastBlow + FightTime;
}

void Actor::ChangeClass(int32_t characterId) {
    body = Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(characterId);
    profile._tableId = characterId;
    BitFlag::Set(news.changes, eUserActorDirtyFlag::ChangeClass);
    UpdateStats();
}

// Health and mana are cut to a lower maximum but not raised with a higher one: 500 becomes 400
// when the maximum falls to 400, and stays 400 when it rises again.
void Actor::UpdateStats() {
    Stats stats(*this);
    maxHP = stats[eStatType::MaxHP];
    maxMP = stats[eStatType::MaxMP];
    HP = std::min(HP, maxHP);
    MP = std::min(MP, maxMP);
    speed = body->Speed * stats.Factor(eStatType::IncreaseMoveSpeedPer);
}

void Actor::JumpTo(Vector2 place, float facing) {
    position = place;
    angle = facing;
    path.clear();
    isWalking = false;
    skill.reset();
    news.hasJumped = true;
    // Steps that the client sent before the jump find no allowance and are refused until Advance
    // builds up some.
    _lead = 0;
}

// A step longer than the allowance is refused and changes nothing. At speed 4 the allowance grows
// by 6 a second, so after half a second from 0 it is 3, and a step of 2 leaves 1.
bool Actor::Follow(Vector2 place, float facing) {
    float distance = (place - position).Length();
    if (distance > _lead) return false;
    _lead -= distance;
    position = place;
    angle = facing;
    return true;
}

// Twice the distance allows for the way back to the old place and the way here again. Unlike
// JumpTo, this keeps the current skill and marks no news.
void Actor::Shift(Vector2 place) {
    // Its client may report steps from where it was.
    _lead += (place - position).Length() * 2;
    position = place;
    path.clear();
    isWalking = false;
}

void Actor::Walk(std::vector<Vector2> corners) {
    path = std::move(corners);
    isWalking = news.hasMoved = true;
    _waited = _sinceTold = 0;
}

void Actor::Stop() {
    path.clear();
    isWalking = false;
    news.hasMoved = true;
}

void Actor::Advance(float seconds) {
    float fastest = speed * MostSpeedUp;
    // The allowance grows while standing too, up to ten seconds' worth: 60 at speed 4.
    _lead = std::min(_lead + seconds * fastest, LongestLead * fastest);
    if (!isWalking) return;
    // The end of the path is reached, but a client may send the next piece. Walk resets _waited,
    // so the character goes on without a stop in between.
    if (path.empty()) {
        _waited += seconds;
        // Only those of clients have an id above 0.
        if (profile.uId <= 0 || _waited > LongestGap) Stop();
        return;
    }
    _sinceTold += seconds;
    if (_sinceTold > Repetition) {
        news.hasMoved = true;
        _sinceTold = 0;
    }
    float left = seconds * speed;
    size_t passed = 0;
    // One call can pass several corners. With 5 left and corners 3 and then 4 away, it reaches the
    // first, goes 2 of the 4 towards the second and breaks with passed at 1. A corner at its very
    // place keeps the angle and is passed.
    for (; passed < path.size() && left > 0; ++passed) {
        Vector2 way = path[passed] - position;
        float length = way.Length();
        if (length > 0) angle = AngleOf(way);
        if (length > left) {
            position += way * (left / length);
            break;
        }
        position = path[passed];
        left -= length;
    }
    // Only the corners reached are dropped. If none remain, the next call handles the waiting.
    path.erase(path.begin(), path.begin() + static_cast<ptrdiff_t>(passed));
}

CharacterPacket Actor::ToCharacter() const {
    return {.zId = zId,
            .HP = HP,
            .MP = MP,
            .maxHP = maxHP,
            .maxMP = maxMP,
            .position = At(position),
            .battleState = battleState,
            .charType = body->CharacterBaseType};
}

ActorSyncPacket Actor::ToSync(eActionSyncType type, DateTime now) const {
    ActorSyncPacket sync{.actionSyncType = type,
                         .profilePacket = profile,
                         .characterPacket = ToCharacter(),
                         .skillSlotPacket = ToSkills(now),
                         .otherEquipItemPacket = equipment,
                         .guildInfo = guild};
    for (const Buff& buff : buffs) sync.buffList.push_back(buff.ToPacket(eSEPackageState::Add, now));
    return sync;
}

// Works on a copy. Only skills still cooling down are rebuilt, with the seconds that remain.
std::vector<SkillPacket> Actor::ToSkills(DateTime now) const {
    std::vector<SkillPacket> packets = skills;
    for (SkillPacket& packet : packets) {
        auto cooldown = cooldowns.find(packet.skillId);
        if (cooldown == cooldowns.end() || cooldown->second <= now) continue;
        packet = SkillPacket::MakeSkillData(packet.skillId, packet.level, (cooldown->second - now).TotalSeconds());
    }
    return packets;
}

// Others are told of the last corner, not the next one, with the angle it has now.
MoveSyncPacket Actor::ToMove() const {
    return {zId, isWalking ? eMoveType::Move : eMoveType::Stop, At(path.empty() ? position : path.back())};
}

ZelkPositionPacket Actor::At(Vector2 place) const {
    return {ToVector3(place), angle};
}

}
