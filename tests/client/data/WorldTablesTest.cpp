/*
 * Checks the loaders of zones, spawns, waves, dungeons and the arena, both their answers and the
 * lines they log about rows that do not fit together. Besides tables, some of them read files of
 * their own for each zone, which LoadZoneFile supplies as text or bytes. Since the log is mostly
 * compared as a whole, a test must also set the tables that its rows refer to, or further lines
 * appear. Most bad rows are reported and kept; a repeated key in some tables and a damaged lattice
 * file make the load fail.
 */
#include <cmath>

#include "client/data/loaders/dungeon/LoaderArenaWaitRoom.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"
#include "client/data/loaders/dungeon/LoaderHiddenBossData.h"
#include "client/data/loaders/zone/LoaderAreaLatticeData.h"
#include "client/data/loaders/zone/LoaderMonsterSpawnData.h"
#include "client/data/loaders/zone/LoaderNpcNaviData.h"
#include "client/data/loaders/zone/LoaderSpawnData.h"
#include "client/data/loaders/zone/LoaderSpawnNPCData.h"
#include "client/data/loaders/zone/LoaderSpawnerGroupData.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/data/loaders/zone/LoaderWaveMonster.h"
#include "client/data/loaders/zone/LoaderZoneDropEvent.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/data/records/Character.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

// Offers zones whose links fit, so that they cause no lines of their own in the log.
class WorldTablesTest : public TableTest {
protected:
    // Zones 1 and 2, of which the second has empty files only.
    void LoadZoneFile(const std::string& suffix, const std::string& bytes) {
        // Link 1 leads into zone 1 and link 2 into zone 2, the links that Zone gives them.
        tables.Set<TeleportLinkData>({{1, 0, 1}, {2, 0, 2}});
        tables.Set<ZoneSettingData>({Zone(1, "Town"), Zone(2, "Void")});
        for (std::string name : {"_teleport.csv", "_npc.csv", "_spawn.csv", "_areaLattice.bytes"}) {
            // The one file asked for gets the bytes, the other files of the zone are present but
            // empty.
            tables.SetFile("Town" + name, name == suffix ? bytes : "");
            tables.SetFile("Void" + name, "");
        }
        // SetFile switches on the loaders without a table file all at once, not just the one under
        // test, so the lists of words are supplied too.
        for (const char* list : {"BannedWordForChat.csv", "BannedWordForName.csv", "WhiteWordForChat.csv"}) {
            tables.SetFile(list, "word");
        }
        tables.Load();
    }

    static ZoneSettingData Zone(int id, const char* name = "") {
        // The zone takes the link with its own number; a test that checks the whole log needs that
        // link to lead back into the zone.
        return {.Id = id, .SpawnerName = name, .ServerType = eServerType::Game, .TeleportLinkId = id};
    }
};

}

TEST_F(WorldTablesTest, AZoneHasAreasAndALinkThatLeadsIntoIt) {
    tables.Set<TeleportLinkData>({{1, 0, 1, eMovePointUiType::Camp}, {2, 0, 1}, {3, 0, 1, eMovePointUiType::Field}});
    // Index, zone and area. Zone 7 does not exist, so its area is not found below.
    tables.Set<AreaSettingData>({{1, 1, 9}, {2, 7, 1}, {3, 1, 4}});
    // Zone 2 has a link that leads into zone 1, zone 4 one that does not exist, and zone 5 a
    // server type that is not accepted. All three are reported but still appear in the lists
    // below.
    tables.Load<ZoneSettingData>({Zone(1),
                                  Zone(2),
                                  {.Id = 4,
                                   .ZoneType = eZoneType::GuildPlace,
                                   .ServerType = eServerType::Inter,
                                   .ServerGroup = 3,
                                   .TeleportLinkId = 8},
                                  {.Id = 5, .ServerType = eServerType::Orrin}});
    EXPECT_THAT(
        tables.Lines(),
        ElementsAre(
            "LoaderZoneSettingData() Different ZoneId - ZoneId(2), TeleportLinkId(2), ZondIdByTeleportLinkId(1)",
            "LoaderZoneSettingData() Wrong TeleportLinkId - ZoneId(4), TeleportLinkId(8)",
            "LoaderZoneSettingData() Wrong ServerType - ZoneId(5), ServerType(Orrin)"));
    const auto& zones = Get<LoaderZoneSettingData>();
    // The areas keep the order of the table, 9 before 4.
    EXPECT_THAT(Each(zones.GetAreaSettingDataList(1), &AreaSettingData::AreaId), ElementsAre(9, 4));
    EXPECT_EQ(zones.GetZoneData(1)->AreaSettings[4]->index, 3);
    EXPECT_FALSE(zones.GetAreaSettingData(7, 1));
    EXPECT_THAT(zones.GetInterNode(), ElementsAre(4));
    EXPECT_THAT(Each(zones.GetZoneSettingDataList(eZoneType::GuildPlace), &ZoneSettingData::Id), ElementsAre(4));
    EXPECT_THAT(Each(zones.GetZoneSettingDataDicByGroup(0), &ZoneSettingData::Id), ElementsAre(1, 2, 5));
    // -1 stands for all groups, whereas 0 is a group like any other.
    EXPECT_EQ(zones.GetZoneSettingDataDicByGroup(-1).size(), 4);
    // Link 2 leads to the same zone but has no UI type and is left out.
    EXPECT_THAT(Each(Get<LoaderTeleportLinkData>().GetTeleportLinkDataByUI(1), &TeleportLinkData::Id),
                ElementsAre(1, 3));
    // An area may occur once in a zone; the second row with zone 1 and area 9 ends the load.
    EXPECT_THAT(FailureWith<AreaSettingData>({{1, 1, 9}, {2, 1, 9}}), HasSubstr("sheet AreaSettingData, row 2"));
}

TEST_F(WorldTablesTest, PointsOfArrivalAreFoundByKeyAndByWhatTheyServe) {
    using enum eTeleportAreaType;
    // The file gives a centre as z, x, y, so (1.5,2,3) becomes x 2, y 3, z 1.5, and the space in
    // Old Gate is dropped. The flags add up: 13 is 8, 4 and 1, and it shares the 8 with Well. Twin
    // repeats key 1.
    LoadZoneFile("_teleport.csv",
                 "name,\"center(z,x,y)\",monsterIds,teleportTypeFlag,teleportKey\r\n"
                 "Old Gate,\"(1.5,2,3)\",\"7,8\",13,1\r\n"
                 "Twin,\"(0,0,0)\",\"9\",2,1\r\n"
                 "Well,\"(0,0,0)\",\"9\",8,2\r\n");
    const auto& points = Get<LoaderTeleportData>();
    // The first point with a key is the one found by it; the repeated one still counts in the list
    // of the zone.
    EXPECT_EQ(points.GetTeleportData(1, 1)->center, (Vector3{2, 3, 1.5f}));
    EXPECT_THAT(points.GetTeleportData(1, 1)->monsterIds, ElementsAre(7, 8));
    EXPECT_EQ(points.GetTeleportDataList(1)->size(), 3);
    EXPECT_THAT(Each(*points.GetTeleportDataList(1, Map), &TeleportData::name), ElementsAre("OldGate", "Well"));
    EXPECT_EQ(points.GetTeleportDataList(1, Revival)->size(), 1);
    // Twin has the flag 2, but that is no type to ask for. A zone without points gives null and
    // not an empty list.
    EXPECT_FALSE(points.GetTeleportDataList(1, eTeleportAreaType{2}) || points.GetTeleportDataList(2) ||
                 points.GetTeleportDataList(2, Map));

    tables.Set<NpcNaviData>({{1, 1, 3, 20}, {2, 1, 4, 21}, {3, 2, 3, 22}});
    // The last line has no line break and must be read all the same.
    LoadZoneFile("_npc.csv", "area,npcId\r\n3,20\r\n0,21\r\n3,22");
    EXPECT_THAT(Each(Get<LoaderSpawnNPCData>().GetNPCDatas(1, 3), &SpawnNPCData::npcId), ElementsAre(20, 22));
    // Row 3 has the same area number but belongs to zone 2.
    EXPECT_THAT(Each(Get<LoaderNpcNaviData>().GetNpcDataList(1, 3), &NpcNaviData::Id), ElementsAre(1));
    EXPECT_EQ(tables.Said(), "");
}

TEST_F(WorldTablesTest, SpawnersCountTheirTargetsAndAreCompletedByTheTables) {
    using enum eDayNightType;
    tables.Set<CharacterBase>({{3001}});
    // Spawn group 70 ties the tables together: spawner 5 belongs to it by SpawnerGroupData, and
    // this row gives it the character 3001, the probability 40 and the three times.
    tables.Set<MonsterSpawnData>({{1, 3001, eConditionType::ProbSpawn, 40, 1, 70, 11, 12, 13}});
    tables.Set<SpawnerGroupData>({{1, 70, 5, 20}, {2, 71, 6, 100}, {3, 70, 5, 30}});
    // The first spawner has two day counts for one day target. The last one writes its type as 1,
    // which is Event too, and so repeats key 5.
    LoadZoneFile("_spawn.csv",
                 "spawnerType,spawnerKey,targetId,targetCount,dayTargetId,dayTargetCount\r\n"
                 "NPC,0,\"1,2\",\"2,3\",\"3\",\"1,1\"\r\n"
                 "Event,5,\"1,2\",\"1,1\",\"3\",\"1\"\r\n"
                 "1,6,\"1\",\"1\",\"0\",\"0\"\r\n"
                 "1,5,\"1\",\"1\",\"0\",\"0\"\r\n");
    EXPECT_THAT(tables.Lines(),
                testing::UnorderedElementsAre(
                    "SpawnerGroupData error - data.SpawnId is duplicate, Id(3),SpawnId(5)",
                    "LoaderSpawnData() eventSpawnKey duplicate!! zoneId : 1,spawnerKey : 5",
                    "SpawnGroupData error - not found SpawnGroupId in MonserSpawnData, Id(2),SpawnGroupId(71)",
                    "MonsterSpawnData is NULL - zoneId(1)SpawnGroupId(71)"));
    // The repeated row for spawner 5 is reported, yet its 30 is added to the 20.
    EXPECT_EQ(Get<LoaderSpawnerGroupData>().GetSpawnerGroup(70)->totalSpawnProbability, 50);

    const SpawnData& own = *Get<LoaderSpawnData>().GetNpcSpawnData(1).at(0);
    // 2 and 3 make 5 for None, 1 and 1 make 2 for Day, and a time without targets has 0.
    EXPECT_EQ(std::tuple(own.GetTargetCount(None), own.GetTargetCount(Day), own.GetTargetCount(Max),
                         own.GetTotalTargetCount()),
              std::tuple(5, 2, 0, 7));
    // Places count from 0 through all targets, those of None first: 0 and 1 are target 1, and 2 to
    // 4 are target 2. The second field is the place within that time of day.
    EXPECT_THAT(own.GetTargetInfo(2).value(), testing::FieldsAre(2, 2, None));
    EXPECT_THAT(own.GetTargetInfo(5).value(), testing::FieldsAre(3, 0, Day));
    // Place 6 is the second of the day; its count has no target beside it, so the target is 0.
    // Place 7 is past the total of 7.
    EXPECT_THAT(own.GetTargetInfo(6).value(), testing::FieldsAre(0, 1, Day));
    EXPECT_FALSE(own.GetTargetInfo(7));

    const SpawnData& completed = *Get<LoaderSpawnData>().GetEventSpawnData(1, 5);
    // Both ids from the file are replaced by the character of the group. There are still two, so
    // the first row with key 5 was kept, not the repeated one with a single target.
    EXPECT_THAT(completed.targetId, ElementsAre(3001, 3001));
    EXPECT_THAT(completed.dayTargetId, ElementsAre(3001));
    EXPECT_EQ(std::tuple(completed.spawnProbability, completed.despawnTime, completed.respawnTime, completed.spawnTime),
              std::tuple(40, 11, 12, 13));
}

TEST_F(WorldTablesTest, ALatticeKnowsAreaAndTriggerOfEachCell) {
    // Starts at x -10 and z 4 and has 20 cells along x and 30 along z, together 600.
    AreaLatticeData lattice{{-10, 4}, {20, 30}, std::vector<int32_t>(600)};
    // The low 14 bits hold the trigger and the bits above them the area, so this is area 22 with
    // trigger 7.
    lattice.areaBitData[0] = 22 * 16384 + 7;
    lattice.areaBitData[19] = 1 << 14;
    lattice.areaBitData[599] = -1;
    // Holds the lattice by reference, so each call writes its present state; the wrong sizes at
    // the end rely on that.
    auto bytesOf = [&] {
        ByteWriter writer;
        lattice.Write(writer);
        return writer.Take();
    };
    // \020 is octal for 16, the length of the heading with its space. Then come a 1 and the start,
    // -10, as four bytes each, lowest first. The length 25 is given because the text contains zero
    // bytes.
    EXPECT_EQ(bytesOf().substr(0, 25), std::string("\020AreaDataLattice \1\0\0\0\xF6\xFF\xFF\xFF", 25));
    LoadZoneFile("_areaLattice.bytes", bytesOf());
    const auto& lattices = Get<LoaderAreaLatticeData>();
    // Fractions are cut toward zero and the height is ignored. x 9.9 and z 33.5 give column 19 and
    // row 29, and 29 times 20 plus 19 is cell 599, whose bits are all set. x 10 would be column 20
    // and must not slip into the next row.
    const std::tuple<Vector3, int, int> cases[] = {
        {{-10.5f, 9, 4}, 22, 7}, {{9, 0, 4}, 1, 0},   {{9.9f, 0, 33.5f}, 511, 16383},
        {{10, 0, 5}, -1, -1},    {{0, 0, 3}, -1, -1}, {{NAN, 0, 1e30f}, -1, -1}};
    for (auto [position, area, trigger] : cases) {
        EXPECT_EQ(std::pair(lattices.GetAreaId(1, position), lattices.GetTriggerId(1, position)),
                  std::pair(area, trigger));
    }
    // An empty file gives area 0, unlike a place outside a lattice, which gives -1.
    EXPECT_EQ(lattices.GetAreaId(2, {}), 0);

    // A file with another heading is no failure, but the zone then has no areas.
    LoadZoneFile("_areaLattice.bytes", "\005Other");
    EXPECT_EQ(Get<LoaderAreaLatticeData>().GetAreaId(1, {}), -1);
    // The product must not be trusted alone: -20 times -30 is 600 as well. 601 is one cell too
    // many, and the last product does not fit into an int.
    for (AreaLatticeData::Pair size : {AreaLatticeData::Pair{-20, -30}, {601, 1}, {INT32_MAX, INT32_MAX}}) {
        lattice.size = size;
        EXPECT_THAT(FailureOf([&] { LoadZoneFile("_areaLattice.bytes", bytesOf()); }),
                    HasSubstr("Town_areaLattice.bytes: the file does not hold"));
    }
}

TEST_F(WorldTablesTest, SpawnsAndWavesTellWhatIsWrongWithThem) {
    using enum eConditionType;
    tables.Set<CharacterBase>({{1}});
    // Row 2 repeats group 70 and names a character that does not exist. OnTimeSpawn needs a
    // probability of 100, while NormalSpawn may have 0.
    tables.Set<MonsterSpawnData>(
        {{1, 1, NormalSpawn, 0, 5, 70}, {2, 9, ProbSpawn, 0, 5, 70}, {3, 1, OnTimeSpawn, 99, 5, 71}});
    // From the 501 on come pairs of monster and count. A pair without a monster is skipped
    // silently, while 502 with count 0 is reported.
    tables.Load<WaveMonster>({{1, 4, true, eNextWaveType::None, 10, 0, 501, 2, 0, 9, 502, 0, 503, 1, 501, 3},
                              {2, 4, true, eNextWaveType::Time},
                              {3, 5}});
    // The order matters here: the missing character of row 2 is reported after a line about
    // WaveMonster, apart from the repeated group of the same row.
    EXPECT_THAT(tables.Lines(),
                ElementsAre("MonsterSpawnData error - data.SpawnGroupId is duplicate, Id(2),SpawnGroupId(70)",
                            "MonsterSpawnData error - RespawnProbability is not 100, "
                            "Id(3),ConditionType(OnTimeSpawn),RespawnProbability(99)",
                            "WaveMonster 몬스터의 count가 잘못 되었습니다. WaveId:1, monsterId:502, monsterCount:0",
                            "MonsterSpawnData error - not found CharacterBaseId, Id(2),CharacterBaseId(9)",
                            HasSubstr("WaveId:1, NextWaveType:None, NextWaveTime:10"),
                            HasSubstr("중복된 wave start가 있습니다. WaveGroupId:4"),
                            HasSubstr("start wave가 없습니다. WaveGroupId:5")));
    // The monster that spawns on time is no default one. Row 2 is included in spite of its two
    // reports.
    EXPECT_THAT(Each(Get<LoaderMonsterSpawnData>().GetDefaultSpawnList(5), &MonsterSpawnData::Id), ElementsAre(1, 2));
    // 501 stands in two pairs, and its counts 2 and 3 are added to 5.
    EXPECT_THAT(Get<LoaderWaveMonster>().GetWaveData(1)->monsterList,
                ElementsAre(testing::FieldsAre(501, 5), testing::FieldsAre(503, 1)));
}

TEST_F(WorldTablesTest, ADropEventsTimesMustBeReadable) {
    // A date and a time are joined by a space before they are read; the seconds may be missing.
    ZoneDropEvent event{
        .Id = 1, .StartDate = "2024-05-01", .EndDate = "2024-05-02", .StartTime = "10:00", .EndTime = "22:30:15"};
    tables.Load<ZoneDropEvent>({event});
    EXPECT_EQ(Get<LoaderZoneDropEvent>().getStartTime(event), DateTime(2024, 5, 1, 10));
    EXPECT_EQ(Get<LoaderZoneDropEvent>().getEndTime(event), DateTime(2024, 5, 2, 22, 30, 15));
    event.EndTime = "late";
    // The times are read while loading, so a bad one fails there with its row and not when
    // somebody asks for it.
    EXPECT_THAT(FailureWith<ZoneDropEvent>({event}), HasSubstr("row 1: \"2024-05-02 late\" is no date and time"));
}

TEST_F(WorldTablesTest, AGroupOfDungeonsIsShownByItsLowestGrade) {
    auto dungeon = [](int id, eDungeonType type, int group, int kind) {
        return DungeonData{
            .Id = id, .DungeonType = type, .DungeonGroup = group, .DungeonKind = kind, .ZoneSettingDataId = id};
    };
    using enum eDungeonType;
    tables.Set<TeleportLinkData>({{1, 0, 1}, {2, 0, 2}, {3, 0, 3}, {4, 0, 4}});
    tables.Set<ZoneSettingData>({Zone(1), Zone(2), Zone(3), Zone(4)});
    tables.Set<DungeonStayTimeCharging>({{1, 10}, {2, 30}});
    tables.Set<PunitiveData>({{.Id = 1, .TargetId = 8, .PunitiveZone = 9}});
    // Type, group and kind. Dungeon 1 has the lowest kind of group 10 but another type, and 4 and
    // 5 share kind 1. Zone 5 does not exist.
    tables.Load<DungeonData>({dungeon(1, Myth, 10, 0), dungeon(2, Normal, 10, 2), dungeon(3, Normal, 20, 1),
                              dungeon(4, Normal, 10, 1), dungeon(5, Normal, 10, 1)});
    EXPECT_THAT(tables.Lines(),
                ElementsAre("dungeonData.zoneSettingData 가 존재하지 않음 dungeonDataId:5, zoneId:5",
                            "stayTimeChargingData.DungeonGroup이 존재하지 않음 Id:2, dungeonGroup:30",
                            HasSubstr("punitiveDataID:1, zoneID:9"), HasSubstr("punitiveDataID:1, targetId:8")));
    const auto& dungeons = Get<LoaderDungeonData>();
    // Within Normal, group 10 is shown by dungeon 4: kind 1 is below the 2 of dungeon 2, and 4
    // comes before 5. Group 20 has just dungeon 3.
    EXPECT_THAT(Each(dungeons.ToDungeonDataListByGroupFirst(Normal).Values(), &DungeonData::Id), ElementsAre(4, 3));
    EXPECT_THAT(Each(dungeons.GetDungeonDataList(Normal, 10), &DungeonData::Id), ElementsAre(2, 4, 5));
    // Without a type, the first dungeon of the group is taken, here the Myth one.
    EXPECT_EQ(dungeons.GetDungeonDataByGroupId(10)->Id, 1);
    // These rows differ in Id alone, and that is not enough to tell them apart.
    EXPECT_THAT(FailureWith<DailyDungeon>({{1}, {2}}), HasSubstr("sheet DailyDungeon, row 2"));
}

TEST_F(WorldTablesTest, AHiddenBossAppearsOnceInAZoneOfItsOwn) {
    auto boss = [](int id, int targetZone) {
        return HiddenBossData{.Id = id, .MonsterSpawnDataId = id, .SpawnTargetZoneId = targetZone};
    };
    auto spawn = [](int id, int body, int zone) {
        // The group takes the number of the row, so no two rows share one.
        return MonsterSpawnData{.Id = id, .CharacterBaseId = body, .ZoneId = zone, .SpawnGroupId = id};
    };
    tables.Set<CharacterBase>({{1}, {.Id = 2, .UseRespawn = true}});
    tables.Set<ZoneSettingData>({{.Id = 7, .ZoneDisposeType = eZoneDisposeType::UserCount}, {8}});
    // Spawns 1 to 5 each show one case: fine, a character that respawns, an unknown character, a
    // zone that is no instance, and an unknown zone. Boss 6 has no spawn row at all and is
    // reported twice.
    tables.Set<MonsterSpawnData>({spawn(1, 1, 7), spawn(2, 2, 7), spawn(3, 3, 7), spawn(4, 1, 8), spawn(5, 1, 9)});
    tables.Load<HiddenBossData>({boss(1, 7), boss(2, 7), boss(3, 3), boss(4, 4), boss(5, 5), boss(6, 6)});
    // Other loaders complain about these rows as well, so the lines are narrowed to this one and
    // freed of their common start.
    std::string said = ReplaceAll(Join(tables.Lines("LoaderHiddenBoss"), "\n"), "LoaderHiddenBossData() ", "");
    EXPECT_EQ(said,
              "ZoneId is duplicate - ZoneId(7)\n"
              "MonsterSpawnData is NULL - MonsterSpawnDataId(6)\n"
              "UseRespawn is TRUE - HiddenBossId(2), CharacterBaseId(2)\n"
              "not found character - HiddenBossId(3), CharacterBaseId(3)\n"
              "not instance zone - ZoneId(8), ZoneDisposeType(NotDispose)\n"
              "not found zone - ZoneId(9), HiddenBossId(5)\n"
              "data connect failed - HiddenBossId(6)");
    const auto& bosses = Get<LoaderHiddenBossData>();
    // Bosses 1 and 2 both want zone 7; the first one keeps it.
    EXPECT_EQ(bosses.GetHiddenBossDataByZoneId(7)->Id, 1);
    // Boss 2 is connected to its zone in spite of the reports about it.
    EXPECT_THAT(*bosses.GetHiddenBossConnectData(2), testing::FieldsAre(7, 2));
}

TEST_F(WorldTablesTest, EachRoundOfTheArenaNeedsItsLists) {
    tables.Set<ArenaWaitRoom>({{4}, {5}});
    // Round 3 passes with a single link, while round 1 has none. Round 2 has one target against
    // none, so the teams differ. Round 5 is no valid round and is reported for that alone, though
    // it has no links either.
    tables.Load<ArenaRoundRule>({{.Round = 1},
                                 {.Round = 2, .ATeamTargetID = {1}, .SpawnTeleportLinkId = {1, 2}},
                                 {.Round = 3, .SpawnTeleportLinkId = {1}},
                                 {.Round = 5}});
    EXPECT_THAT(tables.Lines(),
                ElementsAre("LoaderArenaRoundRule :: SpawnTeleportLinkId의 갯수가 맞지 않음 round:1",
                            "LoaderArenaRoundRule :: ATeamTargetID, BTeamTargetID 의 갯수가 다름. round:2",
                            "LoaderArenaRoundRule :: GetPointTypeValue의 갯수가 맞지 않음 round:2",
                            "LoaderArenaRoundRule :: 유효하지 않은 라운드 round:5"));
    // Of several waiting rooms the first row is used.
    EXPECT_EQ(Get<LoaderArenaWaitRoom>().GetArenaWaitRoomData()->Id, 4);
}

}
