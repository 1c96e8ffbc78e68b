/*
 * Keeps the player's daily state of one dungeon next to its table row, and tells which characters
 * count as targets of its mission. The state starts out as that of a fresh day and is replaced by
 * server packets. A packet from an earlier day is taken too, but its daily counts are reset at
 * once.
 */
#include "client/features/dungeon/DailyDungeonInfo.h"

#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/quest/LoaderMissionTargetGroup.h"
#include "client/features/events/EventUtil.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

bool IsMonster(int32_t characterBaseId) {
    Row<CharacterBase> row = DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(characterBaseId);
    return row && row->CharacterBaseType == eCharacterBaseType::Monster;
}

}

DailyMissionInfo::DailyMissionInfo(const DailyDungeon& row)
    : MissionType(row.MissionType),
      IsShowMonsterTarget(row.TargetViewType),
      MissionTargetGroupTableID(row.MissionTargetGroupId),
      TotalCount(row.MissionClearCount) {}

bool DailyMissionInfo::IsGuardTarget(int32_t characterBaseId) const {
    // In a guard mission the target group lists those to be protected, so being listed does not
    // make a character a kill target there.
    return MissionType == eMissionType::Guard && IsListed(characterBaseId);
}

bool DailyMissionInfo::IsKillTarget(int32_t characterBaseId) const {
    // A row that hides its targets has no kill targets, whatever the mission type.
    if (!IsShowMonsterTarget) return false;
    switch (MissionType) {
        case eMissionType::MonsterKill:
        case eMissionType::Guard:
            // These two types accept any monster and ignore the target group. An id without a
            // character row is not a monster.
            return IsMonster(characterBaseId);
        case eMissionType::TargetKill:
            return IsListed(characterBaseId);
        default:
            return false;
    }
}

bool DailyMissionInfo::IsListed(int32_t characterBaseId) const {
    const std::vector<int>& targets =
        DataManager::Get<LoaderMissionTargetGroup>().GetMissionTargetList(MissionTargetGroupTableID);
    return Contains(targets, characterBaseId);
}

// The address of the row is kept, so the row has to outlive this object.
DailyDungeonInfo::DailyDungeonInfo(const DailyDungeon& row) : DailyDungeonTableData(&row), MissionInfo(row) {
    id = row.Id;
    ResetDaily();
}

void DailyDungeonInfo::SetData(const DailyDungeonPacket& packet) {
    // Overwrites just the packet part; the table row and the mission info stay.
    DailyDungeonPacket::operator=(packet);
    _isServerData = true;
    // Has to follow the assignment, as the check reads the time just copied. If yesterday's packet
    // says 2 entries were bought, buyCount becomes 0.
    if (!IsTodayPacket()) ResetDaily();
}

bool DailyDungeonInfo::IsTodayPacket() const {
    return EventUtil::IsTodayPacket(lastUpdateTime);
}

void DailyDungeonInfo::ResetDaily() {
    enterableCount = DataManager::Get<LoaderConstantConfig>().GetDailyDungeonInCount();
    buyCount = 0;
    isExistProceed = false;
    // The reset state is stamped with the current server time, so that it counts as belonging to
    // the day of the reset.
    lastUpdateTime = TroskUtil::ServerTime();
}

}
