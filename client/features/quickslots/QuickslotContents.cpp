/*
 * Mirrors the server's quick slots on the client. Contents and automatic states are written from
 * the server's lists and replies, never at the moment the player asks for a change. Requests wait
 * in `_changes` as functions, which look up the slots when their turn comes, since earlier replies
 * may have moved things. A whole list ends in Renew and a single reply in OnReplied; that is how
 * listeners learn that At and Find give new answers.
 */
#include "client/features/quickslots/QuickslotContents.h"

#include <algorithm>
#include <utility>

#include "client/combat/SkillInfoManager.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/MyActor.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

// Automatic use is begun anew before the slots are filled, because both branches end in Renew,
// which calls its OnRenewed.
const TakeOver::Step takeSlots(TakeOver::Quickslots, [](const MyActorDetailInfoPacket& info, Arrival arrival) {
    QuickslotContents& slots = QuickslotContents::Instance();
    slots.AutoUse().StartUpdate();
    arrival.resumed ? slots.OnReconnected(info.quickSlotPacketList) : slots.SetQuickslot(info.quickSlotPacketList);
});

}

const QuickslotContents::Slot& QuickslotContents::At(int slotId) const {
    static const Slot none;
    return IsSlot(slotId) ? _slots[static_cast<size_t>(slotId)] : none;
}

// The lowest matching slot wins. The item serial is not compared, so another stack of the same
// item matches too.
int QuickslotContents::Find(eQuickSlotEntityType type, int32_t entityId) const {
    for (int id = 0; id < SlotCount; ++id) {
        const QuickInfos& content = At(id).content;
        if (content.entityType == type && content.entityId == entityId) return id;
    }
    return -1;
}

int QuickslotContents::Find(const QuickInfos& info) const {
    auto slot = std::ranges::find(_slots, info, &Slot::content);
    return slot == _slots.end() ? -1 : static_cast<int>(slot - _slots.begin());
}

void QuickslotContents::SetQuickslot(const std::vector<QuickSlotPacket>& slots) {
    // Waiting changes and a half-done exchange were meant for the former slots, so they go first.
    // The slots are emptied before Put, because Put leaves a slot as it was when it refuses a
    // packet.
    _changes.Clear();
    _exchange = {};
    _slots.fill({});
    for (const QuickSlotPacket& slot : slots) Put(slot);
    Renew();
}

void QuickslotContents::OnReconnected(const std::vector<QuickSlotPacket>& slots) {
    // Taken out before SetQuickslot, which clears `_exchange`. Say slot 3 held A and slot 7 held
    // B, and the connection broke once B was in 3: A is then found nowhere and is asked into 7
    // again.
    auto [moved, toId, reply] = std::exchange(_exchange, {});
    slots.empty() ? Renew() : SetQuickslot(slots);
    if (!moved.IsEmpty() && Find(moved) < 0) SendSetQuickslot(toId, moved, eQuickSlotActionType::Add);
}

void QuickslotContents::SetQuickslot(const SC_QuickSlotAction& reply) {
    if (reply.result == ePacketCommonResult::Success) Change(reply);
    // The reply to the first half of an exchange leaves the record in place, as the second is
    // still awaited. Change has run before Continue, so the next request in turn sees the new
    // slots.
    if (!_exchange.reply.IsAwaited()) _exchange = {};
    _changes.Continue();
    OnReplied();
}

AwaitedReply QuickslotContents::Send(int slotId, const QuickInfos& info, eQuickSlotActionType action) {
    return NetworkManager::Instance().Send(
        CS_QuickSlotAction{info.itemSerial, info.entityId, info.entityType, slotId, action});
}

AwaitedReply QuickslotContents::SendSetQuickslot(int slotId, const QuickInfos& info, eQuickSlotActionType action) {
    bool isAdded = action == eQuickSlotActionType::Add;
    // `info` and the present content are copied, because the function may run much later. An
    // `AwaitedReply` that was never sent ends the change without asking the server.
    return _changes.Add([=, this, replaced = At(slotId).content] {
        if (isAdded && At(slotId).content != replaced) return AwaitedReply();
        int place = isAdded ? slotId : Find(info);
        return IsSlot(place) ? Send(place, info, action) : AwaitedReply();
    });
}

void QuickslotContents::MoveQuickslot(int fromId, int toId) {
    _changes.Add([=, this, moved = At(fromId).content] {
        // What is moved was fixed at the call, but its place and what it replaces are looked up
        // now.
        int place = Find(moved);
        const QuickInfos& replaced = At(toId).content;
        if (!IsSlot(place) || place == toId) return AwaitedReply();
        // If one of them could not be put into the other slot, it would be lost.
        if (!CanQuickslot(moved) || !(replaced.IsEmpty() || CanQuickslot(replaced))) {
            UIManager::Instance().ShowSystemMessage(CannotBeInSlot);
            return AwaitedReply();
        }
        if (replaced.IsEmpty()) return Send(toId, moved, eQuickSlotActionType::Add);
        // The replaced content goes first, into the place of the moved one, which is then in no
        // slot until the second request succeeds. `_exchange` remembers it for that time, so that
        // OnReconnected can ask again.
        Send(place, replaced, eQuickSlotActionType::Add);
        AwaitedReply last = Send(toId, moved, eQuickSlotActionType::Add);
        if (last.IsSent()) _exchange = {moved, toId, last};
        return last;
    });
}

bool QuickslotContents::CanQuickslot(const QuickInfos& info) {
    if (info.entityType == eQuickSlotEntityType::Skill) {
        const SkillInfo* skill = SkillInfoManager::Instance().GetPlayerSkill(info.entityId);
        return skill && skill->CanQuickslot();
    }
    Row<ItemData> row = info.ItemRow();
    return !info.IsEmpty() && row && row->QuickSlotUse &&
           DataManager::Get<LoaderItemData>().IsEnableUse(info.entityId, GamePlayer::Get().CharacterClass());
}

AwaitedReply QuickslotContents::SetAutoOff(eQuickSlotEntityType type, int32_t entityId) {
    int slotId = Find(type, entityId);
    return IsSlot(slotId) ? SendSetQuickslot(slotId, At(slotId).content, eQuickSlotActionType::AutoOff)
                          : AwaitedReply();
}

void QuickslotContents::Put(const QuickSlotPacket& packet) {
    QuickInfos content{packet.entityType, packet.entityId, packet.itemSerial};
    if (!IsSlot(packet.quickSlotIndex) || (!content.SkillRow() && !content.ItemRow())) return;
    if (content.entityType == eQuickSlotEntityType::Item) {
        InventoryManager::ItemPtr item = InventoryManager::Instance().GetItem(content.itemSerial);
        // An item that is not in the bag passes this check and still gets its slot.
        if (item && !item->CanUseItem(GamePlayer::Get().CharacterClass())) {
            return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_NotEquipQickSlot");
        }
    }
    _slots[static_cast<size_t>(packet.quickSlotIndex)] = {content, packet.isAuto};
}

void QuickslotContents::Change(const SC_QuickSlotAction& reply) {
    using enum eQuickSlotActionType;
    auto slotOf = [this](int slotId) { return IsSlot(slotId) ? &_slots[static_cast<size_t>(slotId)] : nullptr; };
    Slot* slot = slotOf(reply.slotIndex);
    Slot* former = slotOf(reply.removedSlotIndex);
    bool isTurnedOn = reply.actionType == AutoOn;
    if (isTurnedOn || reply.actionType == AutoOff) {
        if (slot) slot->isAuto = isTurnedOn && !slot->content.IsEmpty();
    } else {
        // Emptied before the new content is put in: if both indices name the same slot, the other
        // order would wipe what was just added. An index outside the slots gives null and changes
        // nothing.
        if (former) *former = {};
        if (slot && reply.actionType == Remove) *slot = {};
        if (reply.actionType == Add) Put({reply.slotIndex, reply.entityType, reply.itemSerial, reply.entityId});
    }
    SkillInfoManager::Instance().UpdateSlotSkill();
    bool isConsumable = reply.entityType == eQuickSlotEntityType::ConsumeItem;
    if (isTurnedOn && isConsumable) _autoUse.UseOrReserve(reply.entityId);
}

// The skill list and automatic use are brought up to date before the listeners of OnRenewed hear
// of it.
void QuickslotContents::Renew() {
    SkillInfoManager::Instance().UpdateSlotSkill();
    _autoUse.OnRenewed();
    OnRenewed();
}

}
