#include "demo/tools/holdings/Comparison.h"
#include "tests/client/FeatureWorld.h"

namespace vanta {
namespace {

class ComparisonTest : public FeatureWorld {
protected:
    // As an outage does at its end.
    void LookForAWhile() {
        Comparison comparison;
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

}
}
