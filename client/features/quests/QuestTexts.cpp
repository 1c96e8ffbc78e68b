/*
 * Turns the table row of a quest and the counts of its goals into texts and progress numbers. Each
 * goal is found by its call event, whose task gives the total and the characters meant;
 * placeholders in the text are then replaced one at a time. The quests the player holds, and how
 * far the main story has come, can override the counts, so that a finished quest shows full
 * numbers even with few or no counts. Nothing is stored between calls.
 */
#include "client/features/quests/QuestTexts.h"

#include <algorithm>
#include <array>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/core/text/StringExtension.h"
#include "client/data/DataManager.h"
#include "client/data/QuestGoalKind.h"
#include "client/data/loaders/quest/LoaderEventTask.h"
#include "client/data/loaders/quest/LoaderMissionTargetGroup.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/features/quests/QuestManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

constexpr int GoalCount = 2;

int EventOf(const QuestData& data, int index) {
    return index == 0 ? data.CallEvent1Id : data.CallEvent2Id;
}

Row<EventTask> TaskOf(const QuestData& data, int index) {
    return DataManager::Get<LoaderEventTask>().GetEventData(EventOf(data, index));
}

// How much the task asks for. The tables may leave that out for a talk, which is held once.
int TotalOf(const QuestData& data, Row<EventTask> task) {
    // A talk with no value in the table gets 1, one with 3 keeps 3, and a kill goal with 0 stays
    // at 0, which QuestGoal never reports as reached.
    bool isTalk = QuestGoalKind::Of(data.SubType).play == QuestGoalKind::ePlay::Talk;
    return std::max(CellOf(task, &EventTask::TaskValue1), isTalk ? 1 : 0);
}

int CountAt(const QuestTexts::Counts& counts, int index) {
    // A goal that the server sent no count for is at 0.
    return index < std::ssize(counts) ? counts[index] : 0;
}

const InstanceQuest* FindHeld(const QuestData& data) {
    QuestManager* quests = QuestManager::Existing();
    return quests ? quests->FindMyQuest(data.QuestId).get() : nullptr;
}

// The main story has got as far as this quest.
bool HasMainQuestReached(int questId) {
    QuestManager* quests = QuestManager::Existing();
    return quests && questId <= quests->mainQuestId;
}

// A later step of the change of class has come.
bool HasClassChangePassed(const QuestData& data) {
    QuestManager* quests = QuestManager::Existing();
    if (!quests || !LoaderQuestData::IsClassChange(data)) return false;
    // Relies on ids rising along the steps: holding a class change quest with a higher id means
    // that this one lies behind.
    return std::ranges::any_of(quests->GetQuests(), [&](const InstanceQuest::Ptr& quest) {
        return quest->IsClassChangeQuest() && quest->questId > data.QuestId;
    });
}

// Such a quest shows its goals as reached, whatever was counted.
bool ShowsGoalsAsReached(const QuestData& data) {
    const InstanceQuest* held = FindHeld(data);
    // While main quest 10 is held, the story must have got to 11; once it is no longer held, 10 is
    // enough.
    if (data.QuestCategory == eQuestCategory::Main) return HasMainQuestReached(held ? data.QuestId + 1 : data.QuestId);
    return held ? held->IsDone() : HasClassChangePassed(data);
}

bool ShowsMessageAsReached(const QuestData& data) {
    const InstanceQuest* held = FindHeld(data);
    // Unlike in ShowsGoalsAsReached, a main quest still held never counts as reached here, and
    // neither does a class change quest that is no longer held.
    if (data.QuestCategory == eQuestCategory::Main) return !held && HasMainQuestReached(data.QuestId);
    return held && held->IsDone();
}

// Those whom the task concerns, each once in the whole text.
void FillNames(std::string& text, Row<EventTask> task, const QuestTexts::Targets& targets, std::vector<int>& named,
               bool useRichColor) {
    if (!task) return;
    const std::vector<int>& victims =
        DataManager::Get<LoaderMissionTargetGroup>().GetMissionTargetList(task->KillEventTargetGroupId);
    for (Row<CharacterBase> target : targets) {
        // A task may name characters through its kill group or directly for interaction; either
        // will do.
        bool isMeant = Contains(victims, target->Id) || Contains(task->InteractionEventCharacterId, target->Id);
        // The list keeps a character that both goals concern from using up a second placeholder.
        if (isMeant && AddOnce(named, target->Id)) QuestTexts::FillName(text, *target, useRichColor);
    }
}

}

QuestGoal QuestTexts::ParseQuestDescriptionPart(const QuestData& data, const Counts& counts, const Targets& targets,
                                                std::string description, int callEventId, int index,
                                                bool useRichColor) {
    // The empty goal has a total of 0, so it never counts as reached.
    if (callEventId < 1) return {};
    Row<EventTask> task = DataManager::Get<LoaderEventTask>().GetEventData(callEventId);
    int total = TotalOf(data, task);
    std::vector<int> named;
    FillNames(description, task, targets, named, useRichColor);
    return {std::move(description), ShowsGoalsAsReached(data) ? total : CountAt(counts, index), total};
}

QuestGoal QuestTexts::ParseQuestDescription(const QuestData& data, const Counts& counts, const Targets& targets,
                                            int countIndex, bool useRichColor) {
    // An event id below 1 means that the quest has no such goal.
    if (countIndex < 0 || countIndex >= GoalCount || EventOf(data, countIndex) < 1) return {};
    const Text& key = countIndex == 0 ? data.QuestDesc1 : data.QuestDesc2;
    return ParseQuestDescriptionPart(data, counts, targets, Localization::Get(key.Value()), EventOf(data, countIndex),
                                     countIndex, useRichColor);
}

std::string QuestTexts::ParseQuestDescription(const QuestData& data, const Counts& counts, const Targets& targets,
                                              bool useRichColor) {
    std::string text;
    for (int i = 0; i < GoalCount; ++i) {
        if (EventOf(data, i) < 1) continue;
        // With only the second goal in use, the text starts without an empty line.
        if (!text.empty()) text += '\n';
        text += ParseQuestDescription(data, counts, targets, i, useRichColor).text;
    }
    return text;
}

std::string QuestTexts::ParseQuestDescription(const QuestData& data, const Counts& counts, const Targets& targets,
                                              std::string questMessage, bool useRichColor, bool forceCompCount) {
    if (questMessage.empty()) return questMessage;
    // Shared by both goals, since they fill the same message.
    std::vector<int> named;
    for (int i = 0; i < GoalCount; ++i) {
        if (EventOf(data, i) < 1) continue;
        Row<EventTask> task = TaskOf(data, i);
        int total = TotalOf(data, task);
        int count = forceCompCount || ShowsMessageAsReached(data) ? total : CountAt(counts, i);
        FillNames(questMessage, task, targets, named, useRichColor);
        // Each Fill uses up one placeholder, which leaves the next for goal 1. With totals 5 and 2
        // and the single count 3, "{proceed}/{taskvalue}, {proceed}/{taskvalue}" becomes "3/5,
        // 0/2", unless full counts are forced or the quest shows as reached.
        Fill(questMessage, "{taskvalue}", std::to_string(total));
        Fill(questMessage, "{proceed}", std::to_string(count));
    }
    return questMessage;
}

// Text without the placeholder stays as it is, so a message may leave out names or numbers.
void QuestTexts::Fill(std::string& text, std::string_view placeholder, std::string_view value) {
    size_t at = text.find(placeholder);
    if (at != std::string::npos) text.replace(at, placeholder.size(), value);
}

void QuestTexts::FillName(std::string& text, const CharacterBase& character, bool useRichColor) {
    std::string name = Localization::Get(character.CharacterName.Value());
    Fill(text, "{character}", useRichColor ? StringExtension::Color(name, "orange") : name);
}

QuestProgress QuestTexts::GetProgressValue(const QuestData& data, const Counts& counts) {
    // A quest without goals returns these defaults: 0 of 0, still to be accepted.
    QuestProgress progress;
    for (int i = 0; i < GoalCount; ++i) {
        if (EventOf(data, i) < 1) continue;
        // Each goal overwrites the one before: counts 1 and 4 with totals 1 and 5 give 4 of 5.
        progress.proceed = CountAt(counts, i);
        progress.taskValue = TotalOf(data, TaskOf(data, i));
        if (const InstanceQuest* held = FindHeld(data)) {
            progress.state = held->state;
            if (held->IsDone()) progress.proceed = progress.taskValue;
        } else if (data.QuestCategory == eQuestCategory::Main && HasMainQuestReached(data.QuestId)) {
            progress.proceed = progress.taskValue;
            progress.state = eQuestState::Completed;
        }
    }
    return progress;
}

bool QuestTexts::IsCompletedTaskTarget(int targetId, const QuestData& data, const Counts& counts) {
    for (int i = 0; i < GoalCount; ++i) {
        Row<EventTask> task = TaskOf(data, i);
        // Compares the given count with the table value alone; whether the quest as a whole is
        // done plays no part.
        if (!task || CountAt(counts, i) < task->TaskValue1) continue;
        if (Contains(DataManager::Get<LoaderMissionTargetGroup>().GetMissionTargetList(task->KillEventTargetGroupId),
                     targetId)) {
            return true;
        }
    }
    return false;
}

}
