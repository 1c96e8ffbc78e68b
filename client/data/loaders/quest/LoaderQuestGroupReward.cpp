/*
 * Sorts the reward rows by id and category while reading, then on connecting gathers the main and
 * sub quests under the QuestGroupReward that they name, for which the quest table must have been
 * read.
 */
#include "client/data/loaders/quest/LoaderQuestGroupReward.h"

#include "client/data/loaders/quest/LoaderQuestData.h"

namespace vanta {

std::vector<int> LoaderQuestGroupReward::GetSubQuestGroupRewardIDs(int episode) const {
    std::vector<int> ids;
    for (Row<QuestGroupReward> row : _byCategory[eQuestCategory::Sub]) {
        if (row->QuestGroupRewardID > 0 && row->SubZoneId > 0 && (episode == 0 || row->Episode == episode)) {
            ids.push_back(row->QuestGroupRewardID);
        }
    }
    return ids;
}

void LoaderQuestGroupReward::ReadStream() {
    Sheet<QuestGroupReward> rows = GetDataObjects<QuestGroupReward>();
    _byId = KeyRows(rows, &QuestGroupReward::Id);
    _byCategory = GroupRows(rows, &QuestGroupReward::QuestCategory);
}

void LoaderQuestGroupReward::Connect() {
    // This order puts main quests first in each list. Quests without a reward gather under 0.
    for (eQuestCategory category : {eQuestCategory::Main, eQuestCategory::Sub}) {
        for (Row<QuestData> quest : Get<LoaderQuestData>().GetQuestByCategory(category)) {
            _quests.GetOrAdd(quest->QuestGroupReward).push_back(quest);
        }
    }
}

}
