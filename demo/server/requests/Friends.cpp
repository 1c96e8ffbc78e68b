// Friends and those who would like to be, and the watch list.

#include "demo/server/Friends.h"

#include "client/protocol/Observation.h"
#include "demo/server/Requests.h"
#include "demo/server/WatchList.h"

namespace vanta::demo {
namespace {

// Carries out what players do with their friends and watch list. ActOnFriends answers a wish for a
// list at once; for any other action it sends the success first and then calls this function,
// which picks the work by action type and throws for a type it does not know. The watch list goes
// the other way round: the change is made first, since its reply and the notice both carry the
// changed entry.
void Apply(Player& player, const CS_FriendAction& request) {
    Friends friends(player);
    std::string_view name = request.targetCharName;
    switch (request.actionType) {
        using enum eFriendActionType;
        case Invite:
            return friends.Ask(name);
        case Accept:
            return friends.Accept(name);
        case Reject:
            return friends.Reject(name);
        case Dissolve:
            return friends.Dissolve(name);
        case Memo:
            // Here actionParam is the text of the memo; the other actions ignore it.
            return friends.SetMemo(name, request.actionParam);
        case AcceptAll:
            return friends.AcceptAll();
        case RejectAll:
            // The same call clears either side: Accept names the requests that wait for this
            // player's answer, Invite those the player has sent.
            return friends.RemoveAll(eFriendReserveType::Accept);
        case InviteCancelAll:
            return friends.RemoveAll(eFriendReserveType::Invite);
        default:
            throw Refusal(Result::InvalidFriendActionType);
    }
}

// Whoever asks for a list gets it without another reply.
void ActOnFriends(Player& player, const CS_FriendAction& request) {
    switch (request.actionType) {
        case eFriendActionType::InfoAll:
            return player.Send(SC_FriendInfoNotify{Friends(player).List(), eFriendInfoType::All});
        case eFriendActionType::InfoFriend:
            return player.Send(
                SC_FriendInfoNotify{Friends(player).List({eFriendReserveType::Completed}), eFriendInfoType::Friend});
        case eFriendActionType::InfoReserve:
            return player.Send(SC_FriendInfoNotify{Friends(player).List(Friends::Requests), eFriendInfoType::Reserve});
        default:
            // Before what it changes; a refusal replaces it.
            player.Send(SC_FriendAction{Result::Success, request.actionType, request.targetCharName});
            return Apply(player, request);
    }
}

// A notice follows each reply.
void ActOnWatchList(Player& player, const CS_ObservationAction& request) {
    WatchList watched(player);
    if (request.actionType == eObservationActionType::InfoAll) {
        return player.Send(SC_ObservationInfoNotify{watched.List(), request.actionType});
    }
    bool isAdded = request.actionType == eObservationActionType::Picking;
    // Picking and Remove are what is left to do here; any other type is refused before the list is
    // touched.
    if (!isAdded && request.actionType != eObservationActionType::Remove) {
        throw Refusal(Result::InvalidObservationActionType);
    }
    ObservationInfoPacket changed =
        isAdded ? watched.Add(request.targetCharName) : watched.Remove(request.targetCharName);
    player.Send(SC_ObservationAction{Result::Success, request.actionType, changed});
    // The list holds just the changed entry; the action type tells the client what happened to it,
    // while InfoAll marks a whole list.
    player.Send(SC_ObservationInfoNotify{{changed}, request.actionType});
}

SC_ObservationMemo SetWatchMemo(Player& player, const CS_ObservationMemo& request) {
    return {Result::Success, WatchList(player).SetMemo(request.targetCharName, request.memo)};
}

const Requests friendRequests = {
    {Stage::Zone, ActOnFriends, RefusedBy<SC_FriendAction>()},
    {Stage::Zone, ActOnWatchList, RefusedBy<SC_ObservationAction>()},
    {Stage::Zone, SetWatchMemo},
};

}
}
