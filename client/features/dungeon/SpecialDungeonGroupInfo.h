#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Dungeon.h"
#include "client/protocol/Dungeon.h"

namespace vanta {

// Dungeons of which each is a grade of the others. They share the time that the player may spend in them.
struct SpecialDungeonGroupInfo : DungeonTimeLimitPacket {
    // Null if nothing adds to that time.
    Row<DungeonStayTimeCharging> DungeonTimeTableData;
    RowList<DungeonData> DungeonTableDataList;

    // The times are 0 until the server has told them.
    SpecialDungeonGroupInfo() = default;
    explicit SpecialDungeonGroupInfo(const DungeonTimeLimitPacket& packet);

    // In seconds. It is below 0 for whoever has stayed too long.
    int32_t RemainTimeSeconds() const { return limitTime + chargeTime - processTime; }
    TimeSpan RemainTime() const { return TimeSpan::FromSeconds(RemainTimeSeconds()); }
    // Of it, what comes back by itself, and what items have added.
    int32_t BasicRemainTimeSeconds() const { return std::max(limitTime - processTime, 0); }
    int32_t ChargeRemainTimeSeconds() const { return RemainTimeSeconds() - BasicRemainTimeSeconds(); }
    // The most that the group can hold.
    int32_t TotalTimeSeconds() const {
        return CellOf(DungeonTimeTableData, &DungeonStayTimeCharging::MaxStayTimeValue);
    }
    // Shares of that, from 0 to 1.
    float BasicRemainNormalizedTime() const { return ShareOfTotal(BasicRemainTimeSeconds()); }
    float ChargeRemainNormalizedTime() const { return ShareOfTotal(ChargeRemainTimeSeconds()); }

    std::vector<int32_t> ZoneTableIDList() const;

private:
    float ShareOfTotal(int32_t seconds) const;
};

}
