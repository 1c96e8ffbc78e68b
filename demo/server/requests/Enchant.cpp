// What makes equipment better: scrolls raise its level, runes give it options.

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <optional>
#include <utility>
#include <vector>

#include "client/data/VantaCommon.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/item/LoaderItemAttachOption.h"
#include "client/data/loaders/item/LoaderItemAttachOptionGroup.h"
#include "client/data/loaders/item/LoaderItemAttachOptionStat.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/protocol/ItemGrowth.h"
#include "demo/server/Announcements.h"
#include "demo/server/Deeds.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

using Scroll = VantaCommon::eScrollEnchantType;

constexpr int32_t ForgedMessage = 2131;

void CheckEquipment(const ItemPacket& item, const ItemData& row) {
    if (item.isLocked) throw Refusal(Result::CannotDoItByItemLock);
    if (IsBroken(row)) throw Refusal(Result::BrokenItemCanNotEnchant);
    if (row.EnchantGroup == 0) throw Refusal(Result::NoItemEnchantData);
}

Scroll CheckScroll(int32_t itemId, const ItemData& equipment) {
    eItemType type = CellOf(Tables::Get<LoaderItemData>().GetItemData(itemId), &ItemData::ItemType);
    Scroll scroll = VantaCommon::GetScrollEnchantType(type);
    if (scroll == Scroll::None) throw Refusal(Result::InvalidEnchantScrollItem);
    if (!VantaCommon::IsSuitableEnchantScroll(equipment, type)) throw Refusal(Result::NotMatchEnchantScroll);
    return scroll;
}

// The level that is paid for: the next one, the one below or, of a direct enchant, the wanted one as far as all levels
// up to it are safe.
int32_t TargetLevel(const CS_EnchantItem& request, int32_t group, int32_t level, Scroll scroll) {
    const auto& levels = Tables::Get<LoaderItemEnchantData>();
    if (request.isDirectEnchant && scroll != Scroll::NormalEnchant)
        throw Refusal(Result::OnlyNormalScrollInDirectEnchant);
    if (scroll == Scroll::DoomedEnchant) {
        if (level == 0) throw Refusal(Result::InvaildEnchantValue);
        return level - 1;
    }
    if (!levels.GetItemEnchantData(group, level + 1)) throw Refusal(Result::CanNotMoreItemEnchant);
    if (!request.isDirectEnchant) return level + 1;
    int32_t target = level;
    while (target < request.directEnchantLevel &&
           CellOf(levels.GetItemEnchantData(group, target + 1), &ItemEnchantData::SafetyEnchant)) {
        ++target;
    }
    if (target == level) throw Refusal(Result::CannotDirectEnchant);
    return target;
}

bool Happens(Random& dice, double rate) {
    return dice.Below(VantaConst::MAX_RANDOM_BASE_RATE) < rate;
}

int32_t DrawRise(Random& dice, const ItemEnchantData& next) {
    const auto& levels = Tables::Get<LoaderItemEnchantData>();
    std::vector<int> rates = levels.GetBlessEnchantRateList(next.EnchantGroupId, next.Level);
    int drawn = dice.Below(VantaConst::MAX_RANDOM_BASE_RATE);
    int32_t rise = 1;
    for (size_t i = 0; i < rates.size() && drawn >= rates[i]; ++i) {
        drawn -= rates[i];
        ++rise;
    }
    int32_t most = levels.GetItemEnchantMaxLevel(next.EnchantGroupId) - next.Level + 1;
    return std::min({rise, most, std::max(1, static_cast<int32_t>(rates.size()))});
}

// By how many levels an item rises on its way to the next one, or nothing if it breaks. With `dice.Preset`
//
//     {0}             it succeeds; a blessed scroll also draws the rise: {0, 0} is one level, {0, 0.9999} the most
//     {0.9999}        it fails, and stays whole only on a safe level or with an artisan's scroll
//     {0.9999, 0}     the failure of a blessed scroll that changes nothing; with {0.9999, 0.9999} the item breaks
std::optional<int32_t> Attempt(Random& dice, const ItemEnchantData& next, Scroll scroll) {
    if (Happens(dice, next.SuccessRate)) return scroll == Scroll::BlessEnchant ? DrawRise(dice, next) : 1;
    bool isKept = next.SafetyEnchant || scroll == Scroll::ArtisanEnchant ||
                  (scroll == Scroll::BlessEnchant && Happens(dice, next.BlessKeepRate));
    return isKept ? std::optional(0) : std::nullopt;
}

// What is left of it stays with the player, even if the bag is full.
void Break(Goods& goods, ItemPacket& item, const ItemEnchantData& next, SC_EnchantItem& reply) {
    reply.result = Result::DestoryItemByEnchant;
    reply.brokenItemId = RowOf(item).BrokenItem;
    auto left = Tables::Get<LoaderItemEnchantData>().GetFailItemList(next.FailedItemGroupId);
    if (left) reply.failedItemList = *left;
    goods.Take(item, 1);
    for (const ItemIdCount& part : reply.failedItemList) goods.Give(part.itemId, part.count);
    if (reply.brokenItemId != 0) {
        goods.Give({.itemId = reply.brokenItemId, .count = 1, .enchantLevel = reply.enchantLevel});
    }
}

// The client shows the result before the bag changes, so the notice of the goods follows the reply.
void Enchant(Player& player, const CS_EnchantItem& request) {
    const auto& levels = Tables::Get<LoaderItemEnchantData>();
    Goods goods(player);
    const ItemPacket& source = goods.Find(request.sourceItemSerial);
    const ItemData& row = RowOf(source);
    int32_t level = source.enchantLevel;
    CheckEquipment(source, row);
    Scroll scroll = CheckScroll(request.materialItemId, row);
    int32_t target = TargetLevel(request, row.EnchantGroup, level, scroll);
    int64_t price = levels.GetTotalEnchantNeedGold(row.EnchantGroup, level, target);
    goods.Charge(eItemType::Gold, price);
    int32_t scrolls = std::abs(target - level);
    if (!goods.TakeAny(request.materialItemId, scrolls)) throw Refusal(Result::NotFoundEnchantMaterialItem);

    std::optional<int32_t> rise = target - level;
    Row<ItemEnchantData> next = levels.GetItemEnchantData(row.EnchantGroup, level + 1);
    bool isCertain = scroll == Scroll::DoomedEnchant || request.isDirectEnchant;
    if (!isCertain) rise = Attempt(player.world.dice, *next, scroll);

    ItemPacket& item = goods.Find(request.sourceItemSerial);
    item.enchantLevel += rise.value_or(0);
    SC_EnchantItem reply{.result = rise == 0 ? Result::NoChangeItemByEnchant : Result::Success,
                         .sourceItemSerial = request.sourceItemSerial,
                         .enchantLevel = item.enchantLevel,
                         .materialItemId = request.materialItemId};
    player.place.forged.reset();
    if (!rise) {
        Break(goods, item, *next, reply);
    } else if (*rise != 0) {
        goods.TellLevel(item);
        Row<ItemEnchantData> reached = levels.GetItemEnchantData(row.EnchantGroup, item.enchantLevel);
        if (*rise > 0 && CellOf(reached, &ItemEnchantData::SystemMessage)) player.place.forged = item;
    }
    player.Send(reply);
    if (scroll != Scroll::DoomedEnchant) Deeds(player).Enchant(rise > 0);
}

// The client has shown the success to its player, who is now admired by all.
void ConfirmEnchant(Player& player, const CS_ConfirmEnchantItem&) {
    if (auto item = std::exchange(player.place.forged, std::nullopt)) Announce(player, ForgedMessage, *item);
}

int DrawOption(Random& dice, const ItemAttachOption& cost, int32_t step) {
    // Rows are drawn by a number from 1 on.
    auto draw = [&] { return dice.Below(VantaConst::MAX_RANDOM_BASE_RATE) + 1; };
    const auto& groups = Tables::Get<LoaderItemAttachOptionGroup>();
    int group = groups.GetOptionStatGroupId(cost.AttachOptionGroupID, step, draw());
    return Tables::Get<LoaderItemAttachOptionStat>().GetStatGroupId(group, cost.AttachOptionMaterialType, draw());
}

// Each slot draws twice: the stat, then its value.
SC_ItemOptionAttach AttachOptions(Player& player, const CS_ItemOptionAttach& request) {
    Goods goods(player);
    const ItemPacket& source = goods.Find(request.itemSerial);
    const ItemData& row = RowOf(source);
    if (source.isLocked) throw Refusal(Result::CannotDoItByItemLock);
    if (IsBroken(row) || row.AttachOptionSlot < 1) throw Refusal(Result::CannotAttachOptionItemType);
    eItemType material = CellOf(Tables::Get<LoaderItemData>().GetItemData(request.materialItemId), &ItemData::ItemType);
    Row<ItemAttachOption> cost = Tables::Get<LoaderItemAttachOption>().GetItemAttachOptionData(row.ItemType, material);
    if (!cost) throw Refusal(Result::InvalidAttachOptionMaterialType);
    goods.Charge(eItemType::Gold, cost->AttachOptionNeedGold);
    if (!goods.TakeAny(request.materialItemId, cost->AttachOptionMaterialCount)) {
        throw Refusal(Result::NotEnoughMaterialItemCount);
    }

    ItemPacket& item = goods.Find(request.itemSerial);
    item.optionStatList.clear();
    for (int32_t step = 1; step <= row.AttachOptionSlot; ++step) {
        item.optionStatList.push_back(DrawOption(player.world.dice, *cost, step));
    }
    goods.TellChange(item);
    return {Result::Success, request.itemSerial};
}

const Requests enchantRequests = {
    {Stage::Zone, Enchant, RefusedBy<SC_EnchantItem>()},
    {Stage::Zone, ConfirmEnchant},
    {Stage::Zone, AttachOptions},
};

}
}
