// The party as the server tells it, and what the player learns of it.

#include <ranges>

#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/Friend.h"
#include "client/protocol/WorldMap.h"
#include "client/ui/UIUtil.h"
#include "tests/client/features/party/PartyWorld.h"

namespace vanta {
namespace {

// Fixture that turns the party's events into short texts. The constructor subscribes to five
// events, each handler writes one Note, and a test compares the notes gathered since the last look
// through Happened(). A bare call of Happened() therefore discards what came before, so that the
// next comparison covers only the step under test.
class PartyManagerTest : public PartyWorld {
protected:
    PartyManagerTest() {
        // Written as the new list, then who came, then who went, so "[me* Ann Cid] +[] -[Bob]"
        // means that Bob has left a party of four.
        _changes = Party().OnMyPartyMemberChange.Subscribe([](const PartyChange& change) {
            Note(Format("[{0}] +[{1}] -[{2}]", Names(change.current), Names(change.added), Names(change.removed)));
        });
        _stats = Party().OnMyPartyStatChange.Subscribe(
            [](const PartyMembers& members) { Note(Format("stats[{0}]", Names(members))); });
        // The number of the state picks the word, so the three words must keep the order of
        // eInviteWaiting, and a new state needs a word here before it can be indexed.
        _waits = Party().OnPartyInviteWaiting.Subscribe([](const InviteWaitData& invitation, eInviteWaiting state) {
            constexpr std::string_view states[] = {"begins", "accepted", "ended"};
            Note(invitation.name + ":" + std::string(states[static_cast<size_t>(state)]));
        });
        _requests = Party().OnRequest.Subscribe([](const PartyRequestData& request) { Note("from:" + request.name); });
        // Only the id comes with this event, hence the initial: "over:A" for Ann, where a new
        // request reads "from:Ann".
        _ends = Party().OnRemoveRequest.Subscribe([](int64_t charId) { Note("over:" + InitialOf(charId)); });
    }

    // The leader with an asterisk.
    static std::string Names(const PartyMembers& members) {
        // The player's own name is replaced by "me", so that the expected texts do not depend on
        // what the hero is called.
        std::vector<std::string> names;
        for (const InstancePartyMember& member : members) {
            names.push_back((member.IsMe() ? "me" : std::string(member.name)) + (member.IsPartyLeader ? "*" : ""));
        }
        return Join(names, " ");
    }
    static std::string Waiting() {
        std::vector<std::string> names;
        for (const InviteWaitData& invitation : Party().GetInviteWaitMembers()) names.push_back(invitation.name);
        return Join(names, " ");
    }
    static std::string Requesters() {
        std::vector<std::string> names;
        for (const PartyRequestData& request : Party().GetRequestList()) names.push_back(request.name);
        return Join(names, " ");
    }
    // Takes the party actions sent since the last call, as type, initial of the target,
    // distribution and rank: "Create A Free Normal". What was taken does not show up again, so a
    // later empty result proves that nothing new was sent.
    std::string TakeActions() {
        std::vector<std::string> actions;
        for (const CS_PartyAction& action : TakeSent<CS_PartyAction>()) {
            actions.push_back(Format("{0} {1} {2} {3}", action.actionType, InitialOf(action.targetCharId),
                                     action.distributionType, action.lootItemRank));
        }
        return Join(actions, ", ");
    }
    // Like TakeActions, but with the kind of answer first and the kind of request it answers
    // third: "Accept B Invite Random Rare".
    std::string TakeResponses() {
        std::vector<std::string> responses;
        for (const CS_PartyResponse& response : TakeSent<CS_PartyResponse>()) {
            responses.push_back(Format("{0} {1} {2} {3} {4}", response.responseType,
                                       InitialOf(response.requesterCharId), response.actionType,
                                       response.distributionType, response.lootItemRank));
        }
        return Join(responses, ", ");
    }
    // Walks the chat from its newest line backwards, so lines of other types that came later do
    // not hide the last party line.
    static std::string LastPartyLine() {
        for (const ChatMessage& line : std::views::reverse(ChatManager::Instance().GetChats())) {
            if (line.type == eChattingType::Party) return line.message;
        }
        return "(none)";
    }
    // Puts the name into the localized text before waiting, so a message that names somebody else
    // does not count.
    void AwaitTold(std::string_view key, std::string_view name) { AwaitText(Localization::Format(key, name)); }

private:
    Subscription _changes, _stats, _waits, _requests, _ends;
};

TEST_F(PartyManagerTest, FollowsWhoComesAndGoes) {
    // The first name given to PartyOf is the leader, which is why "me" gets the asterisk here and
    // Ann does further down.
    Tell(PartyOf({"me", "Ann"}));
    EXPECT_EQ(Happened(), "[me* Ann] +[me* Ann] -[] stats[me* Ann]");
    EXPECT_TRUE(Party().AmILeader());
    AwaitText("SystemMessage_Party_CreationComplete");

    // The same list again must not raise a member change, or listeners would take Ann for a
    // newcomer; the stat change still comes.
    Tell(PartyOf({"me", "Ann"}));
    EXPECT_EQ(Happened(), "stats[me* Ann]") << "nothing is new";

    Tell(PartyOf({"me", "Ann", "Bob", "Cid"}));
    EXPECT_EQ(Happened(), "[me* Ann Bob Cid] +[Bob Cid] -[] stats[me* Ann Bob Cid]");
    AwaitTold("SystemMessage_Party_Function_PartyJoin", "Cid");

    // A kick is known by kickedCharId. The list alone only shows that Bob is missing, which could
    // as well mean that he has left or logged out.
    SC_PartyNotify kick = PartyOf({"me", "Ann", "Cid"});
    kick.kickedCharId = IdOf("Bob");
    Tell(kick);
    EXPECT_EQ(Happened(), "[me* Ann Cid] +[] -[Bob] stats[me* Ann Cid]");
    AwaitTold("SystemMessage_Party_Function_KickNotice", "Bob");

    // Two things happen in one notification: Cid is gone, for the reason given, and Ann now leads
    // because she stands first. Both must be told.
    SC_PartyNotify logout = PartyOf({"Ann", "me"});
    logout.reason = ePartyCommandReason::MemberLogout;
    Tell(logout);
    EXPECT_EQ(Happened(), "[Ann* me] +[] -[Cid] stats[Ann* me]");
    // The event hands on the members in the server's order, while the stored list puts the player
    // first, whoever leads.
    EXPECT_EQ(Names(Party().GetMyPartyMembers()), "me Ann*");
    AwaitTold("SystemMessage_Party_Function_LogOutPartyMember", "Cid");
    AwaitTold("UI_Party_management_02", "Ann");
    AwaitTold("SystemMessage_Party_Function_LeaderChangeNotice", "Ann");

    // An empty list is how the server ends a party. Whoever was in it counts as removed, still
    // with the last leader's asterisk.
    Tell(PartyOf({}));
    EXPECT_EQ(Happened(), "[] +[] -[Ann* me] stats[]");
    EXPECT_FALSE(Party().HaveParty());
    AwaitTold("SystemMessage_Party_Function_SecessionPartyMember", "Ann");
    AwaitText("SystemMessage_Party_Disperse");

    // The player joins somebody else's party here and is told so; the message at the top of the
    // test was the one for a party of one's own.
    Tell(PartyOf({"Ann", "me"}));
    AwaitText("SystemMessage_Party_JoinComplete");
    // This packet ends the party by itself, without an empty list following it.
    Tell(SC_PartyKick());
    EXPECT_FALSE(Party().HaveParty());
    AwaitText("SystemMessage_Party_Kick");
}

TEST_F(PartyManagerTest, KnowsHowTheMembersAre) {
    SC_PartyNotify party = PartyOf({"me", "Ann"});
    // The server claims 3 percent for the player while the hero really has half of its health. The
    // hero's own value must win.
    party.memberList[0].hpRatio = 3;
    Hero().CharacterStatus.SetHP(Hero().CharacterStatus.MaxHP() / 2);
    Tell(party);
    // Halving rounds down, and so does the percentage: a maximum of 200 gives 100 and thus 50, a
    // maximum of 201 gives 100 of 201 and thus 49.
    EXPECT_EQ(Party().GetPartyMember(MyId())->hpRatio, 50 - Hero().CharacterStatus.MaxHP() % 2)
        << "the client knows best";
    Happened();
    // Ann's health arrives as a percentage and is read back as a fraction, 40 as 0.4. The stranger
    // is in no list, so the second packet must neither raise an event nor add a member.
    Tell(SC_PartyStatSync{IdOf("Ann"), 40, 0, 31});
    Tell(SC_PartyStatSync{IdOf("Stranger"), 40, 0, 31});
    EXPECT_EQ(Happened(), "stats[Ann]");
    const InstancePartyMember& ann = *Party().GetPartyMember(IdOf("Ann"));
    EXPECT_EQ(Format("{0} {1} {2}", ann.GetHPRatio(), ann.GetMPRatio(), ann.level), "0.4 0 31");

    // The player's own entry takes its level from the hero when the level-up is announced, without
    // a packet for the party.
    Hero().CharacterInfo.NotifyLevelup();
    EXPECT_EQ(Party().GetPartyMember(MyId())->level, Hero().CharacterInfo.Level());
}

TEST_F(PartyManagerTest, SurvivesAListThatMakesNoSense) {
    // A list with Ann twice, a member without any data and 2000 more whose names contain markup,
    // and without the player. It is sent twice because the second one is compared with a stored
    // list that is just as odd.
    SC_PartyNotify crowd = PartyOf({"Ann", "Ann"});
    crowd.memberList.push_back({});
    for (int i = 0; i < 2000; ++i) crowd.memberList.push_back({.charId = 5000 + i, .name = "<size=900>x"});
    Tell(crowd);
    Tell(crowd);
    EXPECT_TRUE(Party().HaveParty());
    EXPECT_FALSE(Party().AmILeader());
    Tell(PartyOf({}));
    Tell(PartyOf({}));
    EXPECT_TRUE(Party().GetMyPartyMembers().empty());

    // A leader's id without members makes no party; it is the list that counts.
    SC_PartyNotify nobody = PartyOf({});
    nobody.leaderCharId = 12345;
    Tell(nobody);
    EXPECT_FALSE(Party().HaveParty());
}

TEST_F(PartyManagerTest, InvitesUntilThereIsAnAnswer) {
    // Result::Success only says that the server has dealt with the invitation; the response type
    // then decides. Left at its default it is a refusal, and Busy ends the invitation with the
    // general message for a failure. Other results end it whatever the response type is.
    struct {
        SC_PartyAction answer;
        std::string_view event;
        std::string_view message;
    } cases[] = {
        {{.result = Result::Success, .responseType = ePartyResponseType::Accept}, "Ann:accepted", ""},
        {{.result = Result::Success}, "Ann:ended", "SystemMessage_Party_InviteRefusal"},
        {{.result = Result::Success, .responseType = ePartyResponseType::Busy},
         "Ann:ended",
         "SystemMessage_Party_InviteFailed"},
        {{.result = Result::AlreadyPartyMember}, "Ann:ended", "UIPK_TragetAlreadyPartyMember"},
        {{.result = Result::TragetAlreadyPartyMember}, "Ann:ended", "UIPK_TragetAlreadyPartyMember"},
        {{.result = Result::NotFoundUserForParty}, "Ann:ended", "SystemMessage_Party_InviteFailed"},
        {{.result = Result::NotTeleportScroll}, "Ann:ended", "UIPK_NotTeleportScroll"},
    };
    // The cases share one manager, so each must leave nobody waiting, or the next invitation to
    // Ann would count as a repetition.
    for (auto& [answer, event, message] : cases) {
        Invite("Ann");
        // The beginning is announced with a short delay; the half second is there to get past it.
        Me().Wait(0.5);
        EXPECT_EQ(Happened(), "Ann:begins");
        EXPECT_EQ(TakeActions(), "Create A Free Normal");
        answer.actionType = ePartyActionType::Create;
        answer.targetCharId = IdOf("Ann");
        answer.requestCharId = MyId();
        Tell(answer);
        EXPECT_EQ(Happened(), event);
        if (!message.empty()) AwaitText(std::string(message));
        EXPECT_EQ(Waiting(), "");
    }
    // Here the refusal comes before that delay is over, so the only note is the end, without a
    // beginning.
    Invite("Ann");
    Tell(SC_PartyAction{.result = Result::AlreadyPartyMember, .targetCharId = IdOf("Ann")});
    Me().Wait(1);
    EXPECT_EQ(Happened(), "Ann:ended") << "a refusal at once keeps it from being announced";

    // The client ends the invitation by its own clock. The two actions are the creations of this
    // and the previous invitation, so no cancellation was sent on expiry.
    Invite("Ann");
    Me().Wait(PartyManager::InviteWaitTime() + 1);
    EXPECT_EQ(Happened(), "Ann:begins Ann:ended");
    EXPECT_EQ(TakeActions(), "Create A Free Normal, Create A Free Normal") << "the server knows when it expires";
}

TEST_F(PartyManagerTest, ARefusalSinceThePartyHasChangedIsNoNews) {
    Invite("Ann");
    Me().Wait(0.5);
    // The invitation has to end, yet the player gets no message, since the result only reflects
    // that the party is another one by now.
    Tell(SC_PartyAction{.result = Result::NotPartyLeader, .targetCharId = IdOf("Ann")});
    EXPECT_EQ(Happened(), "Ann:begins Ann:ended");
    // Somebody was removed twice.
    Tell(SC_PartyAction{.result = Result::NotSameParty});
    EXPECT_FALSE(IsTold({"UIPK_NotPartyLeader", "UIPK_NotSameParty"}));
}

TEST_F(PartyManagerTest, APartyThatTheServerDoesNotKnowIsOver) {
    Tell(PartyOf({"Ann", "me"}));
    // The server refuses to let the player leave a party it does not know, so the client must drop
    // its own copy instead of keeping a party that nobody can leave.
    const SC_PartyAction refusal{.result = Result::NotParty, .actionType = ePartyActionType::Leave};
    Tell(refusal);
    EXPECT_FALSE(Party().HaveParty());
    AwaitText("SystemMessage_Party_Disperse");
    // Whoever has touched twice has been told.
    Me().Await("the end of the message", [] { return !ShowsText("SystemMessage_Party_Disperse"); });
    // The same refusal without a party must stay silent. The wait above matters: with the first
    // message still on the screen, this check could not tell the two apart.
    Tell(refusal);
    EXPECT_FALSE(IsTold({"SystemMessage_Party_Disperse"}));
}

TEST_F(PartyManagerTest, WithdrawsInvitations) {
    // Three invitations are open and two are withdrawn, in another order than they were made, so
    // whoever simply closes the oldest would be found out.
    for (auto name : {"Ann", "Bob", "Cid"}) Invite(name);
    Me().Wait(0.5);
    Party().SendInviteCancel(IdOf("Cid"));
    Party().SendInviteCancel(IdOf("Ann"));
    // It is the reply that must not be taken for a refusal by Cid.
    Tell(
        SC_PartyAction{.result = Result::Success, .actionType = ePartyActionType::Cancel, .targetCharId = IdOf("Cid")});
    EXPECT_EQ(Waiting(), "Ann Bob Cid");
    // This is the confirmation that closes a withdrawn invitation. It is made for the player and
    // not for the one who was invited, so it has to be matched with the withdrawals already sent:
    // two confirmations end Cid's and Ann's, and Bob's stays.
    Tell(RequestOf("me", ePartyActionType::Cancel));
    Tell(RequestOf("me", ePartyActionType::Cancel));
    EXPECT_EQ(Waiting(), "Bob");
    AwaitText("SystemMessage_Party_SendInviteCancel");
    Happened();
    // Bob had accepted by then.
    Party().SendInviteCancel(IdOf("Bob"));
    // The withdrawal has come too late: Bob is a member before its confirmation arrives. The
    // confirmation must then change nothing and raise no event.
    Tell(PartyOf({"me", "Bob"}));
    Tell(RequestOf("me", ePartyActionType::Cancel));
    EXPECT_EQ(Happened(), "[me* Bob] +[me* Bob] -[] stats[me* Bob]");
    EXPECT_TRUE(Party().IsPartyMember(IdOf("Bob")));
}

TEST_F(PartyManagerTest, InvitesNoMoreThanHaveRoom) {
    // Without a party, these are the rules an invitation carries, which is why the actions below
    // read "InTurn Rare".
    Party().UpdateNoPartyDistributionTypeAndItemRank({ePartyDistributionType::InTurn, eItemRank::Rare});
    // Two quick touches are one.
    for (int i = 0; i < 2; ++i) {
        Invite("Ann");
        Me().Wait(0.6);
    }
    EXPECT_FALSE(ShowsText("SystemMessage_Party_InviteFailed"));
    // Ann is still waiting and the quick repetition is long over, so inviting her again is told as
    // a failure. The other three go out, which makes four actions for seven calls.
    for (auto name : {"Ann", "Bob", "Cid", "Dan"}) Invite(name);
    AwaitText("SystemMessage_Party_InviteFailed");
    // Four invitations and the player make five, so Eve finds no place although no party exists
    // yet.
    EXPECT_FALSE(Party().ValidateInviteState(IdOf("Eve")));
    AwaitText("UIPK_FullParty");
    EXPECT_EQ(TakeActions(), "Create A InTurn Rare, Create B InTurn Rare, Create C InTurn Rare, Create D InTurn Rare");
    Happened();
    // The party is full without Bob, Cid and Dan, so their invitations end, and they do so before
    // the member change. Ann's is fulfilled and goes without a note.
    Tell(PartyOf({"me", "Ann", "Eve", "Fay", "Guy"}));
    EXPECT_EQ(Happened(),
              "Bob:ended Cid:ended Dan:ended [me* Ann Eve Fay Guy] +[me* Ann Eve Fay Guy] -[] "
              "stats[me* Ann Eve Fay Guy]");
    Invite("Hal");
    AwaitText("SystemMessage_Party_SendInviteFull");

    // There is plenty of room now, but Ann leads. The empty list of actions covers Hal's
    // invitation to the full party as well as this one.
    Tell(PartyOf({"Ann", "me"}));
    Invite("Hal");
    EXPECT_FALSE(Party().ValidateInviteState(IdOf("Hal")));
    AwaitText("UIPK_NotPartyLeader");
    EXPECT_EQ(TakeActions(), "");

    // Only one of these two searches may reach the server.
    Party().SendPartySearch("");
    Party().SendPartySearch("Ivy");
    Me().Wait(0.1);
    EXPECT_EQ(TakeSent<CS_SearchCharacterName>().size(), 1);
    Tell(SC_SearchCharacterName{.result = Result::NotFoundCharacter});
    AwaitText("SystemMessage_Party_NoneSearchCharacter");
    // With a party of one's own, the character found is invited at once, as "Invite" instead of
    // "Create". The rules are those of the party, Free and Normal, and no longer the ones chosen
    // for the time without a party.
    Tell(PartyOf({"me", "Ann"}));
    Party().SendPartySearch("Ivy");
    Tell(SC_SearchCharacterName{.result = Result::Success, .profile = {.charId = IdOf("Ivy"), .name = "Ivy"}});
    EXPECT_EQ(TakeActions(), "Invite I Free Normal");
}

TEST_F(PartyManagerTest, EachSearchGetsItsOwnReply) {
    // Searches for a party member and for an enemy get the same kind of packet as their reply, so
    // the name in it has to tell which search it belongs to.
    auto find = [this](auto name) {
        Tell(SC_SearchCharacterName{Result::Success, {.charId = IdOf(name), .name = name, .zoneId = 1}});
    };
    // Three searches are open at the same time. Crow's reply sets only the zone of the enemy,
    // while Ivy and Joe are invited.
    Party().SendEnemySearch("Crow");
    for (auto name : {"Ivy", "Joe"}) Party().SendPartySearch(name);
    for (auto name : {"Crow", "Ivy", "Joe"}) find(name);
    EXPECT_EQ(TakeActions(), "Create I Free Normal, Create J Free Normal");
    EXPECT_EQ(GuildManager::Instance().EnemyTargetZoneId, 1);

    // Somebody may be both.
    GuildManager::Instance().EnemyTargetZoneId = 0;
    Party().SendEnemySearch("Kit");
    Party().SendPartySearch("Kit");
    // One reply serves both searches for Kit. The zone was set back to 0 above, so the 1 can only
    // come from this reply.
    find("Kit");
    EXPECT_EQ(TakeActions(), "Create K Free Normal");
    EXPECT_EQ(GuildManager::Instance().EnemyTargetZoneId, 1);
}

TEST_F(PartyManagerTest, AnswersRequests) {
    Tell(RequestOf("Ann"));
    Tell(RequestOf("Bob", ePartyActionType::Invite));
    // Ann asks a second time while her first request is open; only one note and one entry result.
    Tell(RequestOf("Ann"));
    Tell(RequestOf("Cid"));
    EXPECT_EQ(Happened(), "from:Ann from:Bob from:Cid");
    EXPECT_TRUE(Party().CheckNotifyFlag());
    // The answer repeats the kind of request and the rules that came with it. Cid's request is
    // withdrawn by himself, so it ends without an answer to the server.
    Party().Answer(IdOf("Bob"), ePartyResponseType::Accept);
    Tell(RequestOf("Cid", ePartyActionType::Cancel));
    EXPECT_EQ(TakeResponses(), "Accept B Invite Random Rare");
    EXPECT_EQ(Requesters(), "Ann");
    // Ann's request has run out by now. Unlike an own invitation, which simply expires, it is
    // rejected towards the server.
    Me().Wait(PartyManager::InviteWaitTime());
    EXPECT_EQ(TakeResponses(), "Reject A Create Random Rare");
    EXPECT_EQ(Happened(), "over:B over:C over:A");
    EXPECT_FALSE(Party().CheckNotifyFlag());

    Tell(RequestOf("Ann"));
    // News of the hero's death rejects what is open, without waiting for the time to run out.
    Tell(SC_DeadInfo());
    EXPECT_EQ(TakeResponses(), "Reject A Create Random Rare") << "the dead reject";

    // From here on requests are refused, with the second option letting friends through. Bob
    // becomes a friend for that; Ann remains a stranger.
    VantaOptions::control.PartyPermit = false;
    Tell(SC_FriendInfoNotify{{{.charId = IdOf("Bob"), .reserveType = uint8_t(eFriendReserveType::Completed)}},
                             eFriendInfoType::All});
    for (bool friendsMay : {true, false}) {
        VantaOptions::control.PartyPermitCheck = friendsMay;
        for (auto name : {"Ann", "Bob"}) Tell(RequestOf(name));
        EXPECT_EQ(Requesters(), friendsMay ? "Bob" : "");
        // Clears the list without answering, so Bob's open request leaves no rejection among the
        // responses. Only requests refused on arrival show up there.
        Party().ForgetRequests();
        EXPECT_EQ(TakeResponses(), friendsMay ? "Reject A Create Free Normal"
                                              : "Reject A Create Free Normal, Reject B Create Free Normal");
    }

    // A request to leave comes as a question with a button. It gets through although the options
    // above still refuse requests to join.
    Tell(RequestOf("Dan", ePartyActionType::Leave));
    Me().Push("btn_yes");
    EXPECT_EQ(TakeResponses(), "Accept D Leave Free Normal");
}

// The player and Ann invite each other, and she repeats her request after it was accepted. The
// arrival of the party must clear that repetition, noted as "over:A", and the player's own
// invitation too. The refusal that follows then finds nothing left to end.
TEST_F(PartyManagerTest, InvitationsThatCrossMakeOneParty) {
    Invite("Ann");
    Tell(RequestOf("Ann"));
    Me().Wait(0.5);
    Party().Answer(IdOf("Ann"), ePartyResponseType::Accept);
    Tell(RequestOf("Ann"));
    Happened();
    Tell(PartyOf({"Ann", "me"}));
    Tell(SC_PartyAction{.result = Result::AlreadyPartyMember, .targetCharId = IdOf("Ann")});
    EXPECT_EQ(Happened(), "over:A [Ann* me] +[Ann* me] -[] stats[Ann* me]");
    EXPECT_EQ(Waiting() + Requesters(), "");
}

TEST_F(PartyManagerTest, LeadersCommandAndOthersDoNot) {
    Tell(PartyOf({"Ann", "me"}));
    // A member who does not lead may call this, but nothing is sent: the only command counted
    // below is the later one.
    Party().SendPartyLeaderCommand(ePartyLeaderCommand::Kick, IdOf("Ann"));
    Tell(PartyOf({"me", "Ann"}));
    Party().SendPartyLeaderCommand(ePartyLeaderCommand::LootOption, MyId(), {.itemRank = eItemRank::Rare});
    Me().Wait(0.1);
    std::vector<CS_PartyCommand> commands = TakeSent<CS_PartyCommand>();
    // Stops the test if the number is wrong, since the first element is read next.
    ASSERT_EQ(commands.size(), 1);
    EXPECT_EQ(commands[0].changedType, ePartyDistributionType::Free) << "what does not change goes along";
    EXPECT_EQ(commands[0].lootItemRank, eItemRank::Rare);

    // Only the distribution changes, so the message has to name the new one, both on the screen
    // and in the chat.
    SC_PartyNotify rules = PartyOf({"me", "Ann"});
    rules.distributionType = ePartyDistributionType::Random;
    Tell(rules);
    std::string rule =
        Localization::Format("UI_Party_Change_options_01", Localization::Get("UI_Party_PopUp_RandomAcquisition"));
    AwaitText(rule);
    EXPECT_EQ(LastPartyLine(), rule);
    // The reason takes precedence in what the player is told: the leader's bag is full.
    rules.lootItemRank = eItemRank::Quality;
    rules.reason = ePartyCommandReason::LeaderInventoryFull;
    Tell(rules);
    AwaitText("UI_Party_Option_Error_01");

    Party().SendLeave();
    Me().Wait(0.1);
    // Leaving carries no rules for loot, unlike inviting.
    EXPECT_EQ(TakeActions(), "Leave me None None");
    // The confirmation alone ends the party; no empty list is needed.
    Tell(SC_PartyAction{.result = Result::Success, .actionType = ePartyActionType::Leave, .targetCharId = MyId()});
    EXPECT_FALSE(Party().HaveParty());
    AwaitText("SystemMessage_Party_Secession");
}

TEST_F(PartyManagerTest, TellsOfLootInTheChat) {
    SC_PartyNotify party = PartyOf({"me", "Ann"});
    // A name that looks like markup, to be shown as text.
    party.memberList[1].name = "<b>";
    Tell(party);
    Happened();
    // The notification has no members in it, just like the one that ends a party. The reason
    // PickupItem must keep it from being taken for that.
    SC_PartyNotify loot{
        .reason = ePartyCommandReason::PickupItem, .characterName = "Ann", .itemId = 1, .itemCount = 1500};
    Tell(loot);
    std::string gold = UIUtil::GetColoredName(*DataManager::Get<LoaderItemData>().GetItemData(loot.itemId));
    EXPECT_EQ(LastPartyLine(),
              Localization::Format("SystemMessage_Party_Chatting_Function_GetStackItem", "Ann", gold, "1,500"));
    EXPECT_EQ(Happened(), "") << "the party is as it was";
    // The stranger's 100 is left out because the id belongs to no member. The names come from the
    // party's list, so the name in the result is the one given above.
    Tell(SC_PartyRandomRollResult{{{IdOf("Ann"), 71}, {12345, 100}, {MyId(), 9}}});
    EXPECT_EQ(LastPartyLine(), MyName() + "(9), " + PlainText("<b>") + "(71)");
}

TEST_F(PartyManagerTest, SharesATarget) {
    Ref<ZoneBattleCharacter> slime = Summon(Slime, Hero().Position() + Vector3{3, 0, 0});
    Tell(PartyOf({"Ann", "me"}));
    // Nobody has named a target yet; the call must do no harm.
    Party().AssistAttack();
    // No character in the zone has this id, so the player is told that the target is too far away.
    Tell(SC_PartyLeaderTarget{4711, true});
    Party().AssistAttack();
    AwaitText("SystemMessage_Party_FarAwayAssistMember");
    // The slime stands 3 away from the hero, so now the attack is taken up and it becomes the
    // current enemy.
    Tell(SC_PartyLeaderTarget{slime->zId, true});
    Party().AssistAttack();
    AwaitText("SystemMessage_Party_AssistActvation");
    EXPECT_EQ(Controller().curEnemy(), slime);
    struct {
        ePartyTargetReason reason;
        std::string key;
    } ends[] = {{ePartyTargetReason::SetTarget, "SystemMessage_Party_NoneTarget"},
                {ePartyTargetReason::TimeOut, "SystemMessage_Party_AssistUnlock"},
                {ePartyTargetReason::TargetDead, "SystemMessage_Party_AssistMemberDead"}};
    // The target is set anew for each reason, since a target must exist before it can end. The
    // ending packet carries only the reason, which selects the message.
    for (const auto& [reason, key] : ends) {
        Tell(SC_PartyLeaderTarget{slime->zId, true});
        EXPECT_TRUE(Party().CanAssistAttack());
        Tell(SC_PartyLeaderTarget{.reason = reason});
        EXPECT_FALSE(Party().CanAssistAttack());
        AwaitText(key);
    }
    // Ann leads, so this call sends nothing; only the two later ones are counted.
    Party().ShareTarget();
    Tell(PartyOf({"me", "Ann"}));
    Party().SetMyTarget(slime->zId);
    // The player fights on without the party.
    Tell(PartyOf({}));
    Tell(PartyOf({"me", "Ann"}));
    Party().ShareTarget();
    // Kept for the comparison below, as the character is despawned before the commands are looked
    // at.
    int32_t zid = slime->zId;
    ZoneObjectManager::Instance().DespawnCharacter(zid, 0);
    Party().ShareTarget();
    Me().Wait(0.1);
    std::vector<CS_PartyCommand> commands = TakeSent<CS_PartyCommand>();
    ASSERT_EQ(commands.size(), 2);
    EXPECT_EQ(commands[0].targetCharId, zid);
    EXPECT_EQ(commands[1].targetCharId, 0) << "it is gone";
}

TEST_F(PartyManagerTest, AsksWhereTheMembersAreWhileThereIsAReason) {
    Tell(PartyOf({"me", "Ann"}));
    // The open map is the reason to ask. Four seconds bring two requests, so they follow each
    // other at an interval and not with each frame.
    Party().AddPartyPosSync(ePartyPosSync::worldMap);
    Me().Wait(4);
    EXPECT_EQ(TakeSent<CS_WorldMapSync>().size(), 2);
    // The second entry belongs to nobody in the party and must be skipped.
    Party().On_SC_WorldMapSync({{.charId = IdOf("Ann"), .posX = 12, .posZ = -3}, {.charId = 12345}});
    EXPECT_EQ(Party().GetPartyMember(IdOf("Ann"))->positionZ, -3);
    // Without a party nothing is asked, but the reason stays registered. That is why the requests
    // start again with the next party, without another call of AddPartyPosSync.
    Tell(PartyOf({}));
    Me().Wait(4);
    EXPECT_TRUE(TakeSent<CS_WorldMapSync>().empty());
    Tell(PartyOf({"me", "Ann"}));
    Me().Wait(4);
    EXPECT_FALSE(TakeSent<CS_WorldMapSync>().empty()) << "the map is still open";
    Party().RemovePartyPosSync(ePartyPosSync::worldMap);
    Me().Wait(4);
    EXPECT_TRUE(TakeSent<CS_WorldMapSync>().empty());
}

TEST_F(PartyManagerTest, LastsUntilTheLobby) {
    Tell(PartyOf({"me", "Ann"}));
    // A change of zone keeps the party. Ann's entry then counts as elsewhere.
    GoToTheCave();
    Me().Wait(2);
    EXPECT_EQ(Names(Party().GetMyPartyMembers()), "me* Ann");
    EXPECT_FALSE(Party().GetPartyMember(IdOf("Ann"))->IsSameZone());
    // The level-up must still reach the player's entry after the change of zone.
    Hero().CharacterInfo.SetLevel(55);
    Hero().CharacterInfo.NotifyLevelup();
    EXPECT_EQ(Party().GetPartyMember(MyId())->level, 55);

    Tell(RequestOf("Bob"));
    Invite("Cid");
    Me().Wait(0.5);
    Happened();
    // The lobby clears the party, the own invitation and Bob's request, in this order. No stat
    // change follows here, unlike when the server sends an empty list.
    Me().ReturnToLobby();
    EXPECT_EQ(Happened(), "[] +[] -[me* Ann] Cid:ended over:B");
    EXPECT_EQ(TakeResponses(), "") << "the server knows";
}

TEST_F(PartyManagerTest, AnInvitationEndsWithTheConnection) {
    Invite("Ann");
    Me().Wait(0.5);
    EXPECT_TRUE(Party().FindInvitation(IdOf("Ann")));
    Reconnect();
    EXPECT_FALSE(Party().FindInvitation(IdOf("Ann")));
    // Discards the action of the first invitation, so that the count below is only that of the
    // second. Had the reconnect left a trace of the first, the new one would pass for a repetition
    // and not be sent.
    TakeSent<CS_PartyAction>();
    Invite("Ann");
    Me().Wait(0.1);
    EXPECT_EQ(TakeSent<CS_PartyAction>().size(), 1u);
}

TEST_F(PartyManagerTest, AReconnectTellsWhatHasBecomeOfIt) {
    // Works on the server's own parties instead of made-up packets, because what is tested is what
    // the server tells after a reconnect.
    demo::Parties& parties = servers->game.world.parties;
    // Any scripted player will do as companion, but the demo world must have one, since the result
    // is used without a check.
    auto companion = std::ranges::find_if(servers->game.world.players,
                                          [](const auto& player) { return player.second.IsScripted(); });
    demo::Player& ann = companion->second;
    parties.Invite(ServerPlayer(), ann.place.charId);
    parties.Answer(ann, MyId(), ePartyResponseType::Accept);
    Me().Wait(0.1);
    Reconnect();
    EXPECT_TRUE(Party().AmILeader());
    EXPECT_TRUE(Party().IsPartyMember(ann.place.charId));

    // The connection is cut first, so that the removal happens while the client cannot hear of it.
    // It must learn from the reconnect that its party is gone.
    servers->game.Disconnect();
    parties.Remove(ann, ePartyCommandReason::ByMember);
    Reconnect();
    EXPECT_FALSE(Party().HaveParty());

    // An open request must be there once after the reconnect, neither lost nor doubled. Withdrawn
    // during the next interruption, it must not survive.
    parties.Invite(ann, MyId());
    Me().Wait(0.1);
    Reconnect();
    EXPECT_EQ(Party().GetRequestList().size(), 1);
    servers->game.Disconnect();
    parties.Withdraw(ann, MyId());
    Reconnect();
    EXPECT_TRUE(Party().GetRequestList().empty());
}

}
}
