// The halls of guilds: renting them, the ways in, and being sent out.

#include <functional>
#include <utility>

#include "client/protocol/GuildPlace.h"
#include "client/protocol/Teleport.h"
#include "tests/demo/server/GuildWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;

namespace {

// The tests rent halls, enter them and wait for the server to send players home. A hall is one
// zone shared by all guilds, with an instance for each guild. Entering takes two steps, a granted
// request and then the order to change zones, which the client has to follow. Most tests write the
// rent straight into the guild's record; only the first pays for it.
constexpr int32_t Village = 1;
constexpr int32_t Hall = 2;
constexpr int32_t ToHall = 3;
constexpr int32_t Day = 24 * 60 * 60;
constexpr int32_t RentGold = 1000;
constexpr int32_t EntryGold = 10;

class GuildHallsTest : public GuildWorld {
protected:
    // By the guild of the player.
    void RentHall(demo::Player& player, TimeSpan time = TimeSpan::FromDays(7)) {
        // The player must be in a guild, as the result is used unchecked. Neither gold nor
        // permission is needed this way, and the rent may be of any length, which the tests of its
        // end rely on.
        demo::GuildRecord& guild = *server->world.guilds.Of(player.Hero());
        guild.placeId = 1;
        guild.rentEnd = server->world.now + time;
    }
    void EnterHall(Traveller& traveller) {
        EXPECT_EQ(traveller.Ask<SC_GuildPlaceEnterZone>(CS_GuildPlaceEnterZone()).result, Result::Success);
        // None is the type of an ordinary order. Being sent out because the rent or the guild has
        // ended has types of its own.
        EXPECT_EQ(traveller.FollowOrder().zoneForceChangeType, eZoneForceChangeType::None);
        EXPECT_EQ(traveller.zone.zoneId, Hall);
    }
};

TEST_F(GuildHallsTest, TheRentIsPaidAndCanBeExtended) {
    int64_t gold = GoldOf(Ann());
    auto reply = ann.Ask<SC_GuildPlaceRent>(CS_GuildPlaceRent{eGuildPlaceActionType::Rent});
    EXPECT_EQ(reply.result, Result::Success);
    EXPECT_EQ(reply.remainTime, 7 * Day);
    EXPECT_EQ(Guild().placeId, 1);
    run.Run(5);
    reply = ann.Ask<SC_GuildPlaceRent>(CS_GuildPlaceRent{eGuildPlaceActionType::Extension});
    // An extension adds to what is left: 7 days less the 5 seconds gone by, plus 7 more. The
    // tolerance of 1 allows for time spent on the requests.
    EXPECT_NEAR(reply.remainTime, 14 * Day - 5, 1);
    EXPECT_EQ(GoldOf(Ann()), gold - 2 * RentGold);
}

// The state is changed step by step, and each change uncovers the next reason for a refusal, so
// the order of the lines matters.
TEST_F(GuildHallsTest, RentsThatAreRefusedChangeNothing) {
    using enum eGuildPlaceActionType;
    auto refuse = [&](Result result, eGuildPlaceActionType type) {
        ExpectRefusal<SC_GuildPlaceRent>(result, CS_GuildPlaceRent{type});
    };
    refuse(Result::Place_NotRent, Extension);
    refuse(Result::Place_InvalidPlaceActionType, None);
    // A guild of level 1 finds no hall to rent; at level 2 the lack of gold is what stands in the
    // way.
    Guild().info.level = 1;
    refuse(Result::Place_NotFoundInfo, Rent);
    Guild().info.level = 2;
    GoldOf(Ann()) = RentGold - 1;
    refuse(Result::Place_NotEnoughCost, Rent);
    // With 22 days and an hour left, 7 more days would make 29 and an hour, which is over the
    // limit. Ann still has only 999 gold, but these two reasons are given first.
    RentHall(Ann(), TimeSpan::FromDays(22) + TimeSpan::FromHours(1));
    refuse(Result::Place_AlreadyRent, Rent);
    refuse(Result::Place_OverMaxRentDay, Extension);
    Guild().members.At(Ann().place.charId).grade = static_cast<int32_t>(Grade::Member);
    refuse(Result::NoPermissionGuildAction, Extension);
    Hero().guild = {};
    refuse(Result::NotGuildJoined, Rent);
}

TEST_F(GuildHallsTest, EachGuildHasAHallOfItsOwn) {
    Traveller cid(run, server->Port());
    cid.Enter(9);
    Join(PlayerOf(9), Others, Grade::Master);
    for (demo::Player* player : {&Ann(), &PlayerOf(9)}) RentHall(*player);
    int64_t gold = GoldOf(Ann());
    for (Traveller* traveller : {&ann, &bob, &cid}) EnterHall(*traveller);
    // Each pays for itself: ann loses 10 gold for her own entry and nothing for bob's.
    EXPECT_EQ(GoldOf(Ann()), gold - EntryGold);
    run.Run(0.2);
    // All three are in the same zone, yet ann sees only bob, because player 9 stands in the hall
    // of the other guild.
    EXPECT_TRUE(Ann().sight.Knows(Bob().place.zId));
    EXPECT_FALSE(Ann().sight.Knows(PlayerOf(9).place.zId));
    // Whoever is inside already cannot ask to enter again.
    ExpectRefusal<SC_GuildPlaceEnterZone>(Result::InvalidActorStateForTeleport, CS_GuildPlaceEnterZone());
}

TEST_F(GuildHallsTest, TheStewardOffersTheWay) {
    constexpr CS_GuildPlaceTeleportInfo AskSteward{3};
    ExpectRefusal<SC_GuildPlaceTeleportInfo>(Result::Place_NotRent, AskSteward);
    RentHall(Ann());
    ExpectRefusal<SC_GuildPlaceTeleportInfo>(Result::Place_NotFoundInfo, CS_GuildPlaceTeleportInfo{1});
    int32_t linkId = ann.Ask<SC_GuildPlaceTeleportInfo>(AskSteward).teleportLinkId;
    EXPECT_EQ(linkId, ToHall);
    int64_t gold = GoldOf(Ann());
    // The link leads to the same hall at the same price. Here the client leaves and arrives by
    // itself instead of following an order.
    EXPECT_EQ(ann.Ask<SC_TeleportFollow>(CS_Teleport{eTeleportType::Guild, linkId}).result, Result::Success);
    ann.Leave(eZoneChangeType::ZoneMove);
    ann.Arrive();
    EXPECT_EQ(ann.zone.zoneId, Hall);
    // The instance of a hall is the id of its guild.
    EXPECT_EQ(Ann().place.instance, Us);
    EXPECT_EQ(GoldOf(Ann()), gold - EntryGold);
}

TEST_F(GuildHallsTest, OnlyMembersGetIn) {
    // Both ways in, the direct request and the teleport link, must give the same reason.
    auto refuse = [&](Result result) {
        ExpectRefusal<SC_GuildPlaceEnterZone>(result, CS_GuildPlaceEnterZone());
        ExpectRefusal<SC_Teleport>(result, CS_Teleport{eTeleportType::Guild, ToHall});
    };
    refuse(Result::Place_NotRent);
    RentHall(Ann());
    // The type and the link have to fit together: the hall's link does not work as a fixed
    // teleport, nor another link as a guild's.
    ExpectRefusal<SC_Teleport>(Result::InvalidTeleportLinkId, CS_Teleport{eTeleportType::Fixed, ToHall});
    ExpectRefusal<SC_Teleport>(Result::InvalidTeleportLinkId, CS_Teleport{eTeleportType::Guild, 1});
    GoldOf(Ann()) = EntryGold - 1;
    ExpectRefusal<SC_GuildPlaceEnterZone>(Result::Place_NotEnoughCost, CS_GuildPlaceEnterZone());
    Hero().guild = {};
    refuse(Result::NotGuildJoined);
}

TEST_F(GuildHallsTest, WhoeverIsInsideWhenTheRentEndsIsSentOut) {
    RentHall(Ann(), TimeSpan::FromSeconds(30));
    EnterHall(ann);
    EnterHall(bob);
    // He comes back too late.
    bob.Leave(eZoneChangeType::GotoLobby);
    // After 25 of the 30 seconds nobody is sent out yet. Ten more take it past the end, and bob,
    // who was in the lobby meanwhile, arrives in the village instead of the hall.
    run.Run(25);
    EXPECT_FALSE(ann.Take<SC_ZoneForceChange>());
    run.Run(10);
    EXPECT_EQ(ann.FollowOrder().zoneForceChangeType, eZoneForceChangeType::GuildPlace_TimeOut);
    bob.Arrive();
    EXPECT_EQ(ann.zone.zoneId, Village);
    EXPECT_EQ(bob.zone.zoneId, Village);
}

TEST_F(GuildHallsTest, WhoeverLosesItsGuildInsideIsSentOut) {
    RentHall(Ann());
    EnterHall(ann);
    // Three ways to lose the guild. Each round puts bob back into it and into its hall first.
    const std::pair<const char*, std::function<void()>> partings[] = {
        {"leaves", [&] { server->world.guilds.Leave(Bob()); }},
        {"is banished", [&] { server->world.guilds.Banish(Ann(), Bob().place.charId); }},
        {"joins another", [&] { Join(Bob(), Others, Grade::Master); }},
    };
    for (const auto& [name, part] : partings) {
        Join(Bob(), Us, Grade::Member);
        EnterHall(bob);
        part();
        run.Run(0.1);
        // The guild still has its hall.
        EXPECT_EQ(bob.FollowOrder().zoneForceChangeType, eZoneForceChangeType::None) << name;
        EXPECT_EQ(bob.zone.zoneId, Village) << name;
    }
    // Ann is still a member and has been left alone through all of this. Removing the guild itself
    // sends her out too, with a reason of its own.
    EXPECT_FALSE(ann.Take<SC_ZoneForceChange>());
    server->world.realm.guilds.Remove(Us);
    run.Run(0.1);
    EXPECT_EQ(ann.FollowOrder().zoneForceChangeType, eZoneForceChangeType::GuildPlace_RemoveGuild);
}

}
