#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Friend.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// A friend of the player's character, or somebody with whom a request for friendship is pending.
class InstanceFriend : public FriendInfoPacket {
public:
    explicit InstanceFriend(const FriendInfoPacket& record) : FriendInfoPacket(record) {}

    // None for a number that is none of its values.
    eFriendReserveType GetReserveType() const;
};

// The friends of the player's character and the requests in both directions, as the server tells them. Windows hold
// none of it.
class FriendManager : public PersistentSingleton<FriendManager> {
public:
    using Result = ePacketCommonResult;
    using Friends = std::vector<InstanceFriend>;

    static const PacketHandlers<FriendManager> Handlers;

    Event<> OnFriendInfoSyncAll;
    // One has changed; with Delete it is gone already.
    Event<const InstanceFriend&, eFriendActorDirtyFlag> OnFriendInfoSync;

    void ReqFriendInfo() { SendFriendAction(eFriendActionType::InfoAll); }
    // The name is empty for what concerns all.
    void SendFriendAction(eFriendActionType type, std::string_view targetName = {});
    void RequestFriend(std::string_view targetName) { SendFriendAction(eFriendActionType::Invite, targetName); }
    // What a button for that character does, and the text key of its caption: it asks for friendship, takes a request
    // back, or ends the friendship. To ask someone who has asked already accepts.
    eFriendActionType GetAction(int64_t charId) const;
    std::string_view GetActionKey(int64_t charId) const;
    void SendFriendMemo(std::string_view targetName, std::string_view memo);

    // There is neither a friendship nor a request.
    bool CanFriendRequest(int64_t charId) const { return !_allFriendData.Has(charId); }
    bool CanFriendRequest(std::string_view charName) const;
    bool IsFriend(int64_t charId) const { return GetFriendReserveType(charId) == eFriendReserveType::Completed; }
    eFriendReserveType GetFriendReserveType(int64_t charId) const;
    Friends GetFriends() const { return GetAll(eFriendReserveType::Completed); }
    // Whom the player has asked, and who has asked the player.
    Friends GetSendWaitMembers() const { return GetAll(eFriendReserveType::Invite); }
    Friends GetAcceptWaitMembers() const { return GetAll(eFriendReserveType::Accept); }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnPacketProgress_FriendAction(const SC_FriendAction& packet);
    void OnPacketProgress_FriendInfoNotify(const SC_FriendInfoNotify& packet);
    void FriendInfoNotify_SyncAll(const std::vector<FriendInfoPacket>& records, bool replace);
    void FriendInfoNotify_SyncOne(const FriendInfoPacket& record, std::string_view targetName);
    // Unless a request waits for the player.
    void ClearBadge() const;
    Friends GetAll(eFriendReserveType type) const;

    OrderedMap<int64_t, InstanceFriend> _allFriendData;
};

}
