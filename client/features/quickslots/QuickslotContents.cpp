#include "client/features/quickslots/QuickslotContents.h"

#include "client/combat/SkillInfoManager.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/MyActor.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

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

int QuickslotContents::Find(eQuickSlotEntityType type, int32_t entityId) const {
    for (int id = 0; id < SlotCount; ++id) {
        const QuickInfos& content = At(id).content;
        if (content.entityType == type && content.entityId == entityId) return id;
    }
    return -1;
}

void QuickslotContents::SetQuickslot(const std::vector<QuickSlotPacket>& slots) {
    _slots.fill({});
    for (const QuickSlotPacket& slot : slots) Put(slot);
    Renew();
}

void QuickslotContents::OnReconnected(const std::vector<QuickSlotPacket>& slots) {
    slots.empty() ? Renew() : SetQuickslot(slots);
}

void QuickslotContents::SetQuickslot(const SC_QuickSlotAction& reply) {
    bool hasAgreed = reply.result == ePacketCommonResult::Success;
    if (hasAgreed) Change(reply);
    OnReplied(hasAgreed);
}

AwaitedReply QuickslotContents::SendSetQuickslot(int slotId, const QuickInfos& info, eQuickSlotActionType action) {
    return NetworkManager::Instance().Send(
        CS_QuickSlotAction{info.itemSerial, info.entityId, info.entityType, slotId, action});
}

AwaitedReply QuickslotContents::SetAutoOff(eQuickSlotEntityType type, int32_t entityId) const {
    int slotId = Find(type, entityId);
    return IsSlot(slotId) ? SendSetQuickslot(slotId, At(slotId).content, eQuickSlotActionType::AutoOff)
                          : AwaitedReply();
}

void QuickslotContents::Put(const QuickSlotPacket& packet) {
    QuickInfos content{packet.entityType, packet.entityId, packet.itemSerial};
    if (!IsSlot(packet.quickSlotIndex) || (!content.SkillRow() && !content.ItemRow())) return;
    if (content.entityType == eQuickSlotEntityType::Item) {
        InventoryManager::ItemPtr item = InventoryManager::Instance().GetItem(content.itemSerial);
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
        if (former) *former = {};
        if (slot && reply.actionType == Remove) *slot = {};
        if (reply.actionType == Add) Put({reply.slotIndex, reply.entityType, reply.itemSerial, reply.entityId});
    }
    SkillInfoManager::Instance().UpdateSlotSkill();
    if (former && former != slot) OnSlotChanged(reply.removedSlotIndex);
    if (slot) OnSlotChanged(reply.slotIndex);
    bool isConsumable = reply.entityType == eQuickSlotEntityType::ConsumeItem;
    if (isTurnedOn && isConsumable) _autoUse.UseOrReserve(reply.entityId);
}

void QuickslotContents::Renew() {
    SkillInfoManager::Instance().UpdateSlotSkill();
    _autoUse.OnRenewed();
    OnRenewed();
}

}
