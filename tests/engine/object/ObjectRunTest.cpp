/*
 * Checks that a SteppedRun starts with an empty world, cleans up when it ends, and gives the same
 * times and random numbers on each run.
 */
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/Answers.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/WorkerTask.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/Scene.h"

using namespace engine;

namespace {

std::vector<double> notes;

// Leaves a new object behind, as a singleton does that is asked for too late.
class Survivor : public Component {
protected:
    void OnDestroyed() override {
        notes.push_back(Clock::RealTime());
        notes.push_back(Random::Shared().Share());
        SceneObject::Create("left behind");
    }
};

}

TEST(ObjectRun, LeavesNothingBehindAndRepeatsItself) {
    std::vector<double> first;
    for (int i = 0; i < 2; ++i) {
        // Keeps the notes of the previous round in first, so the two runs can be compared after
        // the loop.
        notes.swap(first);
        notes.clear();
        SteppedRun run;
        EXPECT_TRUE(Scenes::LiveRoots().empty());
        Ref<SceneObject> survivor = SceneObject::Create("survivor");
        survivor->Survive();
        survivor->Add<Survivor>();
        run.Step(0.5);
    }
    EXPECT_EQ(notes, first);
    // The survivor is destroyed when run goes out of scope, at the time reached by its single
    // step.
    EXPECT_EQ(notes[0], 0.5);
}

TEST(ObjectRun, SeesAFastWorkerEndInTheNextFrame) {
    SteppedRun run;
    WorkerTask task = WorkerTask::Run([] {});
    WorkerTask awaited = WorkerTask::Run([] {});
    awaited.Wait();
    EXPECT_FALSE(awaited.Running());
    Answers::WaitForDue(run.patience);
    // The work is done, but without Wait its end shows only after the next step.
    EXPECT_TRUE(task.Running());
    run.Step();
    EXPECT_FALSE(task.Running());
}
