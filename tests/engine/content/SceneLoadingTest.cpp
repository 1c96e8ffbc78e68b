/*
 * Checks the loading of scenes from text: their objects exist and are linked before any of them is
 * told of its creation, a scene replaces the loaded ones or joins them, and unloading ends in a
 * later frame. Door notes what it sees when it is created, which the tests compare afterwards.
 */
#include <gmock/gmock.h>

#include "tests/engine/content/ContentWorld.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class SceneLoadingTest : public ContentWorld {
public:
    // Knows another object of the scene when it is created.
    class Door : public Component {
    public:
        Ref<SceneObject> key;
        // Static, because the load makes the doors and the test has none at hand beforehand; the
        // constructor of the fixture clears it for each test.
        static inline std::string created;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("key", &Door::key);
        }

    protected:
        void OnCreated() override {
            // "+" means that the key is linked, active and in the same scene by now.
            created += Object().Name() + (key && key->IsActive() && key->GetScene() == Object().GetScene() ? "+" : "-");
        }
    };

protected:
    SceneLoadingTest() {
        Door::created.clear();
        // The key stands below the door that refers to it, so the link cannot be made line by
        // line.
        Write("resources/Scenes/01Login.txt", "Door Door key=Key\nKey\n");
        Write("content/Zone/Forest.scene",
              "- SceneRenderSettings fog=true fogMode=Exponential fogColor=#FF0000 ambient=#00FF00\nTree\n");
    }
};

REGISTER_KIND(SceneLoadingTest::Door);

}

TEST_F(SceneLoadingTest, AScenesObjectsAreThereAndCreatedWhenItsLoadEnds) {
    Ref<SceneObject> old = SceneObject::Create("old");
    auto load = content.LoadScene("01Login");
    load.Then([](Ref<Scene> scene) { EXPECT_EQ(scene->Roots().size(), 2u); });
    // The old objects stay until the new scene is there, and go in the frame in which its load
    // ends.
    EXPECT_TRUE(old);
    run.Step();
    EXPECT_EQ(SceneLoadingTest::Door::created, "Door+");
    EXPECT_FALSE(old);
    EXPECT_EQ(Scenes::Loaded(), std::vector{load.Result()});
    EXPECT_EQ(load.Result()->Name(), "01Login");
    // A built-in scene, found by its bare name, has no address; one from the content folder has,
    // as the next test shows.
    EXPECT_EQ(load.Result()->Address(), "");
}

TEST_F(SceneLoadingTest, ScenesAreAddedAndUnloaded) {
    Ref<Scene> login = content.LoadScene("01Login").Wait();
    Fog before = RenderSettings::Instance().fog;
    Ref<Scene> forest = content.LoadScene("Zone/Forest.scene", SceneMode::Additive).Wait();
    // The added scene does not become the active one, yet its fog and ambient light apply.
    EXPECT_EQ(&Scenes::Active(), login.Get());
    EXPECT_EQ(Scenes::Find("Forest"), forest);
    EXPECT_EQ(forest->Address(), "Zone/Forest.scene");
    EXPECT_NE(RenderSettings::Instance().fog, before);
    EXPECT_EQ(RenderSettings::Instance().fog.color, Color::FromBytes(255, 0, 0));
    EXPECT_EQ(RenderSettings::Instance().ambient, Color::FromBytes(0, 255, 0));

    // The scene is still there after the call; it goes with the next frame.
    auto unload = content.UnloadScene(login);
    EXPECT_TRUE(login);
    run.Step();
    EXPECT_TRUE(unload.Succeeded());
    EXPECT_EQ(Scenes::Loaded(), std::vector{forest});

    auto missing = content.LoadScene("Zone/Desert");
    run.Step();
    EXPECT_TRUE(missing.Done() && !missing.Succeeded());
    // A load that fails must not take away the scene that is loaded.
    EXPECT_TRUE(forest);
}
