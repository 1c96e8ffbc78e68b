/*
 * Picks a character the way a touch would and checks the menu that opens for it: when it closes,
 * what it shows, and which of its buttons can be pushed. A test picks a stranger it has placed or
 * a character the server plays, pushes buttons by name, and then reads what the client sent with
 * TakeSent or plays the server's reply with Tell. The menu stays open across such replies, so most
 * checks concern a change that reaches an open menu. Controller, managers and UI are shared
 * singletons, so a loop that picks again has to undo its own pick first.
 */
#include "client/core/text/PlainText.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/interaction/UIPickingInterection.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Chat.h"
#include "client/protocol/Friend.h"
#include "client/protocol/Observation.h"
#include "client/ui/UIManager.h"
#include "tests/client/features/party/PartyWorld.h"

namespace vanta {
namespace {

class PickedPlayerTest : public PartyWorld {
protected:
    // The pick has to be accepted, and the short wait lets the menu appear before the test looks
    // for its buttons.
    void Pick(Ref<ZoneCharacter> zc) {
        EXPECT_TRUE(Controller().Picking(zc));
        Me().Wait(0.1);
    }
    // One whom the server plays.
    static Ref<ZoneCharacter> Brannon() {
        // A linear search through the characters in sight. It throws instead of returning null, so
        // a missing character ends the test here and not at some later use of the pointer.
        for (const auto& [zid, zc] : ZoneObjectManager::Instance().ZCCDictionary()) {
            if (zc->CharacterInfo.Name == "Brannon") return zc;
        }
        throw std::runtime_error("he is not in sight");
    }
    static bool IsOpen() { return UIManager::Instance().IsActiveUI(UIManager::IdOf<UIPickingInterection>()); }
    static bool CanPush(std::string_view button) {
        // A button that is not active counts as one that cannot be pushed. A false result
        // therefore does not tell a hidden button from a disabled one; tests that care also ask
        // Sees.
        Ref<SceneObject> found = SceneObject::FindActive(button);
        return found && found->Get<Button>()->IsInteractable();
    }
    static bool CanWhisper() { return CanPush("btnPrivateMessage"); }
};

TEST_F(PickedPlayerTest, TheMenuIsOpenWhileAPlayerNearbyIsPicked) {
    using Leave = std::function<void(ZoneBattleCharacter&)>;
    // Each entry ends the menu in its own way and receives the stranger that was picked just
    // before. The text is printed on failure, to tell which turn went wrong.
    const std::pair<const char*, Leave> ends[] = {
        {"it is closed", [this](auto&) { Me().Tap("btn_close"); }},
        {"a monster is picked", [this](auto&) { Pick(Summon(Slime, Hero().Position() + Vector3{3, 0, 0}, 90002)); }},
        {"they fight", [](auto& stranger) { Controller().Battles().OnDamaged(stranger); }},
        {"it leaves", [](auto& stranger) { ZoneObjectManager::Instance().DespawnCharacter(stranger.zId, 0); }},
        // Nearer than where the pick itself ends.
        {"it is far away", [](auto& stranger) { stranger.SetPosition(Hero().Position() + Vector3{41, 0, 0}); }},
    };
    EXPECT_FALSE(IsOpen());
    for (const auto& [what, end] : ends) {
        Ref<ZoneBattleCharacter> stranger = Meet("Stranger");
        Pick(stranger);
        ASSERT_TRUE(IsOpen()) << what;
        end(*stranger);
        // One limit for all the ends: the menu has 0.6 to notice, even where nothing touches it,
        // as when the stranger is merely moved 41 away.
        Me().Wait(0.6);
        EXPECT_FALSE(IsOpen()) << what;
        // The menu can close while the pick goes on, as in the distance case, so the pick is
        // dropped before the next stranger is met.
        Controller().ReleasePick();
    }
}

TEST_F(PickedPlayerTest, ClosingTheMenuEndsNoFightWithSomebodyElse) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{-12, 0, 0}, 90002);
    // The wolf is the current enemy and is being attacked automatically before the stranger is
    // picked. Closing the menu may drop the pick but must leave both the enemy and the auto state
    // alone.
    Controller().SetCurEnemy(wolf, false);
    Controller().Target().SetAutoState(PlayerTarget::eAutoState::Attack);
    Pick(Meet("Stranger"));
    Me().Tap("btn_close");
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(Controller().curEnemy(), wolf);
    EXPECT_EQ(Controller().Target().AutoState(), PlayerTarget::eAutoState::Attack);
}

TEST_F(PickedPlayerTest, ItShowsNameAndGuildAsTheyWereTyped) {
    Ref<ZoneBattleCharacter> stranger = Meet("<b>Bold</b>", {2, 0, 1}, 1);
    Pick(stranger);
    // The stranger has no guild yet, so the guild part is hidden and the name stands in
    // lbl_username.
    EXPECT_FALSE(Me().Sees("obj_guild"));
    Ref<Label> name = SceneObject::FindActive("lbl_username")->Get<Label>();
    // The name looks like markup. The label has to hold what PlainText makes of it, not the bare
    // string, which could be taken for bold text.
    EXPECT_EQ(name->Text(), PlainText("<b>Bold</b>"));
    EXPECT_EQ(name->GetColor(), *Color::Parse("#FF4040"));

    // It joins a guild while the menu is open.
    UserActorPacket news{.flag = eUserActorDirtyFlag::Guild, .guildInfo = {.id = 5, .name = "Night Watch"}};
    // The change is keyed by the zone id of the stranger, and its flag names the guild as the part
    // that is news.
    SC_SyncEvent event;
    event.actorChangedInfoDic.Add(stranger->zId, news);
    Tell(event);
    EXPECT_EQ(TextOf("lbl_guildname"), "Night Watch");
    // With a guild the label used before gives way, and no emblem is shown because the news
    // carried just an id and a name. The two are joined by "or", so either one being visible
    // fails.
    EXPECT_FALSE(Me().Sees("lbl_username") || Me().Sees("img_guildemblem"));
}

TEST_F(PickedPlayerTest, WhispersNeedTheChatServerAndAPlayerWhoIsNotBlocked) {
    Pick(Brannon());
    // The second turn shows that a block can be set again after it was lifted. Both turns end
    // unblocked, which the whisper below needs.
    for (int turn = 0; turn < 2; ++turn) {
        EXPECT_TRUE(CanWhisper());
        Me().Push("btnIgnore");
        EXPECT_FALSE(CanWhisper() || Me().Sees("btnIgnore"));
        Me().Wait(Button::NoticeTime);
        Me().Push("btnIgnoreClear");
        Me().Wait(Button::NoticeTime);
    }
    EXPECT_TRUE(CanWhisper());
    Me().Push("btnPrivateMessage");
    Me().Wait(0.5);
    Me().Type("Psst");
    Me().Hit(Key::Return);
    Me().Wait(0.1);
    // The whisper is the second chat request of this test. If it was not sent, at(1) throws and
    // the test fails.
    EXPECT_EQ(TakeSent<CS_Chatting>().at(1).chatInfo.targetName, "Brannon");

    // The menu is still open, so its button has to follow the connection without a new pick:
    // disabled once the chat server is gone, enabled after connecting again.
    NetworkManager::Instance().CloseChatServer();
    Me().Wait(0.6);
    EXPECT_FALSE(CanWhisper());
    ChatManager::Instance().CheckConnectToChat(false);
    Me().Wait(1);
    EXPECT_TRUE(CanWhisper());
}

TEST_F(PickedPlayerTest, AnImpatientTouchTakesNothingBack) {
    Pick(Brannon());
    // With a slow network the button changes to its opposite late, and a second touch meant for
    // the first button can land on the new one.
    servers->network.delay = 0.8;
    for (auto [button, next] :
         {std::pair("btnIgnore", "btnIgnoreClear"), {"btnWarnningPlayer", "btnWarnningPlayerClear"}}) {
        Me().Push(button);
        Me().Await(next);
        Me().Wait(0.2);
        Me().Tap(next);
        // Long enough for a request and its reply even if the delay of 0.8 applies both ways, 1.6
        // in all. Had the early tap counted, the button would have changed back by now.
        Me().Wait(2);
        EXPECT_TRUE(Me().Sees(next));
    }
    servers->network.delay = 0;
    Me().Wait(1);
    // The protection against hasty taps must not outlast a change of player: the first tap on the
    // new one has to send a request, and with the new name.
    Pick(Meet("Stranger"));
    Me().Tap("btnIgnore");
    Me().Wait(0.1);
    EXPECT_EQ(TakeSent<CS_ChatBlockAction>().back().targetCharName, "Stranger") << "another one is meant";
}

TEST_F(PickedPlayerTest, WhatIsTypedAfterwardsIsAWhisper) {
    // The second pass begins after the chat was closed with btnClose, so the input field has to
    // take the typing again.
    for (int i = 0; i < 2; ++i) {
        Pick(Brannon());
        Me().Push("btnPrivateMessage");
        Me().Wait(0.5);
        EXPECT_TRUE(InputField::IsTyping()) << i;
        Me().Push("btnClose");
    }
}

TEST_F(PickedPlayerTest, BackClosesTheMenu) {
    Pick(Brannon());
    Me().Hit(Key::Escape);
    EXPECT_FALSE(Me().Sees("btnPrivateMessage"));
    // Escape has to end the pick along with the menu, and it must stop there: a btn_yes on screen
    // would mean that the same key had also raised a question.
    EXPECT_FALSE(ZonePlayer::Instance().currentPickingZC());
    EXPECT_FALSE(Me().Sees("btn_yes"));
}

TEST_F(PickedPlayerTest, OnlyTheCheckOfThisPlayerCounts) {
    Pick(Meet("Stranger"));
    // Hands a check result straight to the manager, so that results can arrive for names that
    // nobody asked about.
    auto report = [](Result result, const char* name) {
        ChatManager::Instance().OnWhisperCheckResult(result, {.targetName = name});
    };
    report(Result::NotFoundCharacter, "Somebody");
    EXPECT_TRUE(CanWhisper());
    report(Result::NotFoundCharacter, "Stranger");
    EXPECT_FALSE(CanWhisper());
    report(Result::Success, "Stranger");
    EXPECT_TRUE(CanWhisper());
}

TEST_F(PickedPlayerTest, TheLeaderInvitesOthersAndHandsThePartyToMembers) {
    Pick(Meet("Stranger"));
    struct Case {
        std::vector<std::string> party;
        bool canInvite;
        bool canHandOver;
    };
    // The first name is the leader. As leader of Aria the player may invite the stranger; under
    // another leader he may do neither; leading the stranger he can hand over the party but not
    // invite; without a party he may invite.
    const Case cases[] = {
        {{"me", "Aria"}, true, false},
        {{"Aria", "me"}, false, false},
        {{"Stranger", "me"}, false, false},
        {{"me", "Stranger"}, false, true},
        {{}, true, false},
    };
    for (const auto& [party, canInvite, canHandOver] : cases) {
        Tell(PartyOf(party));
        EXPECT_EQ(CanPush("btnAddParty"), canInvite) << Join(party, ", ");
        EXPECT_EQ(CanPush("btnGiveLeaderParty"), canHandOver) << Join(party, ", ");
    }

    Me().Push("btnAddParty");
    EXPECT_EQ(TakeSent<CS_PartyAction>().at(0).targetCharId, IdOf("Stranger"));
    // The button stays disabled while the invitation is open. The rejection that follows names the
    // stranger as target and the player as the one who asked, and that frees it.
    EXPECT_FALSE(CanPush("btnAddParty"));
    Tell(SC_PartyAction{.result = Result::Success,
                        .actionType = ePartyActionType::Create,
                        .responseType = ePartyResponseType::Reject,
                        .targetCharId = IdOf("Stranger"),
                        .requestCharId = MyId()});
    EXPECT_TRUE(CanPush("btnAddParty"));

    Tell(PartyOf({"me", "Stranger"}));
    Me().Push("btnGiveLeaderParty");
    Me().Push("btn_yes");
    CS_PartyCommand command = TakeSent<CS_PartyCommand>().at(0);
    EXPECT_EQ(command.commandType, ePartyLeaderCommand::LeaderChange);
    EXPECT_EQ(command.targetCharId, IdOf("Stranger"));
}

TEST_F(PickedPlayerTest, FriendsAreMadeOfThoseWhomThePlayerDoesNotWatch) {
    // The server leaves both kinds of request unanswered, so the test decides when each reply
    // comes and what it says.
    Conditions().ignored = {ePacketId::CS_FriendAction, ePacketId::CS_ObservationAction};
    Pick(Meet("Stranger"));
    SC_ObservationAction answer{.result = Result::NotFoundCharacter,
                                .actionType = eObservationActionType::Picking,
                                .observationInfo = {.charId = IdOf("Stranger"), .charName = "Stranger"}};
    // Drops whatever was sent up to here, so that the sizes below count just the pushes.
    TakeSent<CS_ObservationAction>();
    // The refusal comes first: it has to make the button usable again, or the second turn would
    // send nothing. The success then leaves the player watched.
    for (Result result : {Result::NotFoundCharacter, Result::Success}) {
        Me().Push("btnWarnningPlayer");
        Me().Push("btnWarnningPlayer");
        EXPECT_EQ(TakeSent<CS_ObservationAction>().size(), 1) << "the second push is one too many";
        answer.result = result;
        Tell(answer);
    }
    EXPECT_TRUE(Me().Sees("btnWarnningPlayerClear") && !Me().Sees("btnWarnningPlayer"));
    EXPECT_FALSE(CanPush("btnAddFriend"));
    Me().Push("btnWarnningPlayerClear");
    // The same reply is used again; its result is still Success from the last turn.
    answer.actionType = eObservationActionType::Remove;
    Tell(answer);

    Me().Push("btnAddFriend");
    EXPECT_EQ(TakeSent<CS_FriendAction>().back().targetCharName, "Stranger");
    // An open friend request blocks the button just as being watched does, and the notice that
    // deletes it frees the button.
    FriendInfoPacket request{.charId = IdOf("Stranger"),
                             .charName = "Stranger",
                             .dirtyFlag = eFriendActorDirtyFlag::Insert,
                             .reserveType = static_cast<uint8_t>(eFriendReserveType::Invite)};
    Tell(SC_FriendInfoNotify{{request}, eFriendInfoType::Sync, "Stranger"});
    EXPECT_FALSE(CanPush("btnAddFriend"));
    request.dirtyFlag = eFriendActorDirtyFlag::Delete;
    Tell(SC_FriendInfoNotify{{request}, eFriendInfoType::Sync, "Stranger"});
    EXPECT_TRUE(CanPush("btnAddFriend"));
}

}
}
