#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/LossList.h"
#include "engine/base/Event.h"

namespace vanta {

class InstanceItem;

// What the player's character has lost by dying, and can still restore, as the server has told of it. Lost experience
// is an item of the type Exp, and its count the amount.
class PKDropContents : public ContentsBase<PKDropContents> {
public:
    using Loss = std::shared_ptr<InstanceItem>;
    using Losses = std::vector<Loss>;

    static constexpr ContentsType Type = ContentsType::PKDrop;
    static const PacketHandlers<PKDropContents> Handlers;

    Event<> OnChanged;

    const Losses& LstPKDropItems() const { return _losses; }
    // Those that last longest come first.
    Losses Of(eLossListItemType kind) const;
    // Null if there is none.
    Loss Find(int64_t serial) const;
    int FreeRestorationsLeft(eLossListItemType kind) const;
    // More losses than that may be listed.
    int OpenSlots(eLossListItemType kind) const;

    static void ReqPKDropItemList();
    void ReqDropItemResture(ePkDropCurrencyType currency, int64_t serial);
    // For diamonds.
    void ReqDropSlotAdd(eLossListItemType kind);
    // A loss is being restored, or slots are being bought. OnChanged tells when that begins and ends.
    bool IsRestoring() const { return _restoreReply.IsAwaited(); }
    bool IsExtending() const { return _extensionReply.IsAwaited(); }

    // Drops those whose time is over.
    void RefreshList();
    void Clear();

protected:
    void OnCreate() override;

private:
    struct Counts {
        int32_t freeRestorations = 0;
        int32_t extensions = 0;
    };

    void Process_SC_PkDropItemInfo(const SC_PkDropItemInfo& packet);
    void Process_SC_PkDropItemAction(const SC_PkDropItemAction& packet);
    void Process_SC_LossListExpand(const SC_LossListExpand& packet);

    const Counts& Used(eLossListItemType kind) const {
        return kind == eLossListItemType::Exp ? _usedForExp : _usedForItems;
    }

    Losses _losses;
    Counts _usedForExp;
    Counts _usedForItems;
    AwaitedReply _restoreReply;
    AwaitedReply _extensionReply;
};

}
