// Broken items: a letter tells what would restore one, and with luck that does.

#include <algorithm>
#include <cstdint>

#include "client/data/VantaConst.h"
#include "client/data/loaders/item/LoaderItemRenewedData.h"
#include "client/protocol/ItemGrowth.h"
#include "demo/server/Announcements.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// Handles broken items in two steps. Appraise spends gold and a letter to draw the set of
// materials that an item will need, and notes it in the item's renewedId. Restore reads that id,
// spends the price and those materials, and draws whether a whole item replaces the broken one. An
// item has to be appraised first, since a renewedId of 0 is refused.
constexpr int32_t RestoredMessage = 2132;

// Both steps start here, so a locked item or one without a row is refused before anything is
// charged.
const ItemRenewedData& CheckBroken(const ItemPacket& item) {
    if (item.isLocked) throw Refusal(Result::CannotRenewedByItemLock);
    Row<ItemRenewedData> row = Tables::Get<LoaderItemRenewedData>().GetItemRenewedData(item.itemId);
    if (!row) throw Refusal(Result::NoRenewedItemData);
    return *row;
}

void Appraise(Player& player, const CS_ItemAppraisal& request) {
    const auto& tables = Tables::Get<LoaderItemRenewedData>();
    Goods goods(player);
    const ItemRenewedData& row = CheckBroken(goods.Find(request.itemSerial));
    goods.Charge(eItemType::Gold, tables.GetIdentifyNeedGold(row.IdentifyMaterialGroupId));
    // Stops at the first letter that can be taken, so one appraisal uses up a single letter even
    // if the player has several kinds.
    bool hasLetter = std::ranges::any_of(tables.GetIdentifyMaterialList(row.IdentifyMaterialGroupId),
                                         [&goods](int letter) { return goods.TakeAny(letter, 1); });
    if (!hasLetter) throw Refusal(Result::NotFoundRenewedIdentifyItem);

    // Shifts the draw to start at 1 instead of 0, as DrawRow gets it.
    int drawn = player.world.dice.Below(VantaConst::MAX_RANDOM_BASE_RATE) + 1;
    Row<RenewedMaterialGroupData> set = DrawRow(tables.GetMaterialGroupRate(row.RenewedMaterialItemGroupId),
                                                &RenewedMaterialGroupData::RenewedMaterialItemRate, drawn);
    if (!set) throw Refusal(Result::NoRenewedItemData);
    // Looked up again, since the bag has changed since the first check: a letter has left it.
    ItemPacket& item = goods.Find(request.itemSerial);
    item.renewedId = set->Id;
    goods.TellChange(item);
    player.Send(SC_ItemAppraisal{Result::Success, item.serial, set->Id});
}

// The client shows the result before the bag changes, so the notice of the goods follows the reply. The announcement
// precedes it: the client keeps its own player's until then. One draw decides: `dice.Preset({0})` is a success, and
// {0.9999} a failure, which costs the price and the materials.
void Restore(Player& player, const CS_ItemRenewed& request) {
    const auto& tables = Tables::Get<LoaderItemRenewedData>();
    Goods goods(player);
    // A copy, because the enchant level and the renewedId are still needed after materials and the
    // item itself have been taken.
    const ItemPacket broken = goods.Find(request.itemSerial);
    const ItemRenewedData& row = CheckBroken(broken);
    if (broken.renewedId == 0) throw Refusal(Result::CannotRenewedByNotAppraisal);
    Row<RenewedRateData> cost = tables.GetRenewedRateData(row.RenewedRateGroupId, broken.enchantLevel);
    if (!cost) throw Refusal(Result::NoRenewedItemData);
    goods.Charge(eItemType::Gold, cost->RenewedNeedGold);
    goods.Charge(eItemType::Dia, cost->RenewedNeedDia);
    for (const MaterialItemInfo& material : tables.GetNeedsMaterialData(broken.renewedId)) {
        if (!goods.TakeAny(material.itemId, material.itemCount)) throw Refusal(Result::NotFoundRenewedMaterialItem);
    }

    // The draw starts at 0, so a rate of 300 wins with 0 to 299, and a rate of 0 never wins.
    bool isRenewed = player.world.dice.Below(VantaConst::MAX_RANDOM_BASE_RATE) < cost->RenewedRate;
    if (isRenewed) {
        // Only the enchant level is carried over. The renewedId and the other fields start from
        // their defaults.
        ItemPacket whole{.itemId = row.RenewedItemId, .count = 1, .enchantLevel = broken.enchantLevel};
        goods.Take(goods.Find(request.itemSerial), 1);
        goods.Give(whole);
        if (cost->RenewedSystemMessage) Announce(player, RestoredMessage, whole);
    }
    player.Send(SC_ItemRenewed{Result::Success, isRenewed});
}

const Requests renewedRequests = {
    {Stage::Zone, Appraise, RefusedBy<SC_ItemAppraisal>()},
    {Stage::Zone, Restore, RefusedBy<SC_ItemRenewed>()},
};

}
}
