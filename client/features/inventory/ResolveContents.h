#pragma once

#include <cstdint>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Crafting.h"
#include "engine/base/Event.h"

namespace vanta {

// Takes equipment apart for materials: what the player has ticked in the bag, or a single item from its details.
class ResolveContents : public ContentsBase<ResolveContents> {
public:
    using Items = InventoryManager::Items;

    static constexpr ContentsType Type = ContentsType::Resolve;
    static const PacketHandlers<ResolveContents> Handlers;

    // A request has been sent, or answered.
    Event<> OnRequest;
    // The player is choosing items in the bag. Meanwhile none is put on.
    bool isChoosing = false;

    // All of the bag that can be taken apart, the least rare first.
    static Items SetDisassembledItem();
    // It is neither worn in any set nor locked.
    static bool IsTargetItem(const InstanceItem& item);
    // Asks first. What can't be taken apart any more stays.
    void ShowPopupNotiDecomposition(Items items);
    // Nothing else is taken apart meanwhile.
    bool IsAwaitingReply() const { return _reply.IsAwaited(); }

protected:
    void OnCreate() override;

private:
    void ReqResolveItem(const std::vector<int64_t>& serials);
    void Process_SC_ResolveItem(const SC_ResolveItem& packet);

    AwaitedReply _reply;
    Subscription _lostReplies;
};

}
