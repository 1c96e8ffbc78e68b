#include "client/tools/devkit/routines/MCoroutine.h"
#include "client/tools/devkit/routines/MCoroutineSequencce.h"
#include "client/tools/devkit/routines/MCoroutineWaits.h"
#include "client/tools/devkit/routines/MCoroutiner.h"
#include "tests/client/tools/devkit/KitLog.h"
#include "tests/engine/net/WebServer.h"

namespace vanta {
namespace {

using MCoroutineTest = KitLog;

Routine Pause(std::string name) {
    Note(name);
    co_await NextFrame();
    Note(name + "-end");
}

TEST_F(MCoroutineTest, ARoutineEndsOnceWithAllThatItWaitsFor) {
    auto inner = std::make_shared<MCoroutiner>([] { return Pause("inner"); });
    static constexpr auto outer = [](std::shared_ptr<MCoroutine> part) -> Routine {
        co_await Pause("first");
        co_await part->Await();
    };
    auto routine = MCoroutiner::StartCoroutine([inner] { return outer(inner); }, [](MCoroutine&) { Note("done"); });
    EXPECT_EQ(Happened(), "");
    EXPECT_EQ(routine->state(), COROUTINE_STATE::PROCESSING);
    run.Run(1);
    EXPECT_EQ(Happened(), "first first-end inner inner-end done");
    EXPECT_TRUE(routine->IsDone());

    EXPECT_EQ(MCoroutiner::StartCoroutine({}), nullptr);
    EXPECT_NE(Logged().find("enumerator is null"), std::string::npos);
}

TEST_F(MCoroutineTest, AStoppedRoutineStopsItsPartsAndCanBeginAnew) {
    auto wait = std::make_shared<MCoroutineTime>(1);
    auto sequence = std::make_shared<MCoroutineSequencce>();
    sequence->AddCoroutine(std::make_shared<MCoroutiner>([] { return Pause("a"); })).AddCoroutine(wait);
    sequence->OnComplete([](MCoroutine&) { Note("done"); });
    sequence->Start();
    run.Run(0.5);
    EXPECT_EQ(wait->state(), COROUTINE_STATE::PROCESSING);
    sequence->Stop();
    EXPECT_EQ(sequence->state(), COROUTINE_STATE::STOP);
    EXPECT_EQ(wait->state(), COROUTINE_STATE::STOP);
    run.Run(2);
    EXPECT_EQ(Happened(), "a a-end");
    sequence->ReStart();
    run.Run(2);
    EXPECT_EQ(Happened(), "a a-end done");
}

TEST_F(MCoroutineTest, ARoutineMayBeginAnewInItsLastStep) {
    static std::shared_ptr<MCoroutine> routine;
    static constexpr auto steps = []() -> Routine {
        Note("step");
        if (happened.size() == 1) routine->ReStart();
        co_return;
    };
    routine = std::make_shared<MCoroutiner>(steps);
    routine->OnComplete([](MCoroutine&) { Note("done"); });
    routine->Start();
    run.Run(1);
    EXPECT_EQ(Happened(), "step step done");

    // With the run of objects, all routines end.
    routine->Start();
    Routines::Clear();
    EXPECT_EQ(routine->state(), COROUTINE_STATE::STOP);
    routine = nullptr;
}

TEST_F(MCoroutineTest, ASequenceGoesOnWhileTheGameIsHalted) {
    Clock::SetTimeScale(0);
    auto sequence = std::make_shared<MCoroutineSequencce>();
    for (int i = 0; i < 3; ++i) sequence->AddCoroutine(std::make_shared<MCoroutineRealtime>(0.1f));
    sequence->Start();
    // Its list is fixed now.
    sequence->AddCoroutine(std::make_shared<MCoroutineRealtime>(9)).RemoveCoroutineAt(0);
    run.Run(0.29);
    EXPECT_FALSE(sequence->IsDone());
    run.Run(0.4);
    EXPECT_TRUE(sequence->IsDone());
}

TEST_F(MCoroutineTest, ARequestIsDoneWithItsReply) {
    WebServer server({{"/page", Page("200 OK", "text")}});
    auto routine = std::make_shared<MCoroutineWWW>([&] { return HttpRequest::Get(server.Address("/page")); });
    routine->Start();
    EXPECT_TRUE(run.RunUntil([&] { return routine->IsDone(); }, 5));
    EXPECT_EQ(routine->request()->Body(), "text");
}

TEST_F(MCoroutineTest, ARoutineThatFailsHoldsNobodyUp) {
    static constexpr auto fail = []() -> Routine {
        throw std::runtime_error("lost");
        co_return;
    };
    auto sequence = std::make_shared<MCoroutineSequencce>();
    sequence->AddCoroutine(std::make_shared<MCoroutiner>(fail));
    sequence->Start();
    run.Run(1);
    EXPECT_TRUE(sequence->IsDone());
    EXPECT_EQ(Logged(), "lost");
}

}
}
