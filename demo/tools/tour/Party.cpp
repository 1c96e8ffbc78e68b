// The party window: a party is made by name and from the friends, its leader sets it up and hands it over, and the
// player picks one of several invitations.

#include "client/features/party/PartyManager.h"
#include "client/features/party/UICardParty.h"
#include "client/features/party/UICardPartyFriendGuild.h"
#include "client/features/party/UICardPartyRequest.h"
#include "client/features/party/UIWidgetPartyPopup.h"
#include "client/ui/UIManager.h"
#include "demo/server/Friends.h"
#include "demo/server/Player.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// One whom the server plays.
struct Partner {
    // Key of the player in guide.server.players, where an unknown one makes at() throw.
    int64_t uId;
    // Compared with the text on the cards, so it must be spelled exactly as the client shows it.
    std::string_view name;
};
constexpr Partner Brannon{demo::Brannon, "Brannon"};
constexpr Partner Odile{demo::Odile, "Odile"};
constexpr Partner Corvin{demo::Corvin, "Corvin"};
constexpr Partner Tamsin{demo::Tamsin, "Tamsin"};

// They accept after two seconds.
void AwaitMember(Guide& guide, const Partner& partner) {
    const demo::Player& player = guide.server.players.at(partner.uId);
    // Asks the client and not the server, because the steps that follow work with the cards that
    // the client shows.
    guide.Await("the new member", [&] { return PartyManager::Instance().IsPartyMember(player.place.charId); });
    guide.Wait(0.2);
}

// The window has to be open, as the result is dereferenced unchecked. It is looked up at each
// call, since the tour closes the window and opens it again.
UIWidgetPartyPopup& PartyWindow() {
    return *UIManager::Instance().GetActiveUI<UIWidgetPartyPopup>();
}

// Pushes a button on the first card that bears this name, and leaves the others alone. Every card
// has buttons of the same names, so the button is looked up within the card. If no card matches,
// an expectation fails that tells the name.
template <class Card>
void Tap(Guide& guide, std::string_view name, std::string_view button) {
    for (const Ref<Card>& card : PartyWindow().Object().FindAll<Card>()) {
        if (card->template Element<Label>("txt_name")->Text() != name) continue;
        return guide.Tap(*card->template Element<Rectangle>(button));
    }
    Guide::Expect("there is a card of " + std::string(name), false);
}

// By the last card, which is nobody's.
void InviteByName(Guide& guide, const Partner& partner) {
    // The empty name matches the first card whose name is blank.
    Tap<UICardParty>(guide, "", "btn_invite");
    guide.Write("InputField", std::string(partner.name));
    guide.Reach("name", 0.2);
    guide.Push("btn_yes");
    guide.Wait(0.5);
}

// Invites Odile twice: the first invitation is withdrawn, the second accepted. The withdrawal has
// to be pushed before the two seconds are over after which she accepts, so longer pauses before it
// would change the outcome.
void MakeParty(Guide& guide) {
    guide.Push("btn_party");
    guide.Reach("alone", 0.5);
    InviteByName(guide, Odile);
    guide.Reach("invited", 0.5);
    Tap<UICardParty>(guide, Odile.name, "btn_invitecancel");
    // The second invitation waits until the client has no open one left.
    guide.Await("the withdrawal", [] { return PartyManager::Instance().GetInviteWaitMembers().empty(); });
    guide.Reach("withdrawn", 0.5);
    InviteByName(guide, Odile);
    AwaitMember(guide, Odile);
    guide.Reach("two", 0.5);
}

// The friendships are made on the server before the tab is opened, so that the list has cards to
// choose from.
void InviteFriends(Guide& guide) {
    demo::CharacterRecord& hero = guide.ServerPlayer().Hero();
    for (const Partner& friendly : {Brannon, Corvin, Tamsin}) {
        demo::Relate(guide.server, hero, guide.server.players.at(friendly.uId).Hero(), eFriendReserveType::Completed);
    }
    guide.Push("tgl_invite");
    guide.Reach("friends", 0.5);
    // Tamsin becomes a friend too but is not invited, which leaves her free to be a host in
    // ChooseInvitation. With Odile and the player the party now has four members.
    for (const Partner& friendly : {Brannon, Corvin}) {
        Tap<UICardPartyFriendGuild>(guide, friendly.name, "btn_select");
        guide.Reach("selected", 0.3);
        guide.Tap(*PartyWindow().Element<Rectangle>("btn_invite"));
        guide.Reach("invited-friend", 0.5);
        AwaitMember(guide, friendly);
    }
    guide.Push("tgl_inviteguild");
    guide.Reach("guild", 0.3);
}

// Goes through the leader's rights in an order that uses them up: rules first, then Corvin's
// removal, then the handover to Odile, and at last the player leaves as a plain member.
void Lead(Guide& guide) {
    guide.Push("tgl_party");
    guide.Reach("leader", 0.5);
    guide.Push("btn_setting");
    guide.Push("tgl_distributionrandom");
    guide.Push("tgl_itemrankquality");
    guide.Reach("loot", 0.3);
    guide.Push("btn_settingconfirm");
    guide.Push("btn_settingclose");
    // Both choices must have arrived, since one pair is compared as a whole. A change of the
    // distribution alone is not enough.
    guide.Await("both rules", [] {
        return PartyManager::Instance().CheckCurrentDistributionAndItemRank() ==
               PartyLoot{ePartyDistributionType::Random, eItemRank::Quality};
    });
    Tap<UICardParty>(guide, Corvin.name, "btn_select");
    guide.Reach("command", 0.5);
    // This button has two uses: with Corvin's card chosen it removes him, and further down it
    // takes the player out of the party.
    guide.Push("btn_kickorleave");
    guide.Reach("removed", 0.5);
    Tap<UICardParty>(guide, Odile.name, "btn_select");
    guide.Push("btn_changeleader");
    guide.Reach("new-leader", 0.3);
    guide.Push("btn_yes");
    // Leaving comes only after the client knows of the handover, so that it is shown as a member's
    // step.
    guide.Await("the new leader", [] { return !PartyManager::Instance().AmILeader(); });
    guide.Reach("member", Button::NoticeTime);
    guide.Push("btn_kickorleave");
    guide.Await("the end of the party", [] { return !PartyManager::Instance().HaveParty(); });
    guide.Push("btnClose");
}

// Needs the player to be without a party, which the end of Lead sees to. The invitations are made
// on the server directly, as nobody there would send them by himself.
void ChooseInvitation(Guide& guide) {
    for (const Partner& host : {Corvin, Tamsin}) {
        guide.server.parties.Invite(guide.server.players.at(host.uId), PartyManager::MyCharId(),
                                    {ePartyDistributionType::InTurn, eItemRank::Rare});
        guide.Wait(2);
    }
    guide.Push("btn_party");
    guide.Reach("requests", 0.5);
    // The later of the two invitations is taken, by the name of its host and not by its place in
    // the list.
    Tap<UICardPartyRequest>(guide, Tamsin.name, "btn_accept");
    guide.Await("the party", [] { return PartyManager::Instance().HaveParty(); });
    guide.Reach("accepted", 0.5);
    guide.Push("tgl_party");
    guide.Reach("joined", 0.5);
}

// The chapters build on each other: the members that Lead removes and promotes come from the two
// before it.
const Tour party(
    "party",
    [](Guide& guide) {
        MakeParty(guide);
        InviteFriends(guide);
        Lead(guide);
        ChooseInvitation(guide);
    },
    Tour::Begin::InZone);

}
}
