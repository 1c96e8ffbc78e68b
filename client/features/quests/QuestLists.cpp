/*
 * Builds the lists of the quest window from the quest tables and from what QuestManager holds. The
 * story and the change of class go through GetLine(), which works out the state of each quest from
 * its place relative to the current one. Sub quests are looked up one by one, and other missions
 * and guild quests are filtered from those held. Held quests pass through MakeEntry(), and the
 * rest get an instance made only for showing. Sorting is a separate step that the caller takes.
 */
#include "client/features/quests/QuestLists.h"

#include <algorithm>
#include <functional>
#include <iterator>

#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Entries = QuestLists::Entries;

// One that the player does not hold. Its rewards and goals are those of its row.
QuestLists::EntryPtr MakeShownEntry(const QuestData& data, eQuestState state) {
    InstanceQuest::Ptr quest = InstanceQuest::CreateInstanceQuest(data.QuestId);
    // This instance belongs to the entry alone and is not in QuestManager, so setting its state
    // does not affect a quest that the player holds.
    quest->state = state;
    return std::make_shared<const QuestListEntry>(quest, state);
}

// Quests that follow one another: `current` is the only one of which the server tells. Those before it, or all without
// it, are in the state `before`.
Entries GetLine(const RowList<QuestData>& line, const InstanceQuest::Ptr& current, eQuestState before,
                const std::function<bool(const QuestData&)>& isListed) {
    Entries entries;
    eQuestState state = before;
    for (Row<QuestData> data : line) {
        bool isCurrent = current && current->questId == data->QuestId;
        if (isListed(*data)) {
            entries.push_back(isCurrent ? QuestLists::MakeEntry(current) : MakeShownEntry(*data, state));
        }
        // Must happen even if the current quest is filtered out. Otherwise an episode after the
        // current one would be listed in the state `before` instead of locked.
        if (isCurrent) state = eQuestState::Unknown;
    }
    return entries;
}

// The menu of guild quests begins like that of missions.
Entries GetHeld(eQuestCategory category, eMissionMenu menu) {
    using enum eQuestSubCategory;
    constexpr eQuestSubCategory SubCategories[] = {Day, Week, Month, Class, Etc};
    auto index = static_cast<size_t>(menu);
    // The menu value is the index into the table above: 0 gives Day and 4 gives Etc. Larger values
    // list nothing, and so do negative ones, which turn into huge numbers in the cast.
    if (index >= std::size(SubCategories)) return {};
    Entries entries;
    for (const InstanceQuest::Ptr& quest : QuestManager::Instance().GetQuestsByCategory(category)) {
        if (quest->Data().QuestSubCategory == SubCategories[index]) entries.push_back(QuestLists::MakeEntry(quest));
    }
    return entries;
}

Entries GetClassChange() {
    Entries held = GetHeld(eQuestCategory::Mission, eMissionMenu::ClassChange);
    // Besides hiding the steps before the first one has come, this guards held.back() below, which
    // needs at least one entry.
    if (held.empty()) return {};
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Without a character `own` is 0, and only the rows that list class 0 pass the filter below.
    // Such rows pass for every class.
    int own = pc && pc->CharacterData ? static_cast<int>(pc->CharacterData->CharacterClass) : 0;
    RowList<QuestData> line = DataManager::Get<LoaderQuestData>().GetQuestBySubCategory(eQuestSubCategory::Class);
    return GetLine(line, held.back()->quest, eQuestState::Completed, [own](const QuestData& data) {
        return Contains(data.CheckClass, 0) || Contains(data.CheckClass, own);
    });
}

// Lower numbers come first. States Proceeding, Completed, RewardAndComplete give 1, 2, 0, so the
// third quest moves to the top and the second to the end.
int OrderOf(const QuestLists::EntryPtr& entry) {
    if (entry->state == eQuestState::RewardAndComplete) return 0;
    return entry->state == eQuestState::Completed ? 2 : 1;
}

}

Entries QuestLists::GetMain(int episode) {
    RowList<QuestData> story = DataManager::Get<LoaderQuestData>().GetLinkedQuests(LoaderQuestData::FirstMainQuestId);
    // Before the tutorial is over nothing may appear as done, so the quests ahead of the current
    // one are locked too. MakeEntry() does the same for the current one.
    eQuestState before = TutorialContents::IsCompletedTutorial() ? eQuestState::Completed : eQuestState::Unknown;
    return GetLine(story, QuestManager::Instance().GetCurrentMainQuest(), before,
                   [episode](const QuestData& data) { return data.Episode == episode; });
}

Entries QuestLists::GetSub(int episode) {
    Entries entries;
    for (Row<QuestData> data : DataManager::Get<LoaderQuestData>().GetEpisodeSubQuestList()[episode]) {
        InstanceQuest::Ptr held = QuestManager::Instance().FindMyQuest(data->QuestId);
        entries.push_back(held ? MakeEntry(held) : MakeShownEntry(*data, eQuestState::Unknown));
    }
    return entries;
}

Entries QuestLists::GetMission(eMissionMenu menu) {
    return menu == eMissionMenu::ClassChange ? GetClassChange() : GetHeld(eQuestCategory::Mission, menu);
}

Entries QuestLists::GetGuild(eGuildMenu menu) {
    // The cast relies on both menus giving the same values to the same periods. A guild value past
    // the table in GetHeld() yields an empty list.
    return GetHeld(eQuestCategory::Guild, static_cast<eMissionMenu>(menu));
}

QuestLists::EntryPtr QuestLists::MakeEntry(const InstanceQuest::Ptr& quest) {
    bool isLocked = quest->IsMainQuest() && !TutorialContents::IsCompletedTutorial();
    // Only the entry gets the locked state; the quest keeps its own. Code that shows an entry must
    // read entry.state, not quest->state.
    return std::make_shared<const QuestListEntry>(quest, isLocked ? eQuestState::Unknown : quest->state);
}

Entries QuestLists::Sorted(Entries entries) {
    // The sort is stable, so quests of equal rank keep the order in which they were gathered.
    std::ranges::stable_sort(entries, {}, OrderOf);
    return entries;
}

}
