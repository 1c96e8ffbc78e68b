/*
 * Opens windows through SDL's dummy and offscreen drivers and checks what they hand to Device and
 * Input. The input tests follow one path: an event is pushed into SDL's queue, Update takes it
 * from there, and a step of FrameLoop brings it into what Input reports. So the order is push,
 * Update, Step, and only then the check. The tests with a WindowedRun leave the frames to its Run
 * and end it from within a frame.
 */
#include <thread>

#include <SDL.h>

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/object/FrameLoop.h"
#include "engine/window/Window.h"
#include "engine/window/WindowedRun.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

namespace {

// Opens windows without a display.
class WindowTest : public testing::TestWithParam<const char*> {
protected:
    // SDL reads the variable when its video starts, so it has to be set before a test opens its
    // window. The 1 replaces a value left by the test before.
    WindowTest() { setenv("SDL_VIDEODRIVER", GetParam(), 1); }

    // SDL copies the event into its queue, so the local one may go. Whatever fill leaves alone is
    // zero.
    static void Push(uint32_t type, const std::function<void(SDL_Event&)>& fill = [](SDL_Event&) {}) {
        SDL_Event event{};
        event.type = type;
        fill(event);
        SDL_PushEvent(&event);
    }
    // The place is counted as SDL does it, from the top left corner of the window.
    static void Press(uint8_t button, int x = 0, int y = 0) {
        Push(SDL_MOUSEBUTTONDOWN, [=](SDL_Event& event) {
            event.button.button = button;
            event.button.x = x;
            event.button.y = y;
        });
    }

    // Both outlive the window, which is a local of the test and so is destroyed before the
    // fixture's members.
    Device device;
    Input input;
};

class Watcher : public Component {
public:
    // Static, so that it can still be read when the run and its objects are gone. It also outlives
    // a test, so a test has to clear it first.
    static inline std::string heard;

protected:
    void OnFrame() override {
        heard += "frame ";
        if (Clock::Frame() == 3) Device::Instance().wantsQuit = true;
    }
    void OnFocused(bool focused) override { heard += focused ? "focus " : "no focus "; }
    void OnPaused(bool paused) override { heard += paused ? "pause " : "resume "; }
    void OnQuit() override { heard += "quit "; }
};

}

INSTANTIATE_TEST_SUITE_P(Drivers, WindowTest, testing::Values("dummy", "offscreen"));

TEST_P(WindowTest, InputArrivesInPixelsFromTheBottomLeft) {
    Window window("test", 800, 600);
    ASSERT_TRUE(window.IsOpen());
    EXPECT_EQ(device.screen.safeArea, (Rect{0, 0, 800, 600}));

    Push(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.scancode = SDL_SCANCODE_AC_BACK; });
    Press(SDL_BUTTON_LEFT, 100);
    Press(SDL_BUTTON_RIGHT);
    window.Update();
    FrameLoop::Step(0.1);
    EXPECT_TRUE(input.WentDown(Key::Escape));
    ASSERT_EQ(input.Touches().size(), 1u);
    // A pointer stands in the middle of its pixel: 100 becomes 100.5, and the top row 0 becomes
    // 600 - 0.5 = 599.5. The right button has made no touch.
    EXPECT_EQ(input.PointerPosition(), (Vector2{100.5f, 599.5f}));
}

TEST_P(WindowTest, ANarrowWindowHasBarsThatTakeNoPresses) {
    Window window("test", 600, 850);
    EXPECT_EQ(device.screen.Size(), (Vector2{600, 450}));
    EXPECT_EQ(device.screen.safeArea, (Rect{0, 0, 600, 450}));

    // The picture is 450 of the 850 rows high, which leaves a bar of 200 above and below. Row 199
    // is the last of the upper bar and row 650 the first of the lower one.
    Press(SDL_BUTTON_LEFT, 100, 199);
    Press(SDL_BUTTON_LEFT, 100, 650);
    window.Update();
    FrameLoop::Step(0.1);
    EXPECT_TRUE(input.Touches().empty());

    Press(SDL_BUTTON_LEFT, 100, 200);
    window.Update();
    FrameLoop::Step(0.1);
    EXPECT_EQ(input.PointerPosition(), (Vector2{100.5f, 449.5f}));
    // The event names no place, so the release is at 0, 0, which lies on the upper bar.
    Push(SDL_MOUSEBUTTONUP, [](SDL_Event& event) { event.button.button = SDL_BUTTON_LEFT; });
    window.Update();
    for (int i = 0; i < 2; ++i) FrameLoop::Step(0.1);
    EXPECT_TRUE(input.Touches().empty()) << "a release on a bar counts";

    // SDL gives fingers as fractions of the whole window, bars included: half of 850 is row 425,
    // which is 225 below the upper bar and as far above the lower one.
    Push(SDL_FINGERDOWN, [](SDL_Event& event) { event.tfinger.x = event.tfinger.y = 0.5f; });
    window.Update();
    FrameLoop::Step(0.1);
    EXPECT_EQ(input.PointerPosition(), (Vector2{300, 225}));
}

TEST_P(WindowTest, TheClipboardIsTheSystems) {
    Window window("test", 800, 600);
    device.writeClipboard("한글");
    // The text belongs to the caller and must be given back with SDL_free, not delete.
    std::unique_ptr<char, decltype(&SDL_free)> copied(SDL_GetClipboardText(), SDL_free);
    EXPECT_STREQ(copied.get(), "한글");
    SDL_SetClipboardText("another program's");
    EXPECT_EQ(device.readClipboard(), "another program's");
}

TEST_P(WindowTest, ItReadsTheNetworkAndTheBattery) {
    Window window("test", 800, 600);
    device.battery.level = -1;
    window.Update();
    // The level starts at -1 so that a reading can be told from none. It may take some frames to
    // come, and the ten seconds keep the test from hanging if it doesn't.
    for (double limit = Clock::RealTime() + 10; device.battery.level < 0 && Clock::RealTime() < limit;) {
        FrameLoop::Step(0.1);
        std::this_thread::yield();
    }
    EXPECT_GE(device.battery.level, 0);
    EXPECT_EQ(device.network, Device::FindNetwork());
}

TEST_P(WindowTest, TextIsTypedOnlyWhereItIsAwaited) {
    Window window("test", 800, 600);
    EXPECT_FALSE(SDL_IsTextInputActive());
    device.typingPlace = {10, 20, 100, 30};
    window.Update();
    EXPECT_TRUE(SDL_IsTextInputActive());
    device.typingPlace = {};
    window.Update();
    EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST_P(WindowTest, NoButtonStaysDownWhenAnotherWindowHearsItsRelease) {
    Window window("test", 800, 600);
    // With 0 the press and the loss of focus arrive in the same Update; with 2 the button has
    // already been down for two frames. No release is ever pushed.
    for (int framesBefore : {0, 2}) {
        Press(SDL_BUTTON_LEFT);
        for (int i = 0; i < framesBefore; ++i) {
            window.Update();
            FrameLoop::Step(0.1);
        }
        Push(SDL_WINDOWEVENT, [](SDL_Event& event) { event.window.event = SDL_WINDOWEVENT_FOCUS_LOST; });
        window.Update();
        for (int i = 0; i < 3; ++i) FrameLoop::Step(0.1);
        EXPECT_TRUE(input.Touches().empty()) << framesBefore;
    }
}

TEST_P(WindowTest, FingersAreNumberedFromZero) {
    Window window("test", 800, 600);
    auto play = [&](uint32_t type, SDL_FingerID id) {
        Push(type, [id](SDL_Event& event) {
            event.tfinger.fingerId = id;
            event.tfinger.x = 0.5f;
            event.tfinger.y = 0.25f;
        });
        window.Update();
        FrameLoop::Step(0.1);
    };
    // The id doesn't fit into 32 bits. This finger becomes 0 and the next one 1; when it lifts, 0
    // is free again and goes to finger 43.
    play(SDL_FINGERDOWN, 7'000'000'000);
    play(SDL_FINGERDOWN, 42);
    play(SDL_FINGERUP, 7'000'000'000);
    play(SDL_FINGERDOWN, 43);
    ASSERT_EQ(input.Touches().size(), 2u);
    // The touches keep the order in which they began, not that of their numbers.
    EXPECT_EQ(input.Touches()[0].finger, 1);
    EXPECT_EQ(input.Touches()[1].finger, 0);
    EXPECT_EQ(input.Touches()[1].position, (Vector2{400, 450}));
}

TEST_P(WindowTest, RunsFramesUntilItQuitsAndNoneInTheBackground) {
    Window window("test");
    // Declared outside the block, because the thread must be joined after the run has ended.
    std::thread system;
    {
        WindowedRun run(window);
        Watcher::heard.clear();
        SceneObject::Create("watcher")->Add<Watcher>();
        // Opening the window may have queued events of its own, such as a change of focus, which
        // would be heard too.
        SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
        Push(SDL_APP_DIDENTERBACKGROUND);
        // SDL's queue takes events from any thread. The loop stands in the background for these 50
        // milliseconds, and a frame made meanwhile would be heard between pause and resume.
        system = std::thread([] {
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            Push(SDL_APP_DIDENTERFOREGROUND);
        });
        run.Run();
    }
    system.join();
    EXPECT_EQ(Watcher::heard, "pause resume frame frame frame quit ");
}

TEST_P(WindowTest, FramesGoOnButAreNotDrawnWhileTheWindowIsOutOfSight) {
    Window window("test");
    WindowedRun run(window);
    std::string drawn;
    // The text is declared before the subscription that refers to it, and so outlives it.
    Subscription drawing = FrameLoop::At(Phase::Drawing).Subscribe([&] { drawn += std::to_string(Clock::Frame()); });
    Subscription system = FrameLoop::At(Phase::Layout).Subscribe([&] {
        // The drivers without a display can hide a window, but not minimise it.
        if (Clock::Frame() == 1) SDL_HideWindow(SDL_GetWindowFromID(1));
        if (Clock::Frame() == 3) SDL_ShowWindow(SDL_GetWindowFromID(1));
        if (Clock::Frame() == 5) Device::Quit();
    });
    run.Run();
    // Layout comes before Drawing, yet frame 1 is still drawn and frame 3 is not: hiding and
    // showing count from the next frame. That leaves 1, 4 and 5, the last of which is finished
    // although it quits.
    EXPECT_EQ(drawn, "145");
}

TEST_P(WindowTest, WithoutALimitFramesFollowEachOther) {
    Window window("test");
    device.targetFrameRate = -1;
    WindowedRun run(window);
    Subscription frames = FrameLoop::At(Phase::Layout).Subscribe([] {
        if (Clock::Frame() == 10) Device::Quit();
    });
    double start = Clock::RealTime();
    run.Run();
    EXPECT_LT(Clock::RealTime() - start, 1);
}

TEST_P(WindowTest, FitsIntoASmallDisplay) {
    // The drivers have one of 1024 x 768.
    Window window("test");
    // Nine tenths of 1024 are 921.6, cut to 921. At 16 to 9 the height is 518.06, cut to 518.
    EXPECT_EQ(device.screen.width, 921);
    EXPECT_EQ(device.screen.height, 518);
}

TEST(WindowWithoutDisplayTest, SaysSo) {
    // Without these SDL has to look for a display by itself. Afterwards a driver is asked for by
    // name, which fails for want of DISPLAY. WindowTest isn't the fixture here, as it would choose
    // a driver that works.
    for (const char* variable : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"}) unsetenv(variable);
    Device device;
    Input input;
    EXPECT_FALSE(Window("test").IsOpen());
    setenv("SDL_VIDEODRIVER", "x11", 1);
    EXPECT_FALSE(Window("test").IsOpen());
}
