/*
 * Joins the times that the server tells for a group with the group's table rows, and derives its
 * zones and the shares for its bars.
 */
#include "client/features/dungeon/SpecialDungeonGroupInfo.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"

namespace vanta {

SpecialDungeonGroupInfo::SpecialDungeonGroupInfo(const DungeonTimeLimitPacket& packet)
    : DungeonTimeLimitPacket(packet) {
    const auto& dungeons = DataManager::Get<LoaderDungeonData>();
    // The base has already copied the packet, so dungeonGroup is set. A packet with nothing but
    // the group is enough.
    DungeonTimeTableData = dungeons.GetDungeonChargeDataByGroupId(dungeonGroup);
    DungeonTableDataList = dungeons.GetDungeonDataList(eDungeonType::Normal, dungeonGroup);
}

std::vector<int32_t> SpecialDungeonGroupInfo::ZoneTableIDList() const {
    std::vector<int32_t> zones;
    for (Row<DungeonData> dungeon : DungeonTableDataList) zones.push_back(dungeon->ZoneSettingDataId);
    return zones;
}

// A total of 0 gives 0 instead of a division by zero. Of 3600, 900 seconds are 0.25. Overstaying
// by 400 with no charge makes the charged rest -400, which the clamp raises to 0.
float SpecialDungeonGroupInfo::ShareOfTotal(int32_t seconds) const {
    int32_t total = TotalTimeSeconds();
    return total > 0 ? std::clamp(static_cast<float>(seconds) / static_cast<float>(total), 0.0f, 1.0f) : 0;
}

}
