#include "client/features/renewed/RenewedContents.h"

#include "client/core/Client.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemRenewedData.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<RenewedContents> renewedContents;

void TellOfRestoring(std::string_view key) {
    UIManager::Instance().ShowSystemMessageLocalized(key);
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
    SetTarget(std::make_shared<InstanceItem>(item));
    _reply = NetworkManager::Instance().Send(CS_ItemRenewed{item.serial});
}

void RenewedContents::SetFreezing(bool enable) {
    _isFreezing = enable;
    if (!enable) PopRenewedMessage();
    OnFreezing(enable);
}

void RenewedContents::EndPresentation() {
    SetTarget(nullptr);
    SetFreezing(false);
}

std::vector<MaterialItemInfo> RenewedContents::GetNeedsMaterialData(int materialGroupId) {
    return DataManager::Get<LoaderItemRenewedData>().GetNeedsMaterialData(materialGroupId);
}

void RenewedContents::PushRenewedMessage(int messageId, std::vector<std::string> formatArgs) {
    const ProfilePacket* own = Client::Account().CurrentSelectCharacter();
    bool isOwn = own && !formatArgs.empty() && formatArgs.front() == own->name;
    if (isOwn && (IsAwaitingReply() || _isFreezing)) {
        _renewedNoticeQueue.push_back({messageId, std::move(formatArgs)});
    } else {
        UIManager::Instance().ShowSystemMessage(messageId, std::move(formatArgs));
    }
}

void RenewedContents::PopRenewedMessage() {
    for (Message& message : std::exchange(_renewedNoticeQueue, {})) {
        UIManager::Instance().ShowSystemMessage(message.id, std::move(message.formatArgs));
    }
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
        item->renewedId = packet.materialGroupId;
        OnAppraised(item);
        InventoryManager::UpdateUI({item});
    }
    OnReply();
}

void RenewedContents::Process_SC_ItemRenewed(const SC_ItemRenewed& packet) {
    if (packet.result == Result::TakeFailByWeightOver) TellOfRestoring("SYSTEMMESSAGE_RENEWED_Fail_01");
    if (packet.result == Result::NotEnoughInventoryCapacity) TellOfRestoring("SYSTEMMESSAGE_RENEWED_Fail_02");
    if (packet.result == Result::Success) OnRestored(packet.isRenewed);
    OnReply();
    // Nobody shows it. One that is being shown goes on, whatever comes of a second request.
    if (!_isFreezing) EndPresentation();
}

}
