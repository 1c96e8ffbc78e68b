/*
 * Keeps the player's mailbox as the server reports it, and sends what the player does with it.
 * Requests change no mail in the list: the Process methods do that when the reply arrives, then
 * update the red dot and raise events for the windows. The list is replaced as a whole by
 * SC_MailList, while SC_MailAction raises the states of single mails. The mail being read is a
 * separate object in _readingMail, so each change of state has to be applied to it as well.
 */
#include "client/features/mail/MailContents.h"

#include <algorithm>

#include "client/core/GameSteps.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/util/ServerTime.h"
#include "client/features/events/EventUtil.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/mail/UIMailPopup.h"
#include "client/features/mail/UIMailRecievedItemPopup.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/CharacterSearch.h"
#include "client/protocol/Guild.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

const ContentsManager::Registered<MailContents> mailContents;
const Renew::Step renewMail(Renew::Mail, [] { MailContents::Instance().ReqReceiveMailList(); });

}

const PacketHandlers<MailContents> MailContents::Handlers = {
    &MailContents::Process_SC_MailList,
    &MailContents::Process_SC_MailSend,
    &MailContents::Process_SC_MailAction,
    &MailContents::Process_SC_MailRead,
    &MailContents::Process_SC_SearchOfflineCharacterName,
    &MailContents::Process_SC_SearchGuildName,
};

void MailContents::ReqReceiveMailList() {
    // The reply is kept so that FollowDay does not ask again while it is awaited.
    _listReply = NetworkManager::Instance().Send(CS_MailList());
}

// Asks for a new list once the last answer is from an earlier day.
void MailContents::FollowDay() {
    if (!EventUtil::IsTodayPacket(_listTime) && !_listReply.IsAwaited()) ReqReceiveMailList();
}

AwaitedReply MailContents::ReqSendMail(const MailInfo& info) {
    // While the mailbox is not open to the player, nothing is sent and the caller gets an empty
    // reply.
    if (!UIManager::Instance().CheckOpen(eContentsType::MailBox)) return {};
    return _sending = NetworkManager::Instance().Send(CS_MailSend{.receiveName = info.reciver,
                                                                  .guildName = info.guildName,
                                                                  .title = info.title,
                                                                  .message = info.message,
                                                                  .mailType = static_cast<int32_t>(info.mailType)});
}

void MailContents::ReqMailRead(int64_t mailId) {
    if (UIManager::Instance().CheckOpen(eContentsType::MailBox)) NetworkManager::Instance().Send(CS_MailRead{mailId});
}

AwaitedReply MailContents::ReqSearchCharacterByName(std::string_view name) {
    return NetworkManager::Instance().Send(CS_SearchOfflineCharacterName{name});
}

AwaitedReply MailContents::ReqSearchGuildByName(std::string_view name) {
    return NetworkManager::Instance().Send(
        CS_SearchGuildName{.findGuildName = name, .type = eGuildSearchNameType::Mail});
}

void MailContents::GetItem(const Mails& mails) {
    if (InventoryManager::Instance().InventoryFillRate() >= 1) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_3101");
    }
    Mails withItem;
    // The caller may pass any mails. Those without an item, or whose item has been taken, are left
    // out of the request.
    std::ranges::copy_if(mails, std::back_inserter(withItem),
                         [](const MailPtr& mail) { return mail->HasItemToTake(); });
    ReqActionMail(eMailState::ReceivedAttachItem, withItem);
}

void MailContents::DeleteMail(const Mails& mails) {
    // Mails that are read and have nothing left to take go at once. A single one that is unread or
    // still holds an item makes the popup ask for all of them.
    if (std::ranges::all_of(mails, [](const MailPtr& mail) { return mail->bReceivedItem(); })) {
        return ReqActionMail(eMailState::Deleted, mails);
    }
    UIManager::Instance().ShowPopup(PopupYesNoParam{
        .title = "OBRANTIX_IVENTORY_BAG_WARNING", .body = "UI_Mail_DeleteMail_Popup", .onYes = [this, mails] {
            ReqActionMail(eMailState::Deleted, mails);
        }});
}

bool MailContents::IsNewMail() const {
    return std::ranges::any_of(_mailList, [](const MailPtr& mail) { return mail->IsNew(); });
}

bool MailContents::IsNewMailByType(std::initializer_list<eMailType> types) const {
    return std::ranges::any_of(_mailList,
                               [types](const MailPtr& mail) { return mail->IsNew() && Contains(types, mail->Type()); });
}

// Reading, taking and deleting all go through here and differ only in the state they ask for. The
// mails themselves change when SC_MailAction confirms it.
void MailContents::ReqActionMail(eMailState state, const Mails& mails) {
    if (!UIManager::Instance().CheckOpen(eContentsType::MailBox)) return;
    CS_MailAction request;
    for (const MailPtr& mail : mails) request.actionList.push_back({mail->mailId, static_cast<int32_t>(state)});
    NetworkManager::Instance().Send(request);
}

MailContents::MailPtr MailContents::FindMail(int64_t mailId) const {
    auto* found = FindBy(_mailList, mailId, &MailPacket::mailId);
    return found ? *found : nullptr;
}

void MailContents::Process_SC_MailList(const SC_MailList& packet) {
    // Also of a refusal, which FollowDay would ask for again and again.
    _listTime = TroskUtil::ServerTime();
    if (packet.result != Result::Success) return;
    _sendMailCount = packet.dailyMailCount;
    _sendGuildMailCount = packet.dailyGuildMailCount;
    _mailList.clear();
    for (const MailPacket& mail : packet.mailPacketList) _mailList.push_back(std::make_shared<InstanceMail>(mail));
    if (_readingMail) {
        // The new list holds new objects, so the mail being read takes over the state by its id.
        // UpdateState only raises it: if the mail is already marked as read here and the list
        // still says unread, it stays read.
        MailPtr listed = FindMail(_readingMail->mailId);
        // Without one it has expired, or was deleted elsewhere.
        _readingMail->UpdateState(listed ? listed->state : static_cast<int32_t>(eMailState::Deleted));
    }
    // The list is complete before the badge and the events, so listeners find the new mails.
    UpdateBadge();
    OnReceiveMailList();
    OnUpdateMailList();
}

void MailContents::Process_SC_MailSend(const SC_MailSend& packet) {
    if (packet.result == Result::Success) {
        // The reply does not tell the kind of mail, so it is taken from the request it answers. If
        // that is not available, the mail counts as one to a player. The counters go up by one
        // here until the next list brings the server's numbers.
        auto mail = NetworkManager::Instance().Answered<CS_MailSend>();
        bool isToGuild = mail && mail->mailType == static_cast<int32_t>(eMailType::Guild);
        ++(isToGuild ? _sendGuildMailCount : _sendMailCount);
    } else if (packet.result == Result::CannotSendMailToChatBlockUser) {
        UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Mail_SendToBlacklist");
    } else {
        UIManager::Instance().ShowPacketResultMessage(packet.result);
    }
    OnSendMailResult(packet.result);
}

void MailContents::Process_SC_MailAction(const SC_MailAction& packet) {
    // The player has tapped twice, or the first reply was lost.
    bool isTakenBefore = packet.result == Result::InvalidMailItemCount;
    // The server has a code for what the player can mend, such as a full bag.
    bool isError = packet.result < Result::None && !isTakenBefore;
    if (isError) UIManager::Instance().ShowPacketResultMessage(packet.result);
    // Both results show that the list here is behind the server's, so it is fetched anew.
    if (isTakenBefore || packet.result == Result::AlreadyDeletedMail) ReqReceiveMailList();
    if (packet.successMailList.empty()) return;
    ShowTaken(packet.successMailList);
    for (const MailActionData& entry : packet.successMailList) {
        if (MailPtr mail = FindMail(entry.mailId)) mail->UpdateState(entry.state);
        // Not the same object as the one in the list, so it needs its own update.
        if (_readingMail && _readingMail->mailId == entry.mailId) _readingMail->UpdateState(entry.state);
    }
    // Whoever has closed the window before the reply has no list that could tell.
    _mailList.empty() ? ReqReceiveMailList() : UpdateBadge();
    OnUpdateMailList();
}

void MailContents::UpdateBadge() const {
    RedDotManager& dots = RedDotManager::Instance();
    IsNewMail() ? dots.SetDirty(eRedDotFlag::Mail, true) : dots.RemoveDirty(eRedDotFlag::Mail);
}

void MailContents::ShowTaken(const std::vector<MailActionData>& entries) const {
    // Adds up equal items over all the mails: two mails with 5 and 3 of the same item give one
    // entry of 8.
    OrderedMap<int32_t, int64_t> counts;
    for (const MailActionData& entry : entries) {
        MailPtr mail = FindMail(entry.mailId);
        // Replies to reading and deleting come through here too. Their entries have other states,
        // so they add nothing and no popup opens.
        bool isTaken =
            mail && mail->bAttachItem() && entry.state == static_cast<int32_t>(eMailState::ReceivedAttachItem);
        if (isTaken) counts.GetOrAdd(mail->attachedItemId) += mail->attachedItemCount;
    }
    InventoryManager::Items items;
    for (const auto& [itemId, count] : counts) items.push_back(std::make_shared<InstanceItem>(itemId, count));
    if (items.empty()) return;
    UIManager::Instance().ShowUI<UIMailRecievedItemPopup>(
        [items](UIMailRecievedItemPopup& popup) { popup.SetData(items, nullptr, 0); });
}

void MailContents::Process_SC_MailRead(const SC_MailRead& packet) {
    if (packet.result == Result::AlreadyDeletedMail) {
        UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Mail_AlreadyDeleted");
        ReqReceiveMailList();
    } else if (packet.result == Result::Success) {
        RecieveMailRead(packet.mailPacketData);
    }
}

void MailContents::RecieveMailRead(const MailPacket& mail) {
    UIManager& windows = UIManager::Instance();
    // A popup that is still loading counts as in use, so a second reply in that time does not
    // replace _readingMail under it.
    bool isPopupInUse = windows.IsActiveUI<UIMailPopup>() || windows.IsUniqueUIAlreadyLoading<UIMailPopup>();
    MailPtr listed = FindMail(mail.mailId);
    if (!listed || isPopupInUse) return;
    _readingMail = std::make_shared<InstanceMail>(mail);
    if (_readingMail->State() == eMailState::UnRead) {
        // The mail in the list becomes read with the reply, but the copy being read is raised at
        // once. A mail without an item counts as finished only when read, so DeleteMail would
        // otherwise ask for confirmation.
        ReqActionMail(eMailState::Read, {listed});
        // The player may delete it before the reply.
        _readingMail->UpdateState(static_cast<int32_t>(eMailState::Read));
    }
    // The popup shares this object, so later changes of state reach it without a new call.
    windows.ShowUI<UIMailPopup>([mail = _readingMail](UIMailPopup& popup) { popup.ReadMail(mail); });
}

// Listeners are told of a failure as well, with an empty FoundSenderInfo. The mail type tells them
// which of the two searches was answered.
void MailContents::Process_SC_SearchOfflineCharacterName(const SC_SearchOfflineCharacterName& packet) {
    FoundSenderInfo found;
    if (packet.result == Result::Success) found = {packet.name, packet.level, packet.characterClass};
    OnFindSenderInfoResult(packet.result, found, eMailType::User);
}

void MailContents::Process_SC_SearchGuildName(const SC_SearchGuildName& packet) {
    FoundSenderInfo found;
    if (packet.result == Result::Success) found = {packet.guildName, packet.level, {}, packet.crestId};
    OnFindSenderInfoResult(packet.result, found, eMailType::Guild);
}

}
