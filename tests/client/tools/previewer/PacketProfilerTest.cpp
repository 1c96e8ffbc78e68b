/*
 * Sends packets of telling sizes to the one profiler before, during and after its runs, and reads
 * from the queue which of them it has kept.
 */
#include <gtest/gtest.h>

#include "client/tools/previewer/PacketProfiler.h"

namespace vanta {

TEST(PacketProfilerTest, ItKeepsTheNewestPacketsOfItsLatestRun) {
    // Has to come before Instance, which creates the profiler.
    EXPECT_FALSE(PacketProfiler::IsExists());
    PacketProfiler& profiler = PacketProfiler::Instance();
    EXPECT_TRUE(PacketProfiler::IsExists());
    auto record = [&](int32_t size) { profiler.Record(ePacketId{}, size, true); };
    record(1);
    EXPECT_TRUE(profiler.Queue().empty());

    profiler.Start();
    record(2);
    profiler.Stop();
    record(3);
    ASSERT_EQ(profiler.Queue().size(), 1u);
    EXPECT_EQ(profiler.Queue()[0].size, 2);
    EXPECT_TRUE(profiler.Queue()[0].isSend);
    EXPECT_GE(profiler.Queue()[0].time, profiler.StartTime());

    profiler.Start();
    EXPECT_TRUE(profiler.Queue().empty());
    // Writes one packet more than fit, with sizes from 0 up. The oldest, 0, must go, which leaves
    // 1 in front.
    for (int32_t size = 0; size <= static_cast<int32_t>(PacketProfiler::MostRecords); ++size) record(size);
    EXPECT_EQ(profiler.Queue().size(), PacketProfiler::MostRecords);
    EXPECT_EQ(profiler.Queue().front().size, 1);
    profiler.Stop();
}

}
