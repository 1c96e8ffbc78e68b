#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Quest.h"
#include "client/protocol/enums/Ui.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

class InstanceQuest;

// Which kinds of characters the player's open quests concern: they are marked in the world and on the map.
class QuestTargets {
public:
    // The quests, or the mission of the tutorial, that concern this kind of character are others now.
    Event<int> OnChanged;

    // By the quest's state, and by those of its goals that have been reached.
    void RefreshTargetCount(const InstanceQuest& quest);
    void Remove(const InstanceQuest& quest);

    // By ids of CharacterBase.
    bool IsQuestTarget(int characterBaseId) const { return _targets.Has(characterBaseId); }
    eQuestTargetFlag GetQuestTargetTypeFlag(int characterBaseId) const;
    // Whom the tutorial needs is marked like those of a main quest, if any quest concerns it, too.
    eUIMarkerQuestType CheckUIMarkerQuestType(int characterBaseId) const;
    // The player hunts such monsters for a quest. In a daily dungeon only its mission counts.
    bool IsQuestTargetMonster(int characterBaseId) const;
    // The same for the icon of an NPC, where the tutorial comes before a change of class.
    eUIMarkerQuestType CheckNPCIconQuestType(int characterBaseId) const;

private:
    struct Interest {
        int32_t questId = 0;
        eQuestTargetFlag flag{};
    };

    void AddTarget(const InstanceQuest& quest, int characterBaseId);
    void RemoveTarget(const InstanceQuest& quest, int characterBaseId);

    // None of the lists is empty.
    OrderedMap<int, std::vector<Interest>> _targets;
};

}
