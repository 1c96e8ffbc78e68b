#pragma once

#include <cstdint>
#include <functional>

#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/protocol/enums/Player.h"
#include "engine/base/Maths.h"

namespace vanta {

// A step of a quest or a mission of the tutorial, as the player's character can carry it out by itself.
struct AutoTask {
    enum class eKind { Visit, Talk, Fight };

    static constexpr float NextTo = 5;
    static constexpr float Near = 8;

    // QuestMove or TutorialMove.
    eAutoPlayType type = eAutoPlayType::QuestMove;
    // Of the quest or the tutorial.
    int32_t id = 0;
    eKind kind = eKind::Visit;
    int32_t zoneId = 0;
    Vector3 place;
    // How near to the place is near enough.
    float arriveDistance = Near;
    // It goes on wherever the character is.
    bool isPlayedInPlace = false;

    RowList<CharacterBase> targets;
    // How far it looks for them on the way there.
    float searchDistance = 45;
    // It also picks up what lies there.
    bool loots = false;

    // Both may be empty: then it never is.
    std::function<bool(const CharacterBase&)> isTargetDone;
    std::function<bool()> isCompleted;
};

}
