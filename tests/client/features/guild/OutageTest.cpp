// What the client knows of the player's guild after a lost connection.

#include <algorithm>

#include <gmock/gmock.h>

#include "client/features/guild/GuildManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// The server's guild is changed while the client is cut off, and the tests then read GuildManager
// to see whether it has caught up.
class GuildOutageTest : public PlayWorld {
protected:
    static GuildManager& Guild() { return GuildManager::Instance(); }

    // The second wait leaves time for the guild's data to arrive after the reconnection, since the
    // checks that follow read it directly.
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
    // A reference to the manager's own list, so counting it again later sees the state after the
    // reconnection. The id is copied out below because the iterator may not outlive the member.
    const GuildManager::Members& members = Guild().GetMyMembers();
    auto plain = std::ranges::find_if(members, isPlain);
    ASSERT_NE(plain, members.end());
    int64_t banished = plain->first;
    auto count = std::ranges::distance(members);
    size_t relations = Guild().GetMyGuild().GetGuildRelations().size();

    // The connection goes before the member does, so no notice of the banishment can arrive and
    // only the reconnection can bring the news.
    servers->game.Disconnect();
    servers->game.world.guilds.Banish(ServerPlayer(), banished);
    ComeBack();
    EXPECT_FALSE(Guild().IsMyGuildMember(banished));
    EXPECT_EQ(std::ranges::distance(members), count - 1);
    EXPECT_EQ(Guild().GetMyGuild().GetGuildRelations().size(), relations);
    // Without this, two empty lists of relations would pass for relations that were kept.
    EXPECT_GT(relations, 0u);
    EXPECT_TRUE(Guild().AmI_Master());
}

TEST_F(GuildOutageTest, WhoeverHasLostItsGuildMeanwhileWearsNoCrest) {
    EXPECT_NE(Hero().CharacterInfo.GetGuildInfo().id, 0);
    servers->game.Disconnect();
    servers->game.world.guilds.Forget(ServerPlayer().Hero());
    ComeBack();
    EXPECT_FALSE(Guild().HaveGuild());
    // The hero's character info holds a guild of its own beside the manager's, and an id of 0
    // there means none. Both have to be cleared.
    EXPECT_EQ(Hero().CharacterInfo.GetGuildInfo().id, 0);
}

TEST_F(GuildOutageTest, TheMembersAreKnownAfterALossOnTheWayToAnotherZone) {
    auto count = std::ranges::distance(Guild().GetMyMembers());
    EXPECT_GT(count, 1);
    Controller().SendTeleport(eTeleportType::Fixed, 4);
    while (!ServerPlayer().place.isLeaving) game->run.Step();
    // The order to leave is lost, and comes again.
    servers->network.Cut();
    ComeBack();
    Me().AwaitZone();
    Me().Await("the play", [] { return ZonePlayer::IsExistInstance() && Controller().IsReadyComplited(); });
    // Arriving in zone 3 shows that the teleport was completed in spite of the cut.
    EXPECT_EQ(SceneLoader::Instance().CurrentZoneId(), 3);
    EXPECT_EQ(std::ranges::distance(Guild().GetMyMembers()), count);
}

TEST_F(GuildOutageTest, ARefusalSaysNothingOfTheGuild) {
    auto count = std::ranges::distance(Guild().GetMyMembers());
    size_t relations = Guild().GetMyGuild().GetGuildRelations().size();
    constexpr auto Elsewhere = ePacketCommonResult::NotFoundAcotrInZone;
    // These replies carry a result and nothing else. Taking their empty contents for an answer
    // would wipe the guild, its members and its relations.
    Tell(SC_GuildInfo{Elsewhere});
    Tell(SC_GuildMemberInfo{Elsewhere});
    Tell(SC_GuildRelationInfo{Elsewhere});
    EXPECT_TRUE(Guild().HaveGuild());
    EXPECT_EQ(std::ranges::distance(Guild().GetMyMembers()), count);
    EXPECT_EQ(Guild().GetMyGuild().GetGuildRelations().size(), relations);
}

}
}
