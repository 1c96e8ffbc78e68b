// Players in the zones: whom they see, how they walk and travel, and where they come back.

#include <algorithm>
#include <map>
#include <optional>
#include <tuple>

#include <gmock/gmock.h>

#include "client/data/loaders/zone/LoaderSpawnData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/navigation/GroundPlane.h"
#include "client/protocol/Morph.h"
#include "client/protocol/Movement.h"
#include "client/protocol/Pet.h"
#include "client/protocol/Sync.h"
#include "client/protocol/Teleport.h"
#include "client/protocol/Warehouse.h"
#include "client/protocol/ZoneEntry.h"
#include "client/protocol/ZoneNotice.h"
#include "demo/server/Goods.h"
#include "demo/server/Spawning.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Traveller.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

constexpr int32_t Village = 1;
constexpr int32_t Cave = 3;
// Rows of TeleportLinkData.
constexpr int64_t ToSquare = 1;
constexpr int64_t ToCave = 4;
constexpr int64_t ToRuin = 5;

// What a veteran has before a test spends anything; the prices of teleports are subtracted from
// it.
constexpr int64_t VeteransGold = 1'000'100;

// Positions are sent and kept in thousandths.
auto IsNear(Vector2 place, float distance = 0.01f) {
    // Matches by the length of the way between both points, which must be less than the distance,
    // not equal to it.
    return testing::ResultOf([place](Vector2 other) { return (other - place).Length(); }, testing::Lt(distance));
}

// Two clients in one world, where one acts and the other's news shows what the server tells the
// neighbours. NewsOf gives what has come since it was last asked, so calling it with an empty text
// and dropping the result clears the way for the next check.
class ZonesTest : public ServerWorld {
protected:
    // Optional, so that a test can put a new connection in its place, and built in place.
    std::optional<Traveller> ann{std::in_place, run, server->Port()};
    std::optional<Traveller> bob{std::in_place, run, server->Port()};
};

}

TEST_F(ZonesTest, PlayersSeeEachOtherComeWalkAndGo) {
    ann->Enter(7);
    bob->Enter(8);
    run.Run(0.2);
    EXPECT_THAT(ann->NewsOf("Vet"), ElementsAre("Spawn Veteran2"));
    // Ann was there first, so Bob is told that she appears, while she is told that he spawns.
    EXPECT_THAT(bob->NewsOf("Vet"), ElementsAre("Appear Veteran1"));

    bob->Walk({1, 0});
    run.Run(0.2);
    EXPECT_THAT(ann->NewsOf("Vet"), ElementsAre("Move Veteran2", "Stop Veteran2"));
    // Done on the server without a request, so the news needs a run to go out.
    demo::Goods(PlayerOf(8)).Wear(111);
    run.Run(0.2);
    EXPECT_THAT(ann->NewsOf("Vet"), ElementsAre("ChangedEquipItem Veteran2"));

    EXPECT_EQ(bob->Leave(eZoneChangeType::GotoLobby), Result::Success);
    run.Run(0.2);
    EXPECT_THAT(ann->NewsOf("Vet"), ElementsAre("Disappear Veteran2"));
    // Bob is not told of his own walk, his sword or his leaving.
    EXPECT_THAT(bob->NewsOf("Vet"), ElementsAre());
}

TEST_F(ZonesTest, MonstersAppearWhereOneCanGo) {
    for (int32_t zoneId : {Village, Cave}) {
        demo::Zone& zone = server->world.zones.At(zoneId, 0);
        const ZoneSettingData& row = zone.data;
        // The place where people arrive in this zone; each monster must be reachable from it.
        Vector2 arrival = demo::FollowLink(server->world, row.TeleportLinkId).place;
        for (const SpawnData& spawner : demo::Tables::Get<LoaderSpawnData>().GetSpawnData(zoneId)) {
            // The place of a spawn can differ each time, so every spawner is tried many times.
            for (int i = 0; i < 40; ++i) {
                demo::Actor* actor = demo::Spawn(zone, spawner, spawner.GetTargetInfo(0)->targetId);
                // Fatal, because the actor is used on the next line.
                ASSERT_TRUE(actor);
                EXPECT_TRUE(zone.HasWay(arrival, actor->position)) << zoneId << ": " << actor->position.x;
            }
        }
    }
}

TEST_F(ZonesTest, WhoeverComesToFightHasSomebodyNear) {
    constexpr int32_t Trial = 5;
    constexpr int32_t EmberSiege = 52;
    // That of automatic play.
    constexpr float SearchDistance = 20;
    for (int32_t zoneId : {Trial, EmberSiege}) {
        // A visit of its own, with the monsters as they are before anyone comes.
        demo::Zone& zone = server->world.zones.At(zoneId, server->world.zones.NewVisit());
        Vector2 arrival = demo::FollowLink(server->world, zone.data.TeleportLinkId).place;
        EXPECT_TRUE(std::ranges::any_of(zone.actors, [&](const auto& entry) {
            return entry.second.IsMonster() && (entry.second.position - arrival).Length() < SearchDistance;
        })) << zoneId;
    }
}

TEST_F(ZonesTest, AStepThatNobodyCanTakeIsRefused) {
    ann->Enter(7);
    bob->Enter(8);
    run.Run(2);
    ann->NewsOf("");
    Vector2 before = bob->Position();
    // Far more than one step can cover. The refusal names the place to go back to, and the server
    // must not have moved the character either.
    bob->Walk({0, 150});
    std::optional<SC_UserMove> refusal = bob->Take<SC_UserMove>();
    ASSERT_TRUE(refusal);
    EXPECT_EQ(refusal->result, Result::FailedMove);
    EXPECT_THAT(refusal->currentPos.GetPosition2D(), IsNear(before));
    EXPECT_THAT(PlayerOf(8).Body().position, IsNear(before));
}

TEST_F(ZonesTest, TeleportsCostMoneyAndLeadWithinAZoneAndIntoOthers) {
    ann->Enter(7);
    bob->Enter(8);
    run.Run(0.2);
    ann->NewsOf("");
    // The ruin is in the same zone, so the reply itself holds the new position, and the character
    // keeps its zId.
    SC_Teleport toRuin = bob->Ask<SC_Teleport>(CS_Teleport{eTeleportType::Fixed, ToRuin});
    EXPECT_EQ(toRuin.result, Result::Success);
    EXPECT_EQ(toRuin.character.zId, bob->info.myActorZid);
    // The wide distance allows for arrivals that are spread around the spot.
    EXPECT_THAT(toRuin.character.position.GetPosition2D(), IsNear(Vector2{98, 109}, 3));
    run.Run(0.2);
    EXPECT_THAT(ann->NewsOf("Vet"), ElementsAre("Disappear Veteran2"));
    // At once, and not on foot.
    bob->Ask<SC_Teleport>(CS_Teleport{eTeleportType::Fixed, ToSquare});
    run.Run(0.2);
    bob->Ask<SC_Teleport>(CS_Teleport{eTeleportType::Fixed, ToSquare});
    run.Run(0.2);
    // The second teleport began and ended at the square, in Ann's sight. She is told of another
    // appearance and not of a walk.
    EXPECT_THAT(ann->NewsOf("Vet"), ElementsAre("Appear Veteran2", "Appear Veteran2"));

    // The cave is another zone, so the reply is an order to follow: the client has to leave and
    // arrive by itself.
    EXPECT_EQ(bob->Ask<SC_TeleportFollow>(CS_Teleport{eTeleportType::Fixed, ToCave}).result, Result::Success);
    EXPECT_EQ(bob->Leave(eZoneChangeType::ZoneMove), Result::Success);
    bob->Arrive();
    EXPECT_EQ(bob->zone.zoneId, Cave);
    EXPECT_THAT(bob->Position(), IsNear(Vector2{4, -59}, 3));
    // 20 for the ruin and 30 for the cave, which leaves 1,000,050. The ways to the square were
    // free.
    EXPECT_EQ(bob->info.gold, VeteransGold - 20 - 30);
    run.Run(0.2);
    EXPECT_THAT(ann->NewsOf("Vet"), ElementsAre("Disappear Veteran2"));
}

TEST_F(ZonesTest, ATeleportThatIsRefusedChangesNothing) {
    ann->Enter(7);
    // One less than the cheaper of the two journeys costs.
    PlayerOf(7).Household().purse.GetOrAdd(eItemType::Gold) = 19;
    // Adding 2^32 gives numbers that would become 1 if cut to 32 bits, a link and a quest that
    // exist. They must be refused as unknown instead.
    for (const auto& [type, target, result] : std::vector<std::tuple<eTeleportType, int64_t, Result>>{
             {eTeleportType::Fixed, ToRuin, Result::NotEnoughTeleportCost},
             {eTeleportType::Fixed, ToCave, Result::NotEnoughTeleportCost},
             {eTeleportType::Fixed, 999, Result::InvalidTeleportLinkId},
             {eTeleportType::Fixed, ToSquare + (int64_t{1} << 32), Result::InvalidTeleportLinkId},
             {eTeleportType::Custom, 999, Result::InvalidTeleportIdx},
             {eTeleportType::Quest, 1, Result::InvaildQuestAction},
             {eTeleportType::Quest, 1 + (int64_t{1} << 32), Result::InvalidQuestId}}) {
        EXPECT_EQ(ann->Ask<SC_Teleport>(CS_Teleport{type, target}).result, result);
    }
    EXPECT_THAT(PlayerOf(7).Body().position, IsNear(ann->Position()));
    EXPECT_EQ(PlayerOf(7).Household().purse.At(eItemType::Gold), 19);
}

TEST_F(ZonesTest, ThePositionLastsBetweenRuns) {
    ann->Enter(7);
    Vector2 arrival = ann->Position();
    run.Run(1);
    ann->Walk({3, -2});
    run.Run(0.2);
    StartServer();
    // The old connection went to the server before. It is destroyed here, and the new one takes
    // its place.
    ann.emplace(run, server->Port());
    ann->Enter(7);
    EXPECT_THAT(ann->Position(), IsNear(arrival + Vector2(3, -2)));
    // The cast drops the fraction toward zero, so 3.7 is told as 3 and -2.6 as -2.
    EXPECT_EQ(ann->zone.lastPosX, static_cast<int32_t>(ann->Position().x));

    // That zone is gone.
    ann->Leave(eZoneChangeType::GotoLobby);
    // Changed in the lobby, before the arrival reads it. A zone that doesn't exist leads to the
    // village.
    PlayerOf(7).Hero().info.lastZoneId = 99;
    ann->Arrive();
    EXPECT_EQ(ann->zone.zoneId, Village);
}

TEST_F(ZonesTest, WhoeverLosesTheConnectionStaysForAWhile) {
    ann->Enter(7);
    bob->Enter(8);
    run.Run(0.2);
    ann->NewsOf("");
    // A step without the stop that should follow, so the server has to stop the character itself
    // after the connection is lost.
    bob->Step({1.4f, 0}, eMoveType::Move);
    bob->Disconnect();
    run.Run(3);
    // After 3 seconds it still stands there: Ann sees it stop, but not disappear.
    EXPECT_THAT(ann->NewsOf("Vet"), ElementsAre("Move Veteran2", "Stop Veteran2"));

    Traveller back(run, server->Port());
    // A new connection takes over the character with what bob knew, and finds the same actor in
    // the zone.
    EXPECT_EQ(back.Resume(*bob), Result::Success);
    SC_ZonePlayReadyForFastLogin ready = back.Take<SC_ZonePlayReadyForFastLogin>().value();
    EXPECT_EQ(ready.myInfo.myActorZid, bob->info.myActorZid);
    EXPECT_TRUE(std::ranges::any_of(ready.actorSyncList, [&](const ActorSyncPacket& actor) {
        return actor.characterPacket.zId == ann->info.myActorZid;
    }));
    back.Disconnect();
    // Nobody comes back this time, and within six minutes the character is gone.
    run.Run(6 * 60);
    EXPECT_THAT(ann->NewsOf("Vet"), ElementsAre("Disappear Veteran2"));
}

TEST_F(ZonesTest, AConnectionThatIsLostBetweenZonesDoesNotKeepAnyoneFromArriving) {
    ann->Enter(7);
    // The journey is paid for and ordered, but the character still stands in the old zone.
    ann->Ask<SC_TeleportFollow>(CS_Teleport{eTeleportType::Fixed, ToCave});
    // Its client has not left yet, and may never have heard that it should.
    bob->Resume(*ann);
    EXPECT_TRUE(bob->Take<SC_ZonePlayReadyForFastLogin>());
    EXPECT_EQ(bob->Take<SC_TeleportFollow>().value().result, Result::Success);
    bob->Leave(eZoneChangeType::ZoneMove);
    // Bob has left one zone and not arrived in the next. There is no zone to resume in, so only
    // entering anew helps.
    ann.emplace(run, server->Port());
    EXPECT_EQ(ann->Resume(*bob), Result::FailedFastLogin);
    ann->Enter(7);
    EXPECT_EQ(ann->zone.zoneId, Cave);
    // Paid once, although the order was given twice.
    EXPECT_EQ(ann->info.gold, VeteransGold - 30);
}

TEST_F(ZonesTest, RequestsOutOfTurnLeaveThePlayerWhereItIs) {
    ann->Enter(7);
    Vector2 place = ann->Position();
    EXPECT_EQ(ann->Ask<SC_ZoneEnter>(CS_ZoneEnter{.charName = "Veteran1"}).result, Result::InvalidUserState);
    // A client that is ready and spawns a second time must not be moved, nor be shown everyone
    // again.
    ann->Ask<SC_ZonePlayReady>(CS_ZonePlayReady());
    ann->Spawn();
    EXPECT_THAT(ann->Position(), IsNear(place));
    run.Run(0.2);
    // Everyone appears once.
    EXPECT_THAT(ann->NewsOf("Npc_Elder"), ElementsAre("Appear Npc_Elder"));

    // From here until the arrival the character is in no zone, so leaving again and teleporting
    // are refused.
    EXPECT_EQ(ann->Leave(eZoneChangeType::ZoneMove), Result::Success);
    EXPECT_EQ(ann->Leave(eZoneChangeType::ZoneMove), Result::NotFoundAcotrInZone);
    // Without effect, as the position after the arrival shows.
    ann->Walk({1, 0});
    EXPECT_EQ(ann->Ask<SC_Teleport>(CS_Teleport{eTeleportType::Fixed, ToRuin}).result, Result::NotFoundAcotrInZone);
    ann->Arrive();
    EXPECT_EQ(ann->zone.zoneId, Village);
    EXPECT_THAT(ann->Position(), IsNear(place));
}

// Their replies cannot refuse, so the client would take an empty list for the truth.
TEST_F(ZonesTest, WhatThePlayerHasIsAlsoToldBetweenZones) {
    ann->Enter(7);
    // The sizes of the three lists, so that they can be compared at once before, between and
    // after.
    auto ask = [&] {
        return std::tuple(ann->Ask<SC_PetInfo>(CS_PetInfo()).petPacketList.size(),
                          ann->Ask<SC_MorphInfo>(CS_MorphInfo()).morphPacketList.size(),
                          ann->Ask<SC_WarehouseInfo>(CS_WarehouseInfo()).itemList.size());
    };
    auto held = ask();
    // Something must be in each list, or the comparison between the zones would hold for empty
    // ones too.
    EXPECT_GT(std::min({std::get<0>(held), std::get<1>(held), std::get<2>(held)}), 0u);
    ann->Ask<SC_TeleportFollow>(CS_Teleport{eTeleportType::Fixed, ToCave});
    ann->Leave(eZoneChangeType::ZoneMove);
    EXPECT_EQ(ask(), held);
    ann->Arrive();
    ann->Leave(eZoneChangeType::GotoLobby);
    EXPECT_EQ(ask(), std::tuple(0u, 0u, 0u)) << "nobody is played there";
}

TEST_F(ZonesTest, TheServerCanSendAPlayerElsewhere) {
    ann->Enter(7);
    demo::SendToZone(PlayerOf(7), demo::FollowLink(server->world, ToCave));
    // Ann has asked for nothing, so the order needs a run to reach her.
    run.Run(0.1);
    EXPECT_EQ(ann->FollowOrder().zoneId, Cave);
    EXPECT_EQ(ann->zone.zoneId, Cave);
}

TEST_F(ZonesTest, WhoeverIsAloneMeetsVillagersAndPlayersWhoWalkAbout) {
    ann->Enter(7);
    run.Run(0.2);
    auto isPlayer = [](const auto& entry) { return entry.second.IsPlayer(); };
    demo::Zone& village = server->world.zones.At(Village);
    // Ann is one of the seven. Bob has not entered, so the server itself provides the other six.
    EXPECT_EQ(std::ranges::count_if(village.actors, isPlayer), 7);
    std::vector<std::string> first = ann->NewsOf("");
    EXPECT_THAT(first, testing::Contains("Appear Npc_Elder"));
    EXPECT_THAT(first, testing::Contains(testing::HasSubstr("Brannon")));

    run.Run(30);
    EXPECT_THAT(ann->NewsOf("Brannon"),
                testing::AllOf(testing::Contains("Move Brannon"), testing::Contains("Stop Brannon")));
    // Their appearance was taken with the first news. In the 30 seconds since, the villagers have
    // not moved.
    EXPECT_THAT(ann->NewsOf("Npc"), ElementsAre());
}

TEST_F(ZonesTest, RainComesAndGoesForAllInAnAreaAndNeverInTheCave) {
    ann->Enter(1);
    bob->Enter(2);
    int minutesOfRain = 0;
    eWeatherType weather = eWeatherType::None;
    for (int minute = 0; minute < 120; ++minute) {
        // Twelve steps of 5 seconds make one minute.
        for (int i = 0; i < 12; ++i) run.Step(5);
        auto notice = ann->Take<SC_AreaWeatherNotify>();
        auto same = bob->Take<SC_AreaWeatherNotify>();
        EXPECT_EQ(notice.has_value(), same.has_value());
        // A minute without a notice keeps the weather of the last one.
        if (notice) weather = notice->weatherType;
        minutesOfRain += weather == eWeatherType::Rain;
    }
    // Of 120 minutes, 11 to 49 must be rainy.
    EXPECT_THAT(minutesOfRain, testing::AllOf(testing::Gt(10), testing::Lt(50)));

    // Fixes the weather, so that the checks below don't depend on when it would rain.
    server->world.conditions.weather = eWeatherType::Rain;
    run.Run(0.2);
    // Takes the notice of the fixed rain, so that it can't be mistaken for one sent in the cave.
    ann->Take<SC_AreaWeatherNotify>();
    EXPECT_EQ(ann->Ask<SC_ZonePlayReady>(CS_ZonePlayReady()).weatherType, eWeatherType::Rain);
    ann->Ask<SC_TeleportFollow>(CS_Teleport{eTeleportType::Fixed, ToCave});
    ann->Leave(eZoneChangeType::ZoneMove);
    ann->Arrive();
    // The rain is still fixed for the world, but the cave reports none, and no notice follows.
    EXPECT_EQ(ann->Ask<SC_ZonePlayReady>(CS_ZonePlayReady()).weatherType, eWeatherType::None);
    run.Run(1);
    EXPECT_FALSE(ann->Take<SC_AreaWeatherNotify>());
}

TEST_F(ZonesTest, TheHomewardStoneLeadsToTheVillageFromEveryZone) {
    // Made without a client, since the search for the way home needs just the zone where the
    // player is.
    demo::Player player(server->world, 7);
    for (int32_t zoneId : demo::Tables::Get<LoaderZoneSettingData>().GetZoneList()) {
        // Set directly, without a journey, so that zones with conditions for entering are covered
        // as well.
        player.place.zoneId = zoneId;
        demo::Destination home = demo::FindReturn(player, eTeleportAreaType::Village);
        EXPECT_EQ(home.zoneId, Village) << zoneId;
        EXPECT_THAT(home.place, IsNear({-1, -8}, 3)) << zoneId;
    }
}
