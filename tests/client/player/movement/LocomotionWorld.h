#pragma once

#include <deque>

#include "client/player/movement/ICharacterAi.h"
#include "engine/base/Clock.h"
#include "engine/object/ObjectRun.h"
#include "tests/Near.h"
#include "tests/client/DrawnGround.h"

namespace vanta {

// Walkers on a drawn ground, without their objects.
class LocomotionWorld : public testing::Test {
protected:
    static constexpr float Speed = 5;
    static constexpr float Radius = 0.5f;

    struct Walker : Tracked, ICharacterAi {};

    Locomotion& Stand(Vector2 position) {
        Walker& walker = _walkers.emplace_back();
        walker.Loco.Init(Radius, ToVector3(position), {0, 0, 1}, Speed);
        all.push_back(&walker);
        return walker.Loco;
    }

    // The player's own.
    Locomotion& StandMine(Vector2 position) {
        Locomotion& mine = Stand(position);
        mine.SetSimulate(true);
        return mine;
    }

    // The mesh keeps its points a little off its borders.
    static void ExpectAt(const Locomotion& loco, Vector2 position) {
        ExpectNear(loco.Position(), ToVector3(position), 0.01f);
    }

    // Also checks that it neither leaves the ground nor is faster than it may be. Returns how far it went.
    float Step(Locomotion& loco) {
        Vector2 before = loco.Position2D();
        loco.Update(Clock::FixedStep, all);
        float length = (loco.Position2D() - before).Length();
        EXPECT_LT(length, Speed * Clock::FixedStep + 0.002f);
        EXPECT_LT(DistanceXZ(loco.NNPosition().clampedPosition, loco.Position()), 0.01f);
        return length;
    }

    // Until it stands, or for so many seconds at most. Returns how far it went.
    float Walk(Locomotion& loco, float seconds = 60) {
        float length = 0;
        for (; loco.IsMoving() && seconds > 0; seconds -= Clock::FixedStep) length += Step(loco);
        return length;
    }

private:
    SteppedRun _run;
    std::deque<Walker> _walkers;

protected:
    std::vector<Ref<ICharacterAi>> all;
};

}
