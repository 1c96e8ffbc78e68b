/*
 * Bakes a small made-up zone and examines what comes out: the navigation mesh, the streaming data,
 * the area files, the light maps and the warnings. The fixture writes a scene, prefabs and tables
 * into a test folder; Bake stores a layout there, reads it back and returns the baked files in
 * memory, so a test that needs them on disk writes them itself. The last test is apart from the
 * fixture: it takes the real zones of the demo, demands that their baked files are current, and
 * then checks that spawns and teleports lie on the mesh.
 */
#include <algorithm>

#include <gmock/gmock.h>

#include "client/data/ClassToCSV.h"
#include "client/data/SpawnData.h"
#include "client/data/records/Placement.h"
#include "client/navigation/AreaFile.h"
#include "client/navigation/Pathfinder.h"
#include "client/zone/streaming/StreamingData.h"
#include "demo/tools/bake/ZoneBaking.h"
#include "demo/tools/bake/ZoneLayout.h"
#include "demo/tools/bake/ZoneSources.h"
#include "engine/base/BinaryForm.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/graphics/Picture.h"
#include "engine/object/ObjectRun.h"
#include "engine/physics/Physics.h"
#include "tests/TestFolder.h"
#include "tests/Warnings.h"

namespace vanta {
namespace {

using testing::HasSubstr;

// The tests depend on these numbers. The house stands inside the Village and in the middle of the
// Grove, the Road crosses the stream at z = 0 where the bridge is, and the Yard surrounds 20,10
// behind gate 3. Warnings name lines of this text, so adding or removing one shifts the numbers
// they are compared with.
const std::string Trial = R"(zone scene=Zone/Trial.scene
objects
  House position=-15,0,0 rotation=0,30,0
  Bridge position=0,0,0
woods
  Grove props=Bush spacing=3 shape=Circle position=-15,0 size=30,30
areas
  Village area=1 shape=Rectangle position=-15,0 size=20,40
  Fields area=2 shape=Rectangle position=0,0 size=100,100
regions
  Yard region=7 gate=3 shape=Circle position=20,10 size=12,12
levels
  Stream topography=29 below=-0.5
rails
  Road points="8,0;-8,0;-8,-10;-24,-12"
)";

// Two meadows with a stream between them, on which a layout puts a house and a bridge.
class BakeTest : public testing::Test {
protected:
    BakeTest() {
        // The meadows have their tops at 0 (centre -2, height 4) and meet the bed at x = -4 and x
        // = 4. The bed's top is at -1, which is under the -0.5 that the layout sets for the
        // Stream.
        Write("Zone/Trial.scene", R"(
West BoxCollider layer=map_MovableGround center=-17,-2,0 size=26,4,40
East BoxCollider layer=map_MovableGround center=17,-2,0 size=26,4,40
Bed BoxCollider layer=map_MovableGround center=0,-3,0 size=8,4,40
Zone ZoneStreaming streamDataAssetPath=Zone/Trial_streaming.bytes
)");
        Write("Zone/Prop/House.prefab", "House BoxCollider layer=map_CameraInteractor center=0,2,0 size=8,4,6");
        // Ten units long over a stream of eight, so it rests one unit on either bank. It shares
        // the layer of the ground, while the house is on another.
        Write("Zone/Prop/Bridge.prefab", "Bridge BoxCollider layer=map_MovableGround center=0,1,0 size=10,0.4,4");
        Write("Zone/Prop/Bush.prefab", "Bush");
        // Two zones share one scene and one mesh but differ in spawner and in areas: the second
        // lists area 2 alone.
        Write("Assets/ResourceBundles/Data/GameData/ZoneSettingData.json", R"({
            "ZoneSettingData": [
                {"Id": 1, "SpawnerName": "Trial", "NavMeshName": "Trial", "SceneName": "Zone/Trial.scene"},
                {"Id": 2, "SpawnerName": "Other", "NavMeshName": "Trial", "SceneName": "Zone/Trial.scene"}],
            "AreaSettingData": [{"ZoneId": 1, "AreaId": 1}, {"ZoneId": 1, "AreaId": 2}, {"ZoneId": 2, "AreaId": 2}]})");
    }

    void Write(const std::string& address, std::string_view text) const { folder.Write(address, text); }

    BakedZone Bake(const std::string& text) {
        Write("Trial.txt", text);
        ZoneLayout layout = Layout();
        return BakeZone(layout, ZoneSources(folder.path, layout));
    }
    ZoneLayout Layout() const {
        std::string file = folder.path + "/Trial.txt";
        return ZoneLayout::Read(Files::ReadText(file).value(), file);
    }

    TestFolder folder;
    // Has to be declared after the folder, whose path it takes when it is constructed.
    Content content{folder.path, "client/resources"};
    Physics physics;
    SteppedRun run;
    Warnings warnings;
};

// An address that was not baked makes at() throw, which fails the test at once instead of
// comparing an empty file.
template <class File>
File FileIn(const BakedZone& zone, const std::string& address) {
    ByteReader reader(zone.files.at(address));
    File file;
    ReadBinary(reader, file);
    return file;
}

NNInfo PointOn(const MarloNavMesh& mesh, float x, float z) {
    return mesh.GetNearest({x, 0, z}, AllPermitted, 0);
}

// Both ends are first moved to the nearest point of the mesh, with nothing forbidden; the
// permissions apply to the way between them. The path itself is dropped.
ePathfindResult Walk(const MarloNavMesh& mesh, Vector2 from, Vector2 to, uint64_t permissions) {
    std::vector<NNInfo> path;
    return Pathfinder(mesh).CalculatePath(PointOn(mesh, from.x, from.y), PointOn(mesh, to.x, to.y), permissions, path);
}

// Neighbours share whole sides: no corner lies within the border of the mesh.
void ExpectWholeSides(const NavMeshFile& mesh) {
    for (const NavMeshFile::Node& node : mesh.nodes) {
        const std::pair<int32_t, int32_t> sides[] = {{node.v0, node.v1}, {node.v0, node.v2}, {node.v1, node.v2}};
        // Sides are numbered from 1 in the order of the array above, as the connected pairs number
        // them. A side that no pair mentions is on the border and is skipped, because corners may
        // touch it there.
        for (int number = 1; number <= 3; ++number) {
            auto isShared = [&](uint8_t pair) { return EdgePair::From(pair).own == number; };
            if (std::ranges::any_of(node.connectedEdgePair, isShared)) continue;
            Int3 a = mesh.intVertices[sides[number - 1].first], b = mesh.intVertices[sides[number - 1].second];
            // Held in 64 bits, as the products of these differences can outgrow 32.
            int64_t x = b.x - a.x, z = b.z - a.z;
            auto isWithin = [&](const Int3& point) {
                // The cross product tells whether the point is on the line, the dot product where
                // on it. From a = 0,0 to b = 4,0 the point 2,0 gives 8, which is between 0 and 16
                // and so within; the ends give exactly 0 and 16 and are left out. Height plays no
                // part.
                int64_t along = x * (point.x - a.x) + z * (point.z - a.z);
                return x * (point.z - a.z) == z * (point.x - a.x) && along > 0 && along < x * x + z * z;
            };
            ASSERT_TRUE(std::ranges::none_of(mesh.intVertices, isWithin)) << "triangle " << node.nodeIndex;
        }
    }
}

TEST_F(BakeTest, OneWalksRoundHousesAndOverBridges) {
    BakedZone zone = Bake(Trial);
    EXPECT_EQ(warnings.Take(), "");
    ExpectWholeSides(zone.mesh);
    MarloNavMesh mesh(zone.mesh);
    EXPECT_FALSE(mesh.HasNode(PointOn(mesh, -15, 0).node)) << "in the house";
    // Turned by 30 degrees, the house has its wall 3 units from its centre. This point is 3.6 *
    // cos 30 = 3.12 away in that direction, so it is outside the wall by 0.12, too close for a
    // body to stand.
    EXPECT_FALSE(mesh.HasNode(PointOn(mesh, -15, 3.6f).node)) << "with a shoulder in the house";
    EXPECT_TRUE(mesh.HasNode(PointOn(mesh, -15, 6).node));

    constexpr uint64_t all = AllPermitted;
    EXPECT_EQ(Walk(mesh, {-22, 0}, {22, -10}, all), ePathfindResult::Success);
    // The bridge covers z from -2 to 2, so 0,10 is open water.
    EXPECT_EQ(Walk(mesh, {-22, 0}, {0, 10}, all), ePathfindResult::Fail) << "into the water";
    EXPECT_EQ(Walk(mesh, {-22, 0}, {20, 10}, all), ePathfindResult::Success);
    // Takes away the permission for gate 3, which closes the Yard. The complement of the int 8 is
    // -9 and widens with its sign, so all the other 64 bits stay as they were.
    EXPECT_EQ(Walk(mesh, {-22, 0}, {20, 10}, all & ~(1 << 3)), ePathfindResult::BlockedArea);

    // Both meadows measure 26 by 40, but the house takes ground from the western one. Once the
    // bridge no longer joins them, that one is expected to be left out of the mesh.
    MarloNavMesh parted(Bake(ReplaceAll(Trial, "  Bridge position=0,0,0\n", "")).mesh);
    EXPECT_FALSE(parted.HasNode(PointOn(parted, -22, 0).node)) << "the smaller meadow";
    EXPECT_TRUE(parted.HasNode(PointOn(parted, 22, 0).node));
    EXPECT_TRUE(parted.HasNode(PointOn(parted, 0, 0).node)) << "the water beside it";
    EXPECT_THAT(warnings.Take(), HasSubstr("Trial.txt:14: Road: one cannot walk on from 4.0,0.0"));
}

TEST_F(BakeTest, PropsAndAreasGetTheirFiles) {
    BakedZone zone = Bake(Trial);
    // Baking the same sources twice must give identical bytes; otherwise a fresh bake would change
    // files for no reason.
    EXPECT_EQ(Bake(Trial).files, zone.files);

    auto streaming = FileIn<StreamingData>(zone, "Zone/Trial_streaming.bytes");
    EXPECT_THAT(streaming.templates,
                testing::ElementsAre("Zone/Prop/House.prefab", "Zone/Prop/Bridge.prefab", "Zone/Prop/Bush.prefab"));
    const std::vector<TemplateTransform>& bushes = streaming.objects.at(3);
    EXPECT_GT(bushes.size(), 30);
    for (const TemplateTransform& bush : bushes) {
        EXPECT_GT((bush.loadPoints.at(0) - Vector2{-15, 0}).Length(), 2) << "in the house";
        // The circle of the Grove reaches from x = -30 to 0, so its last four units lie over the
        // stream and must stay bare.
        EXPECT_LT(bush.position.x, -4) << "in the stream";
        EXPECT_FLOAT_EQ(bush.position.y, 0);
    }

    auto areasAt = [&](const std::string& spawner, float x) {
        std::vector<int> found;
        for (const AreaData& area :
             FileIn<AreaFile>(zone, "Data/Table/PathNodeData/" + spawner + "_area.bytes").areas) {
            if (area.IsInFigure({x, 0})) found.push_back(area.Area());
        }
        return found;
    };
    // The Village spans x from -25 to -5 and the Fields from -50 to 50, so -10 is in both and 10
    // in the Fields alone. The other spawner has no Village in its table and must not get it,
    // although the layout is the same.
    EXPECT_THAT(areasAt("Trial", -10), testing::ElementsAre(1, 2));
    EXPECT_THAT(areasAt("Trial", 10), testing::ElementsAre(2));
    EXPECT_THAT(areasAt("Other", -10), testing::ElementsAre(2));
}

TEST_F(BakeTest, FilesAreOutOfDateOnceASourceHasChanged) {
    Write("Trial.txt", Trial);
    std::string record;
    // Reads the layout and the sources anew at each call and sees the current record through the
    // reference, so the steps below can change either in between.
    auto findStale = [&] { return ZoneSources(folder.path, Layout()).FindStale(record); };
    // With an empty record and nothing baked, the mesh is the file that is named.
    EXPECT_EQ(findStale(), "Data/Table/PathNodeData/Trial.bytes");
    auto files = Bake(Trial).files;
    for (const auto& [address, bytes] : files) Write(address, bytes);
    // The record covers the sources as they are now together with the baked files, so it has to be
    // taken before either is altered.
    record = ZoneSources(folder.path, Layout()).RecordOf(files);
    EXPECT_EQ(findStale(), "");
    Write("Data/Table/PathNodeData/Trial_linePath.bytes", "of another branch");
    EXPECT_EQ(findStale(), "Data/Table/PathNodeData/Trial_linePath.bytes");
    // The altered line path is still there, yet the answer goes back to the mesh: a changed source
    // is reported ahead of a changed result.
    Write("Zone/Prop/House.prefab", "House use=Zone/Prop/Bush.prefab BoxCollider");
    EXPECT_EQ(findStale(), "Data/Table/PathNodeData/Trial.bytes");
}

TEST_F(BakeTest, FaultsOfTheLayoutAreNamedWithTheirLine) {
    Bake(R"(zone scene=Zone/Trial.scene
objects
  Castle position=-15,0,0
  House position=-15,0
  House position=500,0,0
woods
  Grove shape=Circle position=-15,0 size=9,9
areas
  Village area=512 shape=Circle position=0,0 size=5,5
  Fields area=1 shape=Oval
regions
  Yard region=2
  Lane region=3 gate=1 shape=Polymesh points=0,0;1,1
shops
)");
    // Leaves just the line number and the message, since the path depends on the test folder.
    std::string faults = ReplaceAll(warnings.Take(), folder.path + "/Trial.txt:", "");
    // The order is part of the expectation. Faults found in reading the layout come first, by
    // line; those found in baking follow, which is why 5 and 3 stand after 14. One line can have
    // several faults, and reading goes on after each. The house at x = 500 has no ground because
    // the meadows end at 30.
    EXPECT_THAT(Split(faults, "\n"),
                testing::ElementsAre("4: position cannot be -15,0", "7: props= is missing", "9: area goes up to 511",
                                     "10: shape cannot be Oval", "10: size= is missing", "12: shape= is missing",
                                     "12: gate= is missing", "13: a polygon has three points or more",
                                     "14: there is no section shops", "5: House: there is no ground",
                                     "3: Castle: there is no Zone/Prop/Castle.prefab"));
}

// Compares the red channel alone, which is enough to tell a lit map from a dark one. The picture
// must have at least one pixel.
int Brightest(const BakedZone& zone, const std::string& address) {
    Asset<Picture> map = Picture::Decode(zone.files.at(address), address);
    return std::ranges::max(map->Pixels(), {}, &ColorBytes::r).r;
}

TEST_F(BakeTest, LampsShineOnMarkedGroundAndProps) {
    for (std::string address : {"Art/World/Cottage.glb", "Art/World/LampLight.glb", "Zone/Prop/Cottage.prefab",
                                "Zone/Prop/LampLight.prefab"}) {
        Write(address, Files::Read("demo/content/" + address).value());
    }
    // Uses the model of the cottage directly, without the prefab that was copied above, and is
    // expected to get no light map.
    Write("Zone/Prop/Unmarked.prefab", "Unmarked use=Art/World/Cottage.glb");
    // Its back is before the lantern.
    Write("Zone/Trial.scene", Files::ReadText(folder.path + "/Zone/Trial.scene").value() + R"(
Day DayNightController
Neighbour use=Art/World/Cottage.glb position=-15,0,7.5
  - AdditionalStreamingData sceneObject=true lightMapIndex=0 render=Neighbour/Cottage
)");
    BakedZone zone =
        Bake("zone scene=Zone/Trial.scene\nobjects\n  Cottage position=-15,0,0\n  Unmarked position=-15,0,8\n");
    auto streaming = FileIn<StreamingData>(zone, "Zone/Trial_streaming.bytes");
    ASSERT_THAT(streaming.lightmaps, testing::ElementsAre("Zone/Trial_light0.png", "Zone/Trial_light1.png"));
    // Index 0 is taken by the neighbour that is part of the scene, so the cottage placed by the
    // layout gets the second map.
    EXPECT_EQ(streaming.objects.at(0).at(0).lightMapIndex, 1);
    EXPECT_FALSE(streaming.objects.at(0).at(1).HasLightMap());
    for (const std::string& address : streaming.lightmaps) EXPECT_GT(Brightest(zone, address), 100) << address;
    EXPECT_EQ(warnings.Take(), "");
}

// What appears in a zone, or arrives there, can walk on.
template <class Record>
void ExpectOnGround(const MarloNavMesh& mesh, const std::string& file) {
    // Gives no value when the file cannot be read; the assertion then leaves this function, and
    // the caller goes on with its next file. Record needs a center with x and z.
    std::optional<std::vector<Record>> records = ClassToCSV::ReadFile<Record>(file);
    ASSERT_TRUE(records) << file;
    for (const Record& record : *records) {
        EXPECT_TRUE(mesh.HasNode(PointOn(mesh, record.center.x, record.center.z).node))
            << file << ": " << record.center.x << "," << record.center.z;
    }
}

TEST(BakedZonesTest, AreUpToDateAndHavePlacesOnTheirGround) {
    const std::string folder = "demo/zones", content = "demo/content";
    const std::string data = content + "/Assets/ResourceBundles/Data";
    for (const std::string& name : Files::List(folder)) {
        if (!name.ends_with(".txt")) continue;
        std::string file = Format("{0}/{1}", folder, name);
        // A zone without a record counts as one with an empty record, and so is reported below as
        // out of date.
        std::string record = Files::ReadText(Format("{0}/{1}.baked", folder, AssetName(name))).value_or("");
        ZoneSources sources(content, ZoneLayout::Read(Files::ReadText(file).value(), file));
        // Ends the whole test at the first zone that is out of date, as places checked against an
        // old mesh would prove nothing.
        ASSERT_EQ(sources.FindStale(record), "") << "run demo/bake " << AssetName(name);
        // The mesh of the first zone serves for all zones of the layout, whose places are checked
        // against it below.
        std::string bytes = Files::Read(Format("{0}/{1}", content, sources.Zones().at(0).MeshAddress())).value();
        ByteReader reader(bytes);
        NavMeshFile mesh;
        mesh.LoadBinary(reader);
        ExpectWholeSides(mesh);
        MarloNavMesh ground(mesh);
        for (const ZoneSources::Zone& zone : sources.Zones()) {
            ExpectOnGround<SpawnData>(ground, Format("{0}/SpawnData/{1}_spawn.csv", data, zone.spawnerName));
            ExpectOnGround<SpawnNPCData>(ground, Format("{0}/TeleportData/{1}_npc.csv", data, zone.spawnerName));
            ExpectOnGround<TeleportData>(ground, Format("{0}/TeleportData/{1}_teleport.csv", data, zone.spawnerName));
        }
    }
}

}
}
