/*
 * Sends the requests to appraise and to restore a broken item, and turns their replies into events
 * and messages. A restore keeps a copy of the item as its target; the reply stores the result
 * message in _outcome and raises OnRestored, and a listener that stages the result freezes the
 * contents meanwhile. EndPresentation then releases the message, the target and the queued
 * notices. If the reply is lost, _tellByBag works out the result from the bag instead.
 */
#include "client/features/renewed/RenewedContents.h"

#include <utility>

#include "client/core/Client.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemRenewedData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<RenewedContents> renewedContents;

// Rows of the table of system messages.
constexpr int RestoredMessage = 2133;
constexpr int NotRestoredMessage = 2134;

void TellOfRestoring(std::string_view key) {
    UIManager::Instance().ShowSystemMessageLocalized(key);
}

// Adds up what the bag holds of the item's material set. ReqItemRenewed compares the sum at the
// request with a later one: 10 before and 7 after show that materials were spent.
int64_t CountMaterials(const InstanceItem& broken) {
    int64_t sum = 0;
    for (const MaterialItemInfo& material : RenewedContents::GetNeedsMaterialData(broken.renewedId)) {
        sum += InventoryManager::Instance().GetItemStackCount(material.itemId);
    }
    return sum;
}

void TellResult(const InstanceItem& broken, bool isRenewed) {
    const auto& tables = DataManager::Get<LoaderItemRenewedData>();
    Row<ItemRenewedData> row = tables.GetItemRenewedData(broken.itemId);
    // Without a rate for this enchant level no message is given, neither of success nor of
    // failure.
    if (!row || !tables.GetRenewedRateData(row->RenewedRateGroupId, broken.enchantLevel)) return;
    if (!isRenewed) return UIManager::Instance().ShowSystemMessage(NotRestoredMessage);
    RenewedContents::Instance().PopRenewedMessage();
    InstanceItem whole(row->RenewedItemId, 1, broken.enchantLevel);
    std::string name = Format("<color=#FFF666>+{0}</color> {1}", whole.enchantLevel, whole.GetNameLocalized());
    eItemRank rank = CellOf(whole.itemData(), &ItemData::ItemRank);
    UIManager::Instance().ShowSystemMessage(RestoredMessage, {UIUtil::GetColoredName(rank, name)});
}

}

const PacketHandlers<RenewedContents> RenewedContents::Handlers = {
    &RenewedContents::Process_SC_ItemAppraisal,
    &RenewedContents::Process_SC_ItemRenewed,
};

void RenewedContents::ReqItemAppraisal(int64_t serial) {
    if (IsAwaitingReply()) return;
    _isRestoreAwaited = false;
    _reply = NetworkManager::Instance().Send(CS_ItemAppraisal{serial});
}

void RenewedContents::ReqItemRenewed(const InstanceItem& item) {
    if (IsAwaitingReply()) return;
    // Of one that never got its reply.
    PopRenewedMessage();
    _isRestoreAwaited = true;
    // A copy, since the item in the bag may change or go while the reply is out.
    SetTarget(std::make_shared<InstanceItem>(item));
    _reply = NetworkManager::Instance().Send(CS_ItemRenewed{item.serial});
    if (!IsAwaitingReply()) return;
    // For a lost reply. A serial gone from the bag counts as restored; one still there with fewer
    // materials, as a failed attempt. With as many as before nothing is said, as nothing shows
    // that the attempt took place.
    _tellByBag = [broken = item, materials = CountMaterials(item)] {
        bool isRenewed = !InventoryManager::Instance().GetItem(broken.serial);
        if (isRenewed || CountMaterials(broken) < materials) TellResult(broken, isRenewed);
    };
}

void RenewedContents::SetFreezing(bool enable) {
    _isFreezing = enable;
    if (!enable) PopRenewedMessage();
    OnFreezing(enable);
}

// The message goes first, then the target. Unfreezing comes last, since it shows the queued
// notices and tells the listeners.
void RenewedContents::EndPresentation() {
    TellOutcome();
    SetTarget(nullptr);
    SetFreezing(false);
}

std::vector<MaterialItemInfo> RenewedContents::GetNeedsMaterialData(int materialGroupId) {
    return DataManager::Get<LoaderItemRenewedData>().GetNeedsMaterialData(materialGroupId);
}

void RenewedContents::PushRenewedMessage(int messageId, std::vector<std::string> formatArgs) {
    const ProfilePacket* own = Client::Account().CurrentSelectCharacter();
    bool isOwn = own && !formatArgs.empty() && formatArgs.front() == own->name;
    // Both conditions are needed: the notice can come before the reply or while the stage is
    // playing.
    if (isOwn && (IsAwaitingReply() || _isFreezing)) {
        _renewedNoticeQueue.push_back({messageId, std::move(formatArgs)});
    } else {
        UIManager::Instance().ShowSystemMessage(messageId, std::move(formatArgs));
    }
}

void RenewedContents::PopRenewedMessage() {
    // The exchange empties the queue before the first message is shown, so a second call finds
    // nothing to repeat.
    for (Message& message : std::exchange(_renewedNoticeQueue, {})) {
        UIManager::Instance().ShowSystemMessage(message.id, std::move(message.formatArgs));
    }
}

void RenewedContents::OnCreate() {
    _lostReplies = NetworkManager::Instance().OnReplyLost.Subscribe([this] {
        if (!_isRestoreAwaited || !_reply.HasEnded()) return;
        HiddenOutcome::TellInPlay(std::exchange(_tellByBag, nullptr));
        if (!_isFreezing) EndPresentation();
    });
}

void RenewedContents::OnReset() {
    ContentsBase::OnReset();
    _target = nullptr;
    _isFreezing = false;
    doneAnimation = false;
}

void RenewedContents::OnCleanup() {
    ContentsBase::OnCleanup();
    _renewedNoticeQueue.clear();
}

void RenewedContents::Process_SC_ItemAppraisal(const SC_ItemAppraisal& packet) {
    if (packet.result == Result::CannotRenewedByItemLock) TellOfRestoring("SystemMessage_Renewed_LockItem_Use_Fail");
    ItemPtr item = InventoryManager::Instance().GetItem(packet.itemSerial);
    if (packet.result == Result::Success && item) {
        // Set before OnAppraised, whose listeners read the new set from the item.
        item->renewedId = packet.materialGroupId;
        OnAppraised(item);
        InventoryManager::UpdateUI({item});
    }
    OnReply();
}

void RenewedContents::Process_SC_ItemRenewed(const SC_ItemRenewed& packet) {
    if (packet.result == Result::TakeFailByWeightOver) TellOfRestoring("SYSTEMMESSAGE_RENEWED_Fail_01");
    if (packet.result == Result::NotEnoughInventoryCapacity) TellOfRestoring("SYSTEMMESSAGE_RENEWED_Fail_02");
    _tellByBag = nullptr;
    if (packet.result == Result::Success) {
        if (_target) _outcome = HiddenOutcome([=, broken = *_target] { TellResult(broken, packet.isRenewed); });
        // Whoever stages the result has to call SetFreezing(true) before this and OnReply return;
        // otherwise the check below ends the presentation and drops the target.
        OnRestored(packet.isRenewed);
    }
    OnReply();
    // Nobody shows it. One that is being shown goes on, whatever comes of a second request.
    if (!_isFreezing) EndPresentation();
}

}
