/*
 * Checks that a movie which cannot be played is reported through `Failed` in the step after
 * `Prepare`, not within that call, and that its player does not count as prepared.
 */
#include <gtest/gtest.h>

#include "engine/motion/MoviePlayer.h"
#include "engine/object/SceneObject.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

using MoviePlayerTest = ObjectWorld;

TEST_F(MoviePlayerTest, SaysLaterThatAMovieCannotBePlayed) {
    Ref<MoviePlayer> player = SceneObject::Create("screen")->Add<MoviePlayer>();
    player->Failed.Add([](const std::string&) { calls += "failed "; });
    player->source = "https://example.test/Title.mp4";
    player->Prepare();
    EXPECT_EQ(calls, "");
    run.Step();
    EXPECT_EQ(calls, "failed ");
    EXPECT_FALSE(player->IsPrepared());
}
