/*
 * Keeps twelve packets under way at once to show that none overwrites another, then proves by
 * address that later builds go round the first ten buffers.
 */
#include <vector>

#include <gtest/gtest.h>

#include "client/net/PacketBuilder_Client.h"
#include "client/protocol/Login.h"

using namespace vanta;

TEST(PacketBuilder, TenBuffersAreUsedInTurnAndMoreAreNotKept) {
    PacketBuilder_Client builder;
    std::vector<PacketBuilder_Client::Frame> underWay;
    std::vector<PacketData*> pooled;
    for (int i = 0; i < 12; ++i) underWay.push_back(builder.Build(CS_Select_ServerGroup{i + 1}));
    for (int i = 0; i < 12; ++i) {
        EXPECT_EQ(underWay[i]->GetBuffers().back(), i + 1);
        if (i < 10) pooled.push_back(underWay[i].get());
        underWay[i].reset();
    }
    // Each frame is released at once, yet the turn moves on: build 10 gets pooled[0] again.
    for (int i = 0; i < 25; ++i) EXPECT_EQ(builder.Build(CS_CancelWaiting()).get(), pooled[i % 10]);
}
