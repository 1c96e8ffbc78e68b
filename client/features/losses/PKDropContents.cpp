/*
 * Keeps the losses that the player can restore, and how many free restorations and list extensions
 * each kind has used. The list is requested on entering the game, on renewal and when a zone is
 * ready, and a successful answer replaces the whole state. Answers to a restoration or an
 * extension change only what they concern. LossRules supplies the limits against which the used
 * counts are held. Changes are announced with OnChanged.
 */
#include "client/features/losses/PKDropContents.h"

#include <algorithm>
#include <functional>

#include "client/core/GameSteps.h"
#include "client/core/item/InstanceItem.h"
#include "client/features/losses/LossRules.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const ContentsManager::Registered<PKDropContents> lossContents;

// Constructing these constants is what ties the functions to the steps of the game.
const EnterGame::Step askLosses(EnterGame::Losses, PKDropContents::ReqPKDropItemList);
const Renew::Step renewLosses(Renew::Losses, PKDropContents::ReqPKDropItemList);
const LeaveGame::Step clearLosses(LeaveGame::PKDrop, [] {
    // Existing is used so that leaving the game does not create the contents just to clear them.
    if (PKDropContents* losses = PKDropContents::Existing()) losses->Clear();
});

}

const PacketHandlers<PKDropContents> PKDropContents::Handlers = {
    &PKDropContents::Process_SC_PkDropItemInfo,
    &PKDropContents::Process_SC_PkDropItemAction,
    &PKDropContents::Process_SC_LossListExpand,
};

void PKDropContents::OnCreate() {
    Scheduler().Add(ContentsScheduleTrigger::OnReadyZone, ReqPKDropItemList);
}

PKDropContents::Losses PKDropContents::Of(eLossListItemType kind) const {
    // A copy, so filtering and sorting leave the kept list as it is. The loss with the latest
    // limit comes first.
    Losses losses = _losses;
    std::erase_if(losses, [kind](const Loss& loss) { return LossRules::KindOf(*loss) != kind; });
    std::ranges::stable_sort(losses, std::greater(), [](const Loss& loss) { return loss->limitCooltime; });
    return losses;
}

// Gives null for a serial that is not in the list.
PKDropContents::Loss PKDropContents::Find(int64_t serial) const {
    auto* found = FindBy(_losses, serial, [](const Loss& loss) { return loss->serial; });
    return found ? *found : nullptr;
}

int PKDropContents::FreeRestorationsLeft(eLossListItemType kind) const {
    // Held at 0 if more are used than the constants allow: 3 allowed and 4 used gives 0, not -1.
    return std::max(LossRules(kind).freeRestorations - Used(kind).freeRestorations, 0);
}

int PKDropContents::OpenSlots(eLossListItemType kind) const {
    return LossRules(kind).slots + Used(kind).extensions;
}

void PKDropContents::ReqPKDropItemList() {
    NetworkManager::Instance().Send(CS_PkDropItemInfo());
}

void PKDropContents::ReqDropItemResture(ePkDropCurrencyType currency, int64_t serial) {
    _restoreReply = NetworkManager::Instance().Send(CS_PkDropItemAction{serial, currency});
    // Announced at sending already, though the loss stays in the list until the answer arrives.
    OnChanged();
}

void PKDropContents::ReqDropSlotAdd(eLossListItemType kind) {
    _extensionReply = NetworkManager::Instance().Send(CS_LossListExpand{eLossListExpandCurrencyType::Dia, kind});
    OnChanged();
}

void PKDropContents::RefreshList() {
    // Expired losses are dropped here without asking the server.
    std::erase_if(_losses, [](const Loss& loss) { return LossRules::SecondsLeft(*loss) <= 0; });
    OnChanged();
}

void PKDropContents::Clear() {
    // The used counts stay until the next successful list answer overwrites them.
    _losses.clear();
    OnChanged();
}

void PKDropContents::Process_SC_PkDropItemInfo(const SC_PkDropItemInfo& packet) {
    // After a failure the previous list and counts stay.
    if (packet.result != Result::Success) return;
    _usedForExp = {packet.curExpLossFreeRestoreCount, packet.expLossListExtendCount};
    _usedForItems = {packet.curItemLossFreeRestoreCount, packet.itemLossListExtendCount};
    _losses.clear();
    for (const ItemPacket& loss : packet.itemList) _losses.push_back(std::make_shared<InstanceItem>(loss));
    OnChanged();
}

void PKDropContents::Process_SC_PkDropItemAction(const SC_PkDropItemAction& packet) {
    if (packet.result != Result::Success) {
        UIManager::Instance().ShowPacketResultMessage(packet.result);
    } else if (Loss loss = Find(packet.recoverItemSerial)) {
        // `loss` shares ownership, so it can still be asked for its kind after it has left the
        // list. A serial that is not found changes neither list nor counts.
        std::erase(_losses, loss);
        bool isExp = LossRules::KindOf(*loss) == eLossListItemType::Exp;
        // Counted here without a new list: with 3 allowed and 1 used, FreeRestorationsLeft goes
        // from 2 to 1.
        if (packet.isFreeRestore) ++(isExp ? _usedForExp : _usedForItems).freeRestorations;
    }
    // Runs after a failure too, since sending the request was also announced.
    OnChanged();
}

void PKDropContents::Process_SC_LossListExpand(const SC_LossListExpand& packet) {
    bool isExp = packet.lossListItemType == eLossListItemType::Exp;
    if (packet.result != Result::Success) {
        // A success for some other kind falls through both branches and shows no message.
        UIManager::Instance().ShowPacketResultMessage(packet.result);
    } else if (isExp || packet.lossListItemType == eLossListItemType::Item) {
        (isExp ? _usedForExp : _usedForItems).extensions = packet.currentLossListCount;
        UIManager::Instance().ShowSystemMessageLocalized(isExp ? "UI_Restore_Succese_EXPslot"
                                                               : "UI_Restore_Succese_Itemslot");
    }
    OnChanged();
}

}
