#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Quest.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

// The main story starts at quest 1 and follows LinkQuest. Main quests and class changes also form lines by PreQuestId.
class LoaderQuestData : public BaseLoader {
public:
    static constexpr int FirstMainQuestId = 1;

    static bool IsClassChange(const QuestData& data) {
        return data.QuestCategory == eQuestCategory::Mission && data.QuestSubCategory == eQuestSubCategory::Class;
    }

    Row<QuestData> GetQuestData(int id) const;
    // The quest that names the event task.
    Row<QuestData> GetQuestDataByEventId(int eventId) const { return _byEvent[eventId]; }
    RowList<QuestData> GetQuestByCategory(eQuestCategory cat) const {
        return _rows.Where(&QuestData::QuestCategory, cat);
    }
    RowList<QuestData> GetQuestBySubCategory(eQuestSubCategory cat) const {
        return _rows.Where(&QuestData::QuestSubCategory, cat);
    }

    // That quest and all that follow it by LinkQuest.
    RowList<QuestData> GetLinkedQuests(int firstQuestId) const;

    // The reward confirm of the group's first quest that has one. A miss is logged.
    int GetQuestGroupReward(int questGroupId) const;
    int GetQuestGroupTotalCount(int questGroupId) const { return static_cast<int>(_groups[questGroupId].size()); }
    // Whether it has the group's smallest id.
    bool IsGroupFirstQuest(int questGroupId, int questId) const;

    const RowList<QuestData>& GetRootQuestList() const { return _roots; }
    // Where the quest's line begins; 0 if the line is broken.
    int GetRootQuestId(int questId) const { return _rootIds[questId]; }
    // Where the quest's line enters its group.
    int GetRollbackQuestId(int questId) const { return _rollbackIds[questId]; }
    bool IsEnableAcceptRootQuest(Row<QuestData> questData, int level, eCharacterClass classType) const;

    // By the QuestGroupReward of the quests.
    eQuestCategory GetCategoryByRewardGroup(int rewardGroupId) const { return _rewardCategories[rewardGroupId]; }
    std::vector<int> GetRewardGroupIdList() const { return _rewardCategories.Keys(); }

    // The episodes, ascending.
    std::vector<int> GetEpisodeSize() const;
    // The sub quests that take place in a normal zone; a zone with an exit counts as the one that its exit leads to.
    const RowGroups<int, QuestData>& GetZoneSubQuests() const;
    const RowGroups<int, QuestData>& GetEpisodeSubQuestList() const { return _subQuestsByEpisode; }

    // Reports a main quest or class change whose line is broken. The check of the tables lets them pass.
    void Check_RootQuest(const QuestData& data) const;

private:
    void TellIfUnread(std::string_view operation) const;

    void ReadStream() override;
    bool AddRewardCategory(const QuestData& data);
    static bool HasRoot(const QuestData& data) {
        return data.QuestCategory == eQuestCategory::Main || IsClassChange(data);
    }
    void CheckRootQuestId(const QuestData& data);
    void CheckRollbackQuestId(const QuestData& data);
    void AddRoot(const QuestData& data);

    void Connect() override;
    void SetQuestCallEventId(int callEventId, const QuestData& data);
    void AddSubQuest(const QuestData& data);

    void Check() const override;
    void Check_MainQuestEndpoint() const;
    void Check_DefaultValid(const QuestData& data) const;
    void Check_QuestReward(const QuestData& data) const;
    void Check_EventTaskData(int callEventId, const QuestData& data) const;

    Sheet<QuestData> _rows;
    RowMap<int, QuestData> _byId;
    RowMap<int, QuestData> _byEvent;
    RowGroups<int, QuestData> _groups;
    Lookup<int, eQuestCategory> _rewardCategories;
    RowList<QuestData> _roots;
    // Of the roots that are not for every class.
    OrderedMap<int, int64_t> _classMasks;
    Lookup<int, int> _rootIds;
    Lookup<int, int> _rollbackIds;
    RowGroups<int, QuestData> _subQuestsByZone;
    RowGroups<int, QuestData> _subQuestsByEpisode;
};

}
