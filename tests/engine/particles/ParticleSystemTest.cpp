/*
 * Checks how many particles live at a given time, where they are, and that extreme settings keep
 * the results finite and bounded. The fixture creates one system, which a test sets up before
 * LivingAfter moves the clock. Times add up over the calls within a test, so each expectation
 * depends on those before it.
 */
#include <cmath>
#include <limits>

#include <gtest/gtest.h>

#include "engine/object/FieldValue.h"
#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/particles/ParticleSystem.h"

using namespace engine;

namespace {

class ParticleSystemTest : public testing::Test {
protected:
    // Without CatchUp the count would not be up to date, since the system works out its particles
    // on demand.
    size_t LivingAfter(double seconds) {
        run.Run(seconds);
        system->CatchUp();
        return system->Living();
    }
    std::vector<Vector3> Places() {
        std::vector<Vector3> places;
        system->ForEach({}, [&](Vector3 center, Vector3, Vector3, ColorBytes) { places.push_back(center); });
        return places;
    }

    // Declared before system, whose initializer creates an object and needs the run's world.
    SteppedRun run;
    Ref<ParticleSystem> system = SceneObject::Create("sparks")->Add<ParticleSystem>();
};

}

TEST_F(ParticleSystemTest, EmitsForItsDurationAndDiesOut) {
    system->delay = 1;
    system->duration = 2;
    system->rate = 10;
    system->life = {0.5f, 1};
    // The delay of 1, the duration of 2 and the longest life of 1.
    EXPECT_FLOAT_EQ(system->Length(), 4);
    EXPECT_EQ(LivingAfter(0.9), 0u);
    // At 1.5 seconds it has emitted for 0.5 at a rate of 10, and none is old enough to die.
    EXPECT_NEAR(LivingAfter(0.6), 5, 1);
    EXPECT_TRUE(system->IsAlive());
    EXPECT_GT(LivingAfter(1.4), 4u);
    EXPECT_TRUE(system->IsAlive());
    // 4.1 seconds have passed, just beyond the length of 4.
    EXPECT_EQ(LivingAfter(1.2), 0u);
    EXPECT_FALSE(system->IsAlive());

    system->speed = 2;
    system->Play();
    EXPECT_GT(LivingAfter(1), 3u);
    // At double speed 2.2 seconds count as 4.4.
    EXPECT_EQ(LivingAfter(1.2), 0u);
}

TEST_F(ParticleSystemTest, LoopsUntilItIsStopped) {
    system->loops = true;
    system->burst = 3;
    system->life = 0.5f;
    EXPECT_EQ(LivingAfter(0.25), 3u);
    EXPECT_EQ(LivingAfter(0.5), 0u);
    EXPECT_EQ(LivingAfter(0.5), 3u);
    // Ends the emission but lets the living particles finish their lives.
    system->Stop();
    EXPECT_EQ(LivingAfter(0.1), 3u);
    EXPECT_TRUE(system->IsAlive());
    EXPECT_EQ(LivingAfter(1), 0u);
    EXPECT_FALSE(system->IsAlive());
    system->Object().SetActive(false);
    // Switching the object on starts the system anew, even after Stop.
    system->Object().SetActive(true);
    EXPECT_EQ(LivingAfter(0.25), 3u);
}

// What was not looked at for long is as if it had been, and only the last of it is worked out.
TEST_F(ParticleSystemTest, ParticlesFly) {
    system->burst = 1;
    system->life = 10;
    system->startSpeed = 10;
    system->gravity = 10;
    LivingAfter(2);
    Vector3 place = Places().at(0);
    // Thrown up at 10 against a gravity of 10, after 2 seconds it is back at 10 * 2 - 10 * 2 * 2 /
    // 2 = 0.
    EXPECT_NEAR(place.y, 0, 0.6f);
    EXPECT_EQ(place.x, 0);
    EXPECT_TRUE(system->Bounds().Contains(place));

    // Waits from 1/60 to nearly 5 seconds, all shorter than the life of 10, so the one particle
    // must be there each time.
    for (int frame = 1; frame < 300; ++frame) {
        system->Play();
        ASSERT_EQ(LivingAfter(frame / 60.0), 1u) << frame;
    }
}

TEST_F(ParticleSystemTest, AbsurdValuesDoNoHarm) {
    constexpr float Infinite = std::numeric_limits<float>::infinity();
    for (float absurd : {NAN, Infinite, -Infinite, -1.0f, 1e30f}) {
        // Flips in each round, so both looping and single systems get such values.
        system->loops = !system->loops;
        system->rate = system->duration = system->delay = system->speed = absurd;
        system->life = system->startSpeed = system->outwardSpeed = system->size = system->spin = absurd;
        system->gravity = system->drag = system->spread = system->stretch = absurd;
        system->extent = {absurd, absurd, absurd};
        system->sizeOverLife = absurd;
        system->burst = system->most = std::numeric_limits<int>::max();
        system->shape = ParticleShape::Sphere;
        system->Play();
        // A limit of the system's own has to hold, as both burst and most ask for the largest int.
        EXPECT_LE(LivingAfter(0.1), 50'000u);
        for (Vector3 place : Places()) ASSERT_TRUE(IsFinite(place));
        EXPECT_TRUE(IsFinite(system->Bounds().size));
        EXPECT_TRUE(std::isfinite(system->Length()));
    }
}

TEST_F(ParticleSystemTest, RangesAreOneNumberOrTwo) {
    RandomRange range;
    EXPECT_TRUE(ReadFieldValue("2.5", range));
    EXPECT_EQ(range, RandomRange(2.5f, 2.5f));
    EXPECT_TRUE(ReadFieldValue("1,3", range));
    EXPECT_EQ(range, RandomRange(1, 3));
    EXPECT_FALSE(ReadFieldValue("1,3,4", range));
}
