#pragma once

#include "client/protocol/enums/Quest.h"

namespace vanta {

// What the client makes of a quest's goals, by the `SubType` of the quest.
struct QuestGoalKind {
    // Which column of EventTask names them: `KillEventTargetGroupId` or `InteractionEventCharacterId`.
    enum class eTargets { None, Victims, Partners };
    // What the player's character does by itself: it only goes there, stands on the very spot, talks to somebody there,
    // breaks something, or fights, which goes on when the goal has been reached.
    enum class ePlay { Approach, Visit, Talk, Break, Fight };

    eSubType type{};
    eTargets targets = eTargets::None;
    ePlay play = ePlay::Approach;
    // The targets are marked in the world and on the map.
    bool marksTargets = false;
    // Targets that are NPCs speak of the quest.
    bool isSpokenOf = false;

    // One without targets if there is no row for it.
    static const QuestGoalKind& Of(eSubType type);
};

}
