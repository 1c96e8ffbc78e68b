#pragma once

#include <cstdint>
#include <deque>
#include <optional>

#include "client/data/Row.h"
#include "client/data/records/Skill.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/Maths.h"

namespace vanta {
struct FrameEvent;
}

namespace vanta::demo {

class Zone;
struct Actor;

// A skill that an actor is playing.
struct SkillUse {
    // A hit, a shot or a dash.
    struct Event {
        DateTime due;
        const FrameEvent* event;
    };

    Row<SkillBaseData> skill;
    int32_t targetZid = 0;
    // Settled by the choice of the attack, for those that have a way to look critical.
    std::optional<bool> isCritical;
    // Those that are still to come, in order.
    std::deque<Event> events;
    // From then on the actor may begin another one.
    DateTime end;
};

// Where an actor strikes from.
struct Stance {
    Vector2 position;
    float angle = 0;
};

// It has left the shooter, and is decided when it arrives.
struct Shot {
    DateTime due;
    const FrameEvent* event;
    // The shooter may have moved on since.
    Stance from;
    // Without what else that does.
    SkillUse use;
};

// Success, or why the actor cannot use it on the target now.
ePacketCommonResult CheckSkill(const Zone& zone, const Actor& actor, const SkillBaseData& skill, const Actor& target);
// After such a check. The costs are paid at once, and all who see it are told.
void BeginSkill(Zone& zone, Actor& actor, const SkillBaseData& skill, Actor& target);
// What is due of the actor's skill and shots happens.
void StepSkill(Zone& zone, Actor& actor);

// In units.
float RangeOf(const SkillBaseData& skill);
// Whether the distance between both, from skin to skin, is at most this.
bool IsWithin(const Actor& actor, const Actor& other, float range);
// Players fight monsters, where those who only stroll keep out of it, and each other if they can duel.
bool AreEnemies(const Zone& zone, const Actor& actor, const Actor& other);

}
