/*
 * Drives the window manager through requests, taps and back keys, and compares the windows left on
 * screen and the notes they made with expected text. The small window templates differ just in
 * canvas, position, order, hiding and marker, so a test reads as a list of such traits. The
 * fixture registers them with tiny templates, Open shows them one after another, Shown lists what
 * is visible, and Happened hands over the notes made since it was last read. Loading takes time:
 * whatever a test does between a request and Settle meets a window that is still loading, and
 * moving a Settle changes what is tested.
 */
#include "client/core/Client.h"
#include "client/data/loaders/presentation/LoaderSystemMessage.h"
#include "client/ui/UITooltip.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/popups/LockProgressScreen.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "client/ui/popups/UIScreenFade.h"
#include "demo/tools/QuietNeighbours.h"
#include "engine/base/Random.h"
#include "engine/ui/FadeGroup.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

using testing::HasSubstr;
using Draw = eUIDrawType;
using Pos = eUIPositionType;

// Window always derives from its Marker, so a window without a marker needs this empty base to
// name.
struct Plain {};

// Turns its arguments into the answers of the virtual getters, and the marker into a base class.
// Two aliases with equal arguments would be one and the same type and would share one
// registration, so each new alias needs a combination of its own.
template <Draw Type, Pos Position = Pos::None, bool Hides = false, int Order = UIBase::DefaultOrderInHierachy,
          class Marker = Plain>
class Window : public UIBase, public Marker {
public:
    Draw GetDrawType() const override { return Type; }
    Pos GetPositionType() const override { return Position; }
    bool HideWhenClose() const override { return Hides; }
    int OrderInHierachy() const override { return Order; }

protected:
    // A HUD opts out of the back key. That is why the key still finds Hud on screen after the
    // other windows are closed, and goes on to the exit request.
    void Init() override { IsUseBackButton = Type != Draw::HUD; }
};

template <ScreenContentsType Title>
class BarScreen : public Window<Draw::Screen>, public ITopBar {
public:
    void SetTopBar() override {
        UITopStateBar::SetMenu(Title, {"one", "two", "three"}, this,
                               [](int tab) { Note(Format("{0}:{1}", Title, tab)); });
    }
    void OnClose() override { Close(); }

protected:
    void OnShow() override { SetTopBar(); }
};

// Unlike BarScreen it does not close itself in OnClose: it notes the request and leaves the rest
// to onClose, which may be empty. The note tells whether the window was still active when it was
// asked, so a call that comes after the closing shows up as "too late".
template <bool Hides>
class ShopScreen : public Window<Draw::Screen, Pos::None, Hides>, public ITopBar {
public:
    std::function<void()> onClose;

    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::NpcShop, this); }
    void OnClose() override {
        // The base depends on Hides, so the member has to be reached through this-> to be found at
        // all. BarScreen has a fixed base and can do without.
        Note(this->IsActive() ? "closing" : "too late");
        if (onClose) onClose();
    }

protected:
    void OnShow() override { SetTopBar(); }
};

// Asks for txt_gone and obj_gone, which its registered template of a root and btn_there does not
// hold.
class Careless : public Window<Draw::Popup> {
protected:
    void Init() override {
        Window::Init();
        SetText("txt_gone", "a");
        SetText("txt_gone", "b");
        Element<Toggle>("btn_there")->SetOn(true);
        SetActive("obj_gone", true);
        // Stands last, so a working button proves that none of the calls before it has cut Init
        // short.
        SetButtonClickHandler("btn_there", Noting("there"));
    }
};

// Outlives the windows, so a subscription that is not released stays in it and can be seen through
// Empty or by an extra note.
Event<int> goldChanged;

// Subscribes to the same event twice, once for as long as it is shown and once for as long as it
// exists, and the two notes tell which of them is still alive. It hides when closed, so the second
// one goes on hearing the event.
template <bool ListensInInit = false>
class Purse : public Window<Draw::Popup, Pos::None, true> {
public:
    // Public, so that a test can also call it while the window is hidden.
    void Listen() {
        ListenWhileShown(goldChanged, [](int gold) { Note(Format("shown:{0}", gold)); });
    }

protected:
    void Init() override {
        SetCloseButton("btn_there");
        ListenUntilDestroyed(goldChanged, [](int gold) { Note(Format("alive:{0}", gold)); });
        // The wrong moment on purpose: the test of the eager variant expects a log entry that
        // sends the call to OnShow.
        if (ListensInInit) Listen();
    }
    void OnShow() override {
        if (!ListensInInit) Listen();
    }
};

using Hud = Window<Draw::HUD>;
using Bag = Window<Draw::Widget, Pos::Right, true>;
using Skills = Window<Draw::Widget, Pos::Right>;
using Detail = Window<Draw::Popup, Pos::RightNext>;
using Party = Window<Draw::Popup, Pos::LeftNext>;
using Chat = Window<Draw::Widget, Pos::Left, false, 10, IKeptBetweenZones>;
using Mask = Window<Draw::Widget, Pos::None, false, INT32_MIN, IExcudeCloseUI>;
using Enchant = Window<Draw::Screen, Pos::None, false, 0, IFiresCloseEvent>;
using Map = Window<Draw::Screen>;
using Mail = BarScreen<ScreenContentsType::Mail>;
using Guild = BarScreen<ScreenContentsType::Guild>;

struct NotingHUD : QuietHUD {
    void OnMenuButton(eMenuType type) override { Note(Format("{0}", type)); }
};

class WindowsTest : public UIWorld {
protected:
    WindowsTest() {
        Name<Hud>("Hud");
        Name<Bag>("Bag");
        Name<Skills>("Skills");
        Name<Detail>("Detail");
        Name<Party>("Party");
        Name<Chat>("Chat");
        Name<Mask>("Mask");
        Name<Enchant>("Enchant");
        Name<Map>("Map");
        Name<Mail>("Mail");
        Name<Guild>("Guild");
        Name<Careless>("Careless");
        Name<ShopScreen<false>>("Shop");
        Name<ShopScreen<true>>("KeptShop");
    }

    // Binds the class to a template path and writes the template there, a root named like the
    // window with one btn_there in it. For "Bag" that is Test/Bag.prefab with the root Bag.
    // Calling it again writes the template anew, which is how a test repairs one that it has
    // emptied.
    template <class T>
    void Name(const std::string& name) {
        ComponentKind::Register<T>("Test/" + name + ".prefab");
        Write("Test/" + name + ".prefab", name + " Rectangle\n  btn_there");
    }

    // The fold runs from left to right and settles after each window, so the order of the
    // arguments is the order of opening and no two of these loads overlap.
    template <class... T>
    void Open() {
        ((UI().ShowUI<T>(nullptr), Settle()), ...);
    }

    // From the back to the front.
    static std::string Shown() {
        std::vector<std::string> names;
        for (const Ref<UIBase>& window : Scenes::FindAllLive<UIBase>()) {
            // Windows with the id 0 are left out of the list. With none left the result is an
            // empty string, which many tests compare with directly.
            if (window->GetID() != 0) names.push_back(window->GetPrefabName());
        }
        return Join(names, " ");
    }

    GameHUD::Replaced<NotingHUD> hud;
};

// Detail is opened first but is gone once Bag has taken its place, and has to be opened again.
// Within the widgets the lower order stands further back: Mask with INT32_MIN, then Chat with 10,
// then Bag with the default. Hud comes last and still stands behind them all.
TEST_F(WindowsTest, StandOnTheirCanvasesByTheirOrder) {
    Open<Detail, Bag, Chat, Mask, Hud>();
    EXPECT_EQ(Shown(), "Hud Mask Chat Bag");
    Open<Detail>();
    EXPECT_EQ(Shown(), "Hud Mask Chat Bag Detail");
    EXPECT_TRUE(UI().GetUI<Detail>()->IsLoadCompleted());
    EXPECT_FALSE(UI().GetUI<Bag>()->IsLoadCompleted());
}

// The second ShowUI is dropped together with its callback, while CreateUIAsync joins the running
// load, hence "first waiter" without "second". As long as the screen is loading, no other screen
// may open.
TEST_F(WindowsTest, ALoadIsSharedAndASecondPressIsDropped) {
    UI().ShowUI<Map>([](Map&) { Note("first"); });
    UI().ShowUI<Map>([](Map&) { Note("second"); });
    UI().CreateUIAsync<Map>([](Map&) { Note("waiter"); });
    EXPECT_FALSE(UIManager::CanOpenScreenUI());
    Settle();
    EXPECT_EQ(Happened(), "first waiter");

    // Whoever cannot wait does not make a second one.
    UI().ShowUI<Bag>([](Bag&) { Note("late"); });
    // Wants the window at once although a load of it is under way. The callback of that load must
    // still run, and just one Bag may come of the two requests.
    UI().ShowUI<Bag>();
    // With false as the second argument the requests do not share a window, so two of them give
    // two Huds.
    UI().CreateUIAsync<Hud>(nullptr, false);
    UI().CreateUIAsync<Hud>(nullptr, false);
    Settle();
    EXPECT_EQ(Shown(), "Hud Hud Bag Map");
    EXPECT_EQ(Happened(), "late");
    EXPECT_TRUE(UI().GetUI(TroskUtil::GetCrcHashCode("1")));
}

TEST_F(WindowsTest, ClosedWhileLoadingTheyDoNotStayAndDisturbNobody) {
    Open<Bag>();
    UI().ShowUI<Map>(nullptr);
    UI().CloseUI<Map>();
    Settle();
    EXPECT_EQ(Shown(), "Bag");

    // Show, close and show again, all within one load, must end as shown, and with one window
    // instead of two.
    UI().ShowUI<Detail>(nullptr);
    UI().CloseUI<Detail>();
    UI().ShowUI<Detail>(nullptr);
    Settle();
    EXPECT_EQ(Shown(), "Bag Detail");

    // Both loads are pending during all the calls of the loop, since Settle comes after it. The
    // HUD survives them, the popup does not.
    UI().ShowUI<Party>(nullptr);
    UI().ShowUI<Hud>(nullptr);
    // However often that is: a server may send a character on without pause.
    for (int i = 0; i < 100'000; ++i) UI().DeleteUIAll(false);
    Settle();
    EXPECT_EQ(Shown(), "Hud");
    EXPECT_TRUE(UIManager::CanOpenScreenUI());
}

TEST_F(WindowsTest, AMissingTemplateIsToldAndTriedAgain) {
    // An empty template makes the load fail. The player gets a toast with the path, and the direct
    // request, which has no callback, returns nothing.
    Write("Test/Map.prefab", "");
    Open<Map>();
    run.Run(0.3);
    EXPECT_EQ(TextOf("txt_toast1"), "UI 로드 실패!!!!!!!!!!!Test/Map.prefab");
    EXPECT_FALSE(UI().ShowUI<Map>());
    EXPECT_THAT(Logged(), HasSubstr("Test/Map.prefab"));

    // Nor does a toast that cannot be shown bring another one.
    UI().DeleteUIAll(true);
    // Now the toast's own template fails as well. A toast about a failed toast would start a load
    // over and over, so no load may be left pending.
    content.Faults().Fail("UI/");
    Open<Map>();
    EXPECT_TRUE(UI().GetAsyncLoadingIds().empty());
    Logged();

    Name<Map>("Map");
    Open<Map>();
    EXPECT_EQ(Shown(), "Map");
}

TEST_F(WindowsTest, WhatATemplateLacksIsToldOnceAndTheRestWorks) {
    Open<Careless>();
    // The count covers all of Careless::Init, which asks for txt_gone twice, so a repeated
    // complaint would raise it above two.
    EXPECT_EQ(std::ranges::count(Logged(), '\n'), 2);
    EXPECT_FALSE(IsShown("obj_gone"));
    Tap("btn_there");
    EXPECT_EQ(Happened(), "there");
}

TEST_F(WindowsTest, MessagesCoverNeitherButtonsNorEachOther) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"nothing", [] {}},
        {"a question", [] { UI().ShowPopup(PopupYesNoParam{.body = "Sure?" + std::string(12, '\n')}); }},
        {"panels",
         [&] {
             Write("Test/Detail.prefab", "Detail Rectangle anchor=Fill\n  btn_yes position=200,0 size=700,1080");
             Open<Detail>();
         }},
        {"a screen",
         [&] {
             Write("Test/Mail.prefab", "Mail Rectangle anchor=Fill\n  btn_yes position=0,-60 size=1800,900");
             Open<Mail>();
         }},
        {"a guide over a screen",
         [&] {
             Show("obj_guide MessagePlace moves=false anchor=Top position=0,-10 size=200,60");
             Open<Mail>();
         }},
        {"a button of the HUD", [&] { Show("btn_yes anchor=Bottom position=400,300 size=76,76"); }},
        {"lines that one touches through",
         [&] { Show("obj_lines MessagePlace moves=false anchor=Bottom position=200,200 size=300,200"); }},
    };
    for (const auto& [name, open] : cases) {
        open();
        Settle();
        UI().Messages()->ShowSystemMessage({.DisplayType = eDisplayType::Battle, .ExpressMessage = "You use a potion"},
                                           {});
        UI().ShowSystemMessage("Your bag is full.");
        run.Run(0.5);
        std::vector<Rect> areas;
        // The two messages must stay at the head of this list: the loop below takes the first two
        // areas as the messages and the rest as what they must not cover. With both buttons of a
        // question shown there are four areas, and the pairs 0-1, 0-2, 0-3, 1-2 and 1-3 are
        // compared. Buttons are not compared with each other.
        for (const char* key :
             {"obj_toast1", "obj_battle", "btn_yes", "btn_no", "btn_close", "obj_lines", "obj_guide"}) {
            if (IsShown(key)) areas.push_back(OnScreen(key));
        }
        ASSERT_GE(areas.size(), 2u);
        for (size_t i = 0; i < 2; ++i) {
            for (size_t other = i + 1; other < areas.size(); ++other) {
                Rect common = areas[i].Common(areas[other]);
                // Areas that merely touch are allowed; less than one unit of common area leaves
                // room for rounding.
                EXPECT_LT(common.width * common.height, 1) << name << ": " << i << " and " << other;
            }
        }
        run.Run(4);
        UI().DeleteUIAll(false);
    }
}

TEST_F(WindowsTest, TheCloseButtonAndTheBackKeyCloseAndSubscriptionsFollow) {
    Name<Purse<>>("Purse");
    const std::function<void()> ways[] = {[&] { Tap("btn_there"); }, [&] { Back(); }};
    for (const auto& close : ways) {
        Open<Purse<>>();
        goldChanged(1);
        close();
        // The window is hidden by now, so this must not subscribe: the second event may reach the
        // lasting subscription alone.
        UI().GetUI<Purse<>>()->Listen();
        goldChanged(2);
        // Nothing is shown after the closing, so the text is made of notes only. The second round
        // expects the same text, which also proves that reopening the hidden window does not
        // subscribe a second time.
        EXPECT_EQ(Shown() + Happened(), "alive:1 shown:1 alive:2");
    }
    UI().DeleteUIAll(false);
    EXPECT_TRUE(goldChanged.Empty());

    // A card that was never active.
    Ref<Purse<>> hidden = Show("card Rectangle active=false")->Add<Purse<>>();
    // Init makes btn_there the close button, so the card needs one before it is woken by hand.
    SceneObject::Create("btn_there", &hidden->Object())->Add<Button>();
    hidden->OnAwake();
    hidden->Object().Destroy();
    goldChanged(3);
    EXPECT_EQ(Happened(), "");

    Name<Purse<true>>("EagerPurse");
    Open<Purse<true>>();
    EXPECT_THAT(Logged(), HasSubstr("belongs in OnShow"));
}

// Each window is created on a template with nothing but a root, and then refreshed, tapped, sent
// the back key and closed. Complaints about the template are the one kind of log line allowed.
TEST_F(WindowsTest, TheSharedWindowsGetByOnAnEmptyTemplate) {
    Write("Test/Empty", "Empty Rectangle");
    for (const char* name :
         {"UISimplePopup", "UICurrencyPopup", "UIKeyPadPopup", "UIHelpPopup", "UIPopupContentsLock", "UISystemMessage",
          "UISystemMessageBottom", "UIProgressBar", "UIScreenFade", "LockLoadingScreen", "UITopStateBar", "UITooltip",
          "UIGoldCash", "UICardItemSlotReusable"}) {
        // Looked up by name, so that one loop can serve all the classes.
        Ref<UIBase> window = UI().CreateUI(*ComponentKind::Find(name), "Test/Empty", false);
        ASSERT_TRUE(window) << name;
        window->Refresh();
        Tap({5, 5});
        Back();
        // The tap or the back key may already have destroyed the window, and the reference is
        // empty then.
        if (window) window->Close();
    }
    std::string logged = Logged();
    for (std::string_view line : Split(logged, "\n")) EXPECT_THAT(line, testing::StartsWith("the template of "));
}

// Each of the 100 rounds makes 20 random steps without settling in between, so requests, closings
// and touches meet half-finished loads. Whatever the mix, the back key must then be able to clear
// the screen, and the way for the next screen must be free.
TEST_F(WindowsTest, AnyMixOfRequestsAndTouchesEndsWithAClearScreen) {
    const std::function<void()> steps[] = {
        [] { UI().ShowUI<Mail>(nullptr); },
        [] { UI().ShowUI<Guild>(); },
        [] { UI().ShowUI<Map>(nullptr); },
        [] { UI().ToggleUI<Bag>(); },
        [] { UI().ShowUI<Detail>(nullptr); },
        [] { UI().CloseUI<Mail>(); },
        [] { UI().CloseUI<Detail>(); },
        [] { UI().DeleteUIAll(false); },
        [] { UI().ShowOKPopup("", "", "", [] { UI().ShowUI<Mail>(nullptr); }); },
        [] { UI().ShowPopup(PopupSimpleExtendParam()); },
        [] { UI().ShowCashReqPopup(5); },
        [&] { player.Hit(Key::Escape); },
        [&] {
            // The button is there only with some of the windows, so the step does nothing without
            // it.
            if (IsShown("btn_close")) player.Tap("btn_close");
        },
        [&] { run.Step(); },
    };
    for (int round = 0; round < 100; ++round) {
        for (int i = 0; i < 20; ++i) steps[Random::Shared().Below(std::ssize(steps))]();
        Settle();
        // The limit ends the round with a failed check, rather than an endless loop, if some
        // window refuses to go.
        for (int i = 0; i < 30 && !Shown().empty(); ++i) Back();
        ASSERT_EQ(Shown(), "") << round;
        ASSERT_TRUE(UIManager::CanOpenScreenUI()) << round;
    }
}

// Opening Bag again changes nothing. Party then takes the place of Detail although it belongs to
// the other side, and Skills takes that of Bag, as both stand on the right. Closing Skills takes
// Detail along, because Detail stands next to the window on the right.
TEST_F(WindowsTest, PositionsPushEachOtherOut) {
    Open<Bag, Detail, Chat, Bag>();
    EXPECT_EQ(Shown(), "Chat Bag Detail");
    Open<Party>();
    EXPECT_EQ(Shown(), "Chat Bag Party");
    Open<Skills, Detail>();
    EXPECT_EQ(Shown(), "Chat Skills Detail");
    // The bag is only hidden, and has no say any more.
    UI().CloseUI<Bag>();
    EXPECT_EQ(Shown(), "Chat Skills Detail");
    UI().CloseUI<Skills>();
    EXPECT_EQ(Shown(), "Chat");
    // Skills does not hide when closed, so it is gone for good, whereas Bag can still be fetched
    // below and is toggled as the same object.
    EXPECT_FALSE(UI().GetUI<Skills>());

    Ref<Bag> hidden = UI().GetUI<Bag>();
    UI().ToggleUI<Bag>();
    EXPECT_TRUE(hidden->IsActive());
    UI().ToggleUI<Bag>();
    EXPECT_FALSE(hidden->IsActive());
}

// A screen removes Bag and Detail but spares the HUD and Mask, which carries IExcudeCloseUI.
TEST_F(WindowsTest, AScreenClearsTheWayAndItsEventComesOnce) {
    Open<Hud, Mask, Bag, Detail, Map>();
    EXPECT_EQ(Shown(), "Hud Mask Map");
    UI().CloseUIEvent().Add(Noting("closed"));
    Open<Enchant>();
    EXPECT_EQ(Happened(), "");
    // Map replaces Enchant twice here, yet one note is expected: a handler of CloseUIEvent is good
    // for one event.
    Open<Map, Enchant, Map>();
    EXPECT_EQ(Happened(), "closed");
}

TEST_F(WindowsTest, LeavingAZoneKeepsWhatOutlastsIt) {
    // Chat is marked with IKeptBetweenZones and outlasts a move between zones, but not the way to
    // the lobby. The marker of Mask helps against screens only, not here.
    const std::pair<eZoneChangeType, const char*> cases[] = {{eZoneChangeType::ZoneMove, "Hud Chat"},
                                                             {eZoneChangeType::GotoLobby, "Hud"}};
    for (auto [change, left] : cases) {
        Open<Mail, Hud, Chat, Mask>();
        UI().DeleteUIAll(false, change);
        EXPECT_EQ(Shown(), left);
    }
    Open<Mask>();
    Client::Instance().ZoneLeave(eZoneChangeType::Logout);
    EXPECT_EQ(Shown(), "");
    // Logging out empties the screen, but these two still exist and are merely not shown.
    EXPECT_TRUE(UI().GetUI<UITopStateBar>());
    EXPECT_TRUE(UI().GetUI<LockProgressScreenForNonPacket>());
}

TEST_F(WindowsTest, TheBackKeyClosesTheNewestAndThenAsksToLeave) {
    Open<Hud, Bag, Chat, Detail>();
    // The key goes by the time of opening, not by the place on the canvas: Chat goes before Bag
    // although it is drawn behind it.
    for (const char* left : {"Hud Chat Bag", "Hud Bag", "Hud"}) {
        Back();
        EXPECT_EQ(Shown(), left);
    }
    EXPECT_EQ(Happened(), "");
    Back();
    EXPECT_EQ(Happened(), "Exit");

    scenes.scene = eCurrentSceneType::Lobby;
    // In the lobby the first key brings up the question and the second takes it away without
    // quitting. The third asks again, and only the answer quits.
    Back();
    Back();
    EXPECT_FALSE(IsShown("btn_yes") || device.wantsQuit);
    Back();
    Tap("btn_yes");
    EXPECT_TRUE(device.wantsQuit);
}

// Chat is the newest, but Detail is a popup and is closed before it.
TEST_F(WindowsTest, TheBackKeyIsForThePopupWhateverOpensBeneathIt) {
    Open<Bag, Detail, Chat>();
    Back();
    EXPECT_EQ(Shown(), "Chat Bag");
    Back();
    EXPECT_EQ(Shown(), "Bag");
}

TEST_F(WindowsTest, ALockTakesKeyAndTouchesButAFadeLeavesTheKey) {
    Open<Careless>();
    Logged();
    GameWindows::Get().ShowProgressScreen();
    Settle();
    Back();
    Tap("btn_there");
    EXPECT_EQ(Shown() + Happened(), "Careless LockProgressScreen");
    GameWindows::Get().HideProgressScreen();

    // An answer that is faster than the lock's template.
    GameWindows::Get().ShowProgressScreen();
    // Hidden again before its template has loaded, the lock must not turn up afterwards and
    // swallow the key.
    GameWindows::Get().HideProgressScreen();
    // On the loading canvas the fade lies over Careless, yet the key still reaches and closes the
    // window beneath.
    UI().ShowUI<UIScreenFade>()->Object().SetParent(UI().GetLoadingCanvas(), Placing::KeepLocal);
    Settle();
    Back();
    EXPECT_EQ(Shown(), "UIScreenFade");
}

TEST_F(WindowsTest, TheLockForLocalWorkCountsItsUsers) {
    using Lock = LockProgressScreenForNonPacket;
    // Plays one call for each sign, plus for show and minus for hide, and returns whether the lock
    // is active at the end.
    auto play = [](std::string_view steps) {
        for (char step : steps) step == '+' ? Lock::ShowProgressScreen(true) : Lock::HideProgressScreen();
        return Lock::IsActiveLock();
    };
    // The count must not fall below zero. The steps give 0, 1, 2, 1, so the lock is on; counting
    // down to -1 first would end at 0.
    EXPECT_TRUE(play("-++-"));
    EXPECT_FALSE(play("-"));
    play("++");
    // Resets the count of two. Without that the next plus and minus would end at two and leave the
    // lock on.
    UI().CloseLockUI();
    EXPECT_FALSE(play("+-"));

    // While it is still loading.
    UI().DeleteUI(UIManager::IdOf<Lock>());
    // The calls are counted although there is no window yet: two users less one leaves one, so the
    // lock is active once loaded.
    Lock::LoadProgressScreen();
    play("++-");
    Settle();
    EXPECT_TRUE(Lock::IsActiveLock());
    EXPECT_FALSE(play("-"));
}

TEST_F(WindowsTest, TheQueueShowsOneAtATime) {
    // An entry that throws is logged and must not hold up those behind it. The two entries for
    // Detail share the number 7 and count as one, which is why a single back key leads on to
    // Party.
    UI().AddShowQueue<Bag>([] { throw std::runtime_error("broken"); });
    for (int i = 0; i < 2; ++i) UI().AddShowQueue<Detail>([] { UI().ShowUI<Detail>(); }, 7);
    UI().AddShowQueue<Party>([] { UI().ShowUI<Party>(); });
    run.Run(10);
    EXPECT_THAT(Logged(), HasSubstr("broken"));
    EXPECT_EQ(Shown(), "Detail");
    Back();
    EXPECT_EQ(Shown(), "Party");
}

// During the passage the queue waits and the lock is present but fully transparent. Once the
// passage is over, the queued Party appears and the lock turns dark.
TEST_F(WindowsTest, NothingDisturbsThePassageIntoAnotherPlace) {
    struct PassingScenes : SampleScenes {
        bool IsInLoadingSequence() override { return isPassing; }

        bool isPassing = true;
    };
    GameScenes::Replaced<PassingScenes> passage;
    UI().AddShowQueue<Party>([] { UI().ShowUI<Party>(); });
    GameWindows::Get().ShowProgressScreen();
    run.Run(3);
    EXPECT_EQ(Shown(), "LockProgressScreen");
    auto darkness = [] { return UI().GetUI<LockProgressScreen>()->Object().Get<FadeGroup>()->Alpha(); };
    EXPECT_EQ(darkness(), 0);
    passage.isPassing = false;
    run.Run(1.5);
    EXPECT_EQ(Shown(), "Party LockProgressScreen");
    EXPECT_EQ(darkness(), 1);
}

TEST_F(WindowsTest, TheTopBarComesAndGoesWithItsScreen) {
    const std::function<void()> ways[] = {[&] { Tap("btn_close"); }, [&] { Back(); }, [&] { UI().CloseUI<Mail>(); },
                                          [&] { UI().CloseScreenUI(); }, [&] { UI().DeleteUIAll(false); }};
    for (const auto& close : ways) {
        Open<Mail>();
        EXPECT_EQ(Shown(), "Mail UITopStateBar");
        close();
        EXPECT_EQ(Shown(), "");
    }
    Open<Mail, Guild>();
    EXPECT_EQ(Shown() + " " + TextOf("lbl_title"), "Guild UITopStateBar Guild");
    Open<Map>();
    EXPECT_EQ(Shown(), "Map");

    // A screen that has gone before the bar has come.
    UI().DeleteUI(UIManager::IdOf<UITopStateBar>());
    // The screen opens at once and asks for the bar, which has been deleted and must load again.
    // Closed before that is done, the screen must not leave a bar without an owner.
    UI().ShowUI<Mail>()->Close();
    Settle();
    EXPECT_EQ(Shown(), "");
}

TEST_F(WindowsTest, ATopBarScreenGetsOnCloseOnceHoweverItIsClosed) {
    // The type_identity argument carries the class into the lambda, so that the same table runs
    // for the shop that is destroyed on closing and for the one that is hidden.
    auto check = [&]<class Shop>(std::type_identity<Shop>) {
        const std::tuple<const char*, std::function<void()>, const char*> ways[] = {
            {"button", [&] { Tap("btn_close"); }, ""},
            {"back key", [&] { Back(); }, ""},
            {"Close", [] { UI().GetUI<Shop>()->Close(); }, ""},
            {"DeleteUI", [] { UI().DeleteUI(UIManager::IdOf<Shop>()); }, ""},
            {"group", [] { UI().CloseScreenUI(); }, ""},
            {"DeleteUIAll", [] { UI().DeleteUIAll(false); }, ""},
            {"plain screen", [&] { Open<Map>(); }, "Map"},
            {"top bar screen", [&] { Open<Guild>(); }, "Guild UITopStateBar"},
        };
        for (const auto& [name, close, left] : ways) {
            for (bool closesBar : {false, true}) {
                SCOPED_TRACE(Format("{0}, closes the bar: {1}", name, closesBar));
                Open<Shop>();
                // Closes the shop, and in half of the runs the bar too, from within its own
                // OnClose. Each of these closings could lead back into OnClose, and the single
                // "closing" proves that it does not.
                UI().GetUI<Shop>()->onClose = [closesBar] {
                    if (closesBar) UI().CloseUI<UITopStateBar>();
                    UI().CloseUI<Shop>();
                };
                close();
                EXPECT_EQ(Shown(), left);
                // Clears away the Map or Guild that some of the ways open, before the notes are
                // read, so a late second call would be caught as well.
                UI().CloseScreenUI();
                EXPECT_EQ(Happened(), "closing");
            }
        }
    };
    check(std::type_identity<ShopScreen<false>>());
    check(std::type_identity<ShopScreen<true>>());
}

// Without onClose the shop notes the request and stays, and its bar has to stay with it. Once
// onClose closes the shop, the same key must work, so the refused request has used nothing up.
TEST_F(WindowsTest, AScreenThatIgnoresOnCloseKeepsTheBarAndTheBackKey) {
    using Shop = ShopScreen<false>;
    const std::function<void()> ways[] = {[&] { Back(); }, [&] { Tap("btn_close"); },
                                          [] { UI().CloseUI<UITopStateBar>(); }};
    for (const auto& ask : ways) {
        Open<Shop>();
        ask();
        EXPECT_EQ(Happened() + " " + Shown(), "closing Shop UITopStateBar");
        UI().GetUI<Shop>()->onClose = [] { UI().CloseUI<Shop>(); };
        Back();
        EXPECT_EQ(Happened() + Shown(), "closing");
    }

    // The key leaves the bar as the screen has set it.
    Open<Shop>();
    UI().GetUI<UITopStateBar>()->SetCustomTitle("Smith");
    Back();
    EXPECT_EQ(TextOf("lbl_title"), "Smith");
}

TEST_F(WindowsTest, AScreenThatIsClosedWhileLoadingLeavesTheBarToTheOpenOne) {
    Open<Guild>();
    UI().ShowUI<Mail>(nullptr);
    // The bar belongs to Guild at this point. Mail has not been shown yet, so its closing must
    // change neither the title nor the close button.
    UI().CloseUI<Mail>();
    Settle();
    ASSERT_EQ(Shown() + " " + TextOf("lbl_title"), "Guild UITopStateBar Guild");
    Tap("btn_close");
    EXPECT_EQ(Shown(), "");
}

TEST_F(WindowsTest, TheNextScreenFindsTheBarVisibleAndUnlocked) {
    Open<Mail>();
    // Locks and hides the bar on behalf of Mail. Were either carried over, Guild could not be
    // closed by its button.
    UITopStateBar::UiLock_CloseButton(true);
    UITopStateBar::HideCanvas(true);
    Open<Guild>();
    EXPECT_TRUE(UI().GetUI<UITopStateBar>()->Element("canvasGroup")->IsActive());
    Tap("btn_close");
    EXPECT_EQ(Shown(), "");
}

TEST_F(WindowsTest, AScreenWhoseOnCloseThrowsIsClosedAllTheSame) {
    Open<ShopScreen<false>>();
    UI().GetUI<ShopScreen<false>>()->onClose = [] { throw std::runtime_error("broken"); };
    UI().CloseUI<ShopScreen<false>>();
    EXPECT_THAT(Logged(), HasSubstr("broken"));
    EXPECT_EQ(Shown(), "");
}

TEST_F(WindowsTest, TheTopBarTellsItsScreenOfTabs) {
    Open<Mail>();
    EXPECT_TRUE(IsShown("tab_menu2") && !IsShown("tab_menu3"));
    // The only request between opening and the check, and the callback is expected to note it
    // twice.
    UITopStateBar::SetDefaultMenu(0);
    EXPECT_EQ(Happened(), "Mail:0 Mail:0");
    // Five requests and taps leave two notes: tab 2 counts once though chosen twice, 7 lies beyond
    // the three tabs, tab 1 is tapped, and tab 0 no longer answers after SetMenuLock with false.
    UITopStateBar::SetCurrentMenu(2, false);
    UITopStateBar::SetCurrentMenu(2, false);
    UITopStateBar::SetCurrentMenu(7, true);
    Tap("tab_menu1");
    UITopStateBar::SetMenuLock(0, false);
    Tap("tab_menu0");
    EXPECT_EQ(Happened(), "Mail:2 Mail:1");

    // Gives the close button a handler of its own, which runs instead of Mail's OnClose.
    UITopStateBar::SetMenu(ScreenContentsType::Trade, UI().GetUI<Mail>(), Noting("asked"));
    Tap("btn_close");
    EXPECT_EQ(Happened(), "asked");
    // The next screen inherits nothing.
    Open<Guild>();
    // Answers again, so the lock on tab 0 went with Mail, and the button below closes Guild
    // without noting "asked".
    Tap("tab_menu0");
    Tap("btn_close");
    EXPECT_EQ(Happened() + Shown(), "Guild:0");
}

TEST_F(WindowsTest, TheTooltipStandsByItsTargetAndWithinTheScreen) {
    using enum UITooltip::PosType;
    Ref<Rectangle> target = Show("target Rectangle anchor=BottomLeft position=200,300 size=100,40")->Get<Rectangle>();
    auto show = [&](UITooltip::PosType side, bool inScreen = false) {
        UITooltip::ShowTooltip("A long name of an item", target, side, inScreen);
        Settle();
        EXPECT_TRUE(UITooltip::IsVisibleTooltip());
        return SceneObject::FindActive("obj_bg")->Get<Rectangle>()->Corners();
    };
    // The target covers x 200 to 300 and y 300 to 340. Above it the tooltip's lower edge lies at
    // 340, below it the upper edge at 300, and its middle at 200 + 100 / 2 = 250.
    EXPECT_FLOAT_EQ(show(Top)[0].y, 340);
    EXPECT_FLOAT_EQ(show(Bottom)[2].y, 300);
    EXPECT_FLOAT_EQ(Player::Place("obj_bg").point.x, 250);

    device.screen.width = 960;
    device.screen.height = 540;
    // The target's far corner is now at 1920, 1080, which is the corner of the screen at half
    // size, 960, 540. There is no room above it, so the tooltip has to be pushed back until its
    // own corner lies there.
    target->SetAnchoredPosition({1820, 1040});
    Vector3 corner = show(Top, true)[2];
    EXPECT_LT(Distance(corner, {960, 540, 0}), 0.01f);

    // Destroying the target has to be the last way, since the others still show the tooltip beside
    // it.
    const std::function<void()> ends[] = {[&] { Tap({5, 5}); }, [&] { Back(); }, [&] { run.Run(3); },
                                          [&] { target->Object().Destroy(); }};
    for (const auto& end : ends) {
        show(Top, true);
        // A tap on the tooltip itself does not dismiss it, unlike the tap elsewhere.
        Tap("obj_bg");
        EXPECT_TRUE(UITooltip::IsVisibleTooltip());
        end();
        run.Step();
        EXPECT_FALSE(UITooltip::IsVisibleTooltip());
    }
}

}
}
