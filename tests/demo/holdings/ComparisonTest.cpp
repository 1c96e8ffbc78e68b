/*
 * Lets a Comparison look at the server's game world again and again while a client stands in a
 * zone, and checks when it throws. One test changes the server's record behind the client's back
 * and expects std::runtime_error; the other lets an old loss drop out of the list and expects
 * none.
 */
#include "client/features/losses/PKDropContents.h"
#include "demo/server/Losses.h"
#include "demo/tools/holdings/Comparison.h"
#include "tests/client/FeatureWorld.h"

namespace vanta {
namespace {

class ComparisonTest : public FeatureWorld {
protected:
    // As an outage does at its end.
    void LookForAWhile() {
        Comparison comparison;
        // Looks + 1 looks leave Looks pauses between the first and the last, which makes up the
        // full Seconds.
        for (int look = 0; look <= Comparison::Looks; ++look) {
            comparison.Look(servers->game.world);
            Me().Wait(Comparison::Seconds / Comparison::Looks);
        }
    }
};

TEST_F(ComparisonTest, ADifferenceFailsOnceItHasLasted) {
    EnterZone();
    EXPECT_NO_THROW(LookForAWhile());
    // The client is not told.
    ServerPlayer().Hero().items.front().count += 1;
    // Whenever it begins, and however the frames' lengths add up.
    for (int i = 0; i < 8; ++i) EXPECT_THROW(LookForAWhile(), std::runtime_error);
}

TEST_F(ComparisonTest, WhatIsTooOldToBeRestoredIsNoDifference) {
    constexpr int32_t Sword = 101;
    constexpr double SecondsLeft = 5;
    EnterZone();
    auto awaitLosses = [&](size_t count) {
        Me().Await("the losses", [&] { return PKDropContents::Instance().LstPKDropItems().size() == count; });
    };
    size_t before = PKDropContents::Instance().LstPKDropItems().size();
    const ConstantConfig& time = demo::Losses::RuleOf(eLossListItemType::Item, "KeepTimeSec");
    // Five seconds short of Value1 + Value2, so the item is first listed and then drops out while
    // the second wait runs.
    demo::Losses(ServerPlayer()).Keep({.itemId = Sword, .count = 1}, time.Value1 + time.Value2 - SecondsLeft);
    PKDropContents::ReqPKDropItemList();
    awaitLosses(before + 1);
    awaitLosses(before);
    EXPECT_NO_THROW(LookForAWhile());
}

}
}
