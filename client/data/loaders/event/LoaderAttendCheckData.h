#pragma once

#include <string>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/VantaConst.h"
#include "client/data/records/Event.h"

namespace vanta {

// Attendance runs in cycles, which are called attend-check groups. The groups of cycle 3, its tabs, are 31, 32 and so
// on. Event id 0 is the attendance that never ends.
class LoaderAttendCheckData : public BaseLoader {
public:
    struct NextGroup {
        int group = 0;
        bool changedAttendCheckGroup = false;
    };

    // The hour at which the day rolls over.
    static constexpr int attnedHour = 5;
    // Stands for a cycle's fixed reward among the ids of rows.
    static constexpr int fixedRewardId = VantaConst::ATTEND_FIXED_REWARD_ID;

    static int GroupToAttendCheckGroup(int group) { return group / 10; }
    static int AttendCheckGroupToFirstGroup(int attendCheckGroup) { return attendCheckGroup * 10 + 1; }
    static int64_t GetAttendCheckDataKey(eAttendType attendType, int group, eDayCheckType dayCheckType,
                                         int dayCheckCount);
    // The day of attendance, as 20240229.
    static int GetDateKey(DateTime time);

    Row<AttendCheckData> GetAttendCheckData(int id) const { return _byId[id]; }
    Sheet<AttendCheckData> GetAttendCheckDataList() const { return _rows; }
    RowList<AttendCheckData> GetAttendCheckDataListByAttendGroup(int attendCheckGroup, eAttendType type) const;
    const std::string& GetGroupNameByGroup(int group) const {
        return CellOf(_byGroup[group], &AttendCheckData::GroupName);
    }
    int GetAttendCheckGroupByGroup(int group) const {
        return CellOf(_byGroup[group], &AttendCheckData::AttendCheckGroup);
    }

    Row<AttendCheckConfig> GetCheckConfigData(int id) const { return _configsById[id]; }
    Sheet<AttendCheckConfig> GetCheckConfigList() const { return _configs; }
    Row<AttendCheckConfig> GetAttendCheckConfigByGroup(int eventId, int attendCheckGroup) const;
    Row<AttendCheckConfig> GetAttendConfigDataByEventId(int eventId) const {
        return _configs.First(&AttendCheckConfig::EventId, eventId);
    }
    int GetFixedReward(int eventId, int group) const {
        return CellOf(ConfigOf(eventId, group), &AttendCheckConfig::FixedReward);
    }

    int GetFirstSystemAttendCheckGroup() const;
    int GetFirstGroup(eAttendType attendType, int eventId) const;
    // The cycle that follows that of the group.
    int NextAttendCheckGroup(int eventId, int group) const;

    // Where a player's next attendance counts, whose last one was in `group` at `checkDate`.
    NextGroup GetGroup(int eventId, eAttendType attendType, int group, int dayCheckCount, DateTime checkDate,
                       DateTime now) const;
    // The rows that can be collected at this count, and at a group's last count the fixed reward.
    std::vector<int> GetRewardableAttendList(int eventId, eAttendType attendType, int group, int dayCheckCount) const;

private:
    Row<AttendCheckConfig> ConfigOf(int eventId, int group) const {
        return GetAttendCheckConfigByGroup(eventId, GroupToAttendCheckGroup(group));
    }
    bool HasDay(eAttendType attendType, int group, int dayCheckCount) const;
    std::vector<int> IdsAt(eAttendType attendType, int group, int dayCheckCount) const;

    void ReadStream() override;

    Sheet<AttendCheckData> _rows;
    RowMap<int, AttendCheckData> _byId;
    RowMap<int64_t, AttendCheckData> _byKey;
    RowMap<int, AttendCheckData> _byGroup;
    Sheet<AttendCheckConfig> _configs;
    RowMap<int, AttendCheckConfig> _configsById;
};

}
