#pragma once

#include <memory>
#include <vector>

#include "client/features/quests/InstanceQuest.h"
#include "client/protocol/enums/Quest.h"

namespace vanta {

// A quest in a list.
struct QuestListEntry {
    InstanceQuest::Ptr quest;
    // As it is shown. One that the player does not hold is either over or `Unknown`.
    eQuestState state{};

    bool IsLocked() const { return state == eQuestState::Unknown; }
    int64_t ListKey() const { return quest->questId; }
};

// The quests that the quest window lists for each entry of its menu, in the order of the tables or of the server.
struct QuestLists {
    // Entries never change: a new state has a new entry.
    using EntryPtr = std::shared_ptr<const QuestListEntry>;
    using Entries = std::vector<EntryPtr>;

    // The story up to the player's quest is over, and the rest of it is locked.
    static Entries GetMain(int episode);
    // Those that the player does not hold are locked.
    static Entries GetSub(int episode);
    // The steps of a change of class are like the story. There are none before the first one has come.
    static Entries GetMission(eMissionMenu menu);
    static Entries GetGuild(eGuildMenu menu);

    // One that the player holds. The story is locked until the tutorial is over.
    static EntryPtr MakeEntry(const InstanceQuest::Ptr& quest);
    // Those whose reward waits come first, and those that are over last.
    static Entries Sorted(Entries entries);
};

}
