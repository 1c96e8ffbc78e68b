/*
 * Builds battle passes from a flat table of steps, and answers what level some points reach and
 * what a range of steps costs in points or cash. ReadStream gathers the steps by event and sorts
 * them, and the sums then treat a step's position as its level. Missions are indexed separately by
 * id and group.
 */
#include "client/data/loaders/event/LoaderBattlePass.h"

#include <algorithm>
#include <limits>

#include "engine/base/Lists.h"

namespace vanta {

int LoaderBattlePass::GetLevelByMissionPoint(int eventId, int point) const {
    int level = 0;
    // Adding up in 64 bits keeps the 32-bit points of many steps from overflowing.
    int64_t needed = 0;
    for (const BattlePassIndexData& step : _passes[eventId].indexData) {
        needed += step.levelClearPoint;
        // Reaching the sum exactly unlocks the step: with steps of 100, 150 and 200, 250 points
        // give level 2 and 249 give level 1.
        if (needed > point) break;
        ++level;
    }
    return level;
}

int64_t LoaderBattlePass::GetNeedMissionPointToGetReward(int eventId, int targetStep) const {
    int lastStep = static_cast<int>(_passes[eventId].indexData.size());
    // Without this limit a target beyond the end would fall outside the pass and come back as 0.
    return GetClearPointRange(eventId, 0, std::min(targetStep, lastStep));
}

int64_t LoaderBattlePass::GetClearPointRange(int eventId, int startStep, int targetStep) const {
    if (!IsWithin(eventId, startStep, targetStep)) return 0;
    return Sum(StepsBetween(eventId, startStep, targetStep), &BattlePassIndexData::levelClearPoint);
}

int64_t LoaderBattlePass::GetCashAmountToBuyBattlePassStep(int eventId, int currentStep, int targetStep) const {
    // A 0 here would read as a free purchase.
    if (!IsWithin(eventId, currentStep, targetStep)) return std::numeric_limits<int32_t>::max();
    return Sum(StepsBetween(eventId, currentStep, targetStep), &BattlePassIndexData::levelClearCash);
}

bool LoaderBattlePass::IsWithin(int eventId, int startStep, int targetStep) const {
    // The order of the two levels is not tested here; StepsBetween makes a reversed range empty,
    // so its sum is 0.
    return _passes.Has(eventId) && startStep >= 0 && targetStep <= std::ssize(_passes[eventId].indexData);
}

std::span<const BattlePassIndexData> LoaderBattlePass::StepsBetween(int eventId, int startStep, int targetStep) const {
    // A negative length would become a huge unsigned one in subspan.
    if (startStep >= targetStep) return {};
    // The start is already unlocked and is left out: from 2 to 4 gives indices 2 and 3, the third
    // and fourth steps. The span views the pass's own vector.
    return std::span(_passes[eventId].indexData).subspan(startStep, targetStep - startStep);
}

void LoaderBattlePass::ReadStream() {
    for (const EventBattlePassInfo& row : GetDataObjects<EventBattlePassInfo>()) {
        AddUnique(_stepsById, row.Id, row);
        // The event's first row sets the mission group, date and name; later rows only add steps.
        _passes.TryAdd(row.EventId, {row.EventId, row.MissionGroupId, row.BattlePassDate, row.BattlePassName});
        std::vector<BattlePassIndexData>& steps = _passes.At(row.EventId).indexData;
        steps.push_back({row.Id, row.IndexLevel, row.LevelClearPoint, row.RewardConfirmId, row.PRewardConfirmId,
                         row.LevelClearCash});
    }
    for (auto& [eventId, pass] : _passes) {
        // Has to wait until all rows are in. Steps of equal level stay in file order.
        std::ranges::stable_sort(pass.indexData, {}, &BattlePassIndexData::indexLevel);
    }

    Sheet<EventBattlePassMissionInfo> missions = GetDataObjects<EventBattlePassMissionInfo>();
    _missionsById = KeyRows(missions, &EventBattlePassMissionInfo::Id);
    _missionGroups = GroupRows(missions, &EventBattlePassMissionInfo::GroupId);
}

void LoaderBattlePass::Check() const {
    for (const auto& [eventId, pass] : _passes) {
        for (const BattlePassIndexData& step : pass.indexData) {
            const EventBattlePassInfo& row = *_stepsById[step.id];
            // The pass has the group of its first row, so this finds the rows that differ from it.
            if (row.MissionGroupId == pass.missionGroupId) continue;
            Report(row, "BattlePass. Invalid MissioGroupId. BattlePassId:{0}, MissionGroupId:{1}", row.Id,
                   row.MissionGroupId);
        }
    }
}

}
