/*
 * Keeps, for each kind of character, the list of quests that concern it, and turns their flags
 * into the marker to show. Changes in a quest come in through RefreshTargetCount or Remove, which
 * add or drop single entries and raise OnChanged only if a list really changed. The queries merge
 * the flags of a list, and some let the tutorial or the current dungeon mission alter the answer.
 */
#include "client/features/quests/QuestTargets.h"

#include "client/core/util/BitFlag.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/quests/InstanceQuest.h"
#include "client/features/tutorial/TutorialContents.h"
#include "engine/base/Lists.h"

namespace vanta {

void QuestTargets::RefreshTargetCount(const InstanceQuest& quest) {
    if (!quest.GoalKind().marksTargets) return;
    for (Row<CharacterBase> target : quest.TargetCharacters()) {
        // Reached goals are looked at only while the quest is proceeding; in other states IsDone
        // alone decides.
        bool isDone = quest.state == eQuestState::Proceeding && quest.IsCompletedTaskTarget(target->Id);
        quest.IsDone() || isDone ? RemoveTarget(quest, target->Id) : AddTarget(quest, target->Id);
    }
}

void QuestTargets::Remove(const InstanceQuest& quest) {
    for (Row<CharacterBase> target : quest.TargetCharacters()) RemoveTarget(quest, target->Id);
}

eQuestTargetFlag QuestTargets::GetQuestTargetTypeFlag(int characterBaseId) const {
    eQuestTargetFlag flags{};
    if (const auto* interests = _targets.Find(characterBaseId)) {
        for (const Interest& interest : *interests) BitFlag::Set(flags, interest.flag);
    }
    return flags;
}

eUIMarkerQuestType QuestTargets::CheckUIMarkerQuestType(int characterBaseId) const {
    eQuestTargetFlag flags = GetQuestTargetTypeFlag(characterBaseId);
    if (BitFlag::Is(flags, eQuestTargetFlag::MainQuest)) return eUIMarkerQuestType::Main;
    if (BitFlag::Is(flags, eQuestTargetFlag::ClassChangeQuest)) return eUIMarkerQuestType::ClassChange;
    // The tutorial counts only if some quest has set a flag, so its target alone gets no marker
    // here.
    bool isMain = flags != eQuestTargetFlag{} && TutorialContents::Instance().hasTutorialTarget(characterBaseId);
    return isMain ? eUIMarkerQuestType::Main : eUIMarkerQuestType::None;
}

bool QuestTargets::IsQuestTargetMonster(int characterBaseId) const {
    return !DungeonContents::CurrentMission() && CheckUIMarkerQuestType(characterBaseId) != eUIMarkerQuestType::None;
}

eUIMarkerQuestType QuestTargets::CheckNPCIconQuestType(int characterBaseId) const {
    eUIMarkerQuestType type = CheckUIMarkerQuestType(characterBaseId);
    // CheckUIMarkerQuestType puts a class change before the tutorial; this turns the order round
    // and leaves the other types as they are.
    bool isMain =
        type == eUIMarkerQuestType::ClassChange && TutorialContents::Instance().hasTutorialTarget(characterBaseId);
    return isMain ? eUIMarkerQuestType::Main : type;
}

void QuestTargets::AddTarget(const InstanceQuest& quest, int characterBaseId) {
    std::vector<Interest>& interests = _targets.GetOrAdd(characterBaseId);
    // A repeated refresh finds its entry and raises no event.
    if (FindBy(interests, quest.questId, &Interest::questId)) return;
    interests.push_back({quest.questId, quest.TargetFlag()});
    OnChanged(characterBaseId);
}

void QuestTargets::RemoveTarget(const InstanceQuest& quest, int characterBaseId) {
    std::vector<Interest>* interests = _targets.Find(characterBaseId);
    if (!interests) return;
    auto isOfQuest = [&](const Interest& interest) { return interest.questId == quest.questId; };
    if (std::erase_if(*interests, isOfQuest) == 0) return;
    // An empty list must go, or IsQuestTarget could still say yes. With two quests on a character,
    // dropping one keeps the entry. The pointer must not be used after this, as its list may be
    // gone.
    if (interests->empty()) _targets.Remove(characterBaseId);
    OnChanged(characterBaseId);
}

}
