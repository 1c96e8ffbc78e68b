#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "client/core/Singleton.h"
#include "client/features/quickslots/QuickInfos.h"
#include "client/features/quickslots/QuickslotAutoUse.h"
#include "client/net/AwaitedReply.h"
#include "client/protocol/QuickSlot.h"
#include "engine/base/Event.h"

namespace vanta {

// What the quick slots hold, as the server has last told it, with or without a HUD. The consumables that are automatic
// there are used by `AutoUse`, the skills by SkillInfoManager's list of them.
class QuickslotContents : public PersistentSingleton<QuickslotContents> {
public:
    static constexpr int SlotCount = 50;

    struct Slot {
        QuickInfos content;
        // It is used by itself.
        bool isAuto = false;
    };

    // What this one holds, or whether it is automatic.
    Event<int> OnSlotChanged;
    // All of them, on entering a zone and after a lost connection. Bag, skills and buffs have been set anew, too.
    Event<> OnRenewed;
    // The server has replied to a request to change one. The argument tells whether it has agreed.
    Event<bool> OnReplied;

    // An empty one if there is no such slot.
    const Slot& At(int slotId) const;
    // The slot that holds it, or -1.
    int Find(eQuickSlotEntityType type, int32_t entityId) const;
    QuickslotAutoUse& AutoUse() { return _autoUse; }

    // On entering a zone.
    void SetQuickslot(const std::vector<QuickSlotPacket>& slots);
    // After a lost connection. The server may leave the slots out.
    void OnReconnected(const std::vector<QuickSlotPacket>& slots);
    void SetQuickslot(const SC_QuickSlotAction& reply);

    static AwaitedReply SendSetQuickslot(int slotId, const QuickInfos& info, eQuickSlotActionType action);
    // Asks the server to end the automatic use of it, if a slot holds it.
    AwaitedReply SetAutoOff(eQuickSlotEntityType type, int32_t entityId) const;

private:
    static bool IsSlot(int slotId) { return slotId >= 0 && slotId < SlotCount; }

    // The slot stays as it is if the tables lack what it is to hold, or the character cannot use it.
    void Put(const QuickSlotPacket& packet);
    void Change(const SC_QuickSlotAction& reply);
    void Renew();

    std::array<Slot, SlotCount> _slots;
    QuickslotAutoUse _autoUse{*this};
};

}
