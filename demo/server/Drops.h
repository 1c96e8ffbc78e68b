#pragma once

#include <cstdint>

#include "client/data/loaders/reward/LoaderRewardList.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/Item.h"
#include "engine/base/DateTime.h"
#include "engine/base/Maths.h"
#include "engine/base/Random.h"

namespace vanta::demo {

class Player;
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
    // The party that has it instead, even if that character leaves it; 0 for none.
    int64_t ownerPartyId = 0;

    // Of the party or else the character.
    int64_t OwnerId() const { return ownerPartyId == 0 ? ownerCharId : ownerPartyId; }
    FieldObjectPacket ToPacket(int32_t dropId, eFieldObjectState state) const;
};

// What a group of the reward tables gives this time.
std::vector<RewardItemInfo> DrawReward(int32_t groupId, Random& random);
// What these groups give, each so many times. Each kind of item is listed once.
std::vector<ItemPacket> DrawRewards(const std::vector<int>& groups, int32_t times, Random& random);
// What all groups of a reward give.
std::vector<ItemPacket> DrawRewards(int32_t rewardConfirmId, Random& random);
// What a dead monster leaves, around it. It belongs to the killer, or to the killer's party.
void DropReward(Zone& zone, const Actor& monster, const Player& killer);
// Those that nobody has wanted disappear.
void StepDrops(Zone& zone);

}
