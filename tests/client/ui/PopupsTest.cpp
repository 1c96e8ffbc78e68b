/*
 * Drives the popups, message lines, key pad and currency display the way a player does and checks
 * what comes back. Requests go in through UI(), and their callbacks leave notes. Settle or Tap
 * gives loads and closing popups time to pass, and Happened() then hands over the notes since the
 * last call, in order. Since that call also empties the notes, each expectation covers just the
 * steps after the one before it. What a test leaves in the log fails it in the fixture's
 * destructor, so expected errors have to be taken out with Logged().
 */
#include "client/core/CurrencyHelper.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/loaders/presentation/LoaderSystemMessage.h"
#include "client/data/records/Ui.h"
#include "client/ui/UIGoldCash.h"
#include "client/ui/popups/LockLoadingScreen.h"
#include "client/ui/popups/UIHelpPopup.h"
#include "client/ui/popups/UIKeyPadPopup.h"
#include "client/ui/popups/UIPopupContentsLock.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

using testing::HasSubstr;

// Stands in for the store window, so that a test sees as the note "store" that a request for cash
// has led there.
struct NotingStore : GameStore {
    bool IsShown() override { return false; }
    void ShowCurrencies() override { Note("store"); }
};

// Reports that no tutorial is running and that the minimum one has not been passed. With it in
// place both ways to the store have to stay shut.
struct FirstLesson : GameTutorial {
    bool IsProcessing() override { return false; }
    bool HasPassedMinimumTutorial(int) override { return false; }
};

class PopupsTest : public UIWorld {
protected:
    static void Tell(const std::string& name) { UI().ShowOKPopup("", name, "", Noting(name)); }

    // The two answers leave different notes, "A" or "not-A", so a result shows which popup was
    // answered and also how.
    static PopupYesNoParam Question(const std::string& name) {
        return {.body = name, .onYes = Noting(name), .onNo = Noting("not-" + name)};
    }

    // Body and callbacks come from Question, so a refused price could leave "not-1". Item 5 can be
    // paid at 9,999 without any purse being set for it, which makes the default price one that yes
    // accepts.
    static PopupCurrencyParam Price(const std::string& name, int itemId = 5, int amount = 1) {
        return {Question(name), itemId, {}, amount};
    }

    // Says yes for as long as anything asks.
    std::string AnswerAll() {
        // Tap settles after each answer, so the next popup is up before the loop asks for its
        // button. The limit of 20 ends the loop if some popup keeps coming back.
        for (int i = 0; i < 20 && IsShown("btn_yes"); ++i) Tap("btn_yes");
        return Happened();
    }

    static void Message(eDisplayType type, const char* text, std::vector<std::string> values = {}) {
        UI().Messages()->ShowSystemMessage(
            {.DisplayType = type, .MessageType = eMessageType::TIP, .ExpressMessage = text}, values);
    }

    // The texts that a line shows in turn.
    std::string Watch(std::string_view key, double seconds) {
        // The same word that TextOf gives for a hidden label. It keeps back() valid on the first
        // frame, and the wait before the line appears adds no entry.
        std::vector<std::string> seen = {"(none)"};
        for (double time = 0; time < seconds; time += SteppedRun::Frame) {
            run.Step();
            // Only changes are kept, so a text that stays for many frames counts once. If a line
            // hides between two equal texts, "(none)" parts them and both are kept: "a", "(none)",
            // "a" ends as "a a".
            if (TextOf(key) != seen.back()) seen.push_back(TextOf(key));
        }
        std::erase(seen, "(none)");
        return Join(seen, " ");
    }

    GameStore::Replaced<NotingStore> store;
};

// Prices come first, then questions, each in the order of asking, and plain notices last with the
// newest first. For "A1bC2" that gives 1 and 2, then A and C, then b. A later request of a higher
// kind also goes before a lower one that is already there, as "aB" shows.
TEST_F(PopupsTest, EveryRequestHasItsTurn) {
    // Small letters only tell, capitals ask, and digits ask for a price.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"abc", "c b a"}, {"ABC", "A B C"}, {"Ab", "A b"}, {"aB", "B a"}, {"AbCd", "A C d b"},
        {"12", "1 2"},    {"A1", "1 A"},    {"a1", "1 a"}, {"1a", "1 a"}, {"A1bC2", "1 2 A C b"},
    };
    for (auto [requests, answers] : cases) {
        for (char request : requests) {
            std::string name(1, request);
            // Goes down the character codes: small letters lie above capitals and capitals above
            // digits, so what is left for the last branch is a digit.
            request >= 'a' ? Tell(name) : request >= 'A' ? UI().ShowPopup(Question(name)) : UI().ShowPopup(Price(name));
        }
        Settle();
        EXPECT_EQ(AnswerAll(), answers) << requests;
    }
}

TEST_F(PopupsTest, AnAnswerMayAskAgainFailOrCloseEverything) {
    // The callback asks for a new popup while its own is being answered. The new one must not be
    // lost with the closing of the old.
    UI().ShowOKPopup("", "", "", [] { Tell("again"); });
    EXPECT_EQ(AnswerAll(), "again");

    Tell("waiting");
    // An exception from a callback must not hold up the queue: "waiting" still gets its turn.
    UI().ShowOKPopup("", "", "", [] { throw std::runtime_error("broken"); });
    EXPECT_EQ(AnswerAll(), "waiting");
    // Taking the error out of the log is also what keeps the fixture from failing the test for it.
    EXPECT_THAT(Logged(), HasSubstr("broken"));

    Tell("dropped");
    UI().ShowOKPopup("", "", "", [] {
        // Everything asked for before this call goes, so "dropped" leaves no note. What the same
        // callback asks for afterwards belongs to the new state and is shown.
        UI().CloseScreenAndWidgetAndPopup();
        Tell("after");
    });
    EXPECT_EQ(AnswerAll(), "after");
}

TEST_F(PopupsTest, TwoFingersAnswerOnce) {
    UI().ShowPopup(Question("A"));
    UI().ShowPopup(Question("B"));
    // The place is looked up once, before any event, so both fingers hit the same point whatever
    // the first answer does to the popup.
    Vector2 yes = Player::Place("btn_yes").point;
    for (auto kind : {InputEvent::Kind::TouchDown, InputEvent::Kind::TouchUp}) {
        // Both fingers go down before either goes up, and all four events are posted before a
        // frame runs.
        for (int finger : {0, 1}) input.Post({.kind = kind, .finger = finger, .position = yes});
    }
    Settle();
    // One note and one open popup: "A" has been answered, and "B" is the body still on the screen.
    EXPECT_EQ(Happened() + TextOf("txt_body"), "AB");
}

TEST_F(PopupsTest, ATapAnswersOnlyWhatItWasMeantFor) {
    UI().ShowPopup(Question("A"));
    UI().ShowPopup(Question("B"));
    // Uses the player directly, because the fixture's Tap would wait out the double tap time and
    // so make two separate taps of these.
    player.Tap("btn_yes");
    run.Run(0.1);
    Tap("btn_yes");
    EXPECT_EQ(Happened(), "A") << "a double tap";
    // Answers B and takes its note, so that the second half starts with no popup and no notes.
    AnswerAll();

    Tell("a");
    player.Press("btn_yes");
    // A question goes before a notice, so B takes the place of "a" between press and release. The
    // release then lands on a button that was not pressed, and neither popup is answered.
    UI().ShowPopup(Question("B"));
    player.Release();
    EXPECT_EQ(Happened() + TextOf("txt_body"), "B") << "a question that has come under the finger";
}

TEST_F(PopupsTest, ADoubleTapSkipsOneUnlock) {
    const UIConfig rows[] = {{.UILockDesc = "a"}, {.UILockDesc = "b"}, {.UILockDesc = "c"}};
    GameWindows::Get().ShowUnlockedContents({&rows[0], &rows[1], &rows[2]});
    Settle();
    // No Settle between the taps, so they count as a double tap. The first one moves on from "a",
    // and the second must not take "b" away before it could be read.
    for (int i = 0; i < 2; ++i) player.Tap({5, 5});
    EXPECT_EQ(TextOf("txt_message"), "b");
}

TEST_F(PopupsTest, TheBackKeySaysNoAndRunsNothingElse) {
    Tell("a");
    Tell("b");
    UI().ShowPopup(Question("C"));
    UI().ShowPopup(Price("1"));
    Settle();
    // The three presses meet the price, then C, then "b". Only a question takes the back key as
    // its no; the price and the notice close without running onYes, onNo or onOK.
    for (int i = 0; i < 3; ++i) Back();
    EXPECT_EQ(Happened(), "not-C");
    // The close button of a notice counts as its OK, unlike the back key.
    Tap("btn_close");
    EXPECT_EQ(Happened(), "a");
}

TEST_F(PopupsTest, ARequestEndsOnceByAnAnswerOrAsDismissed) {
    auto show = [](auto param) {
        // Each kind of request has a body and an onDismissed, so one generic lambda serves all
        // three. "gone-" marks an end without an answer.
        param.onDismissed = Noting("gone-" + param.body);
        UI().ShowPopup(param);
    };
    auto tell = [&](std::string name) { show(PopupOKParam{.body = name, .onOK = Noting(name)}); };

    // Giving way to another one is no end.
    tell("a");
    tell("b");
    show(Question("C"));
    show(Price("1"));
    Settle();
    // The price and "b" are dismissed by the back key, while C is answered with no and therefore
    // gives no "gone-C". Being pushed aside by later requests gave none of them a note.
    for (int i = 0; i < 3; ++i) Back();
    EXPECT_EQ(AnswerAll(), "gone-1 not-C gone-b a");

    show(Question("A"));
    show(Question("B"));
    tell("c");
    UI().ClosePopupUI();
    // The dismissals are not told within the closing call itself. They come in a later frame, the
    // waiting ones before A, which was on the screen.
    EXPECT_EQ(Happened(), "");
    Settle();
    EXPECT_EQ(Happened(), "gone-B gone-c gone-A");

    // An answer closes the other popup.
    show(Question("A"));
    PopupCurrencyParam price = Price("1");
    // Replaces the note of the price, so its answer leaves no trace of its own. The price has been
    // answered and must not also be told as dismissed, while the waiting A is.
    price.onYes = [] { UI().ClosePopupUI(); };
    show(price);
    Settle();
    EXPECT_EQ(AnswerAll(), "gone-A");

    // A popup that cannot be loaded still ends its request, as dismissed, so the one who asked is
    // not left waiting.
    content.Faults().Fail("UI/Popup/UICurrencyPopup");
    show(Price("1"));
    Settle();
    EXPECT_EQ(Happened(), "gone-1");
}

TEST_F(PopupsTest, WhatItsOwnerWithdrawsGivesWayToTheOthers) {
    for (const PopupYesNoParam& question : {Question("A"), Question("B"), Question("C")}) {
        PopupYesNoParam owned = question;
        owned.body += "-owned";
        // Whichever way an owned request ended, it would leave a note ending in "-owned". Their
        // absence from "A B C" shows that withdrawing runs no callback at all, not even for the
        // one already on the screen.
        owned.onYes = owned.onNo = owned.onDismissed = Noting(owned.body);
        owned.owner = this;
        UI().ShowPopup(owned);
        UI().ShowPopup(question);
    }
    UI().Messages()->WithdrawPopups(this);
    Settle();
    EXPECT_EQ(AnswerAll(), "A B C");

    // It has closed in the same frame.
    UI().ShowPopup(PopupOKParam{.body = "A", .onDismissed = Noting("gone"), .owner = this});
    UI().ClosePopupUI();
    // The dismissal from the closing above is still to be told at this point. Withdrawing has to
    // cancel that too, since the owner may be gone by the time it would run.
    UI().Messages()->WithdrawPopups(this);
    Settle();
    EXPECT_EQ(Happened(), "");
}

TEST_F(PopupsTest, OnlyQuestionsLookUpTheirTexts) {
    UI().ShowOKPopup("UI_Help_Title", "");
    // The title appears just as it was passed, key and all, and a notice has no text for a no
    // button.
    EXPECT_EQ(TextOf("txt_title") + " " + TextOf("txt_yes") + " " + TextOf("txt_no"), "UI_Help_Title Confirm (none)");
    // Here the title and the yes text are keys that get looked up, and the no text, left out,
    // falls back to "Cancel". The question also takes the notice's place at once, without a
    // Settle.
    UI().ShowPopup(PopupYesNoParam{.title = "UI_Help_Title", .yes = "UI_Keypad_Max", .canTouchBackground = true});
    EXPECT_EQ(TextOf("txt_title") + " " + TextOf("txt_yes") + " " + TextOf("txt_no"), "Help Max Cancel");
    // With canTouchBackground nothing of the popup catches a touch beside it.
    EXPECT_FALSE(interface.HitTest({5, 5}));
}

TEST_F(PopupsTest, APopupThatCannotBeLoadedHoldsNoOtherBack) {
    content.Faults().Fail("UI/Popup/UICurrencyPopup");
    Tell("a");
    UI().ShowPopup(Price("1"));
    Settle();
    // The price stood first in the queue. Its failure must let "a" through, and it counts neither
    // as a yes nor as a no.
    EXPECT_EQ(AnswerAll(), "a");
}

TEST_F(PopupsTest, InputIsCheckedAsItIsTyped) {
    PopupInputFieldParam memo;
    memo.byteLengthLimit = 10;
    memo.onYesWithString = Note;
    UI().ShowPopup(memo);
    // Built from the memo, so the limit and onYesWithString carry over, and only the check on each
    // change is added.
    PopupSimpleExtendParam name{memo};
    name.onInputChange = [](const std::string& text, Button& yes) { yes.SetInteractable(text == "Ann"); };
    UI().ShowPopup(name);
    Tell("a");

    player.Type("abc漢defghi가나");
    Tap("btn_yes");
    // 漢 is refused, and 나 comes when ten characters are already in the field. The letters typed
    // after a refused one still go in.
    EXPECT_EQ(Happened(), "abcdefghi가");

    Tap("InputField");
    player.Type("An");
    // With "An" the button is locked by onInputChange. The tap notes nothing and keeps both popup
    // and text, so one more "n" makes "Ann".
    Tap("btn_yes");
    EXPECT_EQ(Happened(), "");
    Tap("InputField");
    player.Type("n");
    EXPECT_EQ(AnswerAll(), "Ann a");

    // A locked yes does not pass on to the next request.
    memo.yesBtnLock = true;
    UI().ShowPopup(memo);
    Tell("b");
    Tap("btn_no");
    EXPECT_EQ(AnswerAll(), "b");
}

TEST_F(PopupsTest, APriceCanBePaidOrNot) {
    CurrencyHelper::SetGold(1500, {});
    CurrencyHelper::SetCash(120);
    CurrencyHelper::SetMileage(7);
    const std::tuple<int, int, const char*, bool> cases[] = {
        {1, 1500, "1,500", true}, {1, 1501, "1,501", false}, {2, 121, "121", false},
        {2, 0, "Free", true},     {7, 7, "7", true},         {3, 8, "8", false},
        {4, 1, "1", false},       {5, 9999, "9,999", true},  {401, 1, "1", false}};
    // The purses hold 1,500 gold, 120 cash and 7 mileage. A price equal to what is there can be
    // paid and one more cannot, as 1,500 and 1,501 of item 1 show; an amount of 0 reads "Free" and
    // goes through.
    for (auto [itemId, amount, text, canPay] : cases) {
        UI().ShowPopup(Price("paid", itemId, amount));
        EXPECT_EQ(TextOf("txt_amount"), text);
        Tap("btn_yes");
        EXPECT_EQ(Happened() == "paid", canPay) << itemId << " " << amount;
        // Clears whatever a refused price has left open, so that the next row reads its own
        // amount.
        UI().ClosePopupUI();
    }
    UI().ShowCashReqPopup(500, Noting("first"));
    // Shows what is lacking, not what is asked for: 500 less the 120 set above.
    EXPECT_EQ(TextOf("txt_amount"), "380");
    EXPECT_EQ(AnswerAll(), "first store");
}

TEST_F(PopupsTest, TheKeyPadKeepsWithinItsRange) {
    const std::tuple<int, std::string_view, const char*> cases[] = {
        {250, "num3 num0", "30"},
        {250, "num3 num0 num0", "250"},
        {250, "max del right", "26"},
        {250, "num5 reset left", "0"},
        {INT32_MAX, "max num9 right", "2,147,483,647"},
    };
    // With a most of 250, "300" is cut to 250. From 250, del leaves 25 and right makes 26. Left
    // stops at 0. At INT32_MAX neither another digit nor right may overflow.
    for (auto [most, keys, shown] : cases) {
        UIKeyPadPopup::ShowPad({.maxNumber = most,
                                .fn = [](int) { Note("chosen"); },
                                .onCancel = Noting("cancelled"),
                                .allowZero = false});
        Settle();
        for (std::string_view key : Split(keys, " ")) player.Tap(Format("btn_{0}", key));
        EXPECT_EQ(TextOf("lbl_result"), shown);
        Tap("btn_ok");
        // As zero is not allowed, OK leaves the pad open on it, and closing the pad then gives
        // "cancelled". After any other number the pad is gone already.
        if (IsShown("btn_close")) Tap("btn_close");
        EXPECT_EQ(Happened(), shown[0] == '0' ? "cancelled" : "chosen");
    }
}

TEST_F(PopupsTest, TheKeyPadDoesNotOpenAfterTheWindowThatAsksHasClosed) {
    UI().ShowUI<UIHelpPopup>();
    // The pad has been asked for but no frame has run, so the help window closes before the pad
    // can open. The late pad has to be given up then.
    UIKeyPadPopup::ShowPad({.maxNumber = 9, .fn = [](int) {}});
    UI().CloseUI<UIHelpPopup>();
    Settle();
    EXPECT_FALSE(IsShown("btn_num1"));
}

TEST_F(PopupsTest, AnyFingerCanTouchBesideWhileAThumbRestsOnTheScreen) {
    const UIConfig row{.UILockDesc = "unlocked"};
    // This finger stays down through the whole test. It was there before the windows opened and
    // must neither close them nor keep the second finger from doing so.
    player.Press({5, 5});
    UI().ShowUI<UIHelpPopup>()->SetData("text", "", {});
    GameWindows::Get().ShowUnlockedContents({&row});
    Settle();
    EXPECT_TRUE(UI().GetUI<UIHelpPopup>() && UI().GetUI<UIPopupContentsLock>());
    player.Press({5, 5}, 1);
    run.Step();
    EXPECT_FALSE(UI().GetUI<UIHelpPopup>() || UI().GetUI<UIPopupContentsLock>());
}

TEST_F(PopupsTest, HelpUnlocksAndTheLoadingLockGoByThemselves) {
    UI().ShowUI<UIHelpPopup>()->SetData("text", "", Noting("yes"));
    // Yes runs the callback but leaves the help open, so its title can still be read. The tap
    // beside it is what closes it.
    Tap("btn_yes");
    EXPECT_EQ(Happened() + TextOf("text_title"), "yesHelp");
    Tap({5, 5});
    EXPECT_FALSE(UI().GetUI<UIHelpPopup>());

    const UIConfig rows[] = {{.UILockDesc = "a"}, {.UILockDesc = "b"}, {.UILockDesc = "c"}};
    GameWindows::Get().ShowUnlockedContents({&rows[0], &rows[1]});
    // A second call while the first two are still to be shown adds to them instead of replacing
    // them.
    GameWindows::Get().ShowUnlockedContents({&rows[2]});
    Settle();
    // A finger that stays down skips "a" and no more; "b" and "c" then pass in their own time, and
    // the line hides without a touch.
    player.Hold({5, 5}, 0.5);
    EXPECT_EQ(Watch("txt_message", 4), "b c");
    EXPECT_FALSE(IsShown("txt_message"));

    UI().ShowUI<LockLoadingScreen>()->SetHide();
    EXPECT_TRUE(UI().uiCamera().postEffects);
    // The hiding runs over time: the post effects are off by 1.9 seconds while the window is still
    // there, and the window itself goes a little later.
    run.Run(1.9);
    EXPECT_FALSE(UI().uiCamera().postEffects);
    EXPECT_TRUE(UI().GetUI<LockLoadingScreen>());
    Settle();
    EXPECT_FALSE(UI().GetUI<LockLoadingScreen>());
}

TEST_F(PopupsTest, EachLineShowsItsMessagesInTurn) {
    // Messages sent together wait for one another, except for the name of an area, where the
    // newest replaces the rest, as the player is no longer in the earlier ones.
    const std::tuple<eDisplayType, const char*, const char*> cases[] = {
        {eDisplayType::Toast, "txt_toast1", "a b c"},
        {eDisplayType::Battle, "txt_battle", "a b c"},
        {eDisplayType::Ad, "txt_top", "a b c"},
        {eDisplayType::OnAreaEnter, "txt_zone", "c"},
        {eDisplayType::Event, "txt_event",
         "<color=#3f78cf>a</color> <color=#3f78cf>b</color> <color=#3f78cf>c</color>"},
    };
    for (auto [type, key, seen] : cases) {
        // Their windows are not there yet.
        UI().DeleteUIAll(false);
        for (const char* text : {"a", "b", "c"}) Message(type, text);
        EXPECT_EQ(Watch(key, 20), seen);
        EXPECT_FALSE(IsShown(key));
    }
    for (const char* text : {"a", "b", "c"}) UI().ShowNotice(text);
    EXPECT_EQ(Watch("txt_notice", 15), "a b");
    // After 15 seconds "c" is still waiting. The queue has to outlive the windows, so "c" is shown
    // before "d" once a new window comes.
    UI().DeleteUIAll(false);
    UI().ShowNotice("d");
    EXPECT_EQ(Watch("txt_notice", 30), "c d");
    EXPECT_FALSE(IsShown("txt_notice"));
}

TEST_F(PopupsTest, TheNameOfAPlaceStaysWithinTheBoxThatKeepsOffWindows) {
    Message(eDisplayType::OnAreaEnter, "The Whispering Hollow");
    run.Run(0.5);
    const Label& name = *SceneObject::FindActive("txt_zone")->Get<Label>();
    EXPECT_GE(SceneObject::FindActive("obj_zone")->Get<Rectangle>()->Width(), name.PreferredWidth());

    Show("window Image size=1800,1000");
    run.Run(0.5);
    // Corner 0 is the lower left one. If even that lies above the screen's height, the whole name
    // has been moved out of sight.
    EXPECT_GT(name.Element().Corners()[0].y, Device::Instance().screen.Size().y) << "there is no room for it";
}

TEST_F(PopupsTest, MessagesGetTheirTexts) {
    // Values that are keys are looked up before they are put in, so "Item_Gold" reads "Gold".
    // Without a format the values are simply joined, and a format that asks for a missing value
    // shows the error text instead of throwing.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[] { UI().ShowGoldReqPopup(); }, "You do not have enough gold."},
        {[] { UI().ShowSystemMessage(5); }, "SystemMessage 데이터가 없습니다. index - 5"},
        {[] { UI().ShowPacketResultMessage(ePacketCommonResult::Success); }, ""},
        {[] { UI().ShowPacketResultMessage(ePacketCommonResult{-28}); }, "ErrorCode : -28"},
        {[] { UI().ShowPacketResultMessage(ePacketCommonResult::FailedLogin); }, "The sign-in failed."},
        {[] { Message(eDisplayType::Toast, "{1}, {0}", {"Item_Gold", "3"}); }, "3, Gold"},
        {[] { Message(eDisplayType::Toast, "", {"Item_Gold", "!"}); }, "Gold!"},
        {[] { Message(eDisplayType::Toast, "{1}", {"a"}); },
         "MessageManager :: 잘못된 format 입니다. id - 0, ExpressMessage - {1}, args - a"},
    };
    for (const auto& [show, text] : cases) {
        show();
        EXPECT_EQ(Watch("txt_toast1", 4), text);
    }
    // Takes out whatever the cases above have logged, so that it does not fail the fixture at the
    // end.
    Logged();
    UI().ShowItemGetMessage(*InstanceItem(121, 1).itemData(), 2);
    EXPECT_EQ(Watch("txt_battle", 1), "You receive <color=#3E78C7>Captain's Blade</color> (2).");
}

TEST_F(PopupsTest, TheLineOfTheAutomaticMoveEndsAlsoBeforeItHasCome) {
    UI().SetAODMessage("walking");
    // Comes before the window of the line has been shown, so the late window must find that
    // nothing is wanted any more.
    UI().DisableAOD();
    EXPECT_EQ(Watch("txt_aod", 1), "");
    UI().Messages()->AddAodDisableTarget(eAodDisableTargetType::PetDraw);
    UI().SetAODMessage("riding");
    EXPECT_FALSE(IsShown("txt_aod"));
    // The window goes with each zone.
    UI().DeleteUIAll(false);
    // Set while PetDraw still holds the line back and after its window was deleted. The text has
    // to be kept, because removing the last hindrance shows it at once.
    UI().SetAODMessage("running");
    Settle();
    EXPECT_FALSE(IsShown("txt_aod"));
    UI().Messages()->RemoveAodDisableTarget(eAodDisableTargetType::PetDraw);
    EXPECT_EQ(TextOf("txt_aod"), "running");
}

TEST_F(PopupsTest, AFailureThatRecursIsToldOnce) {
    // The same title and text three times make a single popup, so one tap leaves nothing behind. A
    // different title is told again.
    for (int i = 0; i < 3; ++i) UI().PrintException("title", "text");
    Settle();
    Tap("btn_yes");
    EXPECT_FALSE(IsShown("btn_yes"));
    UI().PrintException("another", "text");
    Settle();
    EXPECT_EQ(TextOf("txt_title"), "another");
}

TEST_F(PopupsTest, TheCurrenciesFollowTheAccountAndLeadToTheStore) {
    UI().CreateUIAsync<UIGoldCash>();
    Settle();
    // More than 32 bits can hold, and more than the display shows: it stops at 999,999,999 and
    // adds a plus.
    CurrencyHelper::SetGold(5'000'000'000, {});
    EXPECT_EQ(TextOf("txt_gold") + " " + TextOf("txt_cash"), "999,999,999+ 0");
    // Tries both ways to the store: the button beside the cash, and yes on a request for cash that
    // the player lacks. Each one that works adds a "store".
    auto goToStore = [this] {
        Tap("btn_cash");
        UI().ShowCashReqPopup(5);
        Settle();
        Tap("btn_yes");
        return Happened();
    };
    EXPECT_EQ(goToStore(), "store store");
    {
        GameTutorial::Replaced<FirstLesson> tutorial;
        EXPECT_EQ(goToStore(), "") << "what its lesson needs may be sold but once";
    }
    UI().DeleteHUD();
    // The display has been deleted by now. A change of the account must neither reach it nor bring
    // it back.
    CurrencyHelper::SetCash(1);
    EXPECT_FALSE(IsShown("txt_cash"));
}

}
}
