#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/protocol/Actor.h"
#include "client/protocol/Movement.h"
#include "demo/server/Stroll.h"
#include "engine/base/Maths.h"

namespace vanta::demo {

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
    // With the stats of its kind and level, and in full health.
    explicit Actor(const ProfilePacket& profile);

    // Clients know it by this. No two in the world have ever had the same.
    int32_t zId = 0;
    Row<CharacterBase> body;
    ProfilePacket profile;
    // What others see on it.
    std::vector<OtherItemPacket> equipment;
    int32_t HP = 0;
    int32_t MP = 0;
    int32_t maxHP = 0;
    int32_t maxMP = 0;

    Vector2 position;
    // In degrees: 0 looks along z, 90 along x.
    float angle = 0;
    // The corners of its way that are still ahead.
    std::vector<Vector2> path;
    // As others see it. A player's character that waits for its client's next steps does not stop at once.
    bool isWalking = false;
    std::optional<Stroll> stroll;

    // A player's character is there for others once its client is ready.
    bool isHidden = false;
    News news;

    bool IsPlayer() const { return profile.uId != 0; }
    void SetLevel(int32_t level);
    void JumpTo(Vector2 place, float facing);
    // Where its player's client says that it is now. False if it cannot have come so far.
    bool Follow(Vector2 place, float facing);
    void Walk(std::vector<Vector2> corners);
    void Stop();
    // Goes on along its path.
    void Advance(float seconds);

    CharacterPacket ToCharacter() const;
    ActorSyncPacket ToSync(eActionSyncType type) const;
    // Where it walks, or that it stands.
    MoveSyncPacket ToMove() const;

private:
    // How long it has been at the end of its path, in seconds.
    float _waited = 0;
    // How far its client may be ahead, in units.
    float _lead = 0;

    ZelkPositionPacket At(Vector2 place) const;
};

}
