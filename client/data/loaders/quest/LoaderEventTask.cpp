/*
 * Looks up event tasks, and links them to the characters they involve and to the kinds of quest
 * they serve. Connect builds those links from `_byId` and needs the quests and target groups of
 * other loaders, so these must have their rows first. Check then reports references that lead
 * nowhere.
 */
#include "client/data/loaders/quest/LoaderEventTask.h"

#include "client/data/QuestGoalKind.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/quest/LoaderMissionTargetGroup.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "engine/base/Lists.h"

namespace vanta {

Row<EventTask> LoaderEventTask::GetEventData(int id) const {
    Row<EventTask> task = _byId[id];
    // An id of 0 or less stands for no event, so its miss is not logged.
    if (!task && id > 0) PrintLogError(Format("이벤트데이터 오류!!! 없는 이벤트 id - {0}", id));
    return task;
}

const RowList<EventTask>& LoaderEventTask::GetQuestExtData(eSubType questSubType, int criteria) const {
    const RowGroups<int, EventTask>& tasks = _byQuestKind[questSubType];
    // Tasks filed under the exact criteria replace the general ones under 0; they are not joined.
    // With groups 0 and 7, asking for 7 gives the second and asking for 9 gives the first.
    return tasks[tasks.Has(criteria) ? criteria : 0];
}

RowList<CharacterBase> LoaderEventTask::FindHaveEventCharacters(eSubType subType,
                                                                const std::vector<int>& eventIds) const {
    using eTargets = QuestGoalKind::eTargets;
    eTargets targets = QuestGoalKind::Of(subType).targets;
    if (targets == eTargets::None) return {};
    RowList<CharacterBase> found;
    for (int eventId : eventIds) {
        Row<EventTask> task = eventId > 0 ? _byId[eventId] : nullptr;
        if (!task) continue;
        // The kind of goal decides which characters count: the victims of the target group, or
        // those to interact with.
        for (int id : targets == eTargets::Victims ? VictimsOf(*task) : task->InteractionEventCharacterId) {
            // Several events can name the same character, so each is added once; ids without a
            // character are passed over.
            if (Row<CharacterBase> body = Get<LoaderCharacterBase>().GetCharacterBaseData(id)) AddOnce(found, body);
        }
    }
    // The rows of a sheet lie side by side.
    std::ranges::sort(found, {}, [](Row<CharacterBase> body) { return &*body; });
    return found;
}

const std::vector<int>& LoaderEventTask::VictimsOf(const EventTask& task) const {
    return Get<LoaderMissionTargetGroup>().GetMissionTargetList(task.KillEventTargetGroupId);
}

// The links are appended and nothing is cleared here, so a second run over the same tasks would
// list them twice.
void LoaderEventTask::Connect() {
    for (const auto& [id, task] : _byId) {
        AddToCharacters(*task);
        if (task->MainCategory == eMainCategory::Quest) AddToQuestKind(*task);
    }
}

void LoaderEventTask::AddToCharacters(const EventTask& task) {
    if (task.KillEventTargetGroupId > 0) {
        const std::vector<int>& victims = VictimsOf(task);
        // Such a task cannot be done, so nobody is to talk about it either.
        if (victims.empty()) return;
        for (int id : victims) _byVictim.GetOrAdd(id).push_back(&task);
    }
    for (int id : task.InteractionEventCharacterId) {
        // An id of 0 is an unused slot in the column.
        if (id != 0) _byPartner.GetOrAdd(id).push_back(&task);
    }
}

void LoaderEventTask::AddToQuestKind(const EventTask& task) {
    Row<QuestData> quest = Get<LoaderQuestData>().GetQuestDataByEventId(task.EventId);
    if (!quest) {
        return Report(task,
                      "LoaderEventTask::Connect() 해당 taskId에 대한 퀘스트 데이터가 존재하지 않음. EventId - {0}",
                      task.EventId);
    }
    // A task is listed under each of its values: {3, 7} makes it appear for criteria 3 and for 7.
    for (int criteria : task.TaskValue2) _byQuestKind.GetOrAdd(quest->SubType).GetOrAdd(criteria).push_back(&task);
}

void LoaderEventTask::Check() const {
    for (const auto& [id, task] : _byId) {
        if (task->KillEventTargetGroupId == 0) continue;
        CheckCharacters(*task);
        if (task->MainCategory == eMainCategory::Quest) CheckQuest(*task);
    }
}

// Reports each id that has no character. The two columns mark an unused slot differently, so the
// caller passes the value to skip.
void LoaderEventTask::CheckCharacters(const EventTask& task) const {
    auto check = [&](std::string_view column, const std::vector<int>& ids, int nobody) {
        for (int id : ids) {
            if (id == nobody || Get<LoaderCharacterBase>().GetCharacterBaseData(id)) continue;
            Report(task, "EventTask.{0} 에 없는 characterId 존재 - EventId:{1}, CharacterBaseId:{2}", column,
                   task.EventId, id);
        }
    };
    check("KillEventCharacterId", VictimsOf(task), -1);
    check("InteractionEventCharacterId", task.InteractionEventCharacterId, 0);
}

// The link must hold in both directions: the task names its quest, and that quest must name the
// task's event as one of its two call events.
void LoaderEventTask::CheckQuest(const EventTask& task) const {
    Row<QuestData> quest = Get<LoaderQuestData>().GetQuestData(task.TaskId);
    if (!quest) {
        Report(task, "EventTask.TaskId(퀘스트관련 이벤트)에 없는 questId 존재 - EventId:{0}, questId:{1}", task.EventId,
               task.TaskId);
    } else if (quest->CallEvent1Id != task.EventId && quest->CallEvent2Id != task.EventId) {
        Report(task,
               "EventTask.TaskId(퀘스트관련 이벤트)와 questData.CallEventId의 연결이 잘못됨 - EventId:{0}, QuestId:{1}",
               task.EventId, task.TaskId);
    }
}

}
