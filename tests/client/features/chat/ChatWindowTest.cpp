/*
 * Plays the chat window as a player would: choosing channels, typing, opening conversations and
 * using the menu of a line. ChatWorld delivers lines through Hear, and TakeLines reads what the
 * window has sent in return. The server's answers to chat packets are switched off, so a test
 * decides with AnswerCheck when, and whether, the lookup of a whisper's partner is answered. Many
 * tests are about that gap: what has been typed must reach the person it was meant for or nobody,
 * however late the answer comes.
 */
#include "client/core/text/PlainText.h"
#include "client/features/chat/UICardChatBox.h"
#include "client/features/chat/UIWidgetChat.h"
#include "client/features/friends/FriendManager.h"
#include "client/protocol/Friend.h"
#include "client/protocol/Guild.h"
#include "client/protocol/Observation.h"
#include "client/protocol/Party.h"
#include "client/ui/UIManager.h"
#include "engine/base/Unicode.h"
#include "engine/device/Device.h"
#include "tests/client/features/chat/ChatWorld.h"

namespace vanta {
namespace {

// In the order of the drop-down list.
enum Channel { Near, Zone, World, Party, Guild, Whisper };

// The chat is open, and the servers say only what the test has them say.
class ChatWindowTest : public ChatWorld {
protected:
    // Ignoring both chat packets keeps the server from echoing lines or answering a lookup by
    // itself. It has to happen before the window is used.
    ChatWindowTest() {
        Conditions().ignored = {ePacketId::CS_Chatting, ePacketId::CS_ChattingNear};
        Me().Push("btn_chat");
        Me().Await("ChatScrollView");
        Me().Wait(0.5);
    }

    // The window is looked up at each call, because some tests close it and open it again.
    static UIWidgetChat& Window() { return *UIManager::Instance().GetActiveUI<UIWidgetChat>(); }
    static ChatLineList& Lines() { return *Window().Element<ChatLineList>("ChatScrollView"); }
    static bool IsOn(std::string_view toggle) { return SceneObject::FindActive(toggle)->Get<Toggle>()->IsOn(); }

    void Choose(Channel channel) {
        Window().Element<Dropdown>("Dropdown")->SetValue(channel);
        Me().Wait(0.1);
    }
    // The text is added to what already stands in the field: "Hello" followed by a submitted "
    // there" sends "Hello there". The wait lets the window deal with the line before the test goes
    // on.
    void Submit(const std::string& text) {
        Me().Write("input_chat", text);
        Me().Hit(Key::Return);
        Me().Wait(0.3);
    }
    void Receive(eChattingType channel, const std::string& sender) {
        Hear({.type = channel, .context = "Hi", .senderName = sender, .senderCharId = IdOf(sender)});
    }
    // With whoever leads it.
    void BeInParty(std::string_view leader) {
        Tell(SC_PartyNotify{
            .partyId = 7, .leaderCharId = IdOf(leader), .memberList = {{.charId = IdOf(leader)}, {.charId = MyId()}}});
    }
    void ReceiveWhisper(const std::string& sender) { Hear(From(sender, "Hi")); }
    // Waits until a card shows a line of that sender, and takes the last if there are several. The
    // reference is to the card and not to the line: cards are used again, so it may show another
    // line later.
    UICardChatBox& LineOf(std::string_view sender) {
        Ref<UICardChatBox> line;
        Me().Await("the line", [&] {
            for (const Ref<UICardChatBox>& card : Lines().Object().FindAll<UICardChatBox>()) {
                if (card->Line().senderName == sender) line = card;
            }
            return static_cast<bool>(line);
        });
        return *line;
    }
    // Of the lines that are shown.
    static std::string Senders() {
        std::vector<std::string> senders;
        for (const Ref<UICardChatBox>& card : Lines().Object().FindAll<UICardChatBox>()) {
            if (!card->Line().senderName.empty()) senders.push_back(card->Line().senderName);
        }
        return Join(senders, ", ");
    }
    // Plays the server's answer to the lookup of a whisper's partner. The name is passed as the
    // server spells it, which may differ from what was typed.
    void AnswerCheck(const std::string& name, Result result = Result::Success) {
        Hear({.type = eChattingType::WhisperCheck, .targetName = name}, result);
    }
    // With the last line of each, from top to bottom.
    static std::string Partners() {
        std::vector<std::string> shown;
        for (const Ref<UICardWhisper>& card : Window().Object().FindAll<UICardWhisper>()) {
            shown.push_back(card->Target().name + ": " + card->Line().message);
        }
        return Join(shown, ", ");
    }
    // The assertion ends only this helper and not the test that calls it, but it does mark the
    // test as failed.
    void TouchPartner(const std::string& name, std::string_view button) {
        auto cards = Window().Object().FindAll<UICardWhisper>();
        auto card = std::ranges::find(cards, name, [](const auto& each) { return each->Target().name; });
        ASSERT_NE(card, cards.end()) << "no conversation with " << name;
        Me().Tap(*(*card)->Element<Rectangle>(button));
        Me().Wait(0.1);
    }
    void OpenConversation(const std::string& partner) { TouchPartner(partner, "btn_select"); }
    // The lines that the player has sent since the last call, each with its addressee.
    std::vector<std::pair<std::string, std::string>> TakeLines() {
        std::vector<std::pair<std::string, std::string>> lines;
        for (const CS_ChattingNear& sent : TakeSent<CS_ChattingNear>()) {
            lines.emplace_back("", sent.chatInfo.context.Value());
        }
        for (const CS_Chatting& sent : TakeSent<CS_Chatting>()) {
            if (sent.chatInfo.type == eChattingType::WhisperCheck) continue;
            lines.emplace_back(sent.chatInfo.targetName.Value(), sent.chatInfo.context.Value());
        }
        return lines;
    }
};

using SentLines = std::vector<std::pair<std::string, std::string>>;

TEST_F(ChatWindowTest, TheListStaysAtItsEndUnlessThePlayerReadsOlderLines) {
    // The number is kept from call to call, so no two lines have the same text and the last check
    // can tell them apart.
    auto say = [this, number = 1000](int count) mutable {
        for (int i = 0; i < count; ++i) ChatManager::Instance().AddCustomSystemMessage(std::to_string(++number));
        Me().Wait(0.1);
    };
    say(60);
    EXPECT_NEAR(Lines().Position(Axis::Vertical), 0, 0.001);
    EXPECT_FALSE(Me().Sees("btn_newmessage"));

    // Position 0 is the end of the list and 1 its beginning, so the player is now reading in the
    // middle.
    Lines().SetPosition(Axis::Vertical, 0.5f);
    Me().Wait(0.1);
    // One card stands for what the player is reading. Ten lines added below may not move it by
    // more than one unit, and the button for new messages appears instead.
    const Rectangle& read = Lines().Content()->Object().Child(30)->Get<Rectangle>().operator*();
    float before = read.Corners()[0].y;
    say(10);
    EXPECT_NEAR(read.Corners()[0].y, before, 1);
    Me().Push("btn_newmessage");
    EXPECT_NEAR(Lines().Position(Axis::Vertical), 0, 0.001);
    EXPECT_FALSE(Me().Sees("btn_newmessage"));

    // After 320 lines the list has to match what the manager still holds, in number, order and
    // text, also at its beginning, where old lines may have dropped out.
    say(250);
    Lines().SetPosition(Axis::Vertical, 1);
    Me().Wait(0.5);
    auto text = [](const Ref<SceneObject>& card) { return card->Get<UICardChatBase>()->Line().message; };
    EXPECT_TRUE(std::ranges::equal(Lines().Content()->Object().Children(), ChatManager::Instance().GetChats(), {}, text,
                                   &ChatMessage::message));
}

// The list was laid out for the former screen. On the new one its content must still be at least
// as tall as the opening through which it is seen.
TEST_F(ChatWindowTest, TheListFillsAWindowThatHasGrown) {
    for (int i = 0; i < 60; ++i) ChatManager::Instance().AddCustomSystemMessage("A line");
    Me().Wait(0.1);
    Device::Instance().screen = {.width = 1024, .height = 768, .safeArea = {0, 0, 1024, 768}};
    Me().Wait(0.2);
    EXPECT_GE(Lines().Content()->Height(), Lines().Opening()->Height());
}

TEST_F(ChatWindowTest, TheListDoesNotSlipFromTheFinger) {
    for (int i = 0; i < 60; ++i) ChatManager::Instance().AddCustomSystemMessage("A line");
    Me().Press(Lines().Element());
    // The finger stays down after moving 80 units in ten steps. A line that arrives now must not
    // shift what lies under it.
    for (int i = 0; i < 10; ++i) Me().Move({0, -8});
    const Rectangle& read = *Lines().Content()->Object().Children().back()->Get<Rectangle>();
    float before = read.Corners()[0].y;
    ChatManager::Instance().AddCustomSystemMessage("A line");
    Me().Wait(0.1);
    EXPECT_NEAR(read.Corners()[0].y, before, 1);
}

// Touching a tab ends the typing without sending anything, and the text remains in the field, so
// the rest can be added. After a sent line the field is empty and takes the next one without
// another touch.
TEST_F(ChatWindowTest, OnlyASubmittedLineIsSent) {
    Me().Write("input_chat", "Hello");
    Me().Push("tapchat");
    EXPECT_EQ(TakeLines(), SentLines());
    Submit(" there");
    EXPECT_EQ(TakeLines(), (SentLines{{"", "Hello there"}}));
    EXPECT_EQ(Window().Element<InputField>("input_chat")->Text(), "");
    // The next line can be typed at once.
    Me().Type("Again");
    Me().Hit(Key::Return);
    EXPECT_EQ(TakeLines(), (SentLines{{"", "Again"}}));
}

// Text that cannot be sent stays in the field. After thirty more seconds the connection is back,
// and Return alone sends the same text once.
TEST_F(ChatWindowTest, ALineWaitsInItsFieldForTheChatServer) {
    Choose(World);
    servers->game.Disconnect(eClientSessionType::chat);
    Me().Wait(1);
    Submit("Hello");
    EXPECT_EQ(TakeLines(), SentLines());
    EXPECT_EQ(Window().Element<InputField>("input_chat")->Text(), "Hello");
    Me().Wait(30);
    Me().Hit(Key::Return);
    EXPECT_EQ(TakeLines(), (SentLines{{"", "Hello"}}));
}

TEST_F(ChatWindowTest, WhoeverWantsToWhisperIsToldThatTheChatServerIsAway) {
    servers->game.Disconnect(eClientSessionType::chat);
    Me().Wait(1);
    // A line has told of the loss.
    Lines().SetLines(std::vector{ChatMessage(From("Aria", "Hi"), Result::Success)});
    Me().Tap(LineOf("Aria").RectTransform());
    AwaitText("UI_Chatting_ServerLost");
}

TEST_F(ChatWindowTest, WithoutAPartyOrAGuildNothingIsSaidThere) {
    // A guild packet without a guild in it leaves the player with none. The party needs no such
    // step.
    servers->game.Notify(SC_GuildInfo{Result::Success});
    Me().Wait(0.1);
    // Without a party or a guild the tab falls back to the general one. The drop-down list can
    // still choose the channel, and then the line must be held back and not go to others.
    for (auto [tab, channel] : {std::pair("tapparty", Party), std::pair("tapguild", Guild)}) {
        Me().Push(tab);
        EXPECT_TRUE(IsOn("tapchat")) << tab;
        Choose(channel);
        Submit("Hello");
    }
    EXPECT_EQ(TakeLines(), SentLines());
}

// In a party the tab shows only its lines. An empty notice ends the party and leads back to the
// list of all lines, where the player can go on talking.
TEST_F(ChatWindowTest, ThePartyTalksUntilItIsOver) {
    BeInParty("Aria");
    Receive(eChattingType::Zone, "Corvin");
    Receive(eChattingType::Party, "Aria");
    Me().Push("tapparty");
    EXPECT_EQ(Senders(), "Aria");
    Submit("Hello");
    EXPECT_EQ(TakeLines(), (SentLines{{"", "Hello"}}));
    Tell(SC_PartyNotify());
    EXPECT_EQ(Senders(), "Corvin, Aria");
    Submit("Alone again");
    EXPECT_EQ(TakeLines(), (SentLines{{"", "Alone again"}}));

    BeInParty("Aria");
    Chat().SetChatDisplayOption(eChatDisplayFilter::CF_Party, false);
    Me().Push("tapparty");
    EXPECT_TRUE(IsOn("tapchat")) << "the player would not see the answers";
}

// Names that cannot be a partner are not even sent to the server: one with a blank in it, and the
// player's own, however it is written.
TEST_F(ChatWindowTest, AWhisperNeedsAPartnerWhomTheServerKnows) {
    Choose(Whisper);
    for (const std::string& name : {std::string("No one"), MyName(), ToLower(MyName())}) {
        Submit(name);
        EXPECT_TRUE(TakeSent<CS_Chatting>().empty()) << name;
        // A refused name stays in the field, and the next one would be added behind it.
        Window().Element<InputField>("input_chat")->SetText("");
    }
    Submit("Nobody");
    AnswerCheck("Nobody", Result::NotFoundWhisperTarget);
    // Typed in small letters and with a blank at its end, the name still leads to Bram. The
    // whisper goes out under the spelling of the reply.
    Submit("bram ");
    AnswerCheck("Bram");
    Submit("Psst");
    EXPECT_EQ(TakeLines(), (SentLines{{"Bram", "Psst"}}));
}

// When the reply comes, the name at the beginning is taken out of the field and the rest stays.
// Only the first "bram" goes: the name in "Psst, Bram" belongs to the line.
TEST_F(ChatWindowTest, ALineCanBeTypedBehindTheNameOfAPartnerWhoIsStillLookedFor) {
    for (const char* tab : {"tapchat", "tapwhisper"}) {
        SCOPED_TRACE(tab);
        Me().Push(tab);
        Choose(Whisper);
        Submit("bram");
        Me().Type(" Psst, Bram");
        AnswerCheck("Bram");
        Me().Hit(Key::Return);
        EXPECT_EQ(TakeLines(), (SentLines{{"Bram", "Psst, Bram"}}));
    }
    Me().Push("btn_goback");
    Submit("Bram");
    // The field no longer holds the name that was looked up, so a late reply must leave it alone.
    // "Bramble" shows that beginning with the same letters is not enough.
    for (const char* other : {"Aria", "Bramble"}) {
        Window().Element<InputField>("input_chat")->SetText(other);
        AnswerCheck("Bram");
        EXPECT_EQ(Window().Element<InputField>("input_chat")->Text(), other);
    }
}

// Opening a conversation also looks its partner up. The reply for Aria comes when Bram's page is
// already open and must not make her the addressee.
TEST_F(ChatWindowTest, WhispersGoToThePartnerWhosePageIsOpen) {
    ReceiveWhisper("Aria");
    ReceiveWhisper("Bram");
    Me().Push("tapwhisper");
    OpenConversation("Aria");
    Me().Tap("btn_goback");
    OpenConversation("Bram");
    AnswerCheck("Aria");
    Submit("Only for you");
    EXPECT_EQ(TakeLines(), (SentLines{{"Bram", "Only for you"}}));
}

// SetWhisperTarget is called while the page of Aria is open. After the reply the field must
// already take the keys, since the test types without touching it.
TEST_F(ChatWindowTest, AWhisperFromAnotherWindowCanBeTypedAtOnce) {
    ReceiveWhisper("Aria");
    Me().Push("tapwhisper");
    OpenConversation("Aria");
    Me().Wait(0.3);
    Window().SetWhisperTarget("Bram");
    AnswerCheck("Bram");
    Me().Type("Psst");
    Me().Hit(Key::Return);
    EXPECT_EQ(TakeLines(), (SentLines{{"Bram", "Psst"}}));
}

// Four times the player has moved on before the reply arrives, and each time it must neither turn
// the page, nor touch the text, nor change the addressee.
TEST_F(ChatWindowTest, ALateReplyDoesNotChangeWhatThePlayerDoesByThen) {
    ReceiveWhisper("Aria");
    Me().Push("tapwhisper");
    OpenConversation("Aria");
    // The player is back at the list of conversations, and the reply must not open Aria's page
    // again.
    Me().Push("btn_goback");
    AnswerCheck("Aria");
    EXPECT_TRUE(Me().Sees("whispertargetScrollRect"));

    Me().Wait(0.3);
    OpenConversation("Aria");
    // The player has gone over to the general tab and is in the middle of a line. It must stay
    // public and whole.
    Me().Push("tapchat");
    Me().Write("input_chat", "Selling a sw");
    AnswerCheck("Aria");
    Submit("ord");
    EXPECT_EQ(TakeLines(), (SentLines{{"", "Selling a sword"}}));

    Choose(Whisper);
    Submit("Bram");
    // Here the channel was changed while Bram was looked up. The name is gone from the field, and
    // the line to the zone is sent without an addressee.
    Choose(Zone);
    Me().Write("input_chat", "Selling a sh");
    AnswerCheck("Bram");
    Submit("ield");
    EXPECT_EQ(TakeLines(), (SentLines{{"", "Selling a shield"}}));

    // The window was closed and opened in between. The reply belongs to a lookup that is over, so
    // the name stays in the field untouched.
    Choose(Whisper);
    Submit("Bram");
    Me().Push("btnClose");
    Me().Push("btn_chat");
    AnswerCheck("Bram");
    EXPECT_EQ(Window().Element<InputField>("input_chat")->Text(), "Bram");
}

// Opening either one closes or uncovers the other, in both orders. The first half proves it by a
// push on the menu's button that has to reach the server.
TEST_F(ChatWindowTest, TheUserMenuAndTheSettingsDoNotCoverEachOther) {
    Receive(eChattingType::Zone, "Corvin");
    UICardChatBox& line = LineOf("Corvin");
    TakeSent<CS_ChatBlockAction>();
    Me().Push("SettingBut");
    Me().Await("toggle_Near");
    Me().Tap(line.RectTransform());
    Me().Push("btn_block");
    EXPECT_EQ(TakeSent<CS_ChatBlockAction>().size(), 1);

    Me().Tap(line.RectTransform());
    Me().Await("btn_block");
    Me().Push("SettingBut");
    Me().Await("toggle_Near");
    EXPECT_FALSE(Me().Sees("btn_block"));
}

// The caption and the action of the friend button both follow from the state of the friendship.
// The replies are ignored, so that state changes only when the test sends it.
TEST_F(ChatWindowTest, TheUserMenuOffersWhatSuitsTheSender) {
    Conditions().ignored = {ePacketId::CS_FriendAction, ePacketId::CS_ObservationAction, ePacketId::CS_PartyAction};
    Receive(eChattingType::Zone, "Corvin");
    auto push = [this](const std::string& button) {
        Me().Tap(LineOf("Corvin").RectTransform());
        Me().Push(button);
    };
    using enum eFriendReserveType;
    // An invitation the player has sent can be taken back, and a friend can be removed. In the
    // other two states the button invites, also when the entry is of the type Accept.
    const std::tuple<eFriendReserveType, const char*, eFriendActionType> cases[] = {
        {None, "UI_Communication_FriendAdd", eFriendActionType::Invite},
        {Invite, "UI_Communication_FriendCallUpCancel", eFriendActionType::Reject},
        {Accept, "UI_Communication_FriendAdd", eFriendActionType::Invite},
        {Completed, "UI_Communication_DeleteFriend", eFriendActionType::Dissolve},
    };
    for (const auto& [type, caption, action] : cases) {
        std::vector<FriendInfoPacket> friends = {{.charId = IdOf("Corvin"), .reserveType = static_cast<uint8_t>(type)}};
        // Also while the menu is open.
        Me().Tap(LineOf("Corvin").RectTransform());
        Tell(SC_FriendInfoNotify{friends, eFriendInfoType::All});
        EXPECT_EQ(TextOf("txt_friendadd"), Localization::Get(caption));
        // The button takes no second push within this time, and it was pushed in the round before.
        Me().Wait(Button::NoticeTime);
        TakeSent<CS_FriendAction>();
        Me().Push("btn_friendadd");
        CS_FriendAction sent = TakeSent<CS_FriendAction>().at(0);
        EXPECT_EQ(sent.actionType, action) << caption;
        EXPECT_EQ(sent.targetCharName, "Corvin");
    }

    TakeSent<CS_ObservationAction>();
    // Before the notice the button starts watching the player, and after it the same button stops
    // that.
    for (bool isWatched : {false, true}) {
        if (isWatched) Tell(SC_ObservationInfoNotify{{{.charId = IdOf("Corvin")}}, eObservationActionType::InfoAll});
        push("btn_observationadd");
        EXPECT_EQ(TakeSent<CS_ObservationAction>().at(0).actionType,
                  isWatched ? eObservationActionType::Remove : eObservationActionType::Picking);
    }
    push("btn_partyinvite");
    EXPECT_EQ(TakeSent<CS_PartyAction>().at(0).targetCharId, IdOf("Corvin"));
}

TEST_F(ChatWindowTest, ASecondTapOnALineClosesItsMenu) {
    Receive(eChattingType::Zone, "Corvin");
    UICardChatBox& line = LineOf("Corvin");
    for (bool isOpen : {true, false, true}) {
        Me().Tap(line.RectTransform());
        Me().Wait(0.3);
        EXPECT_EQ(Me().Sees("btn_block"), isOpen);
    }
    // A double tap is meant as one.
    for (int i = 0; i < 2; ++i) Me().Tap(line.RectTransform());
    EXPECT_FALSE(Me().Sees("btn_block"));
}

TEST_F(ChatWindowTest, TheFirstLongPressOnALineOpensItsMenu) {
    auto press = [this](UICardChatBox& card) {
        Me().Hold(card.RectTransform(), 1.5);
        Me().Wait(0.1);
    };
    ReceiveWhisper("Aria");
    UICardChatBox& first = LineOf("Aria");
    press(first);
    EXPECT_TRUE(Me().Sees("btn_block"));
    // The card of the first line gets the 41st.
    for (int i = 0; i < 39; ++i) ChatManager::Instance().AddCustomSystemMessage("A line");
    Me().Wait(0.1);
    ReceiveWhisper("Bram");
    UICardChatBox& last = LineOf("Bram");
    // The test depends on the card being used again. If the pool behaved otherwise, the rest would
    // prove nothing, so it stops here.
    ASSERT_EQ(&last, &first);
    // The menu is still open for Aria's line. A press on the same card now means Bram's, so it has
    // to change the menu to him and not close it as a second press would. Only the next press
    // closes it.
    press(last);
    EXPECT_EQ(Window().Element<Label>("txt_clickusername")->Text(), PlainText("Bram"));
    EXPECT_TRUE(Me().Sees("btn_block"));
    press(last);
    EXPECT_FALSE(Me().Sees("btn_block"));
}

// The dot marks a whisper the player has not seen. Opening the conversation removes it, and one
// that arrives on the open page is seen at once and brings no dot.
TEST_F(ChatWindowTest, TheRedDotStaysUntilTheWhisperIsSeen) {
    Me().Push("btnClose");
    ReceiveWhisper("Aria");
    Me().Push("btn_chat");
    EXPECT_TRUE(Me().Sees("obj_reddot_whisper"));
    Me().Push("tapwhisper");
    OpenConversation("Aria");
    EXPECT_FALSE(Me().Sees("obj_reddot_whisper"));
    ReceiveWhisper("Aria");
    EXPECT_FALSE(Me().Sees("obj_reddot_whisper"));
}

// Aria's second whisper changes the line on her card, but the card stays below Bram's. On her open
// page b2 does not appear, and a3 is added at once. Deleting the conversation removes it from the
// manager as well.
TEST_F(ChatWindowTest, AConversationHoldsOnlyItsOwnLinesUntilItIsDeleted) {
    Hear(From("Aria", "a1"));
    Me().Push("tapwhisper");
    Hear(From("Bram", "b1"));
    Hear(From("Aria", "a2"));
    EXPECT_EQ(Partners(), "Bram: b1, Aria: a2");
    OpenConversation("Aria");
    Hear(From("Bram", "b2"));
    Hear(From("Aria", "a3"));
    std::string lines;
    for (const auto& card : Window().Element("tglgroup_whisperchat")->FindAll<UICardChatBox>()) {
        lines += card->Line().message + " ";
    }
    EXPECT_EQ(lines, "a1 a2 a3 ");
    Me().Push("btn_goback");
    TouchPartner("Aria", "btn_delete");
    Me().Push("btn_yes");
    EXPECT_EQ(Partners(), "Bram: b2");
    EXPECT_EQ(Whispers(), "Bram*: b1 b2");
}

// The finger goes down on the last card, and then a conversation with Corvin joins the list and
// moves the cards. When the finger is lifted, another card may lie under it, so the touch must not
// count for any.
TEST_F(ChatWindowTest, AFingerDeletesNoOtherConversationThanItHasMeant) {
    Hear(From("Aria", "a"));
    Hear(From("Bram", "b"));
    Me().Push("tapwhisper");
    Me().Press(*Window().Object().FindAll<UICardWhisper>().back()->Element<Rectangle>("btn_delete"));
    Hear(From("Corvin", "c"));
    Me().Release();
    Me().Wait(0.3);
    EXPECT_FALSE(Me().Sees("btn_yes")) << "it would delete that with Bram";
}

TEST_F(ChatWindowTest, AWhisperCanBeginWithALineOfItsPartner) {
    // Gives the name in the first chat packet sent since the last call, which here is the lookup
    // of the partner, or "(none)".
    auto asked = [this] {
        Me().Wait(0.3);
        auto sent = TakeSent<CS_Chatting>();
        return sent.empty() ? "(none)" : sent[0].chatInfo.targetName.Value();
    };
    Receive(eChattingType::Zone, "Corvin");
    ReceiveWhisper("Aria");
    Me().Tap(LineOf("Corvin").RectTransform());
    Me().Push("btn_whisper");
    EXPECT_EQ(asked(), "Corvin");
    // A whisper leads straight to its sender, while a line to the zone first opens the menu.
    Me().Tap(LineOf("Aria").RectTransform());
    EXPECT_EQ(asked(), "Aria");
}

// Once a partner is chosen, the text is meant for that person. If the partner is refused or the
// party ends, the text must not go to the channel or the partner chosen before.
TEST_F(ChatWindowTest, NobodyElseReadsWhatIsMeantForAPartner) {
    ReceiveWhisper("Aria");
    ReceiveWhisper("Bram");
    auto choose = [this](std::string_view name = "Aria") {
        Me().Wait(0.3);
        Me().Tap(LineOf(name).RectTransform());
        Me().Wait(0.1);
    };
    auto typed = [] { return Window().Element<InputField>("input_chat")->Text(); };
    choose();
    Me().Write("input_chat", "I lo");
    // The refusal empties the field, and what is typed after it is not sent either, since it is
    // the end of a private line.
    AnswerCheck("Aria", Result::NotFoundWhisperTarget);
    EXPECT_EQ(typed(), "");
    Submit("ve you");
    EXPECT_EQ(TakeLines(), SentLines()) << "nobody is to read the rest";

    choose();
    // No reply has come yet, but the line already goes to Aria, and the reply that follows changes
    // nothing about the next one.
    Submit("I love you");
    EXPECT_EQ(TakeLines(), (SentLines{{"Aria", "I love you"}})) << "the reply may be late, or never come";
    AnswerCheck("Aria");
    Submit("Do you?");
    EXPECT_EQ(TakeLines(), (SentLines{{"Aria", "Do you?"}}));

    // Aria was the partner before. The refusal of Bram must not make her the addressee again.
    choose("Bram");
    AnswerCheck("Bram", Result::NotFoundWhisperTarget);
    Submit("I love you");
    EXPECT_EQ(TakeLines(), SentLines()) << "Aria is not to read it";

    Choose(Near);
    choose();
    AnswerCheck("Aria", Result::NotFoundWhisperTarget);
    Submit("I love you");
    EXPECT_EQ(TakeLines(), SentLines()) << "the player has not looked at the field before";

    BeInParty("Corvin");
    Choose(Party);
    Me().Write("input_chat", "We meet at the ");
    // The party ends in the middle of the line. What was begun for its members is dropped and not
    // sent to those nearby.
    Tell(SC_PartyNotify());
    Me().Type("old mill");
    Me().Hit(Key::Return);
    EXPECT_EQ(TakeLines(), SentLines()) << "the party is over";
}

// Choosing an addressee clears what was begun for somebody else: "Selling a sw" is gone once Aria
// is chosen. What is typed after the choice belongs to her and outlasts the reply.
TEST_F(ChatWindowTest, WhatIsTypedIsForWhomThePlayerHasChosenBefore) {
    ReceiveWhisper("Aria");
    auto write = [this](const std::string& text) { Me().Write("input_chat", text); };
    write("Selling a sw");
    Me().Tap(LineOf("Aria").RectTransform());
    write("Good mor");
    AnswerCheck("Aria");
    Submit("ning");
    EXPECT_EQ(TakeLines(), (SentLines{{"Aria", "Good morning"}}));

    BeInParty("Bram");
    Choose(Party);
    Me().Wait(0.3);
    Me().Tap(LineOf("Aria").RectTransform());
    write("I love ");
    // Both the text and its addressee outlast the closing of the window, so the line is completed
    // for Aria and not for the party chosen before her.
    Me().Push("btnClose");
    Me().Push("btn_chat");
    Submit("you");
    EXPECT_EQ(TakeLines(), (SentLines{{"Aria", "I love you"}})) << "the window was closed before the reply";
    write("I love you");
    // Turning to the party drops the text meant for Aria, and only "Hello" is sent there.
    Me().Push("tapparty");
    Submit("Hello");
    EXPECT_EQ(TakeLines(), (SentLines{{"", "Hello"}}));
}

// With its switch off, the player would not see any answer from the zone. The line is held back,
// and a message tells the reason.
TEST_F(ChatWindowTest, NothingIsSaidWhereThePlayerHearsNothing) {
    Choose(Zone);
    Chat().SetChatDisplayOption(eChatDisplayFilter::CF_All, false);
    Submit("Hello");
    EXPECT_EQ(TakeLines(), SentLines());
    AwaitText("UI_Chatting_DisplayOffTypeGuide");
}

}
}
