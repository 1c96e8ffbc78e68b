#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/MaterialItemInfo.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/ItemGrowth.h"
#include "client/ui/HiddenOutcome.h"
#include "engine/base/Event.h"

namespace vanta {

// Broken items are appraised, which tells what they need, and then restored. The server decides both; this sends the
// requests, and knows of the restoring that is under way until the player has seen its result.
class RenewedContents : public ContentsBase<RenewedContents> {
public:
    using ItemPtr = std::shared_ptr<InstanceItem>;

    static constexpr ContentsType Type = ContentsType::Renewed;
    static const PacketHandlers<RenewedContents> Handlers;
    // The most entries that a set of materials has.
    static constexpr int uiMaterialSlotMaxCount = 6;

    // A reply has come, whatever it says. By then these have told what has succeeded: the item has its materials, or
    // the attempt to restore it is over, with this outcome.
    Event<> OnReply;
    Event<const ItemPtr&> OnAppraised;
    Event<bool> OnRestored;
    // IsFreezing has changed.
    Event<bool> OnFreezing;

    // The staged result has played to its end.
    bool doneAnimation = false;

    // These two do nothing while the reply to either is awaited, so that a second touch pays for nothing.
    void ReqItemAppraisal(int64_t serial);
    void ReqItemRenewed(const InstanceItem& item);
    bool IsAwaitingReply() const { return _reply.IsAwaited(); }
    bool IsAwaitingRestore() const { return _isRestoreAwaited && IsAwaitingReply(); }

    // The item of the last request as it was then, whatever has become of it in the bag; null once its result has been
    // seen.
    const ItemPtr& target() const { return _target; }
    void SetTarget(ItemPtr item) { _target = std::move(item); }

    // From the effect around the item until the result is closed, the window takes no touch and stays open.
    bool IsFreezing() const { return _isFreezing; }
    void SetFreezing(bool enable);
    // A message tells the result, beside its card or in place of it.
    void TellOutcome() { _outcome = {}; }
    // The result has been seen, or will not be.
    void EndPresentation();
    bool IsDoneAnimation() const { return doneAnimation; }

    // Each material once, with the sum of its counts.
    static std::vector<MaterialItemInfo> GetNeedsMaterialData(int materialGroupId);

    // What is announced of the player's own restoring waits until its result is shown.
    void PushRenewedMessage(int messageId, std::vector<std::string> formatArgs);
    void PopRenewedMessage();

protected:
    void OnCreate() override;
    void OnReset() override;
    void OnCleanup() override;

private:
    struct Message {
        int id;
        std::vector<std::string> formatArgs;
    };

    void Process_SC_ItemAppraisal(const SC_ItemAppraisal& packet);
    void Process_SC_ItemRenewed(const SC_ItemRenewed& packet);

    ItemPtr _target;
    HiddenOutcome _outcome;
    // While the reply is awaited: should it be lost, the bag tells what has come of the attempt.
    std::function<void()> _tellByBag;
    Subscription _lostReplies;
    bool _isFreezing = false;
    std::vector<Message> _renewedNoticeQueue;
    AwaitedReply _reply;
    // What it waits for.
    bool _isRestoreAwaited = false;
};

}
