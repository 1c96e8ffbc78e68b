/*
 * Compares what ties the player to others: party, invitations, friends, watched characters, the
 * mail badge and chat settings. The client's side comes from its managers, the server's from the
 * player, its hero and the world. Invitations are held for the whole world there, so they are
 * narrowed to this player first. For blocked characters, the server's players are the candidates
 * about whom both sides are asked.
 */
#include <algorithm>
#include <array>
#include <utility>

#include "client/features/chat/ChatManager.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/friends/ObservationManager.h"
#include "client/features/mail/InstanceMail.h"
#include "client/features/party/PartyManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/RedDotManager.h"
#include "demo/server/Characters.h"
#include "demo/server/Friends.h"
#include "demo/server/WatchList.h"
#include "demo/server/World.h"
#include "demo/tools/holdings/Holding.h"

namespace vanta {
namespace {

const Holding party("party", [](demo::Player& player, Lines& client, Lines& server) {
    const PartyManager& known = PartyManager::Instance();
    // Without a party these lines are missing as a whole, so a party that only one side knows is
    // reported with its loot rules and every member.
    if (known.HaveParty()) {
        PartyLoot loot = known.CheckCurrentDistributionAndItemRank();
        client.Add("party", std::array{known.PartyId(), known.LeaderCharacterId()});
        client.Add("loot", std::pair(loot.distributionType, loot.itemRank));
        for (const InstancePartyMember& member : known.GetMyPartyMembers()) client.Add("member", member.charId);
    }
    // Written outside the check above, so that invitations are compared for a player without a
    // party too.
    for (const InviteWaitData& invited : known.GetInviteWaitMembers()) client.Add("invited", invited.charId);
    for (const PartyRequestData& request : known.GetRequestList()) client.Add("invited by", request.characterId);
    demo::Parties& parties = player.world.parties;
    if (const demo::Party* party = parties.Of(player)) {
        server.Add("party", std::array{party->id, party->leader->place.charId});
        server.Add("loot", std::pair(party->rules.distribution, party->rules.itemRank));
        for (const demo::Party::Member& member : party->members) {
            server.Add("member", member.player->place.charId);
        }
    }
    // An invitation can concern the player from either end. If 5 invites 9, the holding of 5 gets
    // "invited" with 9, and that of 9 gets "invited by" with 5. The players are matched by
    // address, not by id.
    for (const demo::PartyInvitation& invitation : parties.Invitations()) {
        if (invitation.inviter == &player) server.Add("invited", invitation.invitedCharId);
        if (invitation.invited == &player) server.Add("invited by", invitation.inviter->place.charId);
    }
});

const Holding friends("friends", [](demo::Player& player, Lines& client, Lines& server) {
    const FriendManager& known = FriendManager::Instance();
    // The client's three lists go under one label, to be matched with the single list of the
    // server. Which of them an entry came from is not written.
    for (const auto& list : {known.GetFriends(), known.GetSendWaitMembers(), known.GetAcceptWaitMembers()}) {
        client.AddEach("friend", list, {"dirtyFlag"});
    }
    server.AddEach("friend", demo::Friends(player).List(), {"dirtyFlag"});
});

const Holding watchList("watch list", [](demo::Player& player, Lines& client, Lines& server) {
    client.AddEach("watched", ObservationManager::Instance().GetObservations());
    server.AddEach("watched", demo::WatchList(player).List());
});

const Holding mail("mail", [](demo::Player& player, Lines& client, Lines& server) {
    // Wraps the server's mail in the client's own class, so that both sides mean the same by new.
    // For an empty mailbox any_of gives false, and the client's badge has to be off as well.
    auto isNew = [](const MailPacket& mail) { return InstanceMail(mail).IsNew(); };
    client.Add("badge", RedDotManager::Instance().IsDirty(eRedDotFlag::Mail));
    server.Add("badge", std::ranges::any_of(player.Hero().mailbox.mails, isNew));
});

const Holding chat("chat", [](demo::Player& player, Lines& client, Lines& server) {
    const ChatManager& known = ChatManager::Instance();
    // A blocked character who is not among the world's players is written for neither side.
    for (const auto& [uId, other] : player.world.players) {
        if (known.IsBlockUser(other.place.charId)) client.Add("blocked", other.place.charId);
        if (demo::HasBlocked(player.Hero(), other.place.charId)) server.Add("blocked", other.place.charId);
    }
    client.Add("my name is hidden", VantaOptions::notify.HideGlobalNotifyName);
    server.Add("my name is hidden", player.hidesName);
    for (eChatDisplayFilter option : EnumValues<eChatDisplayFilter>()) {
        client.Add("shown", std::pair(option, known.IsOptionOn(option)));
        // The filter is a set of bits and the option is its mask: with a filter of 6, option 2 is
        // on (6 & 2 is 2) and option 1 is off (6 & 1 is 0). Comparing with 0 makes it a bool, as a
        // yes or no is what the line needs.
        server.Add("shown", std::pair(option, (player.talk.filter & static_cast<uint64_t>(option)) != 0));
    }
});

}
}
