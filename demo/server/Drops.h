#pragma once

#include <cstdint>

#include "client/data/loaders/reward/LoaderRewardList.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/Item.h"
#include "engine/base/DateTime.h"
#include "engine/base/Maths.h"
#include "engine/base/Random.h"

namespace vanta::demo {

class Zone;
struct Actor;

// An item that lies on the ground.
struct Drop {
    int32_t itemId = 0;
    int64_t count = 0;
    Vector2 position;
    // The character to whom it belongs for a while; then anybody's, 0.
    int64_t ownerCharId = 0;
    DateTime freedom;
    DateTime end;

    FieldObjectPacket ToPacket(int32_t dropId, eFieldObjectState state) const;
};

// What a group of the reward tables gives this time.
std::vector<RewardItemInfo> DrawReward(int32_t groupId, Random& random);
// What all groups of a reward give.
std::vector<ItemPacket> DrawRewards(int32_t rewardConfirmId, Random& random);
// What a dead monster leaves, around it.
void DropReward(Zone& zone, const Actor& monster, int64_t ownerCharId);
// Those that nobody has wanted disappear.
void StepDrops(Zone& zone);

}
