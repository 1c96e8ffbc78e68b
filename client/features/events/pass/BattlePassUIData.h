#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/data/loaders/event/LoaderBattlePass.h"
#include "client/features/events/pass/PassProgress.h"
#include "client/protocol/UserEvent.h"

namespace vanta {

// A step of a pass, and how far the player is.
struct BattlePassIndexUIData {
    int32_t EventId = 0;
    BattlePassIndexData indexData;
    PassProgress progress;

    int IndexLevel() const { return indexData.indexLevel; }
    int64_t ListKey() const { return indexData.id; }

    // The player's points have reached it.
    bool CanReciveReward() const { return IndexLevel() <= progress.level; }
    // The reward has been taken.
    bool IsNormalComplited() const { return IndexLevel() <= progress.taken; }
    bool IsPremiumComplited() const { return IndexLevel() <= progress.takenPremium; }
    // It is the next one to take. The premium one also takes the pass.
    bool EnableNormalReciveReward() const { return CanReciveReward() && IndexLevel() == progress.taken + 1; }
    bool EnablePremiumReciveReward() const { return CanReciveReward() && IndexLevel() == progress.takenPremium + 1; }
    // The diamonds for all steps up to it.
    int64_t AccumPassCash() const;
};

// A mission that earns points for a pass. It can be cleared several times.
struct BattlePassMissionUIData {
    Row<EventBattlePassMissionInfo> Info;
    UserEventPacket Data;

    int64_t ListKey() const { return Info->Id; }

    int curClearCount() const { return Data.clearCount.empty() ? 0 : Data.clearCount.front(); }
    bool IsComplited() const { return curClearCount() >= Info->MissionMaxCount; }
};

}
