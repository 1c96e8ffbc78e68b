/*
 * Drives the frame loop by hand and checks the order in which it calls components, subscribers,
 * routines and delayed calls. Whatever runs appends a word to the shared string calls, so an
 * expected string is an exact sequence of events. Each test sets up its objects, moves the clock
 * with run.Step, which performs one frame of the given length, and then compares, clearing calls
 * between its parts.
 */
#include "engine/base/Answers.h"
#include "engine/object/FrameLoop.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

namespace {

class FrameLoopTest : public ObjectWorld {
public:
    class AllCallbacks : public Component {
    protected:
        void OnStarted() override { calls += "start "; }
        void OnEarlyFrame() override { calls += "early "; }
        // Inside a fixed step the frame time is the length of that step; "0.020000" is cut to
        // "0.02".
        void OnFixedStep() override { calls += "fixed" + std::to_string(Clock::FrameTime()).substr(0, 4) + " "; }
        void OnFrame() override { calls += "frame "; }
        void OnLateFrame() override { calls += "late "; }
        // Notes whether the loop already counts as quitting when the callback arrives.
        void OnQuit() override { calls += FrameLoop::IsQuitting() ? "quit " : "too early "; }
        void OnDestroyed() override { calls += "destroyed "; }
    };
};

// Runs up to its first co_await inside StartRoutine, so "r1" is noted before any frame. The long
// wait at the end keeps the routine running for as long as a test looks at it.
Routine Steps(std::string& calls) {
    calls += "r1 ";
    co_await NextFrame();
    calls += "r2 ";
    co_await EndOfFrame();
    calls += "r3 ";
    co_await Seconds(100);
}

}

TEST_F(FrameLoopTest, TheOrderOfAFrame) {
    Subscription layout = FrameLoop::At(Phase::Layout).Subscribe([] { calls += "layout "; });
    Ref<SceneObject> object = SceneObject::Create("object");
    Ref<AllCallbacks> component = object->Add<AllCallbacks>();
    component->StartRoutine(Steps(calls));
    component->CallLater("call", 0, [] { calls += "call "; });
    Answers::Post([] { calls += "answer "; });
    // 0.04 seconds hold two fixed steps of 0.02, both taken between the early and the normal frame
    // callback.
    run.Step(0.04);
    EXPECT_EQ(calls, "r1 answer start early fixed0.02 fixed0.02 frame call r2 late layout r3 ");

    calls.clear();
    // Silences the component's frame callbacks, while the subscriber to the layout phase goes on.
    component->SetEnabled(false);
    run.Step(0.02);
    EXPECT_EQ(calls, "layout ");

    calls.clear();
    FrameLoop::Quit();
    Scenes::RemoveAll();
    EXPECT_EQ(calls, "quit destroyed ");
}

TEST_F(FrameLoopTest, RoutinesEndWithTheActivityOfTheirObjectButDelayedCallsOutliveHiding) {
    Ref<SceneObject> object = SceneObject::Create("object");
    Ref<AllCallbacks> component = object->Add<AllCallbacks>();
    RoutineHandle routine = component->StartRoutine(Steps(calls));
    // Registered before "sooner" but due after it: the delays decide the order, although one step
    // of 0.1 covers both.
    component->CallLater("later", 0.1f, [&] { calls += "later "; });
    component->CallLater("sooner", 0.05f, [&] { calls += "sooner "; });
    component->CallLater("cancelled", 0.1f, [&] { calls += "cancelled "; });
    component->CancelCalls("cancelled");
    object->SetActive(false);
    EXPECT_FALSE(routine.Running());
    // On an inactive object a routine does not even take its first step, which is why "r1" appears
    // once below.
    EXPECT_FALSE(component->StartRoutine(Steps(calls)).Running());
    run.Step(0.1);
    EXPECT_EQ(calls, "r1 sooner later ");
    EXPECT_FALSE(component->HasCalls());

    component->CallLater("later", 0.1f, [&] { calls += "never "; });
    // Unlike hiding, destroying drops the calls that are still waiting.
    object->Destroy();
    run.Step(0.1);
    EXPECT_EQ(calls, "r1 sooner later destroyed ");
}

TEST_F(FrameLoopTest, ACallIsRepeatedUntilItCancelsItself) {
    Ref<Component> component = SceneObject::Create("object")->Add<AllCallbacks>();
    int times = 0;
    component->CallRepeatedly("again", 0, 0.1f, [&] {
        // Cancels from inside the running call. The first comes in the step of 0.01, the second
        // and third in the next two steps of 0.11, and the remaining three steps must add nothing.
        if (++times == 3) component->CancelCalls("again");
    });
    run.Step(0.01);
    EXPECT_EQ(times, 1);
    for (int i = 0; i < 5; ++i) run.Step(0.11);
    EXPECT_EQ(times, 3);
}

TEST_F(FrameLoopTest, ARoutineCanEndWhatItHangsOnInItsFirstStep) {
    // The lambda is static because a coroutine does not keep its closure alive; the object comes
    // as a parameter, which is copied into the coroutine's frame.
    static constexpr auto hides = [](Ref<SceneObject> object) -> Routine {
        object->SetActive(false);
        calls += "hidden ";
        co_await NextFrame();
        calls += "never ";
    };
    Ref<SceneObject> object = SceneObject::Create("object");
    // The object is hidden before StartRoutine has returned, so the handle it returns must already
    // be that of an ended routine.
    EXPECT_FALSE(object->Add<AllCallbacks>()->StartRoutine(hides(object)).Running());
    run.Step();
    EXPECT_EQ(calls, "hidden ");
}

TEST_F(FrameLoopTest, ARoutineCanBeReplacedInItsFirstStep) {
    static constexpr auto replaces = [](Ref<Component> host, RoutineHandle& handle) -> Routine {
        // Writes to the handle for which the outer routine is just being started. The inner
        // routine has to win: the outer one never resumes, and the handle is still running after
        // the step because Steps ends in its long wait.
        host->StartRoutine(handle, Steps(calls));
        co_await NextFrame();
        calls += "never ";
    };
    Ref<AllCallbacks> host = SceneObject::Create("object")->Add<AllCallbacks>();
    // Keeps the frame callbacks out of calls, and shows that routines run on a disabled component.
    host->SetEnabled(false);
    RoutineHandle handle;
    host->StartRoutine(handle, replaces(host, handle));
    run.Step();
    EXPECT_EQ(calls, "r1 r2 r3 ");
    EXPECT_TRUE(handle.Running());
}

TEST_F(FrameLoopTest, WhoJoinsDuringACallbackIsCalledFromTheNextFrameOn) {
    class Spawner : public Component {
    protected:
        void OnFrame() override {
            calls += Object().Name();
            // If newcomers were called in the same frame, each would create the next and the frame
            // would not end. Instead the first step notes "ab" and the second "a'b'".
            SceneObject::Create(Object().Name() + "'")->Add<Spawner>();
            Object().Destroy();
        }
    };
    SceneObject::Create("a")->Add<Spawner>();
    SceneObject::Create("b")->Add<Spawner>();
    run.Step(0.1);
    run.Step(0.1);
    EXPECT_EQ(calls, "aba'b'");
}

TEST_F(FrameLoopTest, OnlyEverySecondFrameIsDrawnWhenAsked) {
    Subscription drawing = FrameLoop::At(Phase::Drawing).Subscribe([] { calls += "drawn "; });
    FrameLoop::SetDrawInterval(2);
    run.Run(4 * SteppedRun::Frame);
    EXPECT_EQ(calls, "drawn drawn ");
}

TEST_F(FrameLoopTest, AHaltedGameTakesNoStepsButRealTimeGoesOn) {
    static constexpr auto wait = [](auto time, const char* name) -> Routine {
        co_await time;
        calls += name;
    };
    Ref<AllCallbacks> component = SceneObject::Create("object")->Add<AllCallbacks>();
    component->StartRoutine(wait(Seconds(0.05f), "game "));
    component->StartRoutine(wait(RealSeconds(0.05f), "real "));
    component->CallLater("call", 0.05f, [] { calls += "call "; });
    // With a scale of 0 game time stands still: there is no fixed step, and of the three waits of
    // 0.05 only the one in real time ends.
    Clock::SetTimeScale(0);
    run.Step(0.06);
    EXPECT_EQ(calls, "start early frame real late ");
    calls.clear();
    Clock::SetTimeScale(3);
    // 0.02 real seconds at scale 3 are 0.06 of game time: three fixed steps, and enough for both
    // waits of 0.05.
    run.Step(0.02);
    EXPECT_EQ(calls, "early fixed0.02 fixed0.02 fixed0.02 frame call game late ");
    calls.clear();
    // A new scale begins with the next frame.
    Clock::SetTimeScale(1);
    Subscription halt = FrameLoop::At(Phase::Input).Subscribe([] { Clock::SetTimeScale(0); });
    run.Step(0.02);
    EXPECT_EQ(calls, "early fixed0.02 frame late ");
}
