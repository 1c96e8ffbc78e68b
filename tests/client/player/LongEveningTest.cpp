// Nothing may pile up while the game plays by itself. ./bench evening does the same for hours.

#include <algorithm>
#include <functional>
#include <ranges>
#include <vector>

#include <malloc.h>

#include "tests/LongEvening.h"
#include "tests/client/FeatureWorld.h"

namespace vanta {
namespace {

class LongEveningTest : public FeatureWorld {
protected:
    // What the client requests is not kept here.
    LongEveningTest() { Conditions().overhear = {}; }

    // In kilobytes, with the servers'. Other allocators, as the sanitizers have them, show none.
    static double Allocated() {
        auto info = mallinfo2();
        return (info.uordblks + info.hblkhd) / 1024.0;
    }
};

TEST_F(LongEveningTest, LaterRoundsLeaveNoMoreThanTheFirst) {
    LongEvening evening(Me(), *servers);
    // In the lobby, after each.
    std::vector<double> allocated;
    std::vector<size_t> objects;
    for (int round = 0; round < 8; ++round) {
        evening.EnterZone();
        evening.PlayRound(30);
        evening.ReturnToLobby();
        allocated.push_back(Allocated());
        objects.push_back(CountObjects(Scenes::LiveRoots()));
    }
    // Characters are used in turn, and each keeps what its first use has made: some 100 kB in a round, and now and then
    // an object. A leak adds some in every round.
    EXPECT_NE(std::adjacent_find(objects.begin() + 3, objects.end(), std::greater_equal()), objects.end())
        << testing::PrintToString(objects);
    EXPECT_LE(std::ranges::min(allocated | std::views::drop(5)),
              std::ranges::max(allocated | std::views::take(3)) * 1.03)
        << testing::PrintToString(allocated);
}

}
}
