/*
 * Keeps count of what has been bought of a product in its present cycle. A product's limit decides
 * whether the character's or the household's record is used, and Current says what of that record
 * still counts. Add tests the limit before it stores anything, so a refusal leaves the count as it
 * was.
 */
#include "demo/server/Purchases.h"

#include "client/data/VantaCommon.h"
#include "demo/server/Requests.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// Both tables number the cycles alike.
eUpdateCycle CycleOf(const ShopItemData& product) {
    return static_cast<eUpdateCycle>(product.ResetRechargeType);
}

}

Purchases::Records& Purchases::HeldFor(const ShopItemData& product) const {
    return product.BelongType == eBelongType::Character ? _character.shopPurchases : _household.shopPurchases;
}

Purchases::Records& Purchases::HeldFor(const BMStoreData& product) const {
    return product.LimitUnit == eLimitUnit::CharacterLimit ? _character.storePurchases : _household.storePurchases;
}

// Gives a copy, so asking for a count changes nothing, and an old record is replaced when Add
// stores. At the very moment of the reset the count is already 0 again.
PurchaseRecord Purchases::Current(const Records& held, int32_t id, eUpdateCycle cycle) const {
    const PurchaseRecord* record = held.Find(id);
    bool isOver = !record || _world.now >= VantaCommon::GetPurchaseResetTime(record->begun, cycle);
    return isOver ? PurchaseRecord{.begun = _world.now} : *record;
}

ShopPacket Purchases::CountOf(const ShopItemData& product) const {
    PurchaseRecord record = Current(HeldFor(product), product.Id, CycleOf(product));
    return {product.Id, record.count, record.begun};
}

void Purchases::Add(const ShopItemData& product, int32_t count) {
    if (product.LimitedAbleCount < 1) return;
    Records& held = HeldFor(product);
    PurchaseRecord record = Current(held, product.Id, CycleOf(product));
    // The difference cannot overflow as a sum could. With a limit of 5 and 3 already bought, 2
    // more pass and 3 are refused.
    if (count > product.LimitedAbleCount - record.count) throw Refusal(Result::CannotBuyShopItemOverCount);
    record.count += count;
    held.Set(product.Id, record);
}

BMPacket Purchases::CountOf(const BMStoreData& product) const {
    PurchaseRecord record = Current(HeldFor(product), product.ID, product.UpdateCycle);
    return {product.ID, record.count, record.begun};
}

BMPacket Purchases::Add(const BMStoreData& product, int32_t count) {
    Records& held = HeldFor(product);
    PurchaseRecord record = Current(held, product.ID, product.UpdateCycle);
    // A limit of 0 or less means none, but unlike a shop's product this one is counted all the
    // same.
    if (product.SalesLimit > 0 && count > product.SalesLimit - record.count) throw Refusal(Result::OverBMSalesLimit);
    // Of what is not limited, the count stops at the largest number.
    record.count = static_cast<int32_t>(std::min<int64_t>(int64_t{record.count} + count, INT32_MAX));
    held.Set(product.ID, record);
    return {product.ID, record.count, record.begun};
}

}
