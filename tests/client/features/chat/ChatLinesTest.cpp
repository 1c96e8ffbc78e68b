// How lines of chat are shown: over the world, in speech bubbles and as cards; and how one is reported.

#include "client/core/text/PlainText.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UICardChatBox.h"
#include "client/features/chat/UIPopupChatReport.h"
#include "client/features/chat/world/UIChatplateBoxBase.h"
#include "client/features/chat/world/UIHUDChatting.h"
#include "client/features/chat/world/UIHUDChattingMessenger.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/party/UIWidgetPartyPopup.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/worldmap/waypoints/UIWidgetTeleportSave.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/LongPressToggle.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using enum eChattingType;

// Lines are made here and handed straight to the chat manager, without a packet from the server.
// Said makes a line of another character, Mine one of the player, Hear delivers it, and CardOf
// shows it on a card without any window around it.
class ChatLinesTest : public PlayWorld {
protected:
    // BubblesTest gives this id to the character it puts into the zone. The match with senderCID
    // is what ties a line to a speaker there.
    static constexpr int64_t Speaker = 7001;

    // The other fields keep their defaults, so this is an ordinary line. Tests that need a notice
    // or a line of the client set subType or isCustomMsg on the result.
    static ChatMessage Said(std::string_view text, eChattingType type = Near) {
        ChatMessage line;
        line.type = type;
        line.senderCID = Speaker;
        line.senderName = "Ada";
        line.message = text;
        return line;
    }
    // The target name matters for whispers: the card of the player's own whisper shows [Ada], its
    // addressee, while the player's line to the zone shows [Me].
    static ChatMessage Mine(std::string_view text, eChattingType type = Near) {
        ChatMessage line = Said(text, type);
        line.senderCID = Hero().GetCharacterID();
        line.senderName = "Me";
        line.targetName = "Ada";
        return line;
    }
    // Both calls get the same line, one after the other, with no wait. Tests can look at the HUD
    // or a bubble in the very next statement.
    static void Hear(const ChatMessage& line) {
        ChatManager::Instance().OnReceiveChat(line);
        ChatManager::Instance().OnReceiveChatDel(line);
    }
    // The pool hands out the card by a callback, which fills it and stores it in made. The
    // callback holds made and line by reference, so the function has to wait for it before it
    // returns.
    template <class Card>
    Ref<Card> CardOf(const ChatMessage& line) {
        Ref<Card> made;
        Ref<SceneObject> canvas = UIManager::Instance().GetBillboardCanvas();
        UIManager::Instance().PopPoolObjectAsync<Card>({.parent = canvas}, [&](Card& card) {
            made = &card;
            card.SetData(line);
        });
        Me().Await("the card", [&] { return static_cast<bool>(made); });
        return made;
    }
    // Cards and bubbles both keep their text under the key txt_message, so one helper reads
    // either.
    static std::string TextOf(const Ref<UIBase>& shown) { return shown->Element<Label>("txt_message")->Text(); }
};

class HudLinesTest : public ChatLinesTest {
protected:
    // The notice of the player's guild has come already.
    HudLinesTest() { ChatManager::Instance().ClearMessage(); }

    // Takes the messages from the cards found under the HUD, and not from the chat manager, which
    // may hold more. The tests expect them oldest first, and an empty list when the HUD is hidden.
    static std::vector<std::string> Shown() {
        std::vector<std::string> lines;
        for (auto& card : UIManager::Instance().GetUI<UIHUDChatting>()->Object().FindAll<UIHUDChattingMessenger>()) {
            lines.push_back(card->Line().message);
        }
        return lines;
    }
    using Lines = std::vector<std::string>;
};

// Of seven lines the last six stay, b to g. A new line restarts the time of those before it: b to
// g came 18 seconds before the second look, yet c to g still stand, because h came only 9 seconds
// before. At 10.2 seconds after h they are gone together.
TEST_F(HudLinesTest, TheLastLinesStayForSomeSeconds) {
    for (char line = 'a'; line <= 'g'; ++line) Hear(Said(std::string(1, line)));
    EXPECT_EQ(Shown(), (Lines{"b", "c", "d", "e", "f", "g"}));
    Me().Wait(9);
    Hear(Said("h"));
    Me().Wait(9);
    EXPECT_EQ(Shown(), (Lines{"c", "d", "e", "f", "g", "h"}));
    Me().Wait(1.2);
    EXPECT_EQ(Shown(), Lines());
    // Running out of time hides lines but does not forget them. The next one brings the five
    // before it back, d to h, and takes the sixth place itself.
    Hear(Said("i"));
    EXPECT_EQ(Shown(), (Lines{"d", "e", "f", "g", "h", "i"}));

    UIManager::Instance().GetUI<UIHUDChatting>()->HideHudChat();
    EXPECT_EQ(Shown(), Lines());
    // After this the HUD has nothing to bring back: j stands alone, where i had brought five
    // others along.
    ChatManager::Instance().ClearChat();
    Hear(Said("j"));
    EXPECT_EQ(Shown(), (Lines{"j"}));
}

// While the chat window is open the HUD shows nothing, but it goes on collecting: b arrives unseen
// and appears together with c once the window is closed.
TEST_F(HudLinesTest, TheyGiveWayToWhatNeedsTheirPlace) {
    Hear(Said("a"));
    Me().Push("btn_chat");
    Me().Await("btnClose");
    EXPECT_EQ(Shown(), Lines());
    Hear(Said("b"));
    EXPECT_EQ(Shown(), Lines());
    Me().Push("btnClose");
    Hear(Said("c"));
    EXPECT_EQ(Shown(), (Lines{"a", "b", "c"}));

    // Reads the alpha of the whole HUD after a tenth of a second. The checks are for exactly 0 or
    // 1, so the change must be complete by then and not halfway through a fade.
    auto opacity = [this] {
        Me().Wait(0.1);
        return UIManager::Instance().GetUI<UIHUDChatting>()->Object().Get<FadeGroup>()->Alpha();
    };
    // Index 0 puts the remove button on a quickslot, which hides the lines. With -1 they come
    // back.
    UIQuickslotManager::Find()->SetRemoveButton(0);
    EXPECT_EQ(opacity(), 0);
    UIQuickslotManager::Find()->SetRemoveButton(-1);
    EXPECT_EQ(opacity(), 1);
    // Each window is closed before the next one opens, with a look at the alpha in between, so
    // that every one of them is seen to hide the lines by itself.
    UIManager::Instance().ShowUI<UIWidgetTeleportSave>();
    EXPECT_EQ(opacity(), 0) << "they lie under its right edge";
    UIManager::Instance().CloseUI<UIWidgetTeleportSave>();
    EXPECT_EQ(opacity(), 1);
    UIManager::Instance().ShowUI<UIWidgetPartyPopup>();
    EXPECT_EQ(opacity(), 0) << "so they do here";
    UIManager::Instance().CloseUI<UIWidgetPartyPopup>();
    EXPECT_EQ(opacity(), 1);
}

// OnAddChatHandler takes a batch of older lines. An empty batch leaves x where it is. A batch of
// seven replaces it with its last five, c to g, one fewer than the six that lines arriving singly
// may fill.
TEST_F(HudLinesTest, TheLastOfTheOldLinesTakeThePlaceOfOthers) {
    Ref<UIHUDChatting> hud = UIManager::Instance().GetUI<UIHUDChatting>();
    std::deque<ChatMessage> old;
    for (char line = 'a'; line <= 'g'; ++line) old.push_back(Said(std::string(1, line)));
    Hear(Said("x"));
    hud->OnAddChatHandler({});
    EXPECT_EQ(Shown(), Lines{"x"});
    hud->OnAddChatHandler(old);
    EXPECT_EQ(Shown(), (Lines{"c", "d", "e", "f", "g"}));
    Me().Wait(10.2);
    EXPECT_EQ(Shown(), Lines());
    // A batch brings nothing back after the time has run out: a stands alone, without c to g,
    // unlike a single new line in the first test.
    hud->OnAddChatHandler({old[0]});
    EXPECT_EQ(Shown(), Lines{"a"});
}

// Six lines are within the limit by number but not by height. How many fit depends on the layout,
// so the test asks for two to five and then for the rule itself: the content is no taller than the
// area it scrolls in.
TEST_F(HudLinesTest, LongLinesLeaveRoomForFewer) {
    for (int i = 0; i < 6; ++i) Hear(Said(std::string(30, 'W')));
    Me().Wait(0.1);
    Ref<UIHUDChatting> hud = UIManager::Instance().GetUI<UIHUDChatting>();
    EXPECT_GE(Shown().size(), 2u);
    EXPECT_LT(Shown().size(), 6u);
    EXPECT_LE(hud->Element<Rectangle>("content")->Height(), hud->Element<Rectangle>("scroll")->Height());
}

// Lines of sixty letters reach to the right end, so the tap lands where text is shown. Ten units
// left of and above the lower right corner is still inside the list. That the hero has moved a
// second later shows that the tap went through to the ground.
TEST_F(HudLinesTest, ATouchOnThemReachesTheGround) {
    for (int i = 0; i < 6; ++i) Hear(Said(std::string(60, 'W')));
    Vector3 before = Hero().Position();
    // At their right end, beyond the joystick's reach.
    Vector3 corner = UIManager::Instance().GetUI<UIHUDChatting>()->Element<Rectangle>("scroll")->Corners()[3];
    Me().Tap({corner.x - 10, corner.y + 10});
    Me().Wait(1);
    EXPECT_NE(Hero().Position(), before);
}

// Puts one character two units beside the player. Its zone id 90001 is how the tests find and
// remove it, and its charId is how a line is matched to it.
class BubblesTest : public ChatLinesTest {
protected:
    BubblesTest() {
        ActorSyncPacket actor = Appearing(1, Hero().Position() + Vector3{2, 0, 0}, 90001);
        actor.profilePacket.charId = Speaker;
        Tell(SC_SyncEvent{.actorSyncList = {actor}});
        _speaker = ZoneObjectManager::Instance().FindBattleCharacterByZid(90001);
        Me().Wait(0.3);
    }

    // Empty without a bubble.
    std::string Bubble() const {
        // The plate may be missing, before the character has said anything, or still exist but be
        // inactive after its time is over. Both count as no bubble.
        Ref<UIChatplateBoxBase> plate = _speaker->Chatplate;
        return plate && plate->IsActive() ? TextOf(plate) : std::string();
    }

    Ref<ZoneBattleCharacter> _speaker;
};

// Lines near the player, of the party and of the guild get a bubble. Guild notices, whispers and
// lines to the zone get none, and a line of the player must not appear over the other character.
TEST_F(BubblesTest, ACharacterShowsWhatItSaysToThoseAroundIt) {
    struct Case {
        ChatMessage line;
        std::string bubble;
    };
    ChatMessage notice = Said("came", Guild);
    notice.subType = eChatSubType::STGuildNotification_Push;
    // Text is cut by characters and not by bytes. Fourteen digits stay whole. The Korean line has
    // fifteen characters, blanks included, so it keeps fourteen and gets three dots, though its
    // UTF-8 text is far longer than fourteen bytes.
    for (const auto& [line, bubble] : {Case{Said("Hello"), "Hello"},
                                       {Said("12345678901234"), "12345678901234"},
                                       {Said("안녕하세요 저는 에이다입니다"), "안녕하세요 저는 에이다입니..."},
                                       {Said("Party", Party), "Party"},
                                       {Said("Guild", Guild), "Guild"},
                                       {notice, ""},
                                       {Said("psst", Whisper), ""},
                                       {Said("All", Zone), ""},
                                       {Mine("I"), ""}}) {
        // Without this the bubble of the line before would still stand and be taken for one of
        // this line. The plate is null until the first bubble has been made.
        if (_speaker->Chatplate) _speaker->Chatplate->Object().SetActive(false);
        Hear(line);
        EXPECT_EQ(Bubble(), bubble) << line.message;
    }
}

// The second line takes over the bubble and restarts its time, so it still stands 18 seconds after
// the first. The later waits of 0.5 and 0.7 seconds bring it to 10.2 seconds after the second
// line, when it has ended.
TEST_F(BubblesTest, ABubbleLastsSomeSecondsAboveTheNameAndEndsWithItsCharacter) {
    Hear(Said("one"));
    Me().Wait(9);
    Hear(Said("two"));
    Me().Wait(9);
    EXPECT_EQ(Bubble(), "two");
    // Compares the upper edge of the name with the lower edge of the bubble, so the two may touch
    // but not overlap.
    float top = _speaker->Nameplate->Element<Rectangle>("txt_name")->Corners()[1].y;
    EXPECT_GE(_speaker->Chatplate->RectTransform().Corners()[0].y, top);
    // The wolf's nameplate is made after the bubble, and still it has to be drawn below it.
    Ref<ZoneBattleCharacter> newcomer = Summon(Wolf, Hero().Position(), 90002);
    Me().Wait(0.5);
    EXPECT_GT(_speaker->Chatplate->Object().Order(), newcomer->Nameplate->Object().Order())
        << "names hide what it says";
    Me().Wait(0.7);
    EXPECT_EQ(Bubble(), "");

    // Death ends the bubble that is open and keeps new ones from opening. Once the character lives
    // again, its next line is shown as usual.
    Hear(Said("three"));
    _speaker->SetDead(true);
    Me().Wait(0.1);
    Hear(Said("four"));
    EXPECT_EQ(Bubble(), "");
    _speaker->SetDead(false);
    Hear(Said("five"));
    EXPECT_EQ(Bubble(), "five");
    _speaker->SetModelAlpha(0);
    Me().Wait(0.1);
    EXPECT_EQ(Bubble(), "") << "it told where a hidden character was";
    Hear(Said("boo"));
    EXPECT_EQ(Bubble(), "");
    // The character has to be visible again for the last check: a transparent one gets no bubble
    // anyway, and the check would then say nothing about the despawn.
    _speaker->SetModelAlpha(1);

    // The plate is kept in a variable to look at it after its character has left the zone. A line
    // that arrives later must not bring it up again.
    Ref<UIChatplateBoxBase> plate = _speaker->Chatplate;
    ZoneObjectManager::Instance().DespawnCharacter(90001, 0);
    Me().Wait(0.1);
    Hear(Said("six"));
    EXPECT_FALSE(plate->IsActive());
}

// A name stands in brackets in front of the text. For a whisper it is the partner's, whoever
// spoke, so a whisper from Ada and one to her look the same. A line without a sender gets no
// prefix.
TEST_F(ChatLinesTest, ACardNamesWhoHasSaidWhatAndReadsMarkupOnlyInLinesOfTheClient) {
    struct Case {
        ChatMessage line;
        std::string text;
    };
    ChatMessage client = Said("<b>10</b> gold", System);
    client.senderName.clear();
    client.isCustomMsg = true;
    std::string ada = "<color=#ACACACFF>[Ada]</color> ";
    for (const auto& [line, text] : {Case{Said("Hello"), ada + "Hello"},
                                     {Said("psst", Whisper), ada + "psst"},
                                     {Mine("psst", Whisper), ada + "psst"},
                                     {Mine("Hello", Zone), "<color=#ACACACFF>[Me]</color> Hello"},
                                     {client, "<b>10</b> gold"},
                                     {Said("<b>a</b>", Zone), ada + PlainText("<b>a</b>")}}) {
        EXPECT_EQ(TextOf(CardOf<UICardChatBox>(line)), text);
    }
}

// Switching an ordinary line on and off calls onToggle both times, which makes the first count 2.
TEST_F(ChatLinesTest, OnlyLinesThatSomebodyHasSaidCanBeSelected) {
    int touches = 0;
    Ref<UICardChatBox> card = CardOf<UICardChatBox>(Said("Hello"));
    card->onToggle = [&](const ChatMessage&, bool) { ++touches; };
    Ref<LongPressToggle> toggle = card->Element<LongPressToggle>("tgl_card");
    toggle->SetOn(true);
    EXPECT_TRUE(card->Element("obj_select")->IsActive());
    toggle->SetOn(false);
    EXPECT_EQ(touches, 2);

    // The member is greeted once.
    ChatMessage notice = Said("", Guild);
    notice.subType = eChatSubType::STGuildNotification_Push;
    card->SetData(notice);
    // Three changes add only one call to the count, from 2 to 3.
    for (bool on : {true, false, true}) toggle->SetOn(on);
    // The line is read back from the card, because the mark that the member was greeted is kept
    // with it. Showing another line in between proves that the mark returns with the line: the
    // last switch adds nothing, and the count stays at 3.
    ChatMessage greeted = card->Line();
    card->SetData(Said("Hello"));
    card->SetData(greeted);
    toggle->SetOn(true);
    EXPECT_EQ(touches, 3);

    // The toggle is on before the line changes, so the next check also covers that an old
    // selection is cleared. The new line still carries Ada's name, hence it is the type Notify
    // that makes it impossible to select.
    toggle->SetOn(true);
    card->SetData(Said("Rain is coming", Notify));
    EXPECT_FALSE(toggle->IsOn() || toggle->Object().IsActive() || card->Element("obj_select")->IsActive());
}

// What is ticked adds up to one number: 0 for the first report with nothing ticked, and 6 for the
// second with both boxes. The popup stays open after a report and closes when the server answers
// with success.
TEST_F(ChatLinesTest, ALineIsReportedWithAllThatIsWrongWithIt) {
    UIPopupChatReport& popup = *UIManager::Instance().CreateUI<UIPopupChatReport>();
    popup.SetChatData(Said("Buy gold"));
    Me().Wait(0.2);
    Me().Push("OKButton");
    Me().Push("tgl_spam");
    Me().Push("tgl_ad");
    Me().Push("OKButton");
    std::vector<int32_t> flags;
    for (const CS_ChattingReport& report : TakeSent<CS_ChattingReport>()) flags.push_back(report.flag);
    EXPECT_EQ(flags, (std::vector<int32_t>{0, 6}));
    Tell(SC_ChattingReport{ePacketCommonResult::Success});
    EXPECT_FALSE(Me().Sees("tgl_spam"));
}

}
}
