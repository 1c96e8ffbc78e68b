/*
 * Posts raw keys, touches and texts and checks what Input shows of them in each frame. A posted
 * event waits until the run steps, and what can be read then holds until the next step. When a
 * finger does several things within one frame, they are spread over the following frames, so that
 * each press and release is seen.
 */
#include "engine/input/Input.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

namespace {

class InputTest : public ObjectWorld {
protected:
    using Kind = InputEvent::Kind;

    // What the first finger is seen to do, frame by frame: its phase and its step to the right.
    std::string Seen(int frames) {
        std::string seen;
        for (int i = 0; i < frames; ++i) {
            run.Step();
            if (input.Touches().empty()) {
                seen += "- ";
                continue;
            }
            const Touch& touch = input.Touches().front();
            // The phase is the index of its letter, so the five letters must stand in the order of
            // the enum. The step is cut to a whole number: a move from 10 to 50 reads m40.
            seen += "bmsec"[static_cast<int>(touch.phase)] + std::to_string(static_cast<int>(touch.delta.x)) + " ";
        }
        return seen;
    }

    Input input;
};

}

TEST_F(InputTest, KeysGoDownForOneFrame) {
    input.Post({.kind = Kind::KeyDown, .key = Key::Return});
    // A posted key counts only from the next step on.
    EXPECT_FALSE(input.WentDown(Key::Return));
    run.Step();
    EXPECT_TRUE(input.WentDown(Key::Return) && input.SubmitWentDown());
    // Held, it goes on typing but does not go down again.
    input.Post({.kind = Kind::KeyDown, .key = Key::Return});
    run.Step();
    EXPECT_FALSE(input.WentDown(Key::Return));
    EXPECT_EQ(input.Events().size(), 1u);
    EXPECT_TRUE(input.IsHeld(Key::Return));
    // Pressed and released within a frame, it has gone down all the same.
    input.Post({.kind = Kind::KeyDown, .key = Key::Escape});
    input.Post({.kind = Kind::KeyUp, .key = Key::Escape});
    run.Step();
    EXPECT_TRUE(input.WentDown(Key::Escape));
    EXPECT_FALSE(input.IsHeld(Key::Escape));
}

TEST_F(InputTest, NoDirectionStaysHeldAcrossAChangeOfFocus) {
    for (Key key : {Key::W, Key::Left, Key::A}) input.Post({.kind = Kind::KeyDown, .key = key});
    run.Step();
    // W gives up, and Left and A both give left. Two keys for the same direction still make -1,
    // not -2.
    EXPECT_EQ(input.Direction(), (Vector2{-1, 1}));
    input.Post({.kind = Kind::KeyDown, .key = Key::D});
    run.Step();
    // D pulls against both of the keys for left, so the two sides cancel out.
    EXPECT_EQ(input.Direction(), (Vector2{0, 1}));
    input.ReleaseKeys();
    EXPECT_EQ(input.Direction(), Vector2{});
    EXPECT_FALSE(input.IsAnythingHeld());
}

TEST_F(InputTest, EveryStepOfAFingerIsSeenForAFrame) {
    auto post = [this](Kind kind, float x) { input.Post({.kind = kind, .position = {x, 5}}); };
    // A double tap and a swipe, all within one slow frame.
    for (int tap = 0; tap < 2; ++tap) {
        post(Kind::TouchDown, 10);
        post(Kind::TouchUp, 10);
    }
    post(Kind::TouchDown, 10);
    for (float x : {20, 30, 50}) post(Kind::TouchMove, x);
    // Each press and release of the two taps has a frame of its own. The three moves are joined
    // into one step of 50 - 10 = 40, and after that the finger rests.
    EXPECT_EQ(Seen(8), "b0 e0 b0 e0 b0 m40 s0 s0 ");
    // It comes down again though its release was never heard.
    post(Kind::TouchDown, 70);
    // The touch that is still held is canceled first, and the new one begins a frame later.
    EXPECT_EQ(Seen(2), "c0 b0 ");
    post(Kind::TouchMove, 71);
    post(Kind::TouchUp, 72);
    // The finger began at 70, and the move to 71 is joined with the release at 72, so it ends with
    // a step of 2 in a single frame.
    EXPECT_EQ(Seen(2), "e2 - ");

    // What is typed after a click is meant for what has been clicked.
    post(Kind::TouchDown, 10);
    post(Kind::TouchUp, 10);
    input.Post({.kind = Kind::Text, .text = "a"});
    run.Step();
    // The first frame has the press alone. The text waits behind the release and comes with the
    // second frame.
    EXPECT_EQ(input.Events().size(), 1u);
    run.Step();
    EXPECT_EQ(input.Events().back().text, "a");
}

TEST_F(InputTest, ThePointerIsTheFirstFingerOrTheMouse) {
    // A move without a press is a mouse that hovers: it moves the pointer but makes no touch.
    input.Post({.kind = Kind::TouchMove, .position = {1, 2}});
    run.Step();
    EXPECT_EQ(input.PointerPosition(), (Vector2{1, 2}));
    EXPECT_TRUE(input.Touches().empty());
    for (Kind kind : {Kind::TouchDown, Kind::TouchUp}) input.Post({.kind = kind, .position = {1, 2}});
    run.Run(0.1);
    EXPECT_TRUE(input.HasMouse());

    input.Post({.kind = Kind::TouchDown, .finger = 3, .position = {30, 3}});
    input.Post({.kind = Kind::TouchDown, .finger = 4, .position = {40, 4}});
    run.Step();
    EXPECT_TRUE(input.PointerWentDown());
    EXPECT_EQ(input.PointerPosition(), (Vector2{30, 3}));
    EXPECT_FALSE(input.HasMouse());
    input.Post({.kind = Kind::TouchMove, .finger = 4, .position = {41, 4}});
    input.Post({.kind = Kind::TouchUp, .finger = 3, .position = {31, 3}});
    run.Step();
    EXPECT_FALSE(input.PointerWentDown());
    // Finger 3 came first and stays the pointer even in the frame of its release. One frame later
    // only finger 4 is left and takes over.
    EXPECT_EQ(input.PointerPosition(), (Vector2{31, 3}));
    run.Step();
    EXPECT_EQ(input.Touches().size(), 1u);
    EXPECT_EQ(input.PointerPosition(), (Vector2{41, 4}));
}

TEST_F(InputTest, AHeldFingerIsNotIdle) {
    run.Run(5);
    EXPECT_NEAR(input.IdleTime(), 5, 0.01);
    input.Post({.kind = Kind::TouchDown});
    run.Run(5);
    // A finger that rests still counts as use, so the idle time stays at 0 and grows only after
    // the release.
    EXPECT_EQ(input.IdleTime(), 0);
    input.Post({.kind = Kind::TouchUp});
    run.Run(5);
    EXPECT_NEAR(input.IdleTime(), 5, 0.1);
}
