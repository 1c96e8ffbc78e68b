// What the client knows of the player's guild after a lost connection.

#include <algorithm>

#include <gmock/gmock.h>

#include "client/features/guild/GuildManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class GuildOutageTest : public PlayWorld {
protected:
    static GuildManager& Guild() { return GuildManager::Instance(); }

    void ComeBack() {
        Me().Wait(1);
        AwaitReconnection();
        Me().Wait(1);
    }
};

TEST_F(GuildOutageTest, WhatHasHappenedMeanwhileIsKnownAfterwards) {
    auto isPlain = [](const auto& entry) {
        return entry.second.grade == static_cast<int32_t>(eGuildMemberGrade::Member);
    };
    const GuildManager::Members& members = Guild().GetMyMembers();
    auto plain = std::ranges::find_if(members, isPlain);
    ASSERT_NE(plain, members.end());
    int64_t banished = plain->first;
    auto count = std::ranges::distance(members);
    size_t relations = Guild().GetMyGuild().GetGuildRelations().size();

    servers->game.Disconnect();
    servers->game.world.guilds.Banish(ServerPlayer(), banished);
    ComeBack();
    EXPECT_FALSE(Guild().IsMyGuildMember(banished));
    EXPECT_EQ(std::ranges::distance(members), count - 1);
    EXPECT_EQ(Guild().GetMyGuild().GetGuildRelations().size(), relations);
    EXPECT_GT(relations, 0u);
    EXPECT_TRUE(Guild().AmI_Master());
}

}
}
