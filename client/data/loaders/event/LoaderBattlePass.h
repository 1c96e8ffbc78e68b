#pragma once

#include <span>
#include <string>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Event.h"

namespace vanta {

// One step of a pass, with the points or the cash that lead to it from the step before.
struct BattlePassIndexData {
    int32_t id = 0;
    int32_t indexLevel = 0;
    int32_t levelClearPoint = 0;
    int32_t rewardConfirmId = 0;
    int32_t premiumRewardConfirmId = 0;
    int32_t levelClearCash = 0;
};

struct BattlePassData {
    int32_t eventId = 0;
    int32_t missionGroupId = 0;
    std::string battlePassDate;
    std::string battlePassName;
    // By level.
    std::vector<BattlePassIndexData> indexData;
};

// A player's level in a pass is the number of its steps that are unlocked.
class LoaderBattlePass : public BaseLoader {
public:
    Row<EventBattlePassInfo> GetBattlePassData(int id) const { return _stepsById[id]; }
    Row<BattlePassData> GetBattlePassDataByEventId(int eventId) const { return _passes.Find(eventId); }
    Row<BattlePassData> GetBattlePassDataByGroupId(int groupId) const {
        return FindRow(_passes.Rows(), &BattlePassData::missionGroupId, groupId);
    }

    Row<EventBattlePassMissionInfo> GetBattlePassMissionData(int id) const { return _missionsById[id]; }
    const RowList<EventBattlePassMissionInfo>& GetBattlePassMissionDataByGroupId(int groupId) const {
        return _missionGroups[groupId];
    }

    int GetLevelByMissionPoint(int eventId, int point) const;
    int GetCurrentBattlePassStep(int eventId, int currentPoint) const {
        return GetLevelByMissionPoint(eventId, currentPoint);
    }
    // From level 0. Beyond the last level it is what the whole pass takes.
    int64_t GetNeedMissionPointToGetReward(int eventId, int targetStep) const;
    // 0 if a level lies outside the pass.
    int64_t GetClearPointRange(int eventId, int startStep, int targetStep) const;
    // The largest 32-bit number if a level lies outside the pass.
    int64_t GetCashAmountToBuyBattlePassStep(int eventId, int currentStep, int targetStep) const;

private:
    bool IsWithin(int eventId, int startStep, int targetStep) const;
    std::span<const BattlePassIndexData> StepsBetween(int eventId, int startStep, int targetStep) const;

    void ReadStream() override;
    void Check() const override;

    RowMap<int, EventBattlePassInfo> _stepsById;
    Lookup<int, BattlePassData> _passes;
    RowMap<int, EventBattlePassMissionInfo> _missionsById;
    RowGroups<int, EventBattlePassMissionInfo> _missionGroups;
};

}
