#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/data/records/Dungeon.h"
#include "client/protocol/Dungeon.h"

namespace vanta {

// What a daily dungeon asks of the player, and how much of it is done. Characters are named by their rows of
// CharacterBase.
struct DailyMissionInfo {
    eMissionType MissionType = eMissionType::Escape;
    // Whom it asks to kill has a mark.
    bool IsShowMonsterTarget = false;
    int32_t MissionTargetGroupTableID = 0;
    int32_t CurrentCount = 0;
    int32_t TotalCount = 0;
    DateTime StartTime;
    DateTime EndTime;

    DailyMissionInfo() = default;
    explicit DailyMissionInfo(const DailyDungeon& row);

    bool IsGuardTarget(int32_t characterBaseId) const;
    // Never true without the mark.
    bool IsKillTarget(int32_t characterBaseId) const;

private:
    bool IsListed(int32_t characterBaseId) const;
};

// How often a daily dungeon can be entered today.
struct DailyDungeonInfo : DailyDungeonPacket {
    Row<DailyDungeon> DailyDungeonTableData;
    DailyMissionInfo MissionInfo;

    DailyDungeonInfo() = default;
    // As each day begins, until the server has told of it.
    explicit DailyDungeonInfo(const DailyDungeon& row);

    // The mission stays as it is.
    void SetData(const DailyDungeonPacket& packet);

    bool IsServerData() const { return _isServerData; }
    // It is of this day, which begins at 5 in the morning.
    bool IsTodayPacket() const;
    bool IsValidData() const { return IsServerData() && IsTodayPacket(); }

private:
    void ResetDaily();

    bool _isServerData = false;
};

}
