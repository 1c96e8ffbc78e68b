#pragma once

#include <cstdint>
#include <vector>

#include "client/combat/CoolTime.h"
#include "client/core/ContentsBase.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Crafting.h"

namespace vanta {

// Takes equipment apart for materials: what the player has ticked in the bag, or a single item from its details.
class ResolveContents : public ContentsBase<ResolveContents> {
public:
    using Items = InventoryManager::Items;

    static constexpr ContentsType Type = ContentsType::Resolve;
    static const PacketHandlers<ResolveContents> Handlers;

    // All of the bag that can be taken apart, the least rare first.
    static Items SetDisassembledItem();
    // It is neither worn in any set nor locked.
    static bool IsTargetItem(const InstanceItem& item);
    // Asks first. What can't be taken apart any more stays.
    void ShowPopupNotiDecomposition(Items items);

private:
    void ReqResolveItem(const std::vector<int64_t>& serials);
    void Process_SC_ResolveItem(const SC_ResolveItem& packet);

    // Of the request that awaits its reply, which does not tell.
    int _itemCount = 0;
    CoolTime _replyWait;
};

}
