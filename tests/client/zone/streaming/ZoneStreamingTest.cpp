/*
 * Runs a zone in a simulated game and checks which objects stand in it as the player moves,
 * teleports or leaves. The fixture keeps the zone's records in data; EnterZone writes them to a
 * file and loads a scene that names it, and Stream then loads around a position and waits. So a
 * test changes data before EnterZone. Objects, Places and At read the result from the children of
 * the zone's own object. Loads can be held back through content.Faults() to fix the order in which
 * they finish.
 */
#include <algorithm>
#include <memory>

#include "client/core/GameSteps.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/base/ByteWriter.h"
#include "engine/content/ContentFaults.h"
#include "tests/client/GameWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

constexpr const char* File = "Zone/Wood.bytes";

// A zone with a row of trees along x, in the middle of what is loaded around a player who walks along x.
class ZoneStreamingTest : public GameWorld<> {
protected:
    ZoneStreamingTest() {
        Write("Tree.prefab", "Tree\n  Crown");
        Write("Rock.prefab", "Rock scale=3,3,3");
        // In the order of Key, whose values are used as indices into this list. Missing.prefab is
        // never written here, so loading it fails until a test writes it.
        data.templates = {"Tree.prefab", "Rock.prefab", "Missing.prefab"};
        data.objects.resize(1);
        for (int x : {-30, -20, -10, 0, 10, 20, 30, 33, 40}) Add(Tree, static_cast<float>(x));
    }

    enum Key { Tree, Rock, Missing };

    void Write(const std::string& address, std::string_view bytes) { folder.Write("content/" + address, bytes); }

    // The reference is good until the next Add, which may move the group's records.
    TemplateTransform& Add(Key key, float x) {
        return data.objects[0].emplace_back(
            TemplateTransform{.templateKey = key, .position = {x, 0, 4.2426f}, .loadPoints = {{x, 4.2426f}}});
    }

    void EnterZone() {
        ByteWriter writer;
        data.SaveBinary(writer);
        Write(File, writer.Bytes());
        LoadScene("Streaming ZoneStreaming streamDataAssetPath=Zone/Wood.bytes StaticObjectField=Ground\nGround");
    }

    void LoadScene(std::string_view text) {
        Write("Wood.scene", text);
        Loading<Ref<Scene>> loading = content.LoadScene("Wood.scene");
        run.RunUntil([&] { return loading.Done(); });
        // CreateInScene also gives a zone for a scene text without ZoneStreaming, which simply has
        // nothing to stream.
        ZoneStreaming::CreateInScene(*loading.Result()).Init();
    }

    // Whether it ends.
    bool Stream(Vector3 position) {
        RoutineHandle streaming = ZoneStreaming::Instance().StartStream(position);
        // False if the streaming still runs after 2 seconds, so a routine that hangs fails the
        // test instead of blocking it.
        return run.RunUntil([&] { return !streaming.Running(); }, 2);
    }

    static std::vector<Ref<SceneObject>> Objects() { return ZoneStreaming::Instance().Object().Children(); }
    static std::vector<int> Places() {
        std::vector<int> places;
        for (const Ref<SceneObject>& object : Objects()) places.push_back(static_cast<int>(object->Position().x));
        // Children stand in the order in which they were made, which is not the order along x.
        std::ranges::sort(places);
        return places;
    }

    static Ref<SceneObject> At(float x) {
        for (const Ref<SceneObject>& object : Objects()) {
            // Exact comparison works because the trees stand at whole numbers, which a float holds
            // exactly.
            if (object->Position().x == x) return object;
        }
        return {};
    }

    StreamingData data;
};

TEST_F(ZoneStreamingTest, SceneryComesAndGoesWithThePlayer) {
    EnterZone();
    EXPECT_TRUE(Stream({}));
    EXPECT_THAT(Places(), ElementsAre(-20, -10, 0, 10, 20, 30)) << "the middle lies ahead of the player";
    Ref<SceneObject> first = At(-20), last = At(30);

    Ref<SceneObject> player = SceneObject::Create("Player");
    ZoneStreaming::Instance().SetStreamTarget(player);
    // The zone was streamed around x = 0, and a move of 3.9 is too little to stream again while
    // 4.1 is enough. The height of 50 makes no difference.
    player->SetPosition({3.9f, 50, 0});
    run.Run(1.1);
    EXPECT_EQ(Places().back(), 30) << "a step is no change";
    player->SetPosition({4.1f, 50, 0});
    run.Run(0.6);
    EXPECT_THAT(Places(), ElementsAre(-10, 0, 10, 20, 30, 33));
    // The tree left behind is destroyed, while the one still in range is the same object as before
    // and not a new copy.
    EXPECT_FALSE(first);
    EXPECT_TRUE(last);

    // The zone has to bear the loss of its target and still stream to given positions.
    player->Destroy();
    run.Run(1);
    EXPECT_TRUE(Stream({500, 0, 0}));
    EXPECT_TRUE(Places().empty());
    run.Run(1);
    EXPECT_TRUE(Stream({0, 0, 0}));
    EXPECT_EQ(Places().size(), 6u);
}

TEST_F(ZoneStreamingTest, AnObjectStandsAsItsRecordSays) {
    // Five groups, of which the file keeps four; the turned rock goes into the last of those.
    data.objects = {{}, {}, {}, {}, {}};
    Add(Rock, 1).loadPoints = {{0, 0}, {1, 1}};
    TemplateTransform& turned = data.objects[3].emplace_back(Add(Rock, 2));
    // Takes back the record that Add put into the first group, as only its copy in group 3 is
    // wanted.
    data.objects[0].pop_back();
    turned.rotate = Quaternion::Euler({0, 90, 0});
    turned.scale = {1, 2, 1};
    turned.layer = 4;
    EnterZone();
    EXPECT_TRUE(Stream({}));
    ASSERT_EQ(Objects().size(), 2u) << "one of two load points";
    // This record sets no scale, so the prefab's own 3 stays; the next one replaces it.
    EXPECT_EQ(Objects()[0]->LocalScale(), (Vector3{3, 3, 3}));
    EXPECT_EQ(Objects()[1]->LocalScale(), (Vector3{1, 2, 1}));
    // A quarter turn about y takes forward from z to x.
    EXPECT_NEAR(Objects()[1]->Forward().x, 1, 0.001f);
    EXPECT_EQ(Objects()[1]->Layer(), 4);

    ZoneStreaming::Instance().EnableEnvironmentObjects(false);
    EXPECT_FALSE(SceneObject::FindActive("Ground"));
    ZoneStreaming::Instance().EnableEnvironmentObjects(true);
    EXPECT_TRUE(SceneObject::FindActive("Ground"));
}

TEST_F(ZoneStreamingTest, WhatCannotBeLoadedIsLoggedOnceAndDoneWithout) {
    for (int x = 0; x < 100; x += 5) Add(Missing, static_cast<float>(x));
    EnterZone();
    logged.clear();
    // Five places with missing objects around each, yet a single message is expected.
    for (float x = 0; x < 50; x += 10) EXPECT_TRUE(Stream({x, 0, 0}));
    run.Run(2);
    EXPECT_THAT(logged, ElementsAre(HasSubstr("Missing.prefab")));
    EXPECT_THAT(Places(), ElementsAre(20, 30, 33, 40));
    Write("Missing.prefab", "Late");
    // Goes far away first, so that the objects around 70 are loaded afresh. Around there stand no
    // trees, only records of the missing prefab.
    EXPECT_TRUE(Stream({-500, 0, 0}));
    EXPECT_TRUE(Stream({70, 0, 0}));
    EXPECT_EQ(Objects().back()->Name(), "Late") << "it has come after all";

    // One file does not exist, the other exists but is no streaming data. Either way streaming
    // ends, with an empty zone and one message.
    for (const char* file : {"None.bytes", "Tree.prefab"}) {
        logged.clear();
        LoadScene(Format("Streaming ZoneStreaming streamDataAssetPath={0}", file));
        EXPECT_TRUE(Stream({}));
        EXPECT_TRUE(Objects().empty());
        EXPECT_THAT(logged, ElementsAre(HasSubstr(file)));
    }
    LoadScene("Ground");
    EXPECT_TRUE(Stream({}));
    EXPECT_TRUE(Objects().empty());
}

TEST_F(ZoneStreamingTest, NothingStaysOfAZoneThatWasLeftNotEvenWhatWasLoading) {
    std::weak_ptr<Template> tree;
    // Nothing, a template or the zone's data is still loading when the player leaves.
    for (const char* held : {"", "Tree.prefab", File}) {
        SCOPED_TRACE(held);
        content.Faults().Clear();
        if (*held) content.Faults().Hold(held);
        EnterZone();
        RoutineHandle streaming = ZoneStreaming::Instance().StartStream(Vector3());
        run.Run(0.3);
        EXPECT_EQ(streaming.Running(), *held != 0);
        EXPECT_EQ(Objects().empty(), *held != 0);
        // A weak pointer keeps nothing alive, so it can tell later whether the zone has let go of
        // the template.
        tree = content.LoadNow<Template>("Tree.prefab");

        std::vector<int> seen = Places();
        LeaveGame::Run();
        EXPECT_FALSE(streaming.Running());
        // The held load now arrives after the game was left, and must not place anything.
        content.Faults().Clear();
        run.Run(1);
        EXPECT_EQ(Places(), seen) << "nothing changes before the eyes of one who leaves";
        EXPECT_FALSE(ZoneStreaming::Instance().Running());
        LoadScene("Ground");
        EXPECT_TRUE(tree.expired());
    }
}

TEST_F(ZoneStreamingTest, ATeleportWhileTheFormerPlaceIsLoadingLeavesOnlyTheNewOne) {
    Add(Rock, 300);
    Add(Tree, 600);
    // Either the former place or the new one is the last to finish loading.
    for (const char* last : {"Rock.prefab", "Tree.prefab"}) {
        SCOPED_TRACE(last);
        EnterZone();
        run.Run(0.2);
        ZoneStreaming& zone = ZoneStreaming::Instance();
        // Without an address everything is held, so both streamings are under way before anything
        // arrives.
        content.Faults().Hold();
        RoutineHandle former = zone.StartStream({300, 0, 0});
        run.Run(0.2);
        RoutineHandle next = zone.StartStream({600, 0, 0});
        run.Run(0.2);
        content.Faults().Clear();
        content.Faults().Hold(last);
        run.Run(0.2);
        // One has its template and is done, the other still waits for the held one.
        EXPECT_NE(former.Running(), next.Running());
        content.Faults().Clear();
        run.Run(0.2);
        EXPECT_FALSE(former.Running() || next.Running());
        EXPECT_THAT(Places(), ElementsAre(600));
    }
}

}
}
