// The friend window and its popups, against a server that says what the tests have it say.

#include "client/core/text/PlainText.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/friends/ObservationManager.h"
#include "client/features/friends/UICardFriendList.h"
#include "client/features/friends/UIPopupCallUpSetting.h"
#include "client/features/friends/UIPopupMemo.h"
#include "client/features/friends/UIWidgetFriend.h"
#include "client/protocol/Chat.h"
#include "client/protocol/Contents.h"
#include "client/protocol/Guild.h"
#include "client/protocol/Party.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/ui/InputField.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using enum eFriendReserveType;

// Drives the friend window with taps and typing, feeds it packets through Tell, and checks either
// what it shows or what it has asked of the server. The constructor empties both lists and opens
// the window, so a test begins in the friends' tab with nobody known. Know and Watch then replace
// a whole list, while Listed, CardAt and Touch work on the one scroll list that the tabs share, so
// they mean whichever tab is open. Asked and TakeSent use up what they return, so each check
// covers only the requests since the one before.
class FriendWindowTest : public PlayWorld {
protected:
    FriendWindowTest() {
        // These requests get no answer by themselves, so a list changes only when a test tells it
        // to. Anna, for one, keeps her row after the player has asked to dissolve the friendship.
        Conditions().ignored = {ePacketId::CS_FriendAction, ePacketId::CS_ObservationAction,
                                ePacketId::CS_ObservationMemo, ePacketId::CS_PartyAction};
        // Neither packet carries any people, so both lists start empty.
        Tell(SC_FriendInfoNotify{.friendInfoType = eFriendInfoType::All});
        Tell(SC_ObservationInfoNotify{.actionType = eObservationActionType::InfoAll});
        // Drops whatever was asked before the window opens, so that the count below is of the
        // window's own request.
        TakeSent<CS_FriendAction>();
        Me().Push("btn_menu_Menu");
        Me().Push("btn_menu_Friend");
        Me().Await("UIWidgetFriend");
        Me().Wait(0.3);
        EXPECT_EQ(TakeSent<CS_FriendAction>().size(), 1) << "it asks for its list";
    }

    // `days` tells for how long, and so the order.
    static FriendInfoPacket Person(std::string_view name, eFriendReserveType type = Completed, bool isConnected = true,
                                   int days = 1) {
        // The id is 90000 plus the code of the first letter, so people in one list need different
        // first letters. Case is enough: Aled10 gets 90065 and aled9 gets 90097. More days mean an
        // earlier date.
        return {.charId = 90000 + name[0],
                .charName = name,
                .charTableId = 1,
                .regDate = DateTime(2026, 1, 31) - TimeSpan::FromDays(days),
                .isConnected = isConnected,
                .reserveType = static_cast<uint8_t>(type)};
    }
    // Ids are made as in Person, so telling of the same name again means the same player.
    static ObservationInfoPacket Enemy(std::string_view name, bool isConnected = true, int days = 1) {
        return {.charId = 90000 + name[0],
                .charName = name,
                .charTableId = 2,
                .isConnected = isConnected,
                .regDate = DateTime(2026, 1, 31) - TimeSpan::FromDays(days)};
    }
    // The type All makes this the complete list: whoever is not in it is forgotten, and an empty
    // one clears the tabs.
    void Know(std::vector<FriendInfoPacket> people) {
        Tell(SC_FriendInfoNotify{std::move(people), eFriendInfoType::All});
    }
    void Watch(std::vector<ObservationInfoPacket> people) {
        Tell(SC_ObservationInfoNotify{std::move(people), eObservationActionType::InfoAll});
    }

    static UIWidgetFriend& Window() { return *UIManager::Instance().GetActiveUI<UIWidgetFriend>(); }
    static ReusableScrollRect& List() { return *Window().Element<ReusableScrollRect>("friendscrollrect"); }
    // The names from top to bottom; a plus is the place that adds one.
    static std::string Listed() {
        std::vector<std::string> names;
        // Goes through the list's data and not its slots, so the result does not depend on which
        // rows are scrolled into view.
        for (const ListData& entry : List().GetDataList()) {
            const auto* person = entry.Get<FriendListEntry>();
            names.push_back(person->charId == 0 ? "+" : person->name);
        }
        return Join(names, " ");
    }
    static UIBase& CardAt(int row) { return *List().GetSlot(row)->Object().Get<UIBase>(); }
    // Rows count from 0. Touching a person opens the menu, touching the same one again closes it,
    // and touching the plus opens the popup for a name.
    void Touch(int row) {
        Me().Tap(*List().GetSlot(row));
        // Without this pause two touches in a row would count as one double tap.
        Me().Wait(0.3);
    }
    // What the player has asked of the server since the last call, but for the lists.
    std::string Asked() {
        std::vector<std::string> asked;
        for (const CS_FriendAction& sent : TakeSent<CS_FriendAction>()) {
            using enum eFriendActionType;
            // The window asks for its lists by itself, for instance when it opens, so these
            // requests would blur what the player did.
            if (sent.actionType == InfoAll || sent.actionType == InfoFriend || sent.actionType == InfoReserve) continue;
            // Name and parameter are joined without a blank, so the memo "old" for Anna reads
            // "Memo Annaold". A request without a name keeps the blank after its action, as in
            // "AcceptAll ".
            asked.push_back(
                Format("{0} {1}{2}", sent.actionType, sent.targetCharName.Value(), sent.actionParam.Value()));
        }
        // These come after all the friend requests, whatever the order in which they were sent.
        for (const CS_ObservationAction& sent : TakeSent<CS_ObservationAction>()) {
            if (sent.actionType == eObservationActionType::InfoAll) continue;
            asked.push_back(Format("{0} {1}", sent.actionType, sent.targetCharName.Value()));
        }
        return Join(asked, ", ");
    }
    // False for a button that is not on the screen as well as for one that is disabled.
    static bool CanPush(std::string_view key) {
        Ref<SceneObject> button = SceneObject::FindActive(key);
        return button && button->Get<Button>()->IsInteractable();
    }
};

TEST_F(FriendWindowTest, EachTabListsItsPeople) {
    // The friends date from 30, 28 and 29 January, which puts Odile first and Brannon last. The
    // three with open requests belong to other tabs and do not enter the count of 3.
    Know({Person("Brannon", Completed, true, 1), Person("Odile", Completed, false, 3),
          Person("Corvin", Completed, true, 2), Person("Tamsin10", Invite), Person("Alaric2", Invite),
          Person("Mira", Accept)});
    EXPECT_EQ(Listed(), "Odile Corvin Brannon +") << "the oldest friend first";
    EXPECT_FALSE(CardAt(0).Element("img_connect")->IsActive());
    EXPECT_TRUE(CardAt(1).Element("img_connect")->IsActive());
    EXPECT_EQ(TextOf("txt_friendcount"), "3/50");
    Me().Tap("tgl_connectfriendonly");
    EXPECT_EQ(Listed(), "Corvin Brannon +");
    // The count is of all friends, so hiding those who are offline does not change it.
    EXPECT_EQ(TextOf("txt_friendcount"), "3/50");
    // The filter is still on from the tap above, so Odile is hidden and only the plus remains.
    Know({Person("Odile", Completed, false)});
    EXPECT_EQ(Listed(), "+");
    EXPECT_FALSE(Me().Sees("txt_emptyfriend")) << "there is a friend, though not online";

    Know({Person("Aled10", Invite), Person("Bran", Accept), Person("aled9", Invite)});
    Me().Tap("tgl_requesttab_1");
    // The dates are equal, so the name decides. Digits compare as a number, 9 before 10, and case
    // does not matter; a plain comparison of characters would put Aled10 first. The tabs of
    // requests have no plus.
    EXPECT_EQ(Listed(), "aled9 Aled10");
    EXPECT_EQ(TextOf("txt_sendcount"), "2/20");
    Me().Tap("tgl_requesttab_2");
    EXPECT_EQ(Listed(), "Bran");
    EXPECT_EQ(TextOf("txt_receivecount"), "1/20");
    // The text for an empty list depends on the tab, so it is checked in two of them.
    Know({});
    EXPECT_EQ(TextOf("txt_emptyfriend"), Localization::Get("UI_COMMUNITY_REQUEST_CONFIRMATION_NO_LIST"));
    Me().Tap("tgl_requesttab_0");
    EXPECT_EQ(TextOf("txt_emptyfriend"), Localization::Get("UI_COMMUNITY_FRIEND_NO_LIST"));

    Me().Tap("tgl_communitytab_2");
    Watch({Enemy("Vex", false, 2), Enemy("Odd", true, 1), Enemy("Rook", true, 3)});
    // Vex is offline and still listed, although the friends' filter is on: the two lists have
    // separate filters.
    EXPECT_EQ(Listed(), "Rook Vex Odd +");
    EXPECT_EQ(TextOf("txt_observationcount"), "3/20");
    Me().Tap("tgl_connectobservationonly");
    EXPECT_EQ(Listed(), "Rook Odd +");
    Know({Person("Brannon")});
    EXPECT_EQ(Listed(), "Rook Odd +") << "a late list of friends belongs to another tab";
    auto tell = [this](eObservationActionType change, const char* name) {
        Tell(SC_ObservationAction{ePacketCommonResult::Success, change, Enemy(name, true, 0)});
    };
    // Moth is added with 0 days, newer than Odd with 1, and so comes last before the plus.
    tell(eObservationActionType::Picking, "Moth");
    tell(eObservationActionType::Remove, "Rook");
    EXPECT_EQ(Listed(), "Odd Moth +");
}

TEST_F(FriendWindowTest, TheMenuAsksWhatFits) {
    // With equal dates the rows follow the names: Anna is row 0 and Ben row 1. Cora and Dan are
    // found in the tabs of requests.
    Know({Person("Anna"), Person("Ben", Completed, false), Person("Cora", Invite), Person("Dan", Accept)});
    Me().Tap(*List().GetSlot(1));
    // A double tap counts as one.
    Touch(1);
    EXPECT_EQ(TextOf("txt_clickfriendname"), "Ben");
    EXPECT_FALSE(CanPush("btn_friendapear_whisper")) << "not online";
    EXPECT_FALSE(CanPush("btn_friendapear_partyinvite"));
    Touch(1);
    EXPECT_FALSE(Me().Sees("obj_menu")) << "a second touch closes it";
    Touch(0);
    Me().Push("btn_friendapear_deletefriend");
    EXPECT_EQ(Asked(), "Dissolve Anna");
    EXPECT_FALSE(Me().Sees("obj_menu"));
    Touch(0);
    Me().Push("btn_friendapear_partyinvite");
    EXPECT_EQ(TakeSent<CS_PartyAction>().size(), 1);
    // The member has the id that Person derives from the name, 90065, and that is how the card of
    // Anna is matched.
    Tell(SC_PartyNotify{.leaderCharId = 1, .memberList = {{.charId = Person("Anna").charId}}});
    Touch(0);
    EXPECT_FALSE(CanPush("btn_friendapear_partyinvite")) << "she has joined";

    Me().Tap("tgl_requesttab_1");
    Touch(0);
    EXPECT_FALSE(Me().Sees("btn_requestapear_accept"));
    Me().Push("btn_requestapear_requestcancel");
    Me().Push("btn_allcancel");
    // Taking back a single request is sent as a Reject with the name, while taking back all has an
    // action of its own.
    EXPECT_EQ(Asked(), "Reject Cora, InviteCancelAll ");

    Me().Tap("tgl_requesttab_2");
    // Dan stays in the list because no reply arrives, so both buttons can be tried on the same
    // row.
    for (auto button : {"btn_requestapear_accept", "btn_requestapear_reject"}) {
        Touch(0);
        Me().Push(button);
    }
    Me().Push("btn_allaccept");
    Me().Push("btn_allreject");
    EXPECT_EQ(Asked(), "Accept Dan, Reject Dan, AcceptAll , RejectAll ");
    Know({});
    EXPECT_FALSE(CanPush("btn_allaccept"));
    EXPECT_FALSE(CanPush("btn_allreject"));

    Me().Tap("tgl_communitytab_2");
    Watch({Enemy("Vex")});
    Touch(0);
    Me().Push("btn_observationapear_observationremove");
    EXPECT_EQ(Asked(), "Remove Vex");
    Touch(0);
    Me().Push("btn_friendapear_memo");
    Me().Write("input", "Thief");
    Me().Push("btn_yes");
    // A memo on a watched player has a packet of its own, unlike one on a friend, which is a
    // CS_FriendAction.
    EXPECT_EQ(TakeSent<CS_ObservationMemo>().at(0).memo, "Thief");
    Touch(0);
    Me().Push("btn_friendapear_whisper");
    Me().Await("input_chat");
    Me().Wait(0.2);
    auto checks = TakeSent<CS_Chatting>();
    // The next line reads the first entry, so the test has to stop here if there is none. The
    // packet goes out although no message has been typed.
    ASSERT_EQ(checks.size(), 1);
    EXPECT_EQ(checks[0].chatInfo.targetName, "Vex");
}

TEST_F(FriendWindowTest, TheSelectedOneStaysSelectedWhileTheListChanges) {
    Know({Person("Anna"), Person("Ben")});
    Touch(1);
    FriendInfoPacket ben = Person("Ben", Completed, false);
    // The flag says what a Sync packet changes about a person. Whoever is not in the packet stays
    // as before, here Anna.
    ben.dirtyFlag = eFriendActorDirtyFlag::ConnectionState;
    Tell(SC_FriendInfoNotify{{ben}, eFriendInfoType::Sync});
    EXPECT_EQ(TextOf("txt_clickfriendname"), "Ben");
    EXPECT_FALSE(CanPush("btn_friendapear_whisper"));
    // Once the selected person is gone the menu has nobody to act on, so it has to close.
    ben.dirtyFlag = eFriendActorDirtyFlag::Delete;
    Tell(SC_FriendInfoNotify{{ben}, eFriendInfoType::Sync});
    EXPECT_EQ(Listed(), "Anna +");
    EXPECT_FALSE(Me().Sees("obj_menu"));
}

TEST_F(FriendWindowTest, WhoHasNoGuildIsBackInTheTabBefore) {
    // The reply succeeds but names no guild, which is how the client learns that the player has
    // none.
    servers->game.Notify(SC_GuildInfo{ePacketCommonResult::Success});
    // The test starts from this tab and not from the first, so that a fixed return to the friends'
    // tab would not pass.
    Me().Tap("tgl_communitytab_2");
    GiveUpReplies();
    // The tab has asked for its list on opening. That request is dropped here, so the one counted
    // at the end belongs to the return.
    TakeSent<CS_ObservationAction>();
    Me().Tap("tgl_communitytab_1");
    AwaitText("UIPK_NotGuildJoined");
    EXPECT_TRUE(SceneObject::FindActive("tgl_communitytab_2")->Get<Toggle>()->IsOn());
    EXPECT_TRUE(Me().Sees("obj_bottomobservation"));
    Me().Wait(0.1);
    EXPECT_EQ(TakeSent<CS_ObservationAction>().size(), 1) << "it asks for its list again";
}

TEST_F(FriendWindowTest, ANameIsAskedForWithoutItsBlanks) {
    auto add = [this](std::string typed) {
        // Both lists are empty in this test, so row 0 is the plus.
        Touch(0);
        Me().Await("InputField");
        EXPECT_FALSE(CanPush("btn_yes"));
        Me().Write("InputField", std::move(typed));
        Me().Push("btn_yes");
    };
    // Blanks go from within the name as well as from its ends.
    add(" Ali ce ");
    EXPECT_EQ(Asked(), "Invite Alice");
    Me().Tap("tgl_communitytab_2");
    // The open tab decides what the name is used for: an invitation among the friends, a watch
    // here.
    add("Vex ");
    EXPECT_EQ(Asked(), "Picking Vex");
}

TEST_F(FriendWindowTest, TheRedDotGoesWhenTheRequestsHaveBeenSeen) {
    // A request in the list does not light the dot by itself; that takes the notification below.
    Know({Person("Dan", Accept)});
    EXPECT_FALSE(Me().Sees("obj_requestreddot"));
    Tell(SC_ContentNotify{{{eContentNotifyType::FriendRequest}}});
    EXPECT_TRUE(Me().Sees("obj_requestreddot"));
    EXPECT_TRUE(Me().Sees("obj_receivereddot"));
    EXPECT_TRUE(Me().Sees("obj_reddot_Friend"));
    // Looking at the received requests clears all three dots, the one in the menu included.
    Me().Tap("tgl_requesttab_2");
    EXPECT_FALSE(Me().Sees("obj_requestreddot"));
    EXPECT_FALSE(Me().Sees("obj_receivereddot"));
    EXPECT_FALSE(Me().Sees("obj_reddot_Friend"));
}

TEST_F(FriendWindowTest, AMemoHasRoomForTenLettersOfKoreanOrFourteenLatinOnes) {
    struct Case {
        std::string typed;
        std::string kept;
    };
    FriendInfoPacket anna = Person("Anna");
    anna.memo = "Old";
    // The cut cases agree with a room of 70 in which a Latin letter takes 5 and a Korean one 7: 14
    // times 5, 10 times 7, and 7 times 5 plus 5 times 7. The last case differs from the memo "Old"
    // only in case, and that is enough to be sent.
    for (const auto& [typed, kept] :
         {Case{"abcdefghijklmno", "abcdefghijklmn"}, Case{"가나다라마바사아자차카", "가나다라마바사아자차"},
          Case{"abcdefg가나다라마바", "abcdefg가나다라마"}, Case{"old", "old"}}) {
        // Each round begins again with the memo "Old".
        Know({anna});
        Touch(0);
        Me().Push("btn_friendapear_memo");
        Me().Write("input", typed);
        Me().Push("btn_yes");
        EXPECT_EQ(Asked(), "Memo Anna" + kept);
    }
    Touch(0);
    Me().Push("btn_friendapear_memo");
    EXPECT_FALSE(CanPush("btn_yes")) << "it cannot be emptied";
    Me().Write("input", "Old");
    EXPECT_FALSE(CanPush("btn_yes")) << "nothing has changed";
}

TEST_F(FriendWindowTest, OnlyTheGameWritesMarkup) {
    // A player's text can hold tags that a label would obey. Wherever a name or memo is shown, it
    // has to go through PlainText first.
    const std::string shout = "<size=90>I</size>";
    FriendInfoPacket person = Person(shout);
    person.memo = shout;
    Know({person});
    Touch(0);
    for (auto key : {"txt_name", "txt_memo"}) EXPECT_EQ(CardAt(0).Element<Label>(key)->Text(), PlainText(shout)) << key;
    EXPECT_EQ(TextOf("txt_clickfriendname"), PlainText(shout));
}

TEST_F(FriendWindowTest, TheMessageOfACallHasNoBlanks) {
    UIManager::Instance().ShowUI<UIPopupCallUpSetting>();
    InputField& input = *SceneObject::FindActive("input")->Get<InputField>();
    Me().Write("input", " a b c ");
    // Return ends the editing, and the field then holds the text without its blanks.
    Me().Hit(Key::Return);
    EXPECT_EQ(input.Text(), "abc");
    Me().Tap("input");
    // Three strokes delete "abc", so that only the blanks typed next are left.
    for (int i = 0; i < 3; ++i) Me().Hit(Key::Backspace);
    Me().Type("  ");
    EXPECT_FALSE(CanPush("btn_yes")) << "there is no message";
    Me().Type("a");
    Me().Push("btn_yes");
    EXPECT_FALSE(Me().Sees("UIPopupCallUpSetting"));
}

}
}
