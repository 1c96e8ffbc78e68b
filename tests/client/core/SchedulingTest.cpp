/*
 * Exercises the scheduling, messaging and state helpers by what they leave behind: actions made
 * with Noting or Note record words, and Happened() hands back the words since it was last read.
 * The expected strings therefore check what ran, how often and in which order. Time moves only
 * where a test steps the clock or passes seconds to an update. Several tests let an action change
 * the very object that is running it.
 */
#include "client/core/DelayActionsProcess.h"
#include "client/core/EventScheduler.h"
#include "client/core/FSMInfo.h"
#include "client/core/MessageBroker.h"
#include "client/core/SequenceListener.h"
#include "client/core/SimpleFSM.h"
#include "tests/client/GameWorld.h"

using namespace vanta;
using SchedulingTest = GameWorld<>;

namespace {

struct Ring {
    int times;
};
// Carries the data of Ring but is a type of its own: handlers for Ring are not called for it.
struct LoudRing : Ring {};

struct Listener : IListener {
    explicit Listener(std::function<void(MessageHandlers&)> declare) : declare(std::move(declare)) {}
    void DeclareHandlers(MessageHandlers& handlers) override { declare(handlers); }
    std::function<void(MessageHandlers&)> declare;
};

}

TEST_F(SchedulingTest, TheBrokerGoesOnBehindAListenerThatFails) {
    MessageBroker broker;
    Listener failing([](MessageHandlers& handlers) {
        handlers.Listen<Ring>([] { throw std::runtime_error("broken"); });
        handlers.Listen<Ring>(Noting("skipped"));
    });
    Listener sound([&](MessageHandlers& handlers) {
        handlers.Listen<Ring>([&](const Ring& ring) { broker.Notify(ring.times); });
        handlers.Listen<int>(Noting("inner"));
        handlers.Listen<Ring>([&] { Note(std::to_string(broker.Message<Ring>()->times)); });
    });
    // The second Add of sound has no effect, since its handlers note "inner 3" only once.
    for (Listener* listener : {&failing, &sound, &sound}) broker.Add(*listener);
    // The exception in failing is logged and skips its second handler. In sound the nested
    // Notify(3) runs "inner" at once, and afterwards Message<Ring>() still gives the outer ring.
    broker.Notify(Ring{3});
    broker.Notify(LoudRing{{4}});
    EXPECT_EQ(Happened(), "inner 3");
    EXPECT_THAT(logged, testing::ElementsAre("broken"));
    EXPECT_EQ(broker.Message<Ring>(), nullptr);

    broker.Remove(sound);
    broker.Send(sound, Ring{5});
    EXPECT_EQ(Happened(), "");
}

TEST_F(SchedulingTest, TriggersMatchTheirEnumerationAndValue) {
    EventScheduler scheduler;
    scheduler.Add(ContentsScheduleTrigger::OnEnterGame, Noting("always"));
    // Adding the returned schedule again does not make it run twice; the flag true ends it after
    // its first trigger.
    scheduler.Add(scheduler.Add(ContentsScheduleTrigger::OnEnterGame, Noting("once"), true));
    scheduler.Add(ContentsScheduleTrigger::OnEnterZone, Noting("zone"));
    scheduler.Add(0.0f, Noting("time"), 1);
    scheduler.Execute(EventScheduleType::Trigger);
    // A like-named value of another enumeration and a bare number match no schedule.
    scheduler.ExecuteTrigger(ClientStateTrigger::OnEnterGame);
    scheduler.ExecuteTrigger(0);
    EXPECT_EQ(Happened(), "");
    scheduler.ExecuteTrigger(ContentsScheduleTrigger::OnEnterGame);
    scheduler.ExecuteTrigger(ContentsScheduleTrigger::OnEnterGame);
    EXPECT_EQ(Happened(), "always once always");
}

TEST_F(SchedulingTest, TimeSchedulesCountTheirRunsAndTheirDelayFromThePass) {
    EventScheduler scheduler;
    // A count of 0 runs once, 2 runs twice, and a negative count has no end.
    scheduler.Add(1.0f, Noting("once"), 0);
    scheduler.Add(1.0f, Noting("twice"), 2);
    scheduler.Add(1.0f, Noting("ever"), -5);
    auto after = [&](double seconds) {
        Clock::StepReal(seconds);
        scheduler.Execute(EventScheduleType::Time);
        return Happened();
    };
    EXPECT_EQ(after(0.75), "");
    EXPECT_EQ(after(0.75), "once twice ever");
    // The repeats count their second from the pass at 1.5, so they are due at 2.5, and the pass at
    // 2.25 finds nothing.
    EXPECT_EQ(after(0.75), "");
    EXPECT_EQ(after(0.25), "twice ever");
    EXPECT_EQ(after(9), "ever");
}

TEST_F(SchedulingTest, ActionsMayChangeTheirScheduler) {
    EventScheduler scheduler;
    auto pass = [&] {
        scheduler.Execute(EventScheduleType::Condition);
        return Happened();
    };
    bool holds = false;
    EventScheduler::Schedule later;
    // Schedules added during a pass wait for the next one, while a removed one is skipped at once,
    // so the first pass notes nothing.
    scheduler.Add(nullptr, [&] {
        scheduler.Remove(later);
        for (int i = 0; i < 2; ++i) scheduler.Add(nullptr, Noting("new"));
        scheduler.ExecuteTrigger(ClientStateTrigger::OnExitGame);
    });
    later = scheduler.Add(nullptr, Noting("removed"));
    // Stays pending while its condition is false. Once it holds, Clear also drops the schedules
    // behind it in the running pass.
    scheduler.Add([&] { return holds; }, [&] { scheduler.Clear(); });
    EXPECT_EQ(pass(), "");
    EXPECT_EQ(pass(), "new new");

    holds = true;
    scheduler.Add(nullptr, Noting("cleared"));
    EXPECT_EQ(pass(), "");

    scheduler.Add(nullptr, [] { throw std::runtime_error("broken"); });
    scheduler.Add(nullptr, Noting("behind"));
    EXPECT_THROW(pass(), std::runtime_error);
    EXPECT_EQ(Happened(), "");
}

TEST_F(SchedulingTest, DelayedActionsComeByTimeTicksAndPeriods) {
    DelayActionsProcess process;
    auto after = [&](float seconds) {
        process.Update(seconds);
        return Happened();
    };
    // The action returns true when it is finished. An update of 1.25 gives one try although two
    // periods fit; the time left over makes the second try due 0.25 later.
    process.AddGeneralDelayAction([tries = 0]() mutable { return Note("try"), ++tries == 2; }, 0.5f);
    process.AddGeneralDelayAction([] { return Note("never"), true; }, 0);
    // Falls due in the second update, and the action it adds with 0 ticks still runs in that same
    // update.
    process.AddTickDelayAction(2, [&] { process.AddTickDelayAction(0, Noting("added")); });
    process.AddSecondDelayAction(1.5f, Noting("second"));
    EXPECT_EQ(after(1.25f), "try");
    EXPECT_EQ(after(0.25f), "second added try");
    EXPECT_EQ(after(5), "");

    process.AddSecondDelayAction(0, [&] {
        // Clear drops "cleared" although it is due in this update; "kept", added afterwards, waits
        // for the next.
        process.Clear();
        process.AddSecondDelayAction(0, Noting("kept"));
    });
    process.AddSecondDelayAction(0, Noting("cleared"));
    EXPECT_EQ(after(1), "");
    EXPECT_EQ(after(1), "kept");
}

TEST_F(SchedulingTest, KeysCountOnlyInTheirSequence) {
    SequenceListener<char> keys;
    keys.OnCompleted.Add(Noting("done"));
    for (char key : {'a', 'x', 'b'}) keys.Add(key);
    keys.Remove('x');
    keys.Remove('y');
    EXPECT_FALSE(keys.Listener('a'));
    keys.Start();
    // The first 'b' is out of turn. The last one completes the sequence, and OnCompleted runs
    // before Listener returns, hence "done yes".
    for (char key : {'b', 'a', 'b'}) Note(keys.Listener(key) ? "yes" : "no");
    EXPECT_EQ(Happened(), "no yes done yes");
    EXPECT_FALSE(keys.IsStarted());
}

TEST_F(SchedulingTest, StatesEndByTimeOrByForce) {
    FSMInfo<int> timed;
    timed.Clear();
    EXPECT_TRUE(timed.IsTrans());
    timed.EndCurState(1);
    timed.SetNext(2, true);
    EXPECT_TRUE(timed.IsTrans());
    timed.TransNext();
    timed.UpdateTime(0.5f);
    EXPECT_FALSE(timed.IsTrans());
    timed.UpdateTime(0.5f);
    EXPECT_TRUE(timed.IsTrans());

    auto simple = std::make_shared<SimpleFSM<int>>(1);
    simple->OnTransition.Add([&](int from, int to) { Note(Format("{0}>{1}={2}", from, to, simple->State())); });
    simple->OnState.Add([](int state) { Note(std::to_string(state)); });
    {
        Disposer<SimpleFSM<int>> owner = simple;
        // With false only OnTransition is called, when State() is already the new one. With true
        // OnState follows, even from 2 to 2.
        simple->DoTransition(2, false);
        simple->DoTransition(2, true);
    }
    // The owner has gone out of scope, so this transition reports nothing.
    simple->DoTransition(3, true);
    EXPECT_EQ(Happened(), "1>2=2 2>2=2 2");
}
