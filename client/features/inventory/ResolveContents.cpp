/*
 * Gathers the equipment that can be taken apart, asks the player to confirm, sends the request and
 * shows the outcome. ShowPopupNotiDecomposition passes the serials on to ReqResolveItem, which
 * allows one request at a time and tracks it in _reply. The answer clears _reply and raises
 * OnRequest, so that listeners can ask IsAwaitingReply again. If the reply is lost, the handler
 * set in OnCreate clears it instead.
 */
#include "client/features/inventory/ResolveContents.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/features/inventory/boxes/UIPopupItemDisassemble.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<ResolveContents> resolveContents;

}

const PacketHandlers<ResolveContents> ResolveContents::Handlers = {&ResolveContents::Process_SC_ResolveItem};

ResolveContents::Items ResolveContents::SetDisassembledItem() {
    const InventoryManager& bag = InventoryManager::Instance();
    Items items =
        bag.GetItems([&](const InstanceItem& item) { return IsTargetItem(item) && !bag.IsInOverBackpack(item); });
    std::ranges::stable_sort(items, {}, [](const InventoryManager::ItemPtr& item) {
        const ItemData& row = *item->itemData();
        // Compared from left to right: a lower rank comes first whatever its type, and slotIndex
        // decides only between items with the same ItemId.
        return std::tuple(row.ItemRank, row.ItemType, row.ItemId, item->slotIndex);
    });
    return items;
}

bool ResolveContents::IsTargetItem(const InstanceItem& item) {
    return item.IsEquipment() && !item.IsEquipedSetItem() && !item.isLocked && item.itemData()->DisassembleId != 0;
}

void ResolveContents::ShowPopupNotiDecomposition(Items items) {
    std::erase_if(items, [](const InventoryManager::ItemPtr& item) { return !IsTargetItem(*item); });
    if (items.empty()) return;
    // The player may answer much later, so the popup gets a copy of the serials and does not hold
    // on to the items.
    std::vector<int64_t> serials;
    // Starts at the enum's zero value and rises to the rarest item's rank. One Rare item among
    // many lower ones is enough for the second text.
    eItemRank highest{};
    for (const InventoryManager::ItemPtr& item : items) {
        serials.push_back(item->serial);
        highest = std::max(highest, item->itemData()->ItemRank);
    }
    std::string body = Localization::Format("UI_Item_Disassemble_Desc_1", items.size());
    if (highest >= eItemRank::Rare) {
        body += "\n\n" + Localization::Format("UI_Item_Disassemble_Desc_2", UIUtil::ToItemGradeString(highest));
    }
    UIManager::Instance().ShowPopup(PopupYesNoParam{.title = "UI_ItemDisassemble_Confirm_Title",
                                                    .body = std::move(body),
                                                    .yes = "UI_ItemDisassemble_Confirm_Yes",
                                                    .no = "UI_ItemDisassemble_Confirm_No",
                                                    .onYes = [this, serials] { ReqResolveItem(serials); }});
}

void ResolveContents::OnCreate() {
    _lostReplies = NetworkManager::Instance().OnReplyLost.Subscribe([this] {
        // OnReplyLost does not say whose reply it was, so _reply decides whether this request is
        // concerned.
        if (!_reply.HasEnded()) return;
        _reply = {};
        InventoryManager::Instance().TellLostGains();
    });
}

void ResolveContents::ReqResolveItem(const std::vector<int64_t>& serials) {
    // A second confirmation must not overwrite the reply that is still due.
    if (IsAwaitingReply()) return;
    _reply = NetworkManager::Instance().Send(CS_ResolveItem{serials});
    // Raised after _reply is set, so that listeners see the new state.
    OnRequest();
}

void ResolveContents::Process_SC_ResolveItem(const SC_ResolveItem& packet) {
    // Cleared before the result is examined, so that a refused request also makes way for another.
    _reply = {};
    OnRequest();
    UIManager& windows = UIManager::Instance();
    switch (packet.result) {
        case Result::Success:
            break;
        case Result::TakeFailByWeightOver:
            return windows.ShowSystemMessageLocalized("SystemMessage_3101");
        case Result::NotEnoughInventoryCapacity:
            return windows.ShowSystemMessageLocalized("SystemMessage_310");
        default:
            return windows.ShowPacketResultMessage(packet.result);
    }
    // The bag's own list has followed the notice of what is gone.
    if (packet.resultItemList.empty()) return;
    auto request = NetworkManager::Instance().Answered<CS_ResolveItem>();
    // The number taken apart comes from the request that this answers, and is 0 if none is found.
    int count = request ? static_cast<int>(request->itemSerialList.size()) : 0;
    windows.ShowUI<UIPopupItemDisassemble>([gains = packet.resultItemList, count](UIPopupItemDisassemble& popup) {
        popup.ReadySettingData(gains, count);
    });
}

}
