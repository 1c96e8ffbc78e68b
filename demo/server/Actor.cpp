#include "demo/server/Actor.h"

#include <algorithm>
#include <cmath>

#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterNpcStat.h"
#include "client/data/loaders/character/LoaderCharacterStat.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/navigation/GroundPlane.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

// Between the steps that a player's client sends, in seconds.
constexpr float LongestGap = 1;
// A client may be some seconds ahead after a delay, and its character faster than its kind.
constexpr float LongestLead = 10;
constexpr float MostSpeedUp = 1.5f;

// The attacks that every character of a class has, bare-handed and armed.
std::vector<SkillPacket> NormalAttacks(int32_t bodyId) {
    Row<ClassData> row = Tables::Get<LoaderClassData>().GetClassData(bodyId);
    if (!row) return {};
    return {{row->BaseBAREHANDATTACK1ID, 1},
            {row->BaseBAREHANDATTACK2ID, 1},
            {row->BaseATTACK1ID, 1},
            {row->BaseATTACK2ID, 1}};
}

}

Actor::Actor(const ProfilePacket& profile)
    : body(Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(profile._tableId)), profile(profile) {
    SetLevel(profile.level);
    HP = maxHP;
    MP = maxMP;
}

void Actor::SetLevel(int32_t level) {
    profile.level = level;
    int32_t group = body->CharacterStatGroupId;
    if (body->CharacterBaseType != eCharacterBaseType::PC) {
        maxHP = CellOf(Tables::Get<LoaderCharacterNpcStat>().GetCharacterNpcStatData(group), &CharacterNpcStat::MaxHP);
    } else if (auto stats = Tables::Get<LoaderCharacterStat>().GetStatDic(group, level)) {
        maxHP = (*stats)[eStatType::MaxHP];
        maxMP = (*stats)[eStatType::MaxMP];
    }
}

void Actor::JumpTo(Vector2 place, float facing) {
    position = place;
    angle = facing;
    path.clear();
    isWalking = false;
    news.hasJumped = true;
    _lead = 0;
}

bool Actor::Follow(Vector2 place, float facing) {
    float distance = (place - position).Length();
    if (distance > _lead) return false;
    _lead -= distance;
    position = place;
    angle = facing;
    return true;
}

void Actor::Walk(std::vector<Vector2> corners) {
    path = std::move(corners);
    isWalking = news.hasMoved = true;
    _waited = 0;
}

void Actor::Stop() {
    path.clear();
    isWalking = false;
    news.hasMoved = true;
}

void Actor::Advance(float seconds) {
    float speed = body->Speed * MostSpeedUp;
    _lead = std::min(_lead + seconds * speed, LongestLead * speed);
    if (!isWalking) return;
    if (path.empty()) {
        _waited += seconds;
        if (stroll || _waited > LongestGap) Stop();
        return;
    }
    float left = seconds * body->Speed;
    size_t passed = 0;
    for (; passed < path.size() && left > 0; ++passed) {
        Vector2 way = path[passed] - position;
        float length = way.Length();
        if (length > 0) angle = std::atan2(way.x, way.y) * RadiansToDegrees;
        if (length > left) {
            position += way * (left / length);
            break;
        }
        position = path[passed];
        left -= length;
    }
    path.erase(path.begin(), path.begin() + static_cast<ptrdiff_t>(passed));
}

CharacterPacket Actor::ToCharacter() const {
    return {.zId = zId,
            .HP = HP,
            .MP = MP,
            .maxHP = maxHP,
            .maxMP = maxMP,
            .position = At(position),
            .charType = body->CharacterBaseType};
}

ActorSyncPacket Actor::ToSync(eActionSyncType type) const {
    return {.actionSyncType = type,
            .profilePacket = profile,
            .characterPacket = ToCharacter(),
            .skillSlotPacket = NormalAttacks(body->Id),
            .otherEquipItemPacket = equipment};
}

MoveSyncPacket Actor::ToMove() const {
    return {zId, isWalking ? eMoveType::Move : eMoveType::Stop, At(path.empty() ? position : path.back())};
}

ZelkPositionPacket Actor::At(Vector2 place) const {
    return {ToVector3(place), angle};
}

}
