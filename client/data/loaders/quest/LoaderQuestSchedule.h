#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Quest.h"

namespace vanta {

// Which mission and guild quests are offered in which cycle, and to which levels. A quest's first row counts.
class LoaderQuestSchedule : public BaseLoader {
public:
    std::vector<int> GetMissionQuestIdList(eQuestType questType, eQuestScheduleType questScheduleType, int level) const;
    bool CheckEnableQuest(int questId, int level) const;
    // By the first quest of the cycle alone.
    bool CheckQuestMinLevel(eQuestType questType, eQuestScheduleType questScheduleType, int level) const;
    int GetMinLevel() const { return _minLevel; }

private:
    void ReadStream() override;
    void Connect() override;
    void AddToCycle(const QuestSchedule& row);

    RowMap<int, QuestSchedule> _byQuest;
    Lookup<eQuestType, RowGroups<eQuestScheduleType, QuestSchedule>> _cycles;
    int _minLevel = 9999;
};

}
