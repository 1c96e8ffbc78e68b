/*
 * Adds a random animation to a chain with a one-second clip and checks over twenty plays how long
 * the pauses are and that the clip's calls set and clear _Play on the mesh below.
 */
#include <gtest/gtest.h>

#include "client/zone/visual/RandomAnimation.h"
#include "engine/base/Clock.h"
#include "engine/motion/Motion.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"

namespace vanta {
namespace {

TEST(RandomAnimation, PlaysEveryFiveToNineteenSecondsAndItsClipSwitchesTheEffect) {
    Motion motion;
    SteppedRun run;
    Ref<SceneObject> chain = SceneObject::Create("Chain");
    Ref<ClipPlayer> player = chain->Add<ClipPlayer>();
    player->Add(AnimationClip::Decode("Chain length=1 call 0.1=ShowEffect 0.5=HideEffect", "SwordChain_Stand.anim"));
    Ref<SkinnedRenderer> renderer = SceneObject::Create("Mesh", chain)->Add<SkinnedRenderer>();
    chain->Add<RandomAnimation>();

    auto shines = [&] { return renderer->overrides.GetFloat("_Play") == 1; };
    double last = Clock::GameTime();
    for (int play = 0; play < 20; ++play) {
        ASSERT_TRUE(run.RunUntil(shines, 20));
        EXPECT_GE(Clock::GameTime() - last, 5);
        // The 0.2 beyond nineteen leaves room for ShowEffect, 0.1 into the clip, and for whole
        // frames.
        EXPECT_LE(Clock::GameTime() - last, 19.2);
        last = Clock::GameTime();
        // HideEffect comes 0.4 seconds after ShowEffect, so half a second is enough.
        run.Run(0.5);
        EXPECT_FALSE(shines());
    }
    SceneObject::Destroy(chain->Get<RandomAnimation>());
    EXPECT_TRUE(renderer->overrides.Empty());
}

}
}
