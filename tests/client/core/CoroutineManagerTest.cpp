/*
 * Pins down when the callbacks of CoroutineManager run: inside the call, in a later frame, or
 * never. An executor carries one routine at a time, so a new one replaces the old, while others
 * can wait for the executor itself. The later tests cover disposal, routines bound to an owner,
 * and loads. Frames last 1/30 second, which the waiting times below are counted in.
 */
#include <cmath>

#include "client/core/CoroutineManager.h"
#include "client/core/Waiters.h"
#include "tests/client/GameWorld.h"

using namespace vanta;
using CoroutineManagerTest = GameWorld<>;

namespace {

class Host : public Component {};

Routine Follow(Executor other) {
    co_await other->WaitForFinish();
    Note("followed");
}

}

TEST(Waiters, RoundToTenths) {
    // Halves go to the even tenth: 0.25 gives 0.2 and 0.75 gives 0.8. As floats, 0.35 lies
    // slightly below its half and gives 0.3, while 0.15 lies slightly above and gives 0.2.
    const std::pair<float, float> cases[] = {{0.25f, 0.2f}, {0.35f, 0.3f}, {0.15f, 0.2f}, {0.75f, 0.8f},
                                             {0.04f, 0},    {NAN, 0},      {INFINITY, 0}, {-1.26f, -1.3f}};
    for (auto [asked, waited] : cases) EXPECT_EQ(Waiters::Seconds(asked).seconds, waited) << asked;
}

TEST_F(CoroutineManagerTest, SomeCallbacksRunInsideTheCallAndSomeNever) {
    auto holds = [] { return true; };
    EXPECT_FALSE(CoroutineManager::Do(Noting("do"))->IsRunning());
    CoroutineManager::Delay(-1, Noting("delay"));
    CoroutineManager::Wait(holds, Noting("timed"), 2);
    CoroutineManager::Wait(std::vector<Executor>{nullptr}, Noting("list"), 1);
    // Without a time limit the callback waits for the next frame even if the condition already
    // holds; with a limit it runs inside the call.
    CoroutineManager::Wait(holds, Noting("untimed"));
    CoroutineManager::Delay(0.04f, Noting("short"));
    CoroutineManager::Delay(0.25f, Noting("rounded"));
    CoroutineManager::WaitForNextFrame(nullptr);
    Executor hopeless = CoroutineManager::Wait([] { return false; }, Noting("never"), 1);
    EXPECT_EQ(Happened(), "do delay timed list");
    Scenes::RemoveAll();
    run.Step();
    EXPECT_EQ(Happened(), "untimed short");
    // The delay of 0.25 is rounded to 0.2, which is 6 frames: the step above and these 5.
    run.Run(5 * run.Frame);
    EXPECT_EQ(Happened(), "rounded");
    // That makes 27 frames, 0.9 seconds. The 6 after it pass the limit of 1, which ends the wait
    // without its callback.
    run.Run(0.7);
    EXPECT_TRUE(hopeless->IsRunning());
    run.Run(0.2);
    EXPECT_FALSE(hopeless->IsRunning());
    EXPECT_EQ(Happened(), "");
}

TEST_F(CoroutineManagerTest, AnExecutorRunsOneRoutineAtATimeUntilItIsDisposedOf) {
    Executor executor = CoroutineManager::Delay(1, Noting("replaced"));
    CoroutineManager::Start(Follow(executor));
    CoroutineManager::Wait(executor, Noting("waited"));
    Executor all = CoroutineManager::Wait(std::vector{executor}, [](const Executor& one) { return !one->IsRunning(); });
    // This replaces the first delay, and its callback starts another on the same executor, ending
    // at 0.5 + 1 = 1.5 seconds. Those who wait for the executor must wait through that change, so
    // 1.2 seconds bring no note.
    CoroutineManager::Delay(executor, 0.5f, [&] { CoroutineManager::Delay(executor, 1, Noting("again")); });
    run.Run(1.2);
    EXPECT_EQ(Happened(), "");
    EXPECT_TRUE(all->IsRunning());
    run.Run(0.5);
    EXPECT_EQ(Happened(), "again followed waited");
    EXPECT_FALSE(all->IsRunning());

    CoroutineManager::WaitForNextFrame(executor, Noting("stopped"));
    int count = CoroutineExecutor::Count();
    // Disposing twice must count down once. The pending callback is dropped and later ones are
    // refused.
    executor->Dispose();
    executor->Dispose();
    EXPECT_EQ(CoroutineExecutor::Count(), count - 1);
    CoroutineManager::Delay(executor, 0, Noting("refused"));
    run.Run(1);
    EXPECT_EQ(Happened(), "");
}

TEST_F(CoroutineManagerTest, RoutinesEndWithTheirOwners) {
    Ref<Host> owner = SceneObject::Create("owner")->Add<Host>();
    Executor hosted = CoroutineManager::Create(owner);
    CoroutineManager::Delay(hosted, 1, Noting("hosted"));
    StartRoutine(*owner, Noting("later"), 1);
    StartRoutineWaitForFrame(*owner, Noting("end of frame"));
    Executor owned = CoroutineManager::Delay(1, Noting("owned"));
    CoroutineManager::AutoDispose(owner, owned);
    Executor watched = CoroutineManager::Delay(1, Noting("watched"));
    CoroutineManager::DisposeIfTargetNull(owner, watched);
    run.Step();

    owner->Object().SetActive(false);
    run.Step();
    // Switching the owner off ends hosted and disposes of watched, but owned stays until the owner
    // is destroyed.
    EXPECT_FALSE(hosted->IsRunning());
    EXPECT_TRUE(watched->IsDisposed());
    EXPECT_TRUE(owned->IsRunning());
    owner->Object().Destroy();
    run.Run(2);
    EXPECT_TRUE(owned->IsDisposed());
    EXPECT_EQ(Happened(), "end of frame");
}

TEST_F(CoroutineManagerTest, ALoadIsHandedOverWithOrWithoutItsAsset) {
    folder.Write("content/there.txt", "bytes");
    for (const char* path : {"there.txt", "missing.txt"}) {
        // A failed load still calls back, with a null file.
        CoroutineManager::LoadAssetAsync<FileContent>(path, [](auto file) { Note(file ? file->bytes : "none"); });
    }
    run.Run(0.1);
    EXPECT_EQ(Happened(), "bytes none");
}
