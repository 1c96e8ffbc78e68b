#include "demo/server/Drops.h"

#include <map>
#include <utility>

#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/reward/LoaderRewardGroup.h"
#include "client/data/loaders/reward/LoaderRewardList.h"
#include "demo/server/Spawning.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// In seconds.
constexpr double OwnedTime = 30;
constexpr double LyingTime = 120;
// How far items roll.
constexpr float Scatter = 1.2f;
// Of the rates in the reward tables.
constexpr int32_t WholeRewardRate = 10'000'000;

// The first whose share of the whole rate is drawn, if any.
template <class Entry>
const Entry* Draw(const std::vector<Entry>& entries, int32_t Entry::* rate, Random& random) {
    int32_t drawn = random.Below(WholeRewardRate);
    for (const Entry& entry : entries) {
        drawn -= entry.*rate;
        if (drawn < 0) return &entry;
    }
    return nullptr;
}

void DropGroup(Zone& zone, int32_t groupId, Vector2 place, const Player& killer) {
    Random& random = zone.world.random;
    DateTime now = zone.world.now;
    const Party* party = zone.world.parties.Of(killer);
    for (const RewardItemInfo& item : DrawReward(groupId, random)) {
        zone.drops.emplace(++zone.lastDropId,
                           Drop{.itemId = item.itemId,
                                .count = item.count,
                                .position = zone.FindGroundBeside(place, AnyPlaceAround(place, Scatter, random)),
                                .ownerCharId = killer.place.charId,
                                .freedom = now + TimeSpan::FromSeconds(OwnedTime),
                                .end = now + TimeSpan::FromSeconds(LyingTime),
                                .ownerPartyId = party ? party->id : 0});
    }
}

}

std::vector<RewardItemInfo> DrawReward(int32_t groupId, Random& random) {
    std::vector<RewardItemInfo> drawn;
    auto group = Tables::Get<LoaderRewardGroup>().GetRewardGroupInfoData(groupId);
    if (!group) return drawn;
    int count = random.Between(group->minCount, group->maxCount + 1);
    for (int i = 0; i < count; ++i) {
        const RewardListInfo* list = Draw(group->rewardList, &RewardListInfo::listRate, random);
        auto items = list ? Tables::Get<LoaderRewardList>().GetRewardItemData(list->listId) : nullptr;
        const RewardItemInfo* item = items ? Draw(*items, &RewardItemInfo::itemRate, random) : nullptr;
        if (item) drawn.push_back(*item);
    }
    return drawn;
}

FieldObjectPacket Drop::ToPacket(int32_t dropId, eFieldObjectState state) const {
    return {.zId = dropId,
            .objectState = state,
            .itemId = itemId,
            .posX = position.x,
            .posZ = position.y,
            .priorityCharId = OwnerId(),
            .isPartyPriority = ownerPartyId != 0};
}

std::vector<ItemPacket> DrawRewards(const std::vector<int>& groups, int32_t times, Random& random) {
    // By item and enchantment.
    std::map<std::pair<int32_t, int32_t>, int64_t> drawn;
    for (int32_t i = 0; i < times; ++i) {
        for (int group : groups) {
            for (const RewardItemInfo& item : DrawReward(group, random)) {
                drawn[{item.itemId, item.itemEnchant}] += item.count;
            }
        }
    }
    std::vector<ItemPacket> rewards;
    for (const auto& [kind, count] : drawn) {
        rewards.push_back({.itemId = kind.first, .count = count, .enchantLevel = kind.second});
    }
    return rewards;
}

std::vector<ItemPacket> DrawRewards(int32_t rewardConfirmId, Random& random) {
    return DrawRewards(Tables::Get<LoaderRewardConfirm>().GetRewardGroupData(rewardConfirmId), 1, random);
}

void DropReward(Zone& zone, const Actor& monster, const Player& killer) {
    for (int groupId : Tables::Get<LoaderRewardConfirm>().GetRewardGroupData(monster.body->DropRewardConfirmId)) {
        DropGroup(zone, groupId, monster.position, killer);
    }
}

void StepDrops(Zone& zone) {
    DateTime now = zone.world.now;
    for (auto& [dropId, drop] : zone.drops) {
        if (drop.freedom <= now) drop.ownerCharId = drop.ownerPartyId = 0;
        if (drop.ownerPartyId != 0 && !zone.world.parties.Has(drop.ownerPartyId)) drop.ownerPartyId = 0;
    }
    std::erase_if(zone.drops, [now](const auto& entry) { return entry.second.end <= now; });
}

}
