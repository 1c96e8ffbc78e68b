/*
 * Decides which scheduled quests a level may take. Reading keeps one row for each quest;
 * connecting then goes from that row to its quest, from there to the mission reward, and files the
 * row under the reward's QuestType. Both other loaders must therefore have been read before. The
 * queries test the level against the filed rows.
 */
#include "client/data/loaders/quest/LoaderQuestSchedule.h"

#include <algorithm>

#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/data/loaders/quest/LoaderQuestMissionReward.h"

namespace vanta {
namespace {

bool Admits(Row<QuestSchedule> row, int level) {
    // Both bounds are included, so 10 to 20 admits 10 and 20. A missing row admits no level.
    return row && row->MinLevel <= level && level <= row->MaxLevel;
}

}

std::vector<int> LoaderQuestSchedule::GetMissionQuestIdList(eQuestType questType, eQuestScheduleType questScheduleType,
                                                            int level) const {
    std::vector<int> questIds;
    for (Row<QuestSchedule> row : _cycles[questType][questScheduleType]) {
        if (Admits(row, level)) questIds.push_back(row->QuestDataId);
    }
    return questIds;
}

bool LoaderQuestSchedule::CheckEnableQuest(int questId, int level) const {
    return Admits(_byQuest[questId], level);
}

bool LoaderQuestSchedule::CheckQuestMinLevel(eQuestType questType, eQuestScheduleType questScheduleType,
                                             int level) const {
    return Admits(RowAt(_cycles[questType][questScheduleType], 0), level);
}

void LoaderQuestSchedule::ReadStream() {
    for (const QuestSchedule& row : GetDataObjects<QuestSchedule>()) {
        _byQuest.TryAdd(row.QuestDataId, &row);
        // Counts every row, also a quest's later ones that _byQuest drops. An empty table leaves
        // 9999.
        _minLevel = std::min(_minLevel, row.MinLevel);
    }
}

void LoaderQuestSchedule::Connect() {
    for (const auto& [questId, row] : _byQuest) AddToCycle(*row);
}

void LoaderQuestSchedule::AddToCycle(const QuestSchedule& row) {
    Row<QuestData> quest = Get<LoaderQuestData>().GetQuestData(row.QuestDataId);
    if (!quest) {
        return Report(
            row, "LoaderQuestSchedule :: 설정된 QuestDataId 가 유효하지 않음 !! QuestScheduleId:{0}, QuestDataId:{1}",
            row.Id, row.QuestDataId);
    }
    Row<QuestMissionReward> reward = Get<LoaderQuestMissionReward>().GetQuestMissionData(quest->QuestGroupReward);
    if (!reward) {
        return Report(
            row,
            "LoaderQuestSchedule :: 설정된 QuestGroupReward 가 유효하지 않음 !! QuestDataId:{0}, QuestGroupReward:{1}",
            row.QuestDataId, quest->QuestGroupReward);
    }
    // Rows of other types join no cycle, yet CheckEnableQuest still answers for them from
    // _byQuest.
    if (reward->QuestType == eQuestType::Guild || reward->QuestType == eQuestType::Mission) {
        _cycles.GetOrAdd(reward->QuestType).GetOrAdd(row.QuestScheduleType).push_back(&row);
    }
}

}
