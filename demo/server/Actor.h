#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "client/data/Lookup.h"
#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/protocol/Actor.h"
#include "client/protocol/Movement.h"
#include "demo/server/Buffs.h"
#include "demo/server/Fighting.h"
#include "demo/server/Hunt.h"
#include "demo/server/Pvp.h"
#include "demo/server/Stroll.h"
#include "engine/base/Maths.h"

namespace vanta::demo {

// The angles of actors: in degrees, 0 looks along z, 90 along x.
Vector2 DirectionOf(float angle);
float AngleOf(Vector2 way);

// Whoever stands in a zone: a player's character, an NPC or a monster. Places are on the ground, as x and z.
struct Actor {
    // What those who see it have yet to be told.
    struct News {
        bool hasSpawned = false;
        // It is elsewhere without having walked there.
        bool hasJumped = false;
        bool hasMoved = false;
        eUserActorDirtyFlag changes{};
    };

    Actor() = default;
    // In full health.
    explicit Actor(const ProfilePacket& profile, std::vector<OtherItemPacket> equipment = {},
                   Lookup<eStatType, int32_t> gear = {});

    // Clients know it by this. No two in the world have ever had the same.
    int32_t zId = 0;
    Row<CharacterBase> body;
    ProfilePacket profile;
    // What others see on it.
    std::vector<OtherItemPacket> equipment;
    GuildSummaryInfoPacket guild;
    // What a player's character adds to its class: by its gear, and by its points.
    Lookup<eStatType, int32_t> gear;
    int32_t HP = 0;
    int32_t MP = 0;
    int32_t maxHP = 0;
    int32_t maxMP = 0;
    // In units per second.
    float speed = 0;

    Vector2 position;
    float angle = 0;
    // The corners of its way that are still ahead.
    std::vector<Vector2> path;
    // As others see it. A player's character that waits for its client's next steps does not stop at once.
    bool isWalking = false;
    std::optional<Stroll> stroll;

    std::vector<SkillPacket> skills;
    // What it wears grants them, at the levels of their items.
    std::vector<SkillPacket> skillsOfGear;
    std::optional<SkillUse> skill;
    std::vector<Shot> shots;
    int32_t lastSkillId = 0;
    // When each skill can be used again, by its id.
    std::map<int32_t, DateTime> cooldowns;
    std::vector<Buff> buffs;
    // Only of one whom the server plays, while it is not at peace.
    std::optional<Hunt> hunt;
    // A blow holds a player's character until then.
    DateTime heldUntil;
    // When it last struck or was struck. A fight is over some time after that.
    DateTime lastBlow;
    // By other players, by the ids of their characters.
    std::map<int64_t, Wound> wounds;
    // Until then it is marked for having attacked a player.
    DateTime duelEnd;
    eBattleState battleState{};
    DateTime nextRecovery;
    DateTime deathTime;
    // Which brings it back after its death; null for players.
    const SpawnData* spawner = nullptr;

    // An NPC whom players have to guard: monsters attack it, too.
    bool isWard = false;
    // A player's character is there for others once its client is ready.
    bool isHidden = false;
    News news;

    bool IsPlayer() const { return profile.uId != 0; }
    bool IsMonster() const { return body->CharacterBaseType == eCharacterBaseType::Monster; }
    bool IsDead() const { return HP <= 0; }
    // Also by what it wears.
    bool HasSkill(int32_t skillId) const;
    // At least 1.
    int32_t SkillLevel(int32_t skillId) const;
    bool IsFighting(DateTime now) const;
    // It keeps what it has learned.
    void ChangeClass(int32_t characterId);
    // Call it when its level, its equipment or its buffs have changed.
    void UpdateStats();
    void JumpTo(Vector2 place, float facing);
    // Where its player's client says that it is now. False if it cannot have come so far.
    bool Follow(Vector2 place, float facing);
    // A blow or a dash carries it there; its client knows by itself.
    void Shift(Vector2 place);
    void Walk(std::vector<Vector2> corners);
    void Stop();
    // Goes on along its path.
    void Advance(float seconds);

    CharacterPacket ToCharacter() const;
    ActorSyncPacket ToSync(eActionSyncType type, DateTime now) const;
    // With what is left of their cooldowns.
    std::vector<SkillPacket> ToSkills(DateTime now) const;
    // Where it walks, or that it stands.
    MoveSyncPacket ToMove() const;

private:
    // How long it has been at the end of its path, in seconds.
    float _waited = 0;
    float _sinceTold = 0;
    // How far its client may be ahead, in units.
    float _lead = 0;

    ZelkPositionPacket At(Vector2 place) const;
};

}
