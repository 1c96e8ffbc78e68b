// A journey, a guide and a provocation hold the player's character at the same time, and let go in any order.

#include <functional>
#include <string>
#include <utility>

#include "client/protocol/Teleport.h"
#include "client/startup/scenes/LoadingManager.h"
#include "tests/client/features/tutorial/TutorialWorld.h"

namespace vanta {
namespace {

// Checks that automatic play and move input stay blocked as long as anything still holds the
// character, and come back when the last holder lets go. Each kind of hold is a Holder with a
// function to begin it and one to end it, and the tests combine these without knowing the kinds.
// The constructor first clears away the talks and guides of two missions, so that nothing holds at
// the start. ExpectHeldBy then compares the controller's state with the one holder that should be
// left, or with none.
class HoldsTest : public TutorialWorld {
protected:
    struct Holder {
        const char* name;
        std::function<void()> begin;
        std::function<void()> end;
        // False for journeys: they pause automatic play but leave move input enabled.
        bool holdsMoves = true;
    };

    HoldsTest() {
        Skip("talk");
        Skip("guide");
        Begin(Slimes);
        Skip("talk");
        Skip("guide");
    }

    // Touched twice. The reply comes at the end.
    void SetOut() {
        // The server stays silent, so the journey lasts until the test itself sends the reply.
        Conditions().ignored = {ePacketId::CS_Teleport};
        for (int i = 0; i < 2; ++i) Controller().DepartForGoal(eTeleportType::Tutorial, Slimes);
    }
    void Arrive() {
        // The character arrives where it already stands, so the zone around it does not matter.
        CharacterPacket here{.zId = Hero().zId, .HP = 50, .maxHP = 90, .position = {Hero().Position(), 90}};
        Tell(SC_Teleport{ePacketCommonResult::Success, here});
        Me().Await("the arrival", [] { return !LoadingManager::Instance().isLoading(); });
        Me().Wait(1);
    }
    void OpenGuide() {
        // The mission starts over with its talk, which has to be skipped before the guide appears.
        Tutorials().RestartTutorial();
        Skip("talk");
        Await("guide");
        Me().Wait(0.5);
    }
    // Amid a fight that goes on by itself, and once more before it is over.
    static void Provoke() {
        AutoPlay().StartAutoBattle();
        // Both durations far outlast the test, so a single Calm has to end the renewed
        // provocation.
        for (float seconds : {600, 900}) Hero().SetSpecialAbnormal(eSkillBuffType::ProvokeDeBuff, true, seconds);
    }
    static void Calm() { Hero().SetSpecialAbnormal(eSkillBuffType::ProvokeDeBuff, false, 0); }

    void ExpectHeldBy(const Holder* holder) {
        Me().Wait(0.2);
        EXPECT_EQ(AutoPlay().IsPauseAutoPlay(), holder != nullptr);
        // The two sides must differ: input is enabled exactly when nobody holds moves. With a
        // guide the right side is true and input must be off; with a journey or a null holder it
        // is false and input must be on.
        EXPECT_NE(static_cast<bool>(Controller().EnableMoveInput), holder && holder->holdsMoves);
    }

    // Must be declared before refusedJourney, which copies its begin function during
    // initialization.
    const Holder journey{"a journey", [this] { SetOut(); }, [this] { Arrive(); }, false};
    const Holder refusedJourney{"a refused journey", journey.begin,
                                [this] { Tell(SC_Teleport{ePacketCommonResult::NotEnoughTeleportCost}); }, false};
    const Holder guide{"a guide", [this] { OpenGuide(); }, [this] { Skip("guide"); }};
    const Holder provocation{"a provocation", Provoke, Calm};
};

TEST_F(HoldsTest, WhateverEndsFirstTheOtherStillHolds) {
    const std::pair<const Holder*, const Holder*> overlaps[] = {
        {&journey, &guide},     {&refusedJourney, &guide}, {&journey, &provocation}, {&refusedJourney, &provocation},
        {&guide, &provocation},
    };
    for (auto [a, b] : overlaps) {
        // Two orders of beginning times two of ending make four runs for each pair, twenty in all.
        // Every run ends with nobody holding, which the next one relies on.
        for (auto [first, second] : {std::pair(a, b), std::pair(b, a)}) {
            for (auto [ended, left] : {std::pair(a, b), std::pair(b, a)}) {
                SCOPED_TRACE(std::string(first->name) + ", then " + second->name + "; over is " + ended->name);
                first->begin();
                second->begin();
                ended->end();
                ExpectHeldBy(left);
                left->end();
                ExpectHeldBy(nullptr);
            }
        }
    }
}

TEST_F(HoldsTest, WhoHasDiedOrBeenInTheLobbyIsFree) {
    for (const Holder* holder : {&guide, &provocation, &journey}) {
        for (bool dies : {true, false}) {
            SCOPED_TRACE(std::string(holder->name) + (dies ? ", and a death" : ", and the lobby"));
            holder->begin();
            if (dies) {
                Die();
                // Without waiting for the death first, the wait for life would succeed at once.
                Me().Await("its death", [] { return Hero().Dead(); });
                Me().Await("its life", [] { return !Hero().Dead(); });
                // These outlast it, but the guide begins anew.
                if (holder != &guide) holder->end();
            } else {
                // The holder's end is not called here: leaving the zone has to free the character
                // by itself.
                Me().ReturnToLobby();
                EnterZone();
            }
            // The mission has begun anew.
            Skip("talk");
            Skip("guide");
            ExpectHeldBy(nullptr);
        }
    }
}

}
}
