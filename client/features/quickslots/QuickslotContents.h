#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "client/core/Singleton.h"
#include "client/features/quickslots/QuickInfos.h"
#include "client/features/quickslots/QuickslotAutoUse.h"
#include "client/net/AwaitedReply.h"
#include "client/net/RequestsInTurn.h"
#include "client/protocol/QuickSlot.h"
#include "engine/base/Event.h"

namespace vanta {

// What the quick slots hold, as the server has last told it, with or without a HUD. The consumables that are automatic
// there are used by `AutoUse`, the skills by SkillInfoManager's list of them.
class QuickslotContents : public PersistentSingleton<QuickslotContents> {
public:
    static constexpr int SlotCount = 50;
    // A system message.
    static constexpr int CannotBeInSlot = 300;

    struct Slot {
        QuickInfos content;
        // It is used by itself.
        bool isAuto = false;
    };

    // All of them, on entering a zone and after a lost connection. Bag, skills and buffs have been set anew, too.
    Event<> OnRenewed;
    // The server has changed one, or refused to.
    Event<> OnReplied;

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

    // Of several changes each waits for the reply to the one before it (RequestsInTurn). What it is about may be in
    // another slot by then, or in none: that ends it.

    // `Add` puts it into the slot, unless that holds something else by then, which would be lost. All other actions
    // concern it wherever it is.
    AwaitedReply SendSetQuickslot(int slotId, const QuickInfos& info, eQuickSlotActionType action);
    // Exchanges what two slots hold.
    void MoveQuickslot(int fromId, int toId);
    // Asks the server to end the automatic use of it, if a slot holds it.
    AwaitedReply SetAutoOff(eQuickSlotEntityType type, int32_t entityId);

    // By its row, its class and whether it is learned.
    static bool CanQuickslot(const QuickInfos& info);

private:
    static bool IsSlot(int slotId) { return slotId >= 0 && slotId < SlotCount; }
    int Find(const QuickInfos& info) const;
    static AwaitedReply Send(int slotId, const QuickInfos& info, eQuickSlotActionType action);

    // The slot stays as it is if the tables lack what it is to hold, or the character cannot use it.
    void Put(const QuickSlotPacket& packet);
    void Change(const SC_QuickSlotAction& reply);
    void Renew();

    std::array<Slot, SlotCount> _slots;
    RequestsInTurn _changes;
    // The second half of an exchange. If the connection is lost between the two, this is in no slot.
    struct {
        QuickInfos moved;
        int toId = -1;
        AwaitedReply reply;
    } _exchange;
    QuickslotAutoUse _autoUse{*this};
};

}
