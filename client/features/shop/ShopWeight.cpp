/*
 * Turns the chosen weight step into a limit and works out how many bundles still fit under it. For
 * the automatic list, ReadWishes first cuts each wanted count to what may be bought and takes off
 * what the bag holds. GetAutoListByWeight then shares the remaining room among the items and
 * checks each count against the load that has grown so far.
 */
#include "client/features/shop/ShopWeight.h"

#include <algorithm>
#include <map>
#include <vector>

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/features/cart/BriefItem.h"
#include "client/features/cart/ICartUI.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/shop/NpcShopContents.h"
#include "client/platform/options/VantaOptions.h"

namespace vanta {
namespace {

using Counts = NpcShopSaveOptions::Counts;

struct Wish {
    int productId = 0;
    int itemId = 0;
    // In bundles: all that may be bought of what is wanted, and what is missing of that.
    int wanted = 0;
    int missing = 0;
    float bundleWeight = 0;
};

std::vector<Wish> ReadWishes(const Counts& wanted) {
    std::vector<Wish> wishes;
    for (const auto& [productId, count] : wanted) {
        InstanceShopItem product(DataManager::Get<LoaderShopItemData>().GetShopItemData(productId));
        if (count < 1 || !product.itemData()) continue;
        product.productUseCount = NpcShopContents::Instance().BuyCount(productId);
        int mayBuy = std::min(count, product.CanBuyCount(0));
        // Only whole bundles count as held: with 250 units in bundles of 100, held is 2, so 5
        // wanted leave 3 missing. Holding more than is wanted gives 0, not a negative count.
        int64_t held = InventoryManager::Instance().GetItemStackCount(product.itemId) / product.BundleSize();
        wishes.push_back({.productId = productId,
                          .itemId = product.itemId,
                          .wanted = mayBuy,
                          .missing = static_cast<int>(std::max<int64_t>(0, mayBuy - held)),
                          .bundleWeight = product.BundleWeight()});
    }
    return wishes;
}

}

int ShopWeight::Step(int step) {
    return DataManager::Get<LoaderConstantConfig>().GetMostWeightBefore(step + 1);
}

float ShopWeight::Limit(int step) {
    return static_cast<float>(Step(step)) * 0.01f;
}

// An index above 1 is treated as 1, the higher of the two steps in use.
float ShopWeight::Limit() {
    return Limit(std::min(VantaOptions::npcShop.LimitWeightIndex, 1));
}

int ShopWeight::GetCanBuyCountForWeight(float bundleWeight, float carried, float limit) {
    constexpr int All = ICartUI::AsManyAsPossible;
    float room = InventoryManager::MaxWeight() * limit - carried;
    if (room < 0) return 0;
    // Comparing before dividing lets a weightless bundle return All without a division by zero,
    // and keeps the quotient small enough for an int. With a maximum of 1000, a limit of 0.5 and
    // 400 carried, the room is 100, so bundles of 30 give 3.
    return bundleWeight * static_cast<float>(All) <= room ? All : static_cast<int>(room / bundleWeight);
}

Counts ShopWeight::GetAutoListByWeight(const Counts& wanted) {
    std::vector<Wish> wishes = ReadWishes(wanted);
    std::map<int, float> weightOfItem;
    float missingWeight = 0;
    for (const Wish& wish : wishes) {
        // Summed by item, since several products may sell the same one.
        weightOfItem[wish.itemId] += wish.bundleWeight * static_cast<float>(wish.wanted);
        missingWeight += wish.bundleWeight * static_cast<float>(wish.missing);
    }
    float carried = InventoryManager::Instance().InventoryItemTotalWeight();
    float room = InventoryManager::MaxWeight() * Limit() - carried;
    Counts bundles;
    if (room <= 0) return bundles;
    for (const Wish& wish : wishes) {
        int count = wish.missing;
        // Sharing starts only when the missing bundles don't all fit. Say the room is 100 and 10
        // bundles each of weight 10 and 30 are wanted, with none held: missingWeight is 400, the
        // shares are 0.25 and 0.75, and each product gets 2 bundles.
        if (missingWeight > room && wish.bundleWeight > 0) {
            float share = std::min(weightOfItem[wish.itemId] / missingWeight, 1.0f);
            count = static_cast<int>(std::min<double>(count, room * share / wish.bundleWeight));
        }
        // The shares use wanted weight over missing weight and can add up to more than 1, so this
        // check against the grown load is what keeps the list under the limit.
        count = std::min(count, GetCanBuyCountForWeight(wish.bundleWeight, carried, Limit()));
        if (count < 1) continue;
        bundles.Set(wish.productId, count);
        carried += wish.bundleWeight * static_cast<float>(count);
    }
    return bundles;
}

bool ShopWeight::IsFullFor(const Counts& wanted) {
    float heaviest = 0;
    for (const auto& [productId, count] : wanted) {
        InstanceShopItem product(DataManager::Get<LoaderShopItemData>().GetShopItemData(productId));
        // This is the weight of a single item, not of a bundle. Reaching the limit exactly does
        // not yet count as full.
        heaviest = std::max(heaviest, CellOf(product.itemData(), &ItemData::ItemWeight));
    }
    return InventoryManager::Instance().InventoryFillRate(heaviest) > Limit();
}

}
