/*
 * Follows objects through scenes that are added, switched and removed, and checks which scene each
 * belongs to and what is destroyed with it.
 */
#include "engine/object/Scene.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

using SceneTest = ObjectWorld;

TEST_F(SceneTest, ASceneGoesWithItsObjectsButNotWithSurvivors) {
    Ref<Scene> zone = Scenes::Add("zone");
    Ref<Scene> lobby = Scenes::Add("lobby");
    // Goes to zone, as adding lobby did not make it the active scene.
    Ref<SceneObject> inZone = SceneObject::Create("in zone");
    Ref<SceneObject> survivor = SceneObject::Create("survivor");
    Ref<SceneObject> child = SceneObject::Create("child", survivor);
    // Takes survivor and its child out of zone; from then on they belong to no scene.
    survivor->Survive();
    Scenes::SetActive(*lobby);
    Ref<SceneObject> inLobby = SceneObject::Create("in lobby");

    EXPECT_EQ(inZone->GetScene(), zone);
    EXPECT_EQ(child->GetScene(), nullptr);
    EXPECT_EQ(zone->Roots().size(), 1u);
    Scenes::Remove(zone);
    EXPECT_FALSE(zone || inZone);
    EXPECT_TRUE(child->IsActive() && inLobby->IsActive());
    EXPECT_EQ(Scenes::Find("lobby"), lobby);

    inLobby->SetParent(child);
    EXPECT_EQ(inLobby->GetScene(), nullptr);
    inLobby->MoveTo(*lobby);
    EXPECT_EQ(inLobby->GetScene(), lobby);
    Scenes::Remove(lobby);
    EXPECT_TRUE(Scenes::Loaded().empty());
    // Even with no scene loaded, a new object gets one.
    EXPECT_TRUE(SceneObject::Create("new")->GetScene());
}
