/*
 * Keeps the player's friends and pending requests in one map by character id and tells listeners
 * when it changes. Requests go out through SendFriendAction, which leaves the map alone; only
 * notices from the server change it. Lists go through FriendInfoNotify_SyncAll, which raises one
 * event for the whole, and single changes through FriendInfoNotify_SyncOne, which may also show a
 * message and raises an event per record. The packet handlers are bound while the manager is
 * enabled.
 */
#include "client/features/friends/FriendManager.h"

#include <algorithm>

#include "client/core/GameSteps.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/net/NetworkManager.h"
#include "client/startup/StartupNeighbours.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

// Notices may come from now on.
const InitPlayerManager::Step beginFriends(InitPlayerManager::Friends, [] { FriendManager::Instance(); });
// This step and the next only send the request. The friends arrive later by notice, so the map may
// still be empty when the step is done.
const EnterGame::Step loadFriends(EnterGame::Friends, [] { FriendManager::Instance().ReqFriendInfo(); });
const Renew::Step renewFriends(Renew::Friends, [] { FriendManager::Instance().ReqFriendInfo(); });

// What the player is told of a new request. `isOwn`: it is by the player.
std::string_view MessageForNew(eFriendActorDirtyFlag change, bool isOwn) {
    // The news of a friend may overtake the list in which the friend first appears.
    if (change != eFriendActorDirtyFlag::Insert) return {};
    return isOwn ? "SystemMessage_Communication_ReceiveRequest" : "SystemMessage_Communication_SendRequest";
}

// Of a change to what is there already.
std::string_view MessageFor(eFriendActorDirtyFlag change, eFriendReserveType type, bool isOwn) {
    using enum eFriendActorDirtyFlag;
    if (change == Insert) {
        return isOwn ? "SystemMessage_Community_Send_Request" : "SystemMessage_Community_Receive_Request";
    }
    // The same flag with another type says nothing to the player; only a completed friendship is
    // announced.
    if (change == ChangeReserveType && type == eFriendReserveType::Completed) {
        return isOwn ? "SystemMessage_Community_Request_Accept" : "SystemMessage_Community_SendRequest_Accepted";
    }
    // Other changes give an empty text, which the caller takes as no message.
    if (change != Delete) return {};
    // For a deletion the type tells what has ended. An Invite was the player's own request, taken
    // back by the player or rejected by the other; for an Accept it is the other way round;
    // Completed was a friendship.
    switch (type) {
        case eFriendReserveType::Invite:
            return isOwn ? "SystemMessage_Community_Request_Self_Cancel"
                         : "SystemMessage_Community_SendRequest_Rejected";
        case eFriendReserveType::Accept:
            return isOwn ? "SystemMessage_Community_Request_Reject"
                         : "SystemMessage_Community_ReceiveRequst_Self_Cancel";
        case eFriendReserveType::Completed:
            return isOwn ? "SystemMessage_Community_DeleteFriend" : "SystemMessage_Community_FriendDeleted";
        case eFriendReserveType::None:
            return {};
    }
}

}

const PacketHandlers<FriendManager> FriendManager::Handlers = {
    &FriendManager::OnPacketProgress_FriendAction,
    &FriendManager::OnPacketProgress_FriendInfoNotify,
};

eFriendReserveType InstanceFriend::GetReserveType() const {
    auto type = static_cast<eFriendReserveType>(reserveType);
    // The comparison relies on Completed being the largest value. A new one above it would be read
    // as None until this line is changed.
    return type <= eFriendReserveType::Completed ? type : eFriendReserveType::None;
}

void FriendManager::OnEnabled() {
    NetworkManager::Instance().BindHandler(*this);
}

void FriendManager::OnDisabled() {
    // The network manager may be gone before this one, in which case there is nothing to unbind.
    if (NetworkManager* network = NetworkManager::Existing()) network->UnBindHandler(*this);
}

void FriendManager::SendFriendAction(eFriendActionType type, std::string_view targetName) {
    NetworkManager::Instance().Send(CS_FriendAction{.actionType = type, .targetCharName = targetName});
}

eFriendActionType FriendManager::GetAction(int64_t charId) const {
    switch (GetFriendReserveType(charId)) {
        case eFriendReserveType::Invite:
            return eFriendActionType::Reject;
        case eFriendReserveType::Completed:
            return eFriendActionType::Dissolve;
        // Covers both strangers and those whose request waits for the player.
        default:
            return eFriendActionType::Invite;
    }
}

// Has the same cases as GetAction, so that a button's caption fits what it sends; the two have to
// change together.
std::string_view FriendManager::GetActionKey(int64_t charId) const {
    switch (GetFriendReserveType(charId)) {
        case eFriendReserveType::Invite:
            return "UI_Communication_FriendCallUpCancel";
        case eFriendReserveType::Completed:
            return "UI_Communication_DeleteFriend";
        default:
            return "UI_Communication_FriendAdd";
    }
}

void FriendManager::SendFriendMemo(std::string_view targetName, std::string_view memo) {
    NetworkManager::Instance().Send(
        CS_FriendAction{.actionType = eFriendActionType::Memo, .targetCharName = targetName, .actionParam = memo});
}

bool FriendManager::CanFriendRequest(std::string_view charName) const {
    // The map is keyed by id, so a name means going through the entries. The comparison is exact,
    // and upper and lower case differ.
    return std::ranges::none_of(_allFriendData,
                                [charName](const auto& entry) { return entry.second.charName.Value() == charName; });
}

eFriendReserveType FriendManager::GetFriendReserveType(int64_t charId) const {
    const InstanceFriend* found = _allFriendData.Find(charId);
    return found ? found->GetReserveType() : eFriendReserveType::None;
}

FriendManager::Friends FriendManager::GetAll(eFriendReserveType type) const {
    Friends friends;
    for (const auto& [charId, entry] : _allFriendData) {
        // Entries are copied, so the result stays valid when a later notice changes the map, but
        // does not follow it.
        if (entry.GetReserveType() == type) friends.push_back(entry);
    }
    return friends;
}

void FriendManager::OnPacketProgress_FriendAction(const SC_FriendAction& packet) {
    // A failure is only reported. There is nothing to roll back, as sending an action did not
    // touch the map.
    if (packet.result != Result::Success) UIManager::Instance().ShowPacketResultMessage(packet.result);
    ClearBadge();
}

void FriendManager::OnPacketProgress_FriendInfoNotify(const SC_FriendInfoNotify& packet) {
    switch (packet.friendInfoType) {
        case eFriendInfoType::None:
            return;
        case eFriendInfoType::All:
            return FriendInfoNotify_SyncAll(packet.friendInfoList, true);
        case eFriendInfoType::Friend:
        case eFriendInfoType::Reserve:
            // These types carry a part of the entries, so they are merged into the map; clearing
            // it would lose the other part.
            return FriendInfoNotify_SyncAll(packet.friendInfoList, false);
        case eFriendInfoType::Sync:
            for (const FriendInfoPacket& record : packet.friendInfoList) {
                FriendInfoNotify_SyncOne(record, packet.targetCharName.Value());
            }
            // Done once after the loop, when the map holds the outcome of the whole packet.
            ClearBadge();
    }
}

void FriendManager::FriendInfoNotify_SyncAll(const std::vector<FriendInfoPacket>& records, bool replace) {
    // Entries missing from a full list vanish this way. Without it, a friendship that ended
    // unnoticed would stay in the map.
    if (replace) _allFriendData.Clear();
    for (const FriendInfoPacket& record : records) _allFriendData.Set(record.charId, InstanceFriend(record));
    ClearBadge();
    OnFriendInfoSyncAll();
}

void FriendManager::FriendInfoNotify_SyncOne(const FriendInfoPacket& record, std::string_view targetName) {
    bool isDeleted = record.dirtyFlag == eFriendActorDirtyFlag::Delete;
    // Has to be asked before the map is changed below, or no entry would count as new.
    bool isNew = !_allFriendData.Has(record.charId);
    // Deleting an unknown entry changes nothing, so there is neither a message nor an event.
    if (isNew && isDeleted) return;
    InstanceFriend changed(record);
    // The record describes the other character. When the action was aimed at that character, the
    // player was the one who acted.
    bool isOwn = targetName == record.charName.Value();
    std::string_view message =
        isNew ? MessageForNew(record.dirtyFlag, isOwn) : MessageFor(record.dirtyFlag, changed.GetReserveType(), isOwn);
    if (!message.empty()) {
        UIManager::Instance().ShowSystemMessage(Localization::Format(message, PlainText(record.charName.Value())));
    }
    if (isDeleted) {
        _allFriendData.Remove(record.charId);
    } else {
        _allFriendData.Set(record.charId, changed);
    }
    // Raised after the map has changed, so listeners that query the manager see the new state.
    // They get the local copy, which outlives the removal of the entry.
    OnFriendInfoSync(changed, record.dirtyFlag);
}

void FriendManager::ClearBadge() const {
    // Only takes the badge away. While a request still waits, it is left as it is.
    if (GetAcceptWaitMembers().empty()) RedDotManager::Instance().RemoveDirty(eRedDotFlag::Friend);
}

}
