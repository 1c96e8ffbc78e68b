/*
 * Checks how long two kinds of singleton live: one is created on demand and survives the removal
 * of scenes, the other belongs to a scene. Existing() only looks, whereas Instance() may create.
 */
#include "client/core/Singleton.h"
#include "tests/client/GameWorld.h"

using namespace vanta;
using SingletonTest = GameWorld<>;

namespace shop {

class Keeper : public PersistentSingleton<Keeper> {
protected:
    // Instance() must already find this object here, or asking for it would not give "created".
    void OnCreated() override { Note(Existing() == this && &Instance() == this ? "created" : "not yet there"); }
};

class Counter : public SceneSingleton<Counter> {};

}

using shop::Counter;
using shop::Keeper;

TEST_F(SingletonTest, APersistentOneOutlastsScenesUntilTheProgramCloses) {
    EXPECT_FALSE(Keeper::IsExistInstance());
    Ref<Keeper> keeper = &Keeper::Instance();
    EXPECT_EQ(keeper->Object().Name(), "(Singleton)shop.Keeper");
    Scenes::RemoveAll();
    EXPECT_EQ(Keeper::Existing(), keeper.Get());
    keeper->Object().Destroy();
    // Once its object is destroyed, the next Instance() makes a new one.
    keeper = &Keeper::Instance();
    EXPECT_EQ(Happened(), "created created");

    FrameLoop::Quit();
    EXPECT_EQ(Keeper::Existing(), nullptr);
    // After Quit the last keeper is still handed out, but a scene singleton throws.
    EXPECT_EQ(&Keeper::Instance(), keeper.Get());
    EXPECT_THROW(Counter::Instance(), std::logic_error);
}

TEST_F(SingletonTest, ASceneHasItsOwnOrGetsOne) {
    Ref<Counter> placed = SceneObject::Create("placed")->Add<Counter>();
    Ref<Scene> first = &Scenes::Active();
    EXPECT_EQ(&Counter::Instance(), placed.Get());
    // A counter already placed in the scene is returned, not doubled.
    EXPECT_EQ(&Counter::CreateInScene(*first), placed.Get());

    Ref<Scene> second = Scenes::Add("second");
    Ref<Counter> made = &Counter::CreateInScene(*second);
    EXPECT_EQ(made->Object().GetScene(), second);
    Scenes::Remove(first);
    EXPECT_EQ(Counter::Existing(), made.Get());
    Counter::ClearInstance();
    EXPECT_FALSE(made);
    EXPECT_FALSE(Counter::IsExistInstance());
}
