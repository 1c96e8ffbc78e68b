// What the player's character wears, and the locks and deletion of single items.

#include "client/combat/StatUtil.h"
#include "client/core/item/EnchantUtil.h"
#include "client/core/text/Localization.h"
#include "client/data/VantaCommon.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

eEquipSlotType SlotOf(const InstanceItem& item) {
    return CellOf(item.itemData(), &ItemData::EquipSlotType);
}

// ChooseSide takes a group of 0 as no group at all, so two items with 0 never count as alike.
int32_t UseGroupOf(const InstanceItem& item) {
    return CellOf(item.itemData(), &ItemData::UseGroup);
}

// "+7 Dawnbringer: ..."
void TellOfItem(const InstanceItem& item, std::string_view text) {
    eItemRank rank = CellOf(item.itemData(), &ItemData::ItemRank);
    UIManager::Instance().ShowSystemMessage(
        Format("{0}: {1}", UIUtil::GetColoredName(rank, item.GetNameWithLevel()), text));
}

// Writes the level of the reply into the item, so that the name shows it: a copy at +6 with a
// reply of 7 is told as +7. Callers must therefore hand in a copy and not the item of the bag.
// Without a text the plain result message is shown, and without an item the text stands alone.
void TellOfEnchanting(const SC_EnchantItem& reply, const InventoryManager::ItemPtr& item) {
    std::string text = EnchantUtil::ToOutcomeText(reply);
    if (text.empty()) return UIManager::Instance().ShowPacketResultMessage(reply.result);
    if (!item) return UIManager::Instance().ShowSystemMessage(text);
    item->enchantLevel = reply.enchantLevel;
    TellOfItem(*item, text);
}

// For an attempt whose reply is lost, which the server may not have made.
void TellOfEnchantingByBag(const InstanceItem& former, int scroll, int64_t formerScrolls) {
    // Works out the outcome by comparing the bag with the copy and the scroll count taken at the
    // request. Say it was +6 with 5 scrolls: no item now means destroyed, +7 means success, +6
    // with 4 scrolls means no change, and +6 with 5 scrolls means that there is nothing to tell.
    const InventoryManager& bag = InventoryManager::Instance();
    InventoryManager::ItemPtr item = bag.GetItem(former.serial);
    SC_EnchantItem reply{.enchantLevel = former.enchantLevel, .materialItemId = scroll};
    if (!item) {
        reply.result = Result::DestoryItemByEnchant;
    } else if (item->enchantLevel != former.enchantLevel) {
        // The level is compared before the scrolls, since a success may have used up a scroll as
        // well and would otherwise be told as no change.
        reply.result = Result::Success;
        reply.enchantLevel = item->enchantLevel;
    } else if (bag.GetItemStackCount(scroll) < formerScrolls) {
        reply.result = Result::NoChangeItemByEnchant;
    } else {
        return;
    }
    TellOfEnchanting(reply, std::make_shared<InstanceItem>(former));
}

void TellOfOptions(Result result, const InventoryManager::ItemPtr& item) {
    if (result != Result::Success || !item) return UIManager::Instance().ShowPacketResultMessage(result);
    std::vector<std::string> options;
    for (const EnchantUtil::OptionLine& line : EnchantUtil::GetItemAllAttachOptionsProperty(item->optionStatList)) {
        options.push_back(line.text);
    }
    TellOfItem(*item, Join(options, ", "));
}

}

void InventoryManager::SetEquipSet(eEquipSetType set) {
    // A value outside the enum leaves the current set as it is.
    if (Contains(EnumValues<eEquipSetType>(), set)) _equipSet = set;
}

void InventoryManager::ReqEquipSwitching(eEquipSetType set) {
    // Remembered because _equipSet stays as it is until the reply comes. ReqEquipItem aims at this
    // set while the reply is awaited.
    _askedSet = set;
    _setReply = NetworkManager::Instance().Send(CS_EquipSwitching{set});
}

// Puts the item on, or takes it off if it is worn. Only the request goes out here: the records
// change in Process_SC_EquipItem, when the server has agreed. The item must not be null.
void InventoryManager::ReqEquipItem(const ItemPtr& item) {
    if (ZonePlayer* player = ZonePlayer::Existing(); player && player->HasAbnormalFlag(eBuffConfig::EquipItemChange)) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Abnormal_Disable");
    }
    // With a switch under way the request is meant for the set that was asked for, not for the one
    // still shown.
    CS_EquipItem request{.serial = item->serial, .setType = _setReply.IsAwaited() ? _askedSet : _equipSet};
    if (item->IsEquipedItem()) {
        // The set that is on its way may not have it.
        if (item->WornAt(request.setType) == 0) return;
        request.equipAction = eEquipActionType::Unequip;
    } else {
        std::optional<eEquipSlotLR> side = ChooseSide(*item, request.setType);
        if (!side) return UIManager::Instance().ShowSystemMessageLocalized("UI_Item_Equip_Impossible_Desc");
        request.slotLR = *side;
    }
    bool isArmor = SlotOf(*item) == eEquipSlotType::Armor;
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Armor changes go one at a time: a further one is dropped without a message while the last
    // reply is awaited or the character is still changing.
    if (isArmor && (_armorReply.IsAwaited() || (pc && pc->isEquipItemChange))) return;
    AwaitedReply reply = NetworkManager::Instance().Send(request);
    if (isArmor) _armorReply = reply;
    bool isPutOn = request.equipAction == eEquipActionType::Equip;
    // The bag does not show this item as worn until the reply comes. ChooseSide reads it from
    // here, so that a second quick request does not pick the same side. Taking off, or an item
    // without sides, leaves the entry untouched.
    if (isPutOn && VantaCommon::IsEquipItemLR(SlotOf(*item))) _onItsWay = {item, request.slotLR, reply};
}

// Picks the side for an item of a slot that has two, and returns nullopt if it can't be worn. Say
// the left holds group 3 and the right is empty: a new item of group 4 goes right, one of group 3
// replaces the left. With group 3 on the right, another of group 3 is refused. If both sides are
// taken by other groups, the left is replaced.
std::optional<eEquipSlotLR> InventoryManager::ChooseSide(const InstanceItem& item, eEquipSetType set) const {
    using enum eEquipSlotLR;
    eEquipSlotType slot = SlotOf(item);
    if (!VantaCommon::IsEquipItemLR(slot)) return LeftOrNone;
    ItemPtr left, right;
    auto wear = [&](const ItemPtr& other, eEquipSlotLR side) { (side == Right ? right : left) = other; };
    auto isWorn = [set, slot](const InstanceItem& other) { return other.EquipSlotType(set) == slot; };
    for (const ItemPtr& other : GetItems(isWorn)) wear(other, other->EquipSlotLR(set));
    // What has been asked for counts as worn already, in place of what the bag still has on that
    // side.
    if (_onItsWay.reply.IsAwaited() && SlotOf(*_onItsWay.item) == slot) {
        // Asking again for the same item repeats its side. Compared with itself it would look like
        // a second one of its group.
        if (_onItsWay.item->serial == item.serial) return _onItsWay.side;
        wear(_onItsWay.item, _onItsWay.side);
    }
    auto isAlike = [group = UseGroupOf(item)](const ItemPtr& other) {
        return other && group != 0 && UseGroupOf(*other) == group;
    };
    if (isAlike(right)) return std::nullopt;
    // Two of a group are never worn: the new one takes the place of the other.
    return left && !right && !isAlike(left) ? Right : LeftOrNone;
}

// Applies the server's answer: first the items it removed come off, then the packet's own item is
// put on or taken off. Stats are announced once, after all of it.
void InventoryManager::Process_SC_EquipItem(const SC_EquipItem& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    ItemPtr item = GetItem(packet.serial);

    for (int64_t serial : {packet.removedMainSerial, packet.removedSubSerial}) {
        ItemPtr removed = GetItem(serial);
        // A serial that the bag doesn't know, as when nothing was removed from that side, is
        // passed over.
        if (!removed) continue;
        // What the new item replaces in its own slot is not seen to go.
        bool applyModel = !item || SlotOf(*removed) != SlotOf(*item);
        // The side plays no part in taking off, as UpdateItemEquip finds the slot in the item's
        // own record.
        UpdateItemEquip(serial, eEquipSlotLR::LeftOrNone, eEquipActionType::Unequip, applyModel);
        ShowEquipSystemMessage(eEquipActionType::Unequip, serial);
    }
    UpdateItemEquip(packet.serial, packet.slotLR, packet.equipAction, true);
    NotifyStats();
    ShowEquipSystemMessage(packet.equipAction, packet.serial);
    if (item) OnEquipReply(item);
}

// Brings the item's record, the character and the UI in line for the current set. The item is
// first taken from the slot it has, which also covers a move from one side to the other, and then
// put on if that is the action. Without a character in the zone just the records and the UI
// change.
void InventoryManager::UpdateItemEquip(int64_t serial, eEquipSlotLR side, eEquipActionType action, bool applyModel) {
    ItemPtr item = GetItem(serial);
    if (!item) return UpdateUI({});
    Items changed = {item};
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Slots are numbered by type plus side: a type of 5 with a side of 1 would be slot 6.
    int wanted = static_cast<int>(SlotOf(*item)) + static_cast<int>(side);
    // Both the record and the character's equipment must agree. If just the record has it, the
    // item is put on again, so that the character catches up.
    bool isWorn = pc && item->WornAt(_equipSet) == wanted && ZonePlayer::Instance().Equipment().At(wanted) == item;
    if (action == eEquipActionType::Equip && isWorn) return UpdateUI(changed);
    // The slot has to be read before SetEquip clears it, as the character needs the old number.
    if (int slot = item->WornAt(_equipSet); slot != 0) {
        item->SetEquip(eEquipSlotType::None, eEquipSlotLR::LeftOrNone);
        if (pc) pc->EquipItem(slot, item, item, eEquipActionType::Unequip, applyModel);
    }
    if (action == eEquipActionType::Equip && item->IsEquipTypeItem()) {
        // Former wearers lose the slot in their records only. The character swaps them out itself,
        // being given what it holds there in the call below. They join the changed items so that
        // the UI redraws them too.
        for (const ItemPtr& former : GetEquipedItem(SlotOf(*item), side)) {
            former->SetEquip(eEquipSlotType::None, eEquipSlotLR::LeftOrNone);
            changed.push_back(former);
        }
        item->SetEquip(SlotOf(*item), side);
        int slot = item->WornAt(_equipSet);
        if (pc) pc->EquipItem(slot, item, ZonePlayer::Instance().Equipment().At(slot), action, applyModel);
        if (int32_t skill = item->itemData()->ItemSkill) {
            RedDotManager::Instance().AddItemSkill(skill);
            RedDotManager::RefreshMenuUI(eRedDotFlag::Skill);
        }
    }
    if (pc) pc->CheckReLoadActionData(true);
    UpdateUI(changed);
}

void InventoryManager::NotifyStats() {
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) StatUtil::NotifyChanges(pc->CharacterStatus);
}

void InventoryManager::ShowEquipSystemMessage(eEquipActionType action, int64_t serial) const {
    ItemPtr item = GetItem(serial);
    if (!item) return;
    std::string_view key =
        action == eEquipActionType::Unequip ? "SystemMessage_ItemDesorption" : "SystemMessage_ItemEquip";
    UIManager::Instance().ShowSystemMessage(Localization::Format(key, item->GetNameLocalized()));
}

void InventoryManager::Process_SC_EquipSwitching(const SC_EquipSwitching& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    // Comes first, because UpdateItemEquip and WearAsRecorded look up worn slots by _equipSet.
    SetEquipSet(packet.setType);
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) {
        ZonePlayer::Instance().Equipment().EquipAllItems(*pc, GetAllEquipedItem(false), true);
    }
    UpdateUI(GetAllEquipedItem(true));
}

void InventoryManager::ReqEnchantItem(const CS_EnchantItem& request, std::function<void()> onTimeOut, float timeOut) {
    enchantReply = NetworkManager::Instance().SendPacketWithTimeoutDelegate(request, std::move(onTimeOut), timeOut);
    ItemPtr item = GetItem(request.sourceItemSerial);
    auto scroll = static_cast<int>(request.materialItemId);
    if (!item || !enchantReply.IsAwaited()) return;
    // Holds a copy of the item and the scroll count as they were at the request, since the bag's
    // own item changes later. It is the fallback for a lost reply, and Process_SC_EnchantItem
    // drops it when the reply does come.
    _tellEnchanting = [former = *item, scroll, scrolls = GetItemStackCount(scroll)] {
        TellOfEnchantingByBag(former, scroll, scrolls);
    };
}

void InventoryManager::ReqAttachOption(const CS_ItemOptionAttach& request, std::function<void()> onTimeOut,
                                       float timeOut) {
    optionReply = NetworkManager::Instance().SendPacketWithTimeoutDelegate(request, std::move(onTimeOut), timeOut);
    ItemPtr item = GetItem(request.itemSerial);
    if (!item || !optionReply.IsAwaited()) return;
    // Tells of a lost reply by the options alone: if the list is the same as at the request, or
    // the item is gone, nothing is said. The closure holds this, so it must not outlive the
    // manager.
    _tellAttaching = [this, former = *item] {
        ItemPtr now = GetItem(former.serial);
        if (now && now->optionStatList != former.optionStatList) TellOfOptions(Result::Success, now);
    };
}

void InventoryManager::Process_SC_EnchantItem(const SC_EnchantItem& packet) {
    _tellEnchanting = nullptr;
    ItemPtr item = GetItem(packet.sourceItemSerial);
    // Copied before the level is written below. The message needs a copy it may alter, and the
    // character needs the old state beside the new one.
    auto former = item ? std::make_shared<InstanceItem>(*item) : nullptr;
    // It waits for a reply, whatever has become of the item.
    OnEnchantReply(packet, HiddenOutcome([packet, former] { TellOfEnchanting(packet, former); }));
    // After an internal error the bag is left as it is. Past this line former is set, since it is
    // null only without an item.
    if (!item || packet.result == Result::InternalError) return;
    if (packet.result == Result::Success) item->enchantLevel = packet.enchantLevel;
    UpdateUI({item});
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // The character is updated only if the level really differs, and below only if the item is
    // worn.
    bool hasChanged = packet.result == Result::Success && item->enchantLevel != former->enchantLevel;
    if (pc && hasChanged && item->IsEquipedItem()) pc->UpdateEquipItem(former, item);
}

void InventoryManager::Process_SC_ItemOptionAttach(const SC_ItemOptionAttach& packet) {
    _tellAttaching = nullptr;
    ItemPtr item = GetItem(packet.itemSerial);
    // No option is written to the item here. TellOfOptions reads the list that the item holds when
    // it runs, as the pointer is shared and not copied.
    OnOptionReply(packet.result, item, HiddenOutcome([result = packet.result, item] { TellOfOptions(result, item); }));
    if (item && packet.result != Result::InternalError) UpdateUI({item});
}

// Just asks. The flag of the item changes in Process_SC_ItemLock, so a refusal leaves it as it
// was.
void InventoryManager::ItemLock(const ItemPtr& item, bool isLock) {
    if (!item) return;
    NetworkManager::Instance().Send(CS_ItemLock{item->serial, isLock ? eItemLockType::Lock : eItemLockType::Unlock});
}

void InventoryManager::Process_SC_ItemLock(const SC_ItemLock& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    ItemPtr item = GetItem(packet.serial);
    if (!item) return;
    item->isLocked = packet.isLocked;
    UpdateUI({item});
}

void InventoryManager::ItemDelete(const ItemPtr& item, int64_t count) {
    // The item stays in the bag for now. UpdateNotified lowers its count or DeleteNotified removes
    // it when the notice arrives.
    if (item) NetworkManager::Instance().Send(CS_ItemDelete{item->serial, count});
}

// What is gone is told by a notice of goods.
void InventoryManager::Process_SC_ItemDelete(const SC_ItemDelete& packet) {
    UIManager::Instance().ShowPacketResultMessage(packet.result);
}

}
