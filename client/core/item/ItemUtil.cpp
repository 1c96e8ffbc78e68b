/*
 * Turns reward ids into items by following the tables from a confirm id to its groups, from a
 * group to its lists, and from a list to its items. GetRewardItems walks the whole tree and merges
 * what it finds through AddReward, while FirstItem and FirstItemOfGroup take the front entry at
 * each step. A missing row along the way yields nothing instead of an error. The rest maps item
 * types to account balances and to kinds of enchant scrolls.
 */
#include "client/core/item/ItemUtil.h"

#include <algorithm>
#include <iterator>

#include "client/core/CurrencyHelper.h"
#include "client/core/Neighbours.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/item/LoaderItemBoxClassHub.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/reward/LoaderRewardGroup.h"
#include "client/data/loaders/reward/LoaderRewardList.h"
#include "client/data/records/Character.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// What a box holds depends on the class group of the player's character, so the same box can lead
// to different rewards. Without a hub row the id is 0.
int BoxConfirmId(const ItemData& box) {
    Row<ItemBoxClassHubData> hub = ItemUtil::GetBoxClassHub(box);
    eClassGroup group = DataManager::Get<LoaderUseClassData>().GetClassGroup(GamePlayer::Get().CharacterClass());
    return hub ? hub->GetRewardConfirmIdByClassGroup(group) : 0;
}

RewardItemInfo FirstItemOfGroup(int rewardGroupId) {
    Row<RewardGroupInfo> group = DataManager::Get<LoaderRewardGroup>().GetRewardGroupInfoData(rewardGroupId);
    if (!group || group->rewardList.empty()) return {};
    // If this list is missing or empty, the later ones are not tried, and the result is the
    // default item.
    auto items = DataManager::Get<LoaderRewardList>().GetRewardItemData(group->rewardList.front().listId);
    return items && !items->empty() ? items->front() : RewardItemInfo();
}

RewardItemInfo FirstItem(int rewardConfirmId) {
    const std::vector<int>& groups = DataManager::Get<LoaderRewardConfirm>().GetRewardGroupData(rewardConfirmId);
    return groups.empty() ? RewardItemInfo() : FirstItemOfGroup(groups.front());
}

// Adds one reward to the list, or raises the count of the entry that has the same item id.
void AddReward(ItemUtil::Items& rewards, RewardItemInfo reward) {
    const auto& items = DataManager::Get<LoaderItemData>();
    Row<ItemData> row = items.GetItemData(reward.itemId);
    // The box is opened one level deep: if the first thing in it is such a box too, that box
    // itself is listed.
    if (row && row->ItemType == eItemType::AutoOpenBox) reward = FirstItem(BoxConfirmId(*row));
    // Looked up again, because the reward may have been replaced above, perhaps by the default of
    // an empty box.
    if (!items.GetItemData(reward.itemId)) return;
    auto* known = FindBy(rewards, reward.itemId, [](const auto& item) { return item->itemId; });
    if (!known) {
        // Later rewards are matched by id alone, so the entry keeps the enchant level of the first
        // one found.
        rewards.push_back(std::make_shared<InstanceItem>(reward.itemId, reward.count, reward.itemEnchant));
    } else {
        (*known)->count = ItemUtil::AddCounts((*known)->count, reward.count);
    }
}

}

ItemUtil::Items ItemUtil::GetRewardItems(int rewardConfirmId) {
    Items rewards;
    for (int groupId : DataManager::Get<LoaderRewardConfirm>().GetRewardGroupData(rewardConfirmId)) {
        Row<RewardGroupInfo> group = DataManager::Get<LoaderRewardGroup>().GetRewardGroupInfoData(groupId);
        // A missing group or list is passed over, and the others still count.
        if (!group) continue;
        for (const RewardListInfo& list : group->rewardList) {
            auto items = DataManager::Get<LoaderRewardList>().GetRewardItemData(list.listId);
            if (!items) continue;
            for (const RewardItemInfo& item : *items) AddReward(rewards, item);
        }
    }
    return rewards;
}

ItemUtil::Items ItemUtil::GetDrops(const CharacterBase& character) {
    Items drops = GetRewardItems(character.DropRewardConfirmId);
    // Counts are merged within each reward but not across the two: an item that is in both is
    // listed twice.
    std::ranges::copy(GetRewardItems(character.EveryoneRewardConfirmId), std::back_inserter(drops));
    return drops;
}

ItemIdCount ItemUtil::GetRewardFirstItem(int rewardConfirmId) {
    return FirstItem(rewardConfirmId);
}

ItemIdCount ItemUtil::GetRewardGroupFirstItem(int rewardGroupId) {
    return FirstItemOfGroup(rewardGroupId);
}

std::vector<int> ItemUtil::GetBoxRewardGroups(const ItemData& box) {
    return DataManager::Get<LoaderRewardConfirm>().GetRewardGroupData(BoxConfirmId(box));
}

Row<ItemBoxClassHubData> ItemUtil::GetBoxClassHub(const ItemData& box) {
    // ItemFunction is read here as the id of a hub row, whatever kind of item was passed in.
    return DataManager::Get<LoaderItemBoxClassHub>().GetItemBoxClassHubData(box.ItemFunction);
}

int ItemUtil::GetCurrencyItemId(eItemType type) {
    return DataManager::Get<LoaderItemData>().GetCurrencyItemId(type);
}

int64_t ItemUtil::GetCurrency(eItemType type) {
    const AccountCurrency& currency = CurrencyHelper::Currency();
    switch (type) {
        case eItemType::Gold:
            return currency.Gold;
        case eItemType::Dia:
            return currency.Cash;
        case eItemType::Mileage:
            return currency.Mileage;
        case eItemType::RestoreExpPoint:
            return currency.RestorePoint;
        case eItemType::GuildLeavePenaltyRemoveCount:
            return currency.GuildLeavePenaltyRemoveCount;
        default:
            return 0;
    }
}

// Takes the same types as GetCurrency, so a new currency has to be added to both. Other types do
// nothing, and fromType is passed on for gold alone.
void ItemUtil::SetCurrency(eItemType type, int64_t amount, eItemFromType fromType) {
    if (type == eItemType::Gold) CurrencyHelper::SetGold(amount, fromType);
    if (type == eItemType::Dia) CurrencyHelper::SetCash(amount);
    if (type == eItemType::Mileage) CurrencyHelper::SetMileage(amount);
    if (type == eItemType::RestoreExpPoint) CurrencyHelper::SetRestorePoint(amount);
    if (type == eItemType::GuildLeavePenaltyRemoveCount) CurrencyHelper::SetGuildLeavePenaltyRemoveCount(amount);
}

eEnchantScroll ItemUtil::GetEnchantScroll(eItemType type) {
    // What each kind of equipment takes has ten numbers of its own.
    constexpr int Kinds = 10;
    int number = static_cast<int>(type) - static_cast<int>(eItemType::WeaponNormalEnchantScroll);
    // The lower bound is needed as well as the remainder: a type before the first scroll gives a
    // negative number, and -7 % 10 is -7, which would pass the last test.
    bool isScroll = type >= eItemType::WeaponNormalEnchantScroll && type <= eItemType::CrossLinkArtisanEnchantScroll &&
                    number % Kinds < static_cast<int>(eEnchantScroll::Artisan);
    // The 1 steps over None. Number 12 has the remainder 2 and becomes 3, Blessed, while 14 has
    // the remainder 4 and is no scroll.
    return isScroll ? static_cast<eEnchantScroll>(number % Kinds + 1) : eEnchantScroll::None;
}

bool ItemUtil::IsEnchantScroll(const ItemData& item) {
    return GetEnchantScroll(item.ItemType) != eEnchantScroll::None;
}

}
