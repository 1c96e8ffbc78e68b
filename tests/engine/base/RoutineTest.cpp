/*
 * Checks when routines go on, stop and fail. Each routine adds letters to a shared text and Frame
 * adds a bar, so one string shows which step ran in which frame. Starting a routine runs it at
 * once up to its first wait; after that Resume and ResumeEndOfFrame carry it on. The last tests
 * join routines and plain callers to tasks run by workers.
 */
#include <atomic>
#include <limits>
#include <stdexcept>
#include <string>

#include <gtest/gtest.h>

#include "engine/base/Answers.h"
#include "engine/base/Clock.h"
#include "engine/base/Routine.h"

using namespace engine;

namespace {

class RoutineTest : public testing::Test {
protected:
    // The clock and the routines are shared by the whole program, so each test starts the clock
    // anew and leaves no routine behind that could still write to its text.
    RoutineTest() { Clock::Restart(); }
    ~RoutineTest() override { Routines::Clear(); }

    // The bar is added before anything resumes, so letters after it belong to that frame. Waits
    // for the end of the frame are served last.
    void Frame(double seconds = 0.1) {
        Clock::BeginFrame(seconds);
        steps += '|';
        Routines::Resume();
        Routines::ResumeEndOfFrame();
    }

    std::string steps;
};

Routine Say(std::string& steps, char first, char last) {
    steps += first;
    co_await NextFrame();
    steps += last;
}

// Waits first, so that the failure comes in a later frame and not inside Start.
Routine Fail() {
    co_await NextFrame();
    throw std::runtime_error("failed");
}

}

TEST_F(RoutineTest, WaitsLastUntilTheNextFrameAtLeast) {
    // A coroutine does not keep the lambda it came from alive, so these capture nothing and get
    // what they need as parameters, which are kept with the coroutine.
    static constexpr auto waits = [](std::string& steps) -> Routine {
        steps += 'a';
        co_await Seconds(0);
        steps += 'b';
        co_await Until([] { return true; });
        steps += 'c';
        co_await Seconds(0.3f);
        steps += 'd';
        co_await EndOfFrame();
        steps += 'e';
        co_await EndOfFrame();
        steps += 'f';
    };
    RoutineHandle handle = Routines::Start(waits(steps));
    EXPECT_EQ(steps, "a");
    for (int i = 0; i < 7; ++i) Frame();
    // Waits that are already fulfilled still cost a frame each, for b and c. Then 0.3 seconds take
    // three frames of 0.1. The first end of frame falls in the frame of d, the second only in the
    // next.
    EXPECT_EQ(steps, "a|b|c|||de|f|");
    EXPECT_FALSE(handle.Running());
}

TEST_F(RoutineTest, WhatIsStartedWithinAFrameDoesNotGoOnInIt) {
    static constexpr auto wait = [](std::string& steps, auto wait, char name) -> Routine {
        co_await wait;
        steps += name;
    };
    // The frame has begun but its routines have not been resumed yet, the moment at which a new
    // routine could wrongly be carried on at once. Only the wait for the end of the frame may
    // finish in it.
    Clock::BeginFrame(0.1);
    Routines::Start(wait(steps, NextFrame(), 'n'));
    Routines::Start(wait(steps, Until([] { return true; }), 'u'));
    Routines::Start(wait(steps, Seconds(0), 's'));
    Routines::Start(wait(steps, EndOfFrame(), 'e'));
    Routines::Resume();
    EXPECT_EQ(steps, "");
    Routines::ResumeEndOfFrame();
    EXPECT_EQ(steps, "e");
    Frame();
    EXPECT_EQ(steps, "e|nus");
}

TEST_F(RoutineTest, AnInnerRoutineInPlaceStopsWithItsWaiter) {
    static constexpr auto outer = [](std::string& steps) -> Routine {
        // Awaiting a routine directly runs it as part of this one. When 2 is written the outer
        // goes straight on to 3 in the same frame, and stopping the outer keeps 4 from coming.
        co_await Say(steps, '1', '2');
        co_await Say(steps, '3', '4');
    };
    RoutineHandle handle = Routines::Start(outer(steps));
    Frame();
    EXPECT_EQ(steps, "1|23");
    handle.Stop();
    Frame();
    EXPECT_EQ(steps, "1|23|");
}

TEST_F(RoutineTest, AWaiterGoesOnAfterAnotherRoutineEndsOrStops) {
    static constexpr auto waiter = [](std::string& steps, RoutineHandle other) -> Routine {
        co_await other;
        steps += 'w';
    };
    RoutineHandle other = Routines::Start(Say(steps, 'a', 'b'));
    RoutineHandle waiting = Routines::Start(waiter(steps, other));
    // A stopped routine counts as ended for its waiter, which goes on in the next frame. The b is
    // never written.
    other.Stop();
    Frame();
    EXPECT_EQ(steps, "a|w");
    EXPECT_FALSE(waiting.Running());
}

TEST_F(RoutineTest, StoppedInItsOwnStepItFinishesThatStep) {
    RoutineHandle self;
    static constexpr auto stopper = [](std::string& steps, RoutineHandle& self) -> Routine {
        co_await NextFrame();
        // Stopping takes effect at the next wait, so x is still written and y is not. The handle
        // is passed by reference because Start returns it only after the first step has run.
        self.Stop();
        steps += 'x';
        co_await NextFrame();
        steps += 'y';
    };
    self = Routines::Start(stopper(steps, self));
    Frame();
    Frame();
    EXPECT_EQ(steps, "|x|");
}

TEST_F(RoutineTest, AConditionMayStopItsOwnRoutine) {
    RoutineHandle self;
    static constexpr auto waiter = [](std::string& steps, RoutineHandle& self) -> Routine {
        // The text is long enough to live on the heap. If Stop destroyed the condition while it
        // runs, the next line would read freed memory.
        co_await Until([&steps, &self, text = std::string(40, 'x')] {
            self.Stop();
            steps += text.back();
            return true;
        });
        steps += 'y';
    };
    self = Routines::Start(waiter(steps, self));
    Frame();
    Frame();
    EXPECT_EQ(steps, "|x|");
}

TEST_F(RoutineTest, TheShorterWaitEndsFirst) {
    static constexpr auto wait = [](std::string& steps, float seconds, char name) -> Routine {
        co_await Seconds(seconds);
        steps += name;
    };
    Routines::Start(wait(steps, 0.3f, '3'));
    Routines::Start(wait(steps, 0.2f, '2'));
    // A wait that is not a number ends at the next frame, like one of zero. The frame of one
    // second fulfils all three, and they go on by length of wait, not in the order of starting.
    Routines::Start(wait(steps, std::numeric_limits<float>::quiet_NaN(), '0'));
    Frame(1);
    EXPECT_EQ(steps, "|023");
}

TEST_F(RoutineTest, RealSecondsPassWhateverTheFramesSay) {
    static constexpr auto wait = [](std::string& steps, float seconds) -> Routine {
        co_await RealSeconds(seconds);
        steps += 'r';
    };
    // Real time now moves only by StepReal. Ten seconds of frame time end just the wait that is
    // not a number; 1.3 real seconds are too few for 1.4, and 0.2 more are enough.
    Clock::UseSteppedTime();
    Routines::Start(wait(steps, 1.4f));
    Routines::Start(wait(steps, std::numeric_limits<float>::quiet_NaN()));
    Frame(10);
    Clock::StepReal(1.3);
    Frame(0);
    Clock::StepReal(0.2);
    Frame(0);
    // The clock is shared, so running time is restored before the check.
    Clock::UseRunningTime();
    EXPECT_EQ(steps, "|r||r");
}

TEST_F(RoutineTest, AFailureEndsThatOneAloneAndReachesAWaiterInPlace) {
    static constexpr auto catcher = [](std::string& steps) -> Routine {
        try {
            // The exception comes out of the wait in the routine that awaits in place, so an
            // ordinary catch handles it.
            co_await Fail();
        } catch (const std::runtime_error&) {
            steps += 'c';
        }
    };
    RoutineHandle failing = Routines::Start(Fail());
    // A condition that throws ends its routine just as a throwing step does.
    RoutineHandle condition =
        Routines::Start([]() -> Routine { co_await Until([]() -> bool { throw std::runtime_error("condition"); }); }());
    Routines::Start(catcher(steps));
    Frame();
    EXPECT_EQ(steps, "|c");
    EXPECT_FALSE(failing.Running());
    EXPECT_FALSE(condition.Running());
}

TEST_F(RoutineTest, AWorkersFailureIsRaisedInItsWaiterAndAnEndedTaskDoesNotWait) {
    static constexpr auto load = [](std::string& steps, WorkerTask task) -> Routine {
        try {
            co_await task;
            steps += 'd';
        } catch (const std::runtime_error&) {
            steps += 'f';
        }
    };
    WorkerTask done = WorkerTask::Run([] {});
    WorkerTask failed = WorkerTask::Run([] { throw std::runtime_error("broken table"); });
    // The workers must have ended before the routines start, since no frame is run: both letters
    // have to come from Start alone.
    ASSERT_TRUE(Answers::WaitForDue(10));
    Routines::Start(load(steps, done));
    Routines::Start(load(steps, failed));
    EXPECT_EQ(steps, "df");
}

TEST_F(RoutineTest, ACallerWaitsForWorkersOnTheSpot) {
    std::atomic<int> done = 0;
    std::vector<WorkerTask> tasks;
    for (int i = 0; i < 100; ++i) tasks.push_back(WorkerTask::Run([&done] { ++done; }));
    // The tasks count through a reference to a local, so all must have ended before the function
    // returns. The counter is atomic because workers may raise it at the same time.
    for (const WorkerTask& task : tasks) task.Wait();
    EXPECT_EQ(done, 100);
}
