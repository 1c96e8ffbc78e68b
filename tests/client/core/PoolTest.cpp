/*
 * Checks two pools: one that makes plain objects in batches, and one that makes scene objects from
 * a loaded asset. Both hand a returned object out again, the first cleared and the second switched
 * off while it is parked. The scene pool has nothing to give until its asset is there.
 */
#include "client/core/MemoryPoolManager.h"
#include "client/core/ObjectPool.h"
#include "tests/client/GameWorld.h"

using namespace vanta;
using PoolTest = GameWorld<>;

namespace {

struct Control {
    static constexpr eMemoryPool Pool = eMemoryPool::CharacterControl;
    static inline int made = 0;

    // Counts constructions, which shows how many objects the pool makes ahead of need.
    Control() { ++made; }
    void Clear() { action = 0; }

    int action = 0;
};

class Icon : public Component {};

}

TEST_F(PoolTest, MemoryIsMadeInBatchesAndComesBackCleared) {
    const MemoryPoolManager::Pooled<Control> pooled;
    MemoryPoolManager pools;
    Control::made = 0;
    pools.Init();
    EXPECT_EQ(Control::made, 50);
    std::set<Control*> taken;
    // The 51st outruns the first 50, so 25 more are made and 24 stay idle.
    for (int i = 0; i < 51; ++i) taken.insert(&pools.Pop<Control>());
    EXPECT_EQ(taken.size(), 51);
    EXPECT_EQ(Control::made, 75);

    Control& used = **taken.begin();
    used.action = 4;
    pools.Push(used);
    // The object returned last is handed out first, ahead of the idle ones.
    EXPECT_EQ(&pools.Pop<Control>(), &used);
    EXPECT_EQ(used.action, 0);
}

TEST_F(PoolTest, ObjectsAreParkedAndHandedOutAgain) {
    folder.Write("content/UI/Dot.prefab", "Dot");
    Ref<SceneObject> map = SceneObject::Create("map");
    ObjectPool<Icon> pool;
    pool.InitPool("UI/Dot.prefab", map, ObjectPoolBase::eLoadType::AssetAddress);
    EXPECT_FALSE(pool.Get());
    run.Run(0.1);

    Ref<Icon> first = pool.Get();
    pool.Release(first);
    pool.Release(first);
    EXPECT_FALSE(first->Object().IsActive());
    EXPECT_EQ(first->Object().Parent(), map->Child("Dot"));
    EXPECT_EQ(pool.Get(), first);
    EXPECT_TRUE(first->Object().IsActive());

    Ref<Icon> second;
    pool.Get([&](Ref<Icon> icon) { second = icon; });
    EXPECT_FALSE(second);
    run.Run(0.1);
    pool.Release(second);
    // A parked object can be destroyed from outside, and the next Get must not hand it out.
    second->Object().Destroy();
    Ref<Icon> third = pool.Get();
    ASSERT_TRUE(third);

    // What is parked goes with the pool, while third, which is out, lives on.
    pool.DestroyPool();
    EXPECT_EQ(map->ChildCount(), 0);
    EXPECT_TRUE(third);
    EXPECT_FALSE(pool.Get());

    folder.Write("resources/System/Click.txt", "Click");
    // Resources load within the call, so no frames have to run before Get.
    pool.InitPool("System/Click", map, ObjectPoolBase::eLoadType::Resources);
    EXPECT_TRUE(pool.Get());
}
