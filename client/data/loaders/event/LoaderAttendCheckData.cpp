/*
 * Works out where a player stands in the attendance cycles and what can be collected there. Day
 * rows are found through one packed key of type, group, day type and count, which loading and
 * lookups must build alike. GetGroup moves a player on to a later cycle or tab, and
 * GetRewardableAttendList turns a count into row ids.
 */
#include "client/data/loaders/event/LoaderAttendCheckData.h"

#include "client/data/VantaCommon.h"

namespace vanta {
namespace {

// Counted from the first day of the calendar, so that days can be added without leaving it.
int64_t DayOf(DateTime time) {
    // The added day keeps the dividend from going negative in the calendar's first five hours.
    // There 04:59 gives day 0 and 05:00 day 1. The offset cancels out when two days are
    // subtracted.
    return (time.Ticks() - LoaderAttendCheckData::attnedHour * TimeSpan::TicksPerHour + TimeSpan::TicksPerDay) /
           TimeSpan::TicksPerDay;
}

}

int64_t LoaderAttendCheckData::GetAttendCheckDataKey(eAttendType attendType, int group, eDayCheckType dayCheckType,
                                                     int dayCheckCount) {
    // The count fills the low 16 bits, the day type starts at bit 16, the group at 24 and the
    // attend type at 56. With both types 0, group 31 and count 7 give 0x1F000007. A count above
    // 65535 or below 0 would spill into the other fields.
    return static_cast<int64_t>(attendType) << 56 | int64_t{group} << 24 | static_cast<int64_t>(dayCheckType) << 16 |
           dayCheckCount;
}

int LoaderAttendCheckData::GetDateKey(DateTime time) {
    // Going back by the rollover hour puts 04:59 on 1 March 2024 under 20240229, and 05:00 under
    // 20240301.
    DateTime day = VantaCommon::AddTime(time, -TimeSpan::FromHours(attnedHour));
    return day.Year() * 10000 + day.Month() * 100 + day.Day();
}

RowList<AttendCheckData> LoaderAttendCheckData::GetAttendCheckDataListByAttendGroup(int attendCheckGroup,
                                                                                    eAttendType type) const {
    return _rows.Where(
        [&](const AttendCheckData& row) { return row.AttendType == type && row.AttendCheckGroup == attendCheckGroup; });
}

Row<AttendCheckConfig> LoaderAttendCheckData::GetAttendCheckConfigByGroup(int eventId, int attendCheckGroup) const {
    return _configs.First([&](const AttendCheckConfig& row) {
        return row.EventId == eventId && row.AttendCheckGroup == attendCheckGroup;
    });
}

int LoaderAttendCheckData::GetFirstSystemAttendCheckGroup() const {
    return CellOf(GetAttendConfigDataByEventId(VantaConst::ATTEND_SYSTEM_ID), &AttendCheckConfig::AttendCheckGroup);
}

int LoaderAttendCheckData::GetFirstGroup(eAttendType attendType, int eventId) const {
    // System attendance ignores the event id that was passed in.
    if (attendType == eAttendType::System) return AttendCheckGroupToFirstGroup(GetFirstSystemAttendCheckGroup());
    Row<AttendCheckConfig> config = GetAttendConfigDataByEventId(eventId);
    // An event without a config gives 0, as does a type that is neither System nor Event.
    return attendType == eAttendType::Event && config ? AttendCheckGroupToFirstGroup(config->AttendCheckGroup) : 0;
}

int LoaderAttendCheckData::NextAttendCheckGroup(int eventId, int group) const {
    // Group 0 means that no cycle has begun, so the first system cycle comes next, whatever the
    // event.
    if (group == 0) return GetFirstSystemAttendCheckGroup();
    return CellOf(ConfigOf(eventId, group), &AttendCheckConfig::NextAttendCheckGroup);
}

LoaderAttendCheckData::NextGroup LoaderAttendCheckData::GetGroup(int eventId, eAttendType attendType, int group,
                                                                 int dayCheckCount, DateTime checkDate,
                                                                 DateTime now) const {
    // A player without a group starts in the first tab, and this counts as a change of cycle.
    if (group == 0) return {GetFirstGroup(attendType, eventId), true};
    Row<AttendCheckConfig> config = ConfigOf(eventId, group);
    if (!config) return {};

    // Every cycle that was missed counts as long as the one that the player left.
    int64_t cycles = config->RunningTime > 0 ? (DayOf(now) - DayOf(checkDate)) / config->RunningTime : 0;
    // Partial cycles are dropped: at a running time of 28, an absence of 60 days moves on by 2. A
    // running time of 0 gives no cycles, which also avoids dividing by it.
    for (int64_t i = 0; i < cycles; ++i) group = AttendCheckGroupToFirstGroup(NextAttendCheckGroup(eventId, group));
    if (cycles > 0) return {group, true};

    // Moves to the next tab only when this one has no such day and the next has a day 1. If 31
    // ends at day 7, count 8 leads to 32, provided that 32 exists.
    bool goesOn = !HasDay(attendType, group, dayCheckCount) && HasDay(attendType, group + 1, 1);
    return {goesOn ? group + 1 : group, false};
}

std::vector<int> LoaderAttendCheckData::GetRewardableAttendList(int eventId, eAttendType attendType, int group,
                                                                int dayCheckCount) const {
    std::vector<int> ids = IdsAt(attendType, group, dayCheckCount);
    // A count without rows is never the last, so running past the end does not earn the fixed
    // reward again.
    bool isLast = !ids.empty() && IdsAt(attendType, group, dayCheckCount + 1).empty();
    if (isLast && GetFixedReward(eventId, group) > 0) ids.push_back(fixedRewardId);
    return ids;
}

bool LoaderAttendCheckData::HasDay(eAttendType attendType, int group, int dayCheckCount) const {
    return _byKey.Has(GetAttendCheckDataKey(attendType, group, eDayCheckType::Normal, dayCheckCount)) ||
           _byKey.Has(GetAttendCheckDataKey(attendType, group, eDayCheckType::Special, dayCheckCount));
}

std::vector<int> LoaderAttendCheckData::IdsAt(eAttendType attendType, int group, int dayCheckCount) const {
    std::vector<int> ids;
    // The day type is part of the key, so one count can yield several rows.
    for (eDayCheckType type : EnumValues<eDayCheckType>()) {
        if (auto row = _byKey[GetAttendCheckDataKey(attendType, group, type, dayCheckCount)]) ids.push_back(row->Id);
    }
    return ids;
}

void LoaderAttendCheckData::ReadStream() {
    _rows = GetDataObjects<AttendCheckData>();
    _byId = KeyRows(_rows, &AttendCheckData::Id);
    // A group has a row for each of its days; the first is enough for the name and cycle number,
    // which are read from here.
    _byGroup = FirstRows(_rows, &AttendCheckData::Group);
    for (const AttendCheckData& row : _rows) {
        // A second row under the same key could not be reached by day, so it is a failure.
        if (!_byKey.TryAdd(GetAttendCheckDataKey(row.AttendType, row.Group, row.DayCheckType, row.DayCheckCount),
                           &row)) {
            Fail(row, "an earlier row is for the same day of group {0}", row.Group);
        }
    }
    _configs = GetDataObjects<AttendCheckConfig>();
    _configsById = KeyRows(_configs, &AttendCheckConfig::Id);
}

}
