/*
 * Plays the party window by touch and compares what it shows and sends with short texts. The
 * helpers read names, marks and buttons from the cards in the scene, not from the manager, so a
 * text such as "me Ann Bob? +" is what the player would see. Packets from the server come in
 * through Tell, and those the window sends are taken out again by the Take helpers. A test has to
 * open the window and the right tab first, and to take what was sent before a step if the step is
 * to be judged alone.
 */
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/party/UICardParty.h"
#include "client/features/party/UICardPartyFriendGuild.h"
#include "client/features/party/UICardPartyRequest.h"
#include "client/features/party/UIWidgetPartyPopup.h"
#include "client/protocol/Friend.h"
#include "client/protocol/Guild.h"
#include "client/protocol/Inventory.h"
#include "client/ui/UIManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollBar.h"
#include "tests/client/features/party/PartyWorld.h"

namespace vanta {
namespace {

// Fixture with the gestures and readings for the window. Reading a list needs its tab to be open,
// because objects are looked up among the active ones.
class PartyWindowTest : public PartyWorld {
protected:
    // The tests supply friends through Tell themselves, so the window's own request for them is
    // set to be ignored. It can still be found among the packets sent.
    PartyWindowTest() { Conditions().ignored.insert(ePacketId::CS_FriendAction); }

    // The wait gives the window time to build its cards before a test reads or touches them.
    void Open() {
        UIManager::Instance().ShowUI<UIWidgetPartyPopup>();
        Me().Wait(0.3);
    }
    void Close() {
        Me().Push("btnClose");
        Me().Wait(0.2);
    }
    static bool IsOpen() { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIWidgetPartyPopup>()); }
    // The HUD has a button of that name, too.
    static Rectangle& InviteButton() {
        // Looked up inside the window, which must be open.
        return *UIManager::Instance().GetActiveUI<UIWidgetPartyPopup>()->Element<Rectangle>("btn_invite");
    }

    // The cards on a list, from top to bottom.
    template <class Card>
    static std::vector<Ref<Card>> Cards(std::string_view list) {
        return SceneObject::FindActive(list)->FindAll<Card>();
    }
    // The names on the cards of the members' tab; the place for somebody to invite is a plus, and an invitation has a
    // question mark.
    static std::string Members() {
        std::vector<std::string> names;
        // The plus is decided first, since its card has no name. A member gives the bare name and
        // somebody invited a question mark, as in "me Ann Bob? +".
        for (const Ref<UICardParty>& card : Cards<UICardParty>("obj_partycontent")) {
            bool isInvited = card->Element("obj_invitewaitprogress")->IsActive();
            names.push_back(card->Element("btn_invite")->IsActive() ? "+" : NameOn(*card) + (isInvited ? "?" : ""));
        }
        return Join(names, " ");
    }
    static std::string Friends() {
        std::vector<std::string> names;
        for (const auto& card : Cards<UICardPartyFriendGuild>("obj_friendcontent")) names.push_back(NameOn(*card));
        return Join(names, " ");
    }
    static std::string NameOn(UIBase& card) {
        // Yields "me" for the player, and an empty text for the card that offers a place. Touch
        // can find that card by the empty name.
        std::string name = card.Element<Label>("txt_name")->Text();
        return name == MyName() ? "me" : name;
    }
    template <class Card = UICardParty>
    static Card& CardOf(std::string_view name) {
        // Searches the live cards of the given kind and takes the first with that name. A missing
        // one throws with the name, which says more than a failed comparison later.
        for (const Ref<Card>& card : Scenes::FindAllLive<Card>()) {
            if (NameOn(*card) == name) return *card;
        }
        throw std::runtime_error("no card of " + std::string(name));
    }
    template <class Card = UICardParty>
    void Touch(std::string_view name, std::string_view button = "btn_select") {
        // The word template is needed because the type of the card depends on the parameter. The
        // wait lets the touch take effect before the next line looks.
        Me().Tap(*CardOf<Card>(name).template Element<Rectangle>(button));
        Me().Wait(0.2);
    }
    static bool IsSelected(std::string_view name) { return CardOf(name).Element("img_select")->IsActive(); }
    static bool CanPush(std::string_view key) { return SceneObject::FindActive(key)->Get<Button>()->IsInteractable(); }
    static bool IsOn(std::string_view key) { return SceneObject::FindActive(key)->Get<Toggle>()->IsOn(); }

    // "COMMAND NAME DISTRIBUTION RANK" for each that was sent since the last call.
    std::string TakeCommands() {
        std::vector<std::string> commands;
        for (const CS_PartyCommand& sent : TakeSent<CS_PartyCommand>()) {
            commands.push_back(Format("{0} {1} {2} {3}", sent.commandType, InitialOf(sent.targetCharId),
                                      sent.changedType, sent.lootItemRank));
        }
        return Join(commands, ", ");
    }
    // Shorter than the commands: only the type and the initial, as the rules for loot do not
    // matter to the tests that use it.
    std::string TakeActions() {
        std::vector<std::string> actions;
        for (const CS_PartyAction& sent : TakeSent<CS_PartyAction>()) {
            actions.push_back(Format("{0} {1}", sent.actionType, InitialOf(sent.targetCharId)));
        }
        return Join(actions, ", ");
    }

    // A friend whose request is completed; others would be friends only in prospect. Online unless
    // said otherwise.
    static FriendInfoPacket Friend(std::string_view name, bool isConnected = true) {
        return {.charId = IdOf(name),
                .charName = name,
                .charTableId = 4,
                .isConnected = isConnected,
                .reserveType = static_cast<uint8_t>(eFriendReserveType::Completed)};
    }
};

// Follows the list through its changes. Members come first, then invitations, then a plus as long
// as members and invitations together are fewer than five.
TEST_F(PartyWindowTest, ListsMembersThenInvitationsThenAPlaceForOneMore) {
    Open();
    EXPECT_EQ(Members(), "+");
    Invite("Bob");
    Me().Wait(0.5);
    EXPECT_EQ(Members(), "Bob? +");
    Tell(PartyOf({"me", "Ann"}));
    EXPECT_EQ(Members(), "me Ann Bob? +");
    Tell(PartyOf({"me", "Ann", "Cid", "Dan"}));
    EXPECT_EQ(Members(), "me Ann Cid Dan Bob?") << "five with the one who is invited";
    // Bob's card goes because the player no longer leads. The order is that of the notification,
    // with Ann in front.
    Tell(PartyOf({"Ann", "Cid", "me"}));
    EXPECT_EQ(Members(), "Ann me Cid +") << "the new leader comes first, and whoever leads no more invites nobody";
    Close();
    Open();
    EXPECT_EQ(Members(), "me Cid Ann +") << "opened anew, the player comes first";

    // From three to five members at once: the plus has to make way for a card.
    Tell(PartyOf({"Ann", "Bob", "Cid", "Dan", "me"}));
    EXPECT_EQ(Members(), "Ann me Bob Cid Dan");
    Tell(PartyOf({}));
    EXPECT_EQ(Members(), "+");
}

TEST_F(PartyWindowTest, OnlyTheLeaderSelectsMembersToRemoveOrPromoteThem) {
    Tell(PartyOf({"me", "Ann", "Bob"}));
    Open();
    // The label while nobody is selected. One button leaves or removes, and the comparisons with
    // this text show which of the two it offers.
    std::string leave = TextOf("txt_kickorleave");
    EXPECT_FALSE(CanPush("btn_changeleader"));
    // Touching oneself selects nothing, so the button keeps its meaning.
    Touch("me");
    EXPECT_FALSE(IsSelected("me"));
    Touch("Ann");
    // The selection moves on to Bob, as only one member can be selected.
    Touch("Bob");
    EXPECT_TRUE(IsSelected("Bob") && !IsSelected("Ann"));
    EXPECT_NE(TextOf("txt_kickorleave"), leave);
    Me().Push("btn_kickorleave");
    EXPECT_EQ(TakeCommands(), "Kick B Free Normal");
    // A second later Bob is still in the party, so the button still means him and sends the same
    // command again. It must not turn into leaving.
    Me().Wait(1);
    Me().Push("btn_kickorleave");
    EXPECT_EQ(TakeCommands() + TakeActions(), "Kick B Free Normal") << "until he is gone";
    // Promoting is asked about first, unlike removing.
    Me().Push("btn_changeleader");
    Me().Push("btn_yes");
    EXPECT_EQ(TakeCommands(), "LeaderChange B Free Normal");

    // With the lead the selection goes as well, and touching Ann does not bring one about. The
    // button now makes the player leave.
    Tell(PartyOf({"Bob", "Ann", "me"}));
    EXPECT_FALSE(IsSelected("Bob"));
    Touch("Ann");
    EXPECT_FALSE(IsSelected("Ann") || CanPush("btn_changeleader"));
    EXPECT_EQ(TextOf("txt_kickorleave"), leave);
    Me().Push("btn_kickorleave");
    EXPECT_EQ(TakeActions(), "Leave me");
    EXPECT_EQ(TakeCommands(), "");
}

TEST_F(PartyWindowTest, AFingerMeansWhatItHasTouched) {
    Tell(RequestOf("Ann"));
    Me().Wait(0.1);
    Tell(RequestOf("Bob"));
    Open();
    // The finger goes down on Ann's button, her request is withdrawn, and Bob's card takes its
    // place before the finger is lifted. The touch must not count for Bob.
    Me().Press(*CardOf<UICardPartyRequest>("Ann").Element<Rectangle>("btn_accept"));
    Tell(RequestOf("Ann", ePartyActionType::Cancel));
    Me().Wait(0.1);
    Me().Release();
    Me().Wait(0.1);
    EXPECT_TRUE(TakeSent<CS_PartyResponse>().empty()) << "Bob has come under it";

    Tell(PartyOf({"me", "Ann", "Bob"}));
    // The window has opened on the requests, so the members' tab has to be chosen first.
    Me().Push("tgl_party");
    Touch("Ann");
    Me().Push("btn_kickorleave");
    // Ann disappears from the party after the first touch, and with nobody selected the button
    // would now mean leaving. The touch half a second later must still be held back.
    Me().Wait(1.6);
    Tell(PartyOf({"me", "Bob"}));
    Me().Wait(0.5);
    Me().Push("btn_kickorleave");
    EXPECT_EQ(TakeActions(), "") << "whoever removes somebody by several touches does not leave";

    Touch("Bob");
    // Discards the command that removed Ann, since the comparison below must be about Bob alone.
    TakeCommands();
    // The same with a finger held down: Bob leaves between pressing and lifting, so neither a
    // removal nor a departure may be sent.
    Me().Press("btn_kickorleave");
    Tell(PartyOf({"me", "Cid"}));
    Me().Release();
    Me().Wait(0.1);
    EXPECT_EQ(TakeActions() + TakeCommands(), "") << "it said that it would remove Bob";
}

TEST_F(PartyWindowTest, WhoeverIsInvitedIsRemovedLikeAMember) {
    Tell(PartyOf({"me", "Ann"}));
    Open();
    std::string leave = TextOf("txt_kickorleave");
    Invite("Bob");
    Me().Wait(0.5);
    // Discards the invitation itself, so that the empty result below speaks of the button only.
    TakeActions();
    Touch("Bob");
    EXPECT_NE(TextOf("txt_kickorleave"), leave);
    Me().Push("btn_kickorleave");
    // The button sends the command for a member and not a cancellation, although Bob is only
    // invited. The confirmation that follows is the one for a withdrawn invitation.
    EXPECT_EQ(TakeCommands(), "Kick B Free Normal");
    EXPECT_EQ(TakeActions(), "");
    Tell(RequestOf("me", ePartyActionType::Cancel));
    EXPECT_EQ(Members(), "me Ann +");
}

TEST_F(PartyWindowTest, WhoeverIsSelectedStaysSoOnceTheInvitationIsAccepted) {
    Tell(PartyOf({"me", "Ann"}));
    Open();
    Invite("Bob");
    Me().Wait(0.5);
    Touch("Bob");
    std::string remove = TextOf("txt_kickorleave");
    // Acceptance comes in two packets: this one ends the invitation, the next brings Bob as a
    // member. The selection must carry over from one card to the other, or the button would change
    // from removing Bob to leaving under the player's finger.
    servers->game.Notify(SC_PartyAction{.result = Result::Success,
                                        .actionType = ePartyActionType::Invite,
                                        .responseType = ePartyResponseType::Accept,
                                        .targetCharId = IdOf("Bob"),
                                        .requestCharId = MyId()});
    Tell(PartyOf({"me", "Ann", "Bob"}));
    EXPECT_EQ(Members(), "me Ann Bob +");
    EXPECT_TRUE(IsSelected("Bob"));
    EXPECT_EQ(TextOf("txt_kickorleave"), remove);
}

TEST_F(PartyWindowTest, AnInvitationCountsDownAndCanBeWithdrawn) {
    Open();
    Invite("Bob");
    Me().Wait(PartyManager::InviteWaitTime() / 3);
    TakeActions();
    // After a third of the waiting time the bar measures about a third, so it grows with the time
    // that has passed. The tolerance allows for the length of frames.
    EXPECT_NEAR(CardOf("Bob").Element<ScrollBar>("sb_invitewaitprogress")->HandleSize(), 1 / 3.0f, 0.05f);
    EXPECT_EQ(TextOf("txt_timer"), "20초");
    // The card's own button sends a cancellation, other than the button below the list.
    Touch("Bob", "btn_invitecancel");
    EXPECT_EQ(TakeActions(), "Cancel B");
    Tell(RequestOf("me", ePartyActionType::Cancel));
    EXPECT_EQ(Members(), "+");

    Invite("Cid");
    // Nothing comes from the server here; the card goes by the client's clock.
    Me().Wait(PartyManager::InviteWaitTime() + 1);
    EXPECT_EQ(Members(), "+") << "he has not answered";
}

TEST_F(PartyWindowTest, InvitesByNameButNotTheHeroItself) {
    // Goes through the whole dialog and returns how many searches were sent, so 0 means that the
    // window has kept the name to itself.
    auto search = [this](std::string name) {
        Me().Push("btn_invite");
        Me().Write("InputField", std::move(name));
        Me().Push("btn_yes");
        return TakeSent<CS_SearchCharacterName>().size();
    };
    Open();
    // A name of blanks and the hero's own are turned down with a message each, before the server
    // is asked.
    EXPECT_EQ(search("  "), 0);
    AwaitText("SystemMessage_Party_NoneText");
    EXPECT_EQ(search(MyName()), 0);
    AwaitText("SystemMessage_Party_SelfSearchImpossible");
    EXPECT_EQ(search("Bob"), 1);

    Tell(PartyOf({"Ann", "me"}));
    // Whoever does not lead gets a message in place of the dialog, so there is no button to
    // confirm with.
    Me().Push("btn_invite");
    AwaitText("UIPK_NotPartyLeader");
    EXPECT_FALSE(Me().Sees("btn_yes"));
}

TEST_F(PartyWindowTest, InAGuildHallNobodyIsInvitedOrPromoted) {
    constexpr int32_t ToTheGuildHall = 3;
    demo::World& world = servers->game.world;
    // The guild's rent must run into the future before the teleport is sent, here by one day.
    world.guilds.Find("Evenfall")->rentEnd = world.now + TimeSpan::FromDays(1);
    Controller().SendTeleport(eTeleportType::Guild, ToTheGuildHall);
    Me().Await("the guild hall", [] { return SceneLoader::Instance().CurrentZoneId() == 2; });
    Me().AwaitZone();
    Tell(PartyOf({"me", "Ann"}));
    Open();
    // The card without a name is the place for one more.
    Touch("", "btn_invite");
    AwaitText("UIPK_NotTeleportScroll");
    EXPECT_FALSE(Me().Sees("btn_yes"));
    // Three ways are tried: the card with the plus, promoting Ann, and an invitation past the
    // window. The empty list of actions at the end shows that none has reached the server.
    Touch("Ann");
    Me().Push("btn_changeleader");
    EXPECT_FALSE(Me().Sees("btn_yes"));
    Invite("Bob");
    Me().Wait(0.1);
    EXPECT_EQ(TakeActions(), "");
}

TEST_F(PartyWindowTest, ShowsWhoIsNearFarOrOffline) {
    SC_PartyNotify party = PartyOf({"me", "Ann", "Bob", "Cid"});
    party.memberList.back().isLogout = true;
    Tell(party);
    float limit = DataManager::Get<LoaderConstantConfig>().GetPartyDistance();
    // Ann stands just inside the limit, 0.1 short of it. Bob has no character in the zone and
    // counts as far, and Cid is marked as logged out.
    Ref<ZoneBattleCharacter> ann = Meet("Ann", {limit - 0.1f, 0, 0});
    Open();
    // Appends the name of each mark that is shown, so two marks at once would read "nearfar" and
    // fail.
    auto mark = [](std::string_view name) {
        std::string shown;
        for (std::string place : {"me", "near", "far", "off"}) {
            if (CardOf(name).Element("obj_connection_" + place)->IsActive()) shown += place;
        }
        return shown;
    };
    EXPECT_EQ(mark("me") + " " + mark("Ann") + " " + mark("Bob") + " " + mark("Cid"), "me near far off");
    // Ann moves to 0.1 beyond the limit. No packet is sent, so the window has to notice by itself.
    ann->SetPosition(Hero().Position() + Vector3{limit + 0.1f, 0, 0});
    Me().Wait(0.2);
    EXPECT_EQ(mark("Ann"), "far");
}

TEST_F(PartyWindowTest, TheLeaderSetsTheRulesForLoot) {
    Tell(PartyOf({"me", "Ann"}));
    Open();
    Me().Push("btn_setting");
    EXPECT_TRUE(IsOn("tgl_distributionfree") && IsOn("tgl_itemranknormal"));
    // Confirming is possible only once the choice differs from the rules in force.
    EXPECT_FALSE(CanPush("btn_settingconfirm"));
    Me().Push("tgl_distributionrandom");
    Me().Push("tgl_itemrankrare");
    // That tab is open.
    Me().Push("tgl_party");
    // Touching the tab that is already open must not undo the choice. Each command changes one
    // rule and names the other as it still is, hence "Random Normal" and then "Free Rare".
    Me().Push("btn_settingconfirm");
    EXPECT_EQ(TakeCommands(), "Distribution me Random Normal, LootOption me Free Rare");

    SC_PartyNotify changed = PartyOf({"me", "Ann"});
    changed.distributionType = ePartyDistributionType::Random;
    changed.lootItemRank = eItemRank::Rare;
    // The server's rules now equal the choice, so there is nothing left to confirm.
    Tell(changed);
    EXPECT_TRUE(IsOn("tgl_distributionrandom") && IsOn("tgl_itemrankrare"));
    EXPECT_FALSE(CanPush("btn_settingconfirm"));

    Me().Hit(Key::Escape);
    EXPECT_TRUE(IsOpen() && !Me().Sees("btn_settingconfirm")) << "the back key closes only the panel";
    Tell(PartyOf({"Ann", "me"}));
    Me().Push("btn_setting");
    AwaitText("UIPK_NotPartyLeader");
    EXPECT_FALSE(Me().Sees("btn_settingconfirm"));
}

TEST_F(PartyWindowTest, WhatTheLeaderHasChosenForLootStaysUntilItIsConfirmed) {
    auto tell = [this](ePartyDistributionType distribution, const std::vector<std::string>& members) {
        SC_PartyNotify party = PartyOf(members);
        party.distributionType = distribution;
        Tell(party);
    };
    Tell(PartyOf({"me", "Ann"}));
    Open();
    Me().Push("btn_setting");
    Me().Push("tgl_distributionrandom");
    Me().Push("tgl_itemrankrare");
    // The notification about Bob carries the old rules, Free and Normal. It must not overwrite a
    // choice that is still unconfirmed.
    Tell(PartyOf({"me", "Ann", "Bob"}));
    EXPECT_TRUE(IsOn("tgl_distributionrandom") && IsOn("tgl_itemrankrare")) << "somebody has joined";
    Me().Push("btn_settingconfirm");
    // The leader changes his mind before the server has replied to the first choice. The late
    // reply says Random, but the toggles keep Free and Rare, and as that differs from the rules,
    // confirming stays possible.
    Me().Push("tgl_distributionfree");
    tell(ePartyDistributionType::Random, {"me", "Ann", "Bob"});
    EXPECT_TRUE(IsOn("tgl_distributionfree") && IsOn("tgl_itemrankrare")) << "the reply to the first choice";
    EXPECT_TRUE(CanPush("btn_settingconfirm"));
    // The player no longer leads, so the choice is dropped and the panel shows the server's rules.
    tell(ePartyDistributionType::InTurn, {"Ann", "me", "Bob"});
    EXPECT_TRUE(IsOn("tgl_distributioninturn") && IsOn("tgl_itemranknormal")) << "somebody else decides";
}

TEST_F(PartyWindowTest, WithoutAPartyTheRulesAreThoseOfTheNextOne) {
    Open();
    Me().Push("btn_setting");
    Me().Push("tgl_distributioninturn");
    Me().Push("btn_settingconfirm");
    // There is nobody to command yet. The choice is kept and goes out with the next invitation.
    EXPECT_EQ(TakeCommands(), "");
    Invite("Ann");
    Me().Wait(0.1);
    EXPECT_EQ(TakeSent<CS_PartyAction>().at(0).distributionType, ePartyDistributionType::InTurn);
    EXPECT_EQ(TextOf("txt_currentdistribution"),
              Localization::Get("UI_Party_PopUp_Setting_Desc_SequentialAcquisition"));
}

TEST_F(PartyWindowTest, ALeaderWithAFullBagDoesNotGetAllLoot) {
    Tell(PartyOf({"me", "Ann"}));
    // Setting the number of places to what is held makes the bag full, whatever the hero carries.
    int held = InventoryManager::Instance().Backpack().Size();
    Tell(SC_InventorExpand{.result = Result::Success, .currentInventoryCount = held});
    Open();
    Me().Push("btn_setting");
    // A detour by InTurn shows where the refusal leads back to: Free, the rule in force, and not
    // the last choice.
    Me().Push("tgl_distributioninturn");
    Me().Push("tgl_distributionleader");
    AwaitText("SystemMessage_Featured_Party_LeaderNoInven");
    EXPECT_TRUE(IsOn("tgl_distributionfree") && !IsOn("tgl_distributionleader"));
}

TEST_F(PartyWindowTest, InvitesFriendsWhoAreOnline) {
    // Of the three only Cid can be invited: Ann is in the party already and Bob is offline. Cid's
    // name contains markup and must be shown as text.
    Tell(SC_FriendInfoNotify{.friendInfoList = {Friend("Ann"), Friend("Bob", false), Friend("<b>Cid")},
                             .friendInfoType = eFriendInfoType::All});
    Tell(PartyOf({"me", "Ann", "Dan", "Eve"}));
    Open();
    Me().Push("tgl_invite");
    EXPECT_EQ(TakeSent<CS_FriendAction>().back().actionType, eFriendActionType::InfoFriend);
    EXPECT_EQ(Friends(), PlainText("<b>Cid"));
    FriendInfoPacket bob = Friend("Bob");
    // The flag says which part of the entry is new. Bob is online now and joins the list without
    // its being sent again.
    bob.dirtyFlag = eFriendActorDirtyFlag::ConnectionState;
    Tell(SC_FriendInfoNotify{.friendInfoList = {bob}, .friendInfoType = eFriendInfoType::Sync});
    EXPECT_EQ(Friends(), "Bob " + PlainText("<b>Cid"));

    // Hidden until a friend is selected.
    EXPECT_FALSE(InviteButton().Object().IsActive());
    // A double tap counts as one.
    for (int i = 0; i < 2; ++i) Touch<UICardPartyFriendGuild>("Bob");
    EXPECT_EQ(TextOf("txt_acceptinvitation"), "Bob");
    // The second touch must neither send another invitation nor complain: four members and Bob's
    // invitation already make five.
    for (int i = 0; i < 2; ++i) Me().Tap(InviteButton());
    Me().Wait(0.5);
    EXPECT_EQ(TakeActions(), "Invite B");
    EXPECT_FALSE(ShowsText("UIPK_FullParty")) << "he has the last place";
    EXPECT_TRUE(CardOf<UICardPartyFriendGuild>("Bob").Element("obj_invitewaitprogress")->IsActive());
    // Dan and Eve have left and Bob has joined, so he vanishes from the friends and his selection
    // goes with him.
    Tell(PartyOf({"me", "Ann", "Bob"}));
    EXPECT_EQ(Friends(), PlainText("<b>Cid"));
    EXPECT_FALSE(InviteButton().Object().IsActive()) << "he is in the party";
}

TEST_F(PartyWindowTest, InvitesTheGuildAsFarAsThereIsRoom) {
    std::vector<GuildMemberPacket> members;
    // Four are suggested, but a party of three has room for two. The first two are invited and the
    // rest is passed over without a message.
    SC_GetPartyGuildInviteList suggested{.result = Result::Success};
    for (auto name : {"Ann", "Bob", "Cid", "Dan"}) {
        members.push_back({.charId = IdOf(name), .charName = name, .isLogin = true});
        suggested.inviteMemberList.push_back(IdOf(name));
    }
    Tell(PartyOf({"me", "Eve", "Fay"}));
    Open();
    Me().Push("tgl_invite");
    Me().Push("tgl_inviteguild");
    Me().Wait(0.2);
    Tell(SC_GuildMemberInfo{Result::Success, members});
    Tell(suggested);
    EXPECT_FALSE(IsTold({"SystemMessage_Party_SendInviteFull"}));
    EXPECT_EQ(TakeActions(), "Invite A, Invite B");
    // Three members and two open invitations fill the party, so the same suggestion now leads only
    // to the message.
    Tell(suggested);
    AwaitText("SystemMessage_Party_SendInviteFull");
    EXPECT_EQ(TakeActions(), "");
}

TEST_F(PartyWindowTest, OpensWithNewRequestsAndAcceptsOneAtMost) {
    for (auto name : {"Ann", "Bob", "Cid"}) {
        Tell(RequestOf(name));
        Me().Wait(1);
    }
    Open();
    // The requests came before the window was opened, so it starts on their tab.
    EXPECT_TRUE(IsOn("tgl_request"));
    auto cards = Cards<UICardPartyRequest>("obj_requestcontent");
    ASSERT_EQ(cards.size(), 3);
    EXPECT_EQ(NameOn(*cards[0]) + NameOn(*cards[1]) + NameOn(*cards[2]), "AnnBobCid");
    Touch<UICardPartyRequest>("Cid", "btn_reject");
    Touch<UICardPartyRequest>("Bob", "btn_accept");
    std::string answers;
    for (const CS_PartyResponse& sent : TakeSent<CS_PartyResponse>()) {
        answers += Format("{0} {1} ", sent.responseType, InitialOf(sent.requesterCharId));
    }
    // Accepting Bob rejects Ann without a touch, as the player can join only one party. Cid had
    // been rejected by hand before.
    EXPECT_EQ(answers, "Reject C Accept B Reject A ");
    EXPECT_TRUE(Me().Sees("obj_norequestnotice"));
}

TEST_F(PartyWindowTest, WhoeverRejectsTwiceHasNotMeantTheRequestThatMovesUp) {
    for (auto name : {"Ann", "Bob", "Cid"}) Tell(RequestOf(name));
    Open();
    // Touches whatever card is on top, half a second after the last time at the earliest, and
    // returns the number of answers sent.
    auto reject = [this] {
        Me().Tap(*Cards<UICardPartyRequest>("obj_requestcontent")[0]->Element<Rectangle>("btn_reject"));
        Me().Wait(0.5);
        return TakeSent<CS_PartyResponse>().size();
    };
    EXPECT_EQ(reject(), 1);
    // Bob's card has just moved up to where Ann's was, so a touch this soon is taken for a
    // repetition. After another half second it counts.
    EXPECT_EQ(reject(), 0);
    Me().Wait(0.5);
    EXPECT_EQ(reject(), 1);
    Close();
    // Cid is answered past the window, which leaves Dan alone on the list when it opens.
    Party().Answer(IdOf("Cid"), ePartyResponseType::Reject);
    Tell(RequestOf("Dan"));
    TakeSent<CS_PartyResponse>();
    Open();
    EXPECT_EQ(reject(), 1) << "the list has just been opened";
    Me().Wait(1);
    // Eve comes to an empty list, so no card has moved under the finger and the touch counts after
    // only 0.3 seconds.
    Tell(RequestOf("Eve"));
    Me().Wait(0.3);
    EXPECT_EQ(reject(), 1) << "nobody was there before";
}

TEST_F(PartyWindowTest, TheBadgeStaysUntilTheRequestsHaveBeenSeen) {
    Open();
    EXPECT_FALSE(Me().Sees("obj_partyreddot"));
    // The window is open but on another tab, so the request is new to the player and the badge
    // appears.
    Tell(RequestOf("Ann"));
    EXPECT_TRUE(Me().Sees("obj_partyreddot"));
    Me().Push("tgl_request");
    Close();
    // Seeing the tab is enough to clear the flag; the request itself stays unanswered on the list.
    EXPECT_FALSE(Party().CheckNotifyFlag());
    EXPECT_EQ(Party().GetRequestList().size(), 1);
    Open();
    // An old request does not draw the window to its tab again, so it opens on the members.
    EXPECT_TRUE(IsOn("tgl_party"));
}

}
}
