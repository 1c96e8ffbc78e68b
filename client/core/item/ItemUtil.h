#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>
#include <memory>
#include <vector>

#include "client/data/Row.h"
#include "client/protocol/Item.h"
#include "client/protocol/enums/Goods.h"
#include "client/protocol/enums/Item.h"

namespace vanta {

class InstanceItem;
struct CharacterBase;
struct ItemBoxClassHubData;
struct ItemData;

enum class eEnchantScroll { None, Normal, Doomed, Blessed, Artisan };

// What rewards consist of, and the balances of the currencies.
struct ItemUtil {
    using Items = std::vector<std::shared_ptr<InstanceItem>>;

    // All that the reward can give, each item once with its counts added up, but none without a row. A box that opens
    // by itself is replaced by what this character would find in it first.
    static Items GetRewardItems(int rewardConfirmId);
    // The same of all that dies with a character: what it drops for one player, and then for all who have fought it.
    static Items GetDrops(const CharacterBase& character);
    // The first item of the first list of the first group; 0 without one.
    static ItemIdCount GetRewardFirstItem(int rewardConfirmId);
    // The first item of the first list; 0 without one.
    static ItemIdCount GetRewardGroupFirstItem(int rewardGroupId);
    // The groups of what a box holds for this character.
    static std::vector<int> GetBoxRewardGroups(const ItemData& box);
    // Null if the item is no box.
    static Row<ItemBoxClassHubData> GetBoxClassHub(const ItemData& box);

    // 0 if it has none.
    static int GetCurrencyItemId(eItemType type);
    // 0 for what is no currency of the account.
    static int64_t GetCurrency(eItemType type);
    static void SetCurrency(eItemType type, int64_t amount, eItemFromType fromType);

    // Never more than 64 bits hold. Neither is below 0.
    static int64_t AddCounts(int64_t a, int64_t b) { return a + std::min(b, std::numeric_limits<int64_t>::max() - a); }

    static eEnchantScroll GetEnchantScroll(eItemType type);
    static bool IsEnchantScroll(const ItemData& item);
};

}
