#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Quest.h"

namespace vanta {

struct CharacterBase;

// What a quest counts: talks with some characters, kills among a group of targets.
class LoaderEventTask : public BaseLoader {
public:
    // A miss of an id above 0 is logged.
    Row<EventTask> GetEventData(int id) const;
    const RowList<EventTask>& GetCharacterKillEventData(int characterBaseId) const {
        return _byVictim[characterBaseId];
    }
    const RowList<EventTask>& GetCharacterInteractionEventData(int characterBaseId) const {
        return _byPartner[characterBaseId];
    }
    // The tasks of such quests that have the value in TaskValue2, or else those that have 0.
    const RowList<EventTask>& GetQuestExtData(eSubType questSubType, int criteria) const;
    // The characters that the tasks concern in a quest of this kind, in the order of the CharacterBase table.
    RowList<CharacterBase> FindHaveEventCharacters(eSubType subType, const std::vector<int>& eventIds) const;

private:
    const std::vector<int>& VictimsOf(const EventTask& task) const;

    void ReadStream() override { _byId = KeyRows(GetDataObjects<EventTask>(), &EventTask::EventId); }
    void Connect() override;
    void AddToCharacters(const EventTask& task);
    void AddToQuestKind(const EventTask& task);

    void Check() const override;
    void CheckCharacters(const EventTask& task) const;
    void CheckQuest(const EventTask& task) const;

    RowMap<int, EventTask> _byId;
    RowGroups<int, EventTask> _byVictim;
    RowGroups<int, EventTask> _byPartner;
    Lookup<eSubType, RowGroups<int, EventTask>> _byQuestKind;
};

}
