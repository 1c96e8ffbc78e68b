// The quick slots.

#include <algorithm>

#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/protocol/QuickSlot.h"
#include "demo/server/Goods.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

// Valid indexes run from 0 to 49.
constexpr int32_t QuickSlotCount = 50;
// Tells the client that no other slot was cleared. It cannot be 0, which is a real slot.
constexpr int32_t NoSlot = -1;

// A consumable stands for all stacks of it, whatever the request names.
int64_t SerialOf(const CS_QuickSlotAction& request) {
    // Skills get 0, too. Slots are stored and compared with this value, so a serial sent along
    // with a consumable cannot make two equal entries look different.
    return request.entityType == eQuickSlotEntityType::Item ? request.itemSerial : 0;
}

// Type, id and serial must all agree. Two items of one kind with different serials are thus
// different contents.
bool Holds(const QuickSlotPacket& slot, const CS_QuickSlotAction& request) {
    return slot.entityType == request.entityType && slot.entityId == request.entityId &&
           slot.itemSerial == SerialOf(request);
}

const ItemData& RowForSlot(int32_t itemId) {
    Row<ItemData> item = Tables::Get<LoaderItemData>().GetItemData(itemId);
    if (!item || !item->QuickSlotUse) throw Refusal(Result::NotFoundItemFromQuickSlot);
    return *item;
}

// Throws a Refusal unless it can be put into a slot. Returns whether it can be automatic there.
bool CheckContent(Player& player, const CS_QuickSlotAction& request) {
    switch (request.entityType) {
        case eQuickSlotEntityType::Skill: {
            Row<SkillBaseData> skill = Tables::Get<LoaderSkillBaseData>().GetSkillBaseData(request.entityId);
            // The skill must exist, be allowed in slots and be known to the player's character.
            if (!skill || !skill->SetTableQuickSlot || !player.Body().HasSkill(request.entityId)) {
                throw Refusal(Result::FailedSkillUseByUnknownSkillId);
            }
            return skill->SkillautoUseType;
        }
        // One that is used up keeps its place.
        case eQuickSlotEntityType::ConsumeItem:
            return RowForSlot(request.entityId).AutoUse;
        case eQuickSlotEntityType::Item:
            // Called for its refusal; the row itself is not needed here.
            RowForSlot(request.entityId);
            // Id and serial come separately from the client, so they must belong to the same item.
            if (Goods(player).Find(request.itemSerial).itemId != request.entityId) {
                throw Refusal(Result::NotFoundItemFromQuickSlot);
            }
            // A single item never becomes automatic, whatever its row says. AutoOn is therefore
            // refused for it.
            return false;
        default:
            throw Refusal(Result::InvaildQuickSlotEntityType);
    }
}

// Starts without a removed slot. Add and ChangeSlot fill that in when they clear one.
SC_QuickSlotAction ReplyTo(const CS_QuickSlotAction& request) {
    return {.result = Result::Success,
            .slotIndex = request.slotIndex,
            .itemSerial = SerialOf(request),
            .entityId = request.entityId,
            .entityType = request.entityType,
            .removedSlotIndex = NoSlot,
            .actionType = request.actionType};
}

// Whatever the slot held is gone. Nothing is in two slots.
SC_QuickSlotAction Add(Player& player, const CS_QuickSlotAction& request) {
    // Only the refusals matter here. Whether the content may be automatic is asked again at
    // AutoOn.
    CheckContent(player, request);
    SC_QuickSlotAction reply = ReplyTo(request);
    std::vector<QuickSlotPacket>& slots = player.Hero().quickSlots;
    std::erase_if(slots, [&](const QuickSlotPacket& slot) {
        // The target slot is cleared without being reported. If a skill is in slot 3 and is added
        // to 7, the old content of 7 goes silently, while 3 is cleared and reported. Adding it to
        // 3 again reports no slot.
        if (slot.quickSlotIndex == request.slotIndex) return true;
        if (!Holds(slot, request)) return false;
        reply.removedSlotIndex = slot.quickSlotIndex;
        return true;
    });
    slots.push_back({.quickSlotIndex = request.slotIndex,
                     .entityType = request.entityType,
                     .itemSerial = SerialOf(request),
                     .entityId = request.entityId});
    return reply;
}

SC_QuickSlotAction ChangeSlot(Player& player, const CS_QuickSlotAction& request) {
    // Checked for all actions at once, so Add can store the index without a look at it.
    if (request.slotIndex < 0 || request.slotIndex >= QuickSlotCount) throw Refusal(Result::InvalidAmount);
    if (request.actionType == eQuickSlotActionType::Add) return Add(player, request);

    std::vector<QuickSlotPacket>& slots = player.Hero().quickSlots;
    // The list holds filled slots in no fixed order, so the index is searched for and is not a
    // position in it.
    auto slot = std::ranges::find(slots, request.slotIndex, &QuickSlotPacket::quickSlotIndex);
    // The request must also name what the slot holds. One that is based on an outdated view
    // changes nothing.
    if (slot == slots.end() || !Holds(*slot, request)) throw Refusal(Result::NotFoundItemFromQuickSlot);
    SC_QuickSlotAction reply = ReplyTo(request);
    switch (request.actionType) {
        case eQuickSlotActionType::Remove:
            slots.erase(slot);
            // The iterator is no longer valid after the erase, so the index is taken from the
            // request.
            reply.removedSlotIndex = request.slotIndex;
            return reply;
        case eQuickSlotActionType::AutoOn:
            // The content is checked anew, since the player may have lost the skill or item after
            // filling the slot.
            if (!CheckContent(player, request)) throw Refusal(Result::CannotUseItem);
            slot->isAuto = true;
            return reply;
        case eQuickSlotActionType::AutoOff:
            // Needs no such check: switching off works even for content that could not be added
            // any more.
            slot->isAuto = false;
            return reply;
        default:
            throw Refusal(Result::InvaildQuickSlotEntityType);
    }
}

const Requests quickSlotRequests = {
    {Stage::Zone, ChangeSlot},
};

}
}
