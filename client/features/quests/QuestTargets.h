#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/enums/Quest.h"
#include "client/protocol/enums/Ui.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

class InstanceQuest;

// Which kinds of characters the player's open quests concern: they are marked in the world and on the map.
class QuestTargets {
public:
    // The quests that concern this kind of character are others now.
    Event<int> OnChanged;

    // By the quest's state, and by those of its goals that have been reached.
    void RefreshTargetCount(const InstanceQuest& quest);
    void Remove(const InstanceQuest& quest);

    // By ids of CharacterBase.
    bool IsQuestTarget(int characterBaseId) const { return _targets.Has(characterBaseId); }
    eQuestTargetFlag GetQuestTargetTypeFlag(int characterBaseId) const;
    eUIMarkerQuestType CheckUIMarkerQuestType(int characterBaseId) const;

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
