/*
 * Indexes the mission rewards by id and by cycle, then on connecting lists the mission and guild
 * quests of the quest loader under their category and reward.
 */
#include "client/data/loaders/quest/LoaderQuestMissionReward.h"

#include "client/data/loaders/quest/LoaderQuestData.h"

namespace vanta {

void LoaderQuestMissionReward::ReadStream() {
    for (const QuestMissionReward& row : GetDataObjects<QuestMissionReward>()) {
        AddUnique(_byRewardId, row.QuestGroupRewardID, row);
        // TryAdd keeps the first row for a type and subcategory.
        _byCycle.GetOrAdd(row.QuestType).TryAdd(row.QuestSubCategory, &row);
    }
}

void LoaderQuestMissionReward::Connect() {
    for (eQuestCategory category : {eQuestCategory::Mission, eQuestCategory::Guild}) {
        for (Row<QuestData> quest : Get<LoaderQuestData>().GetQuestByCategory(category)) {
            _quests.GetOrAdd(category).GetOrAdd(quest->QuestGroupReward).push_back(quest);
        }
    }
}

}
