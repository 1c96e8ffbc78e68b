// The bag: what is worn, drunk, opened, locked and thrown away.

#include "client/protocol/Inventory.h"

#include <array>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "demo/server/Buffs.h"
#include "demo/server/Deeds.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/ItemUse.h"
#include "demo/server/MyInfo.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Tutorial.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

SC_InventoryItem TellBag(Player& player, const CS_InventoryItem&) {
    auto [items, overSlotItems] = BagOf(player);
    return {Result::Success, std::move(items), std::move(overSlotItems), player.Hero().equipSet};
}

// A currency is listed even if its amount is 0, so the list has the same entries in the same order
// for every player. The amounts are stamped with the time of the world.
SC_CurrencyInfo TellCurrencies(Player& player, const CS_CurrencyInfo&) {
    SC_CurrencyInfo reply{Result::Success};
    for (eItemType type : {eItemType::Gold, eItemType::Dia, eItemType::Mileage, eItemType::RestoreExpPoint,
                           eItemType::GuildLeavePenaltyRemoveCount}) {
        reply.currencyList.push_back({static_cast<int32_t>(type), Goods(player).Amount(type), player.world.now});
    }
    return reply;
}

// A failed arrangement is told in the reply and not thrown.
SC_InventorySlotIndex Arrange(Player& player, const CS_InventorySlotIndex& request) {
    return {Goods(player).Arrange(request.changedSlotIndexDic) ? Result::Success : Result::InvalidAmount};
}

// Puts an item on or takes it off, in the set that the hero wears now. The checks differ for the
// two actions, but both need the item to be found by its serial and the hero to be free to change
// gear.
SC_EquipItem Equip(Player& player, const CS_EquipItem& request) {
    CharacterRecord& hero = player.Hero();
    ItemPacket& item = Goods(player).Find(request.serial);
    // Gear of the other set can't be changed from here. The client has to change over with
    // SwitchSet first.
    if (request.setType != hero.equipSet) throw Refusal(Result::NotFoundEquipSet);
    if (IsKeptFrom(player.Body(), eBuffConfig::EquipItemChange)) throw Refusal(Result::CannotUseItemByUncontrolled);
    SC_EquipItem reply{Result::Success, request.serial, request.slotLR, request.equipAction, request.setType};
    if (request.equipAction == eEquipActionType::Unequip) {
        // The slot is asked for in the current set, so an item that is worn in the other set alone
        // counts as not equipped.
        if (item.EquipSlotType(hero.equipSet) == eEquipSlotType::None) throw Refusal(Result::NotEquippedItem);
        TakeOff(hero, item);
        return reply;
    }
    // Tested before PutOn, so an unknown action changes nothing.
    if (request.equipAction != eEquipActionType::Equip) throw Refusal(Result::UnknownEquipAction);
    int64_t removed = PutOn(hero, item, request.slotLR);
    bool isWeapon = RowOf(item).EquipSlotType == eEquipSlotType::MainWeapon;
    (isWeapon ? reply.removedSubSerial : reply.removedMainSerial) = removed;
    // Taking off has returned above, so it doesn't count as a deed.
    Deeds(player).Wear(item.itemId);
    return reply;
}

SC_EquipSwitching SwitchSet(Player& player, const CS_EquipSwitching& request) {
    CharacterRecord& hero = player.Hero();
    // Both failures send back the set that is still worn, so the client learns what holds.
    if (!Contains(std::array{eEquipSetType::Set_1, eEquipSetType::Set_2}, request.setType)) {
        return {Result::NotFoundEquipSet, hero.equipSet};
    }
    if (request.setType == hero.equipSet) return {Result::SameEquipSetType, hero.equipSet};
    ChooseSet(hero, request.setType);
    return {Result::Success, request.setType};
}

// One row gives both sides of the bargain: Value1 of the price is the cost in Dia, Value2 the
// number of slots that are added, whichever way is paid.
SC_InventorExpand Expand(Player& player, const CS_InventorExpand& request) {
    const auto& constants = Tables::Get<LoaderConstantConfig>();
    const ConstantConfig& price = constants.Expect("InventorySlotExpandPrice");
    Goods goods(player);
    // With a limit of 100, a bag of 100 slots is refused here, before anything is paid.
    if (goods.SlotCount() >= constants.Expect("InventorySlotCount").Value2) {
        throw Refusal(Result::MaxExpandInventory);
    }
    switch (request.expandCurrencyType) {
        case eInventoryExpandCurrencyType::Dia:
            if (!goods.Pay(eItemType::Dia, price.Value1)) throw Refusal(Result::NotEnoughCashForInvenExpand);
            break;
        case eInventoryExpandCurrencyType::Item:
            if (!goods.TakeAny(constants.Expect("InventorySlotExpandItem").Value1, 1)) {
                throw Refusal(Result::NotEnoughItemForInvenExpand);
            }
            break;
        default:
            throw Refusal(Result::UnknownExpandCurrencyType);
    }
    // Reached only when one of the two payments has gone through, as the other paths throw.
    goods.AddSlots(price.Value2);
    return {Result::Success, goods.SlotCount()};
}

SC_ItemLock Lock(Player& player, const CS_ItemLock& request) {
    ItemPacket& item = Goods(player).Find(request.serial);
    // This holds for unlocking as well as for locking.
    if (!RowOf(item).Lock) throw Refusal(Result::CannotDoItByItemLock);
    // Whatever type isn't Lock unlocks.
    item.isLocked = request.type == eItemLockType::Lock;
    return {Result::Success, request.serial, item.isLocked};
}

SC_ItemDelete Delete(Player& player, const CS_ItemDelete& request) {
    Goods goods(player);
    ItemPacket& item = goods.Find(request.serial);
    if (item.isLocked) throw Refusal(Result::CannotDoItByItemLock);
    if (IsWorn(item)) throw Refusal(Result::CannotRemoveEquipedItem);
    // During the tutorial it may be what the next step needs.
    if (!RowOf(item).Remove || !Tutorial(player).IsOver()) throw Refusal(Result::CannotRemoveItemType);
    // The reply is built from the request, since the item may be gone once it has been taken.
    goods.Take(item, request.count);
    return {Result::Success, request.serial, request.count};
}

const Requests inventoryRequests = {
    {Stage::Zone, TellBag}, {Stage::Zone, TellCurrencies}, {Stage::Zone, Arrange},
    {Stage::Zone, Equip},   {Stage::Zone, SwitchSet},      {Stage::Zone, UseItem, RefusedBy<SC_UseItem>()},
    {Stage::Zone, Expand},  {Stage::Zone, Lock},           {Stage::Zone, Delete},
};

}
}
