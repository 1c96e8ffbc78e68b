/*
 * Checks rays, swept spheres and triggers against box, capsule and mesh colliders. Colliders are
 * placed through Put and are found by the Physics object without being handed to it; queries
 * follow changes of the objects at once, with no step in between. Triggers are different: they are
 * worked out in a fixed step, so those tests step the run and read what the listeners wrote. Many
 * expected numbers follow from the default sizes: a box of side 1, and a capsule of radius 0.5 and
 * height 2.
 */
#include <random>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/TriggerListener.h"
#include "tests/Near.h"
#include "tests/engine/content/ContentWorld.h"
#include "tests/engine/object/ObjectWorld.h"

using namespace engine;

namespace {

class PhysicsTest : public ObjectWorld {
protected:
    template <class T>
    Ref<T> Put(std::string_view name, Vector3 position, int layer = 0) {
        Ref<SceneObject> object = SceneObject::Create(name);
        object->SetPosition(position);
        object->SetLayer(layer);
        return object->Add<T>();
    }
    // Two triangles, 10 x 10 around the middle.
    std::shared_ptr<const CollisionMesh> Square() {
        return std::make_shared<CollisionMesh>(std::vector<Vector3>{{-5, 0, -5}, {5, 0, -5}, {5, 0, 5}, {-5, 0, 5}},
                                               std::vector<int32_t>{0, 2, 1, 0, 3, 2});
    }
    // Reaches from 1000 above to 1000 below the ground plane, so heights within that range do not
    // matter.
    static Ray Down(float x, float z) { return {{x, 1000, z}, {0, -1, 0}, 2000}; }
    // Gives the name of the first object hit, or an empty text if there is none.
    std::string NameDown(float x, float z, uint32_t layers = Physics::AllLayers) {
        auto hit = physics.FirstHit(Down(x, z), layers);
        return hit ? hit->object->Name() : "";
    }
    std::string Names(const std::vector<RayHit>& hits) {
        std::string names;
        for (const RayHit& hit : hits) names += hit.object->Name() + " ";
        return names;
    }

    // As a member of the derived class it is destroyed before the run in ObjectWorld, so colliders
    // a test leaves behind can outlive it.
    Physics physics;
};

}

TEST_F(PhysicsTest, RaysMeetEachShapeWhereItStands) {
    Put<BoxCollider>("box", {100, 3, 0})->SetSize({4, 2, 4});
    Put<CapsuleCollider>("capsule", {200, 3, 0});
    Put<MeshCollider>("mesh", {300, 3, 0})->SetMesh(Square());
    // The box becomes 8 x 6 x 8, so it spans 96 to 104 along x and 0 to 6 in height. The square
    // becomes 20 x 20, from 290 to 310 along x.
    for (auto& name : {"box", "capsule", "mesh"}) SceneObject::FindActive(name)->SetLocalScale({2, 3, 2});

    // An empty name in hits means that the ray must miss; point and normal are not compared then.
    struct Case {
        const char* hits;
        Ray ray;
        Vector3 point;
        Vector3 normal;
    };
    // The directions differ in length on purpose: distances count in world units, so the ray with
    // direction 7 meets the box after 6. The ray beside the capsule passes at about 1.13 from its
    // axis, inside its bounding box but outside its radius of 1. The one from below shows that a
    // mesh is met from both sides, with the normal turned towards the ray.
    const Case cases[] = {
        {"box", Down(103, 3), {103, 6, 3}, {0, 1, 0}},
        {"box", {{90, 3, 1}, {7, 0, 0}}, {96, 3, 1}, {-1, 0, 0}},
        {"", Down(105, 0), {}, {}},
        // Radius 1, height 6.
        {"capsule", Down(200, 0), {200, 6, 0}, {0, 1, 0}},
        {"capsule", {{190, 4, 0}, {1, 0, 0}}, {199, 4, 0}, {-1, 0, 0}},
        {"", Down(200.8f, 0.8f), {}, {}},
        {"mesh", Down(309, 9), {309, 3, 9}, {0, 1, 0}},
        {"mesh", {{300, -1e6f, 0}, {0, 1, 0}}, {300, 3, 0}, {0, -1, 0}},
        {"mesh", {{290, 13, 0}, {1, -1, 0}}, {300, 3, 0}, {0, 1, 0}},
        {"", Down(311, 0), {}, {}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(std::string(c.hits) + " " + std::to_string(&c - cases));
        auto hit = physics.FirstHit(c.ray);
        EXPECT_EQ(hit ? hit->object->Name() : "", c.hits);
        if (!hit) continue;
        ExpectNear(hit->point, c.point);
        ExpectNear(hit->normal, c.normal);
        // The tolerance grows with the distance, since one ray starts a million units away, where
        // a float has no finer steps.
        EXPECT_NEAR(hit->distance, Distance(c.ray.origin, c.point), 1e-3f + hit->distance * 1e-6f);
    }
}

TEST_F(PhysicsTest, OnlyWhatIsThereIsFound) {
    Ref<BoxCollider> box = Put<BoxCollider>("box", {0, 0, 0}, 5);
    Ref<SceneObject> object = &box->Object();
    EXPECT_EQ(NameDown(0, 0), "box");
    EXPECT_EQ(NameDown(0, 0, 1 << 5), "box");
    // All layers but the box's own.
    EXPECT_EQ(NameDown(0, 0, ~(1 << 5)), "");

    Ref<SceneObject> parent = SceneObject::Create("parent");
    object->SetParent(parent);
    parent->SetPosition({50, 0, 0});
    EXPECT_EQ(NameDown(0, 0), "");
    EXPECT_EQ(NameDown(50, 0), "box");
    // Two moves without a query in between; the last one counts.
    parent->SetPosition({60, 0, 0});
    parent->SetPosition({70, 0, 0});
    EXPECT_EQ(NameDown(70, 0), "box");
    // Now 30 wide around 70, so it reaches to 85.
    box->SetSize({30, 1, 1});
    EXPECT_EQ(NameDown(84, 0), "box");
    // Without any extent it cannot be hit, but it must come back when the scale does.
    object->SetLocalScale({0, 0, 0});
    EXPECT_EQ(NameDown(70, 0), "");
    object->SetLocalScale({1, 1, 1});
    EXPECT_EQ(NameDown(70, 0), "box");

    parent->SetActive(false);
    EXPECT_EQ(NameDown(70, 0), "");
    parent->SetActive(true);
    EXPECT_EQ(NameDown(70, 0), "box");
    box->SetEnabled(false);
    EXPECT_EQ(NameDown(70, 0), "");
    // Enabled again first, so that the miss below is due to the destruction alone.
    box->SetEnabled(true);
    object->Destroy();
    EXPECT_EQ(NameDown(70, 0), "");
}

TEST_F(PhysicsTest, AllHitsComeNearestFirst) {
    // Created out of order, so the sorted result cannot come from the order of creation.
    for (float height : {0, 30, 10, 20}) Put<BoxCollider>(std::to_string(int(height)), {0, height, 0});
    EXPECT_EQ(Names(physics.AllHits(Down(0, 0))), "30 20 10 0 ");
    // The ray ends at height 5: it reaches the box at 10, but not the one at 0 with its top at
    // 0.5.
    EXPECT_EQ(Names(physics.AllHits({{0, 15, 0}, {0, -1, 0}, 10})), "10 ");
    // From inside a box it is not in the way.
    EXPECT_EQ(Names(physics.AllHits({{0, 20, 0}, {0, -1, 0}})), "10 0 ");
}

// The sphere has radius 1 and its centre travels 20 along z. The capsule at 1.4 is touched because
// the radii add up to 1.5, while the near side of "beside" is at 1.1 and is missed. "beyond" would
// be met at 23.5, after the end of the sweep.
TEST_F(PhysicsTest, ASweptSphereMeetsWhatItsEdgeTouches) {
    Put<BoxCollider>("far box", {0, 0, 20});
    Put<CapsuleCollider>("capsule", {1.4f, 0, 10});
    Put<MeshCollider>("mesh", {0, -0.9f, 15})->SetMesh(Square());
    Put<BoxCollider>("around the start", {0.2f, 0, 0});
    Put<BoxCollider>("beside", {1.6f, 0, 5});
    Put<BoxCollider>("beyond", {0, 0, 25});

    auto hits = physics.SweepSphere({{0, 0, 0}, {0, 0, 2}, 20}, 1);
    ASSERT_EQ(Names(hits), "around the start capsule mesh far box ");
    // What the sphere overlaps from the start counts as met at distance 0, unlike a ray that
    // starts inside a box.
    EXPECT_EQ(hits[0].distance, 0);
    ExpectNear(hits[3].point, {0, 0, 19.5f}, 0.01f);
    ExpectNear(hits[3].normal, {0, 0, -1}, 0.01f);
    // The front of the box is at 19.5, and the centre stops one radius before it.
    EXPECT_NEAR(hits[3].distance, 18.5f, 0.01f);
    // It touches the square's edge when its centre is sqrt(1 - 0.9 * 0.9) away.
    EXPECT_NEAR(hits[2].distance, 10 - 0.4359f, 0.01f);
}

TEST_F(PhysicsTest, ARayNeverSlipsBetweenNeighbours) {
    std::vector<Vector3> vertices;
    std::vector<int32_t> corners;
    constexpr int Side = 40;
    // A fixed seed, so a failure can be repeated.
    std::mt19937 random(7);
    // Keeps the rays at least one cell away from the rim of the grid, where a miss would be right.
    std::uniform_real_distribution<float> height(-3, 3), place(1, Side - 2);
    for (int i = 0; i < Side * Side; ++i) vertices.push_back({float(i % Side), height(random), float(i / Side)});
    for (int i = 0; i < Side * (Side - 1); ++i) {
        // The last vertex of a row has no neighbour to the right and so begins no cell.
        if (i % Side == Side - 1) continue;
        // Two triangles per cell, sharing the edge between i + 1 and i + Side.
        corners.insert(corners.end(), {i, i + Side, i + 1, i + 1, i + Side, i + Side + 1});
    }
    Ref<SceneObject> ground = &Put<MeshCollider>("ground", {})->Object();
    ground->Get<MeshCollider>()->SetMesh(std::make_shared<CollisionMesh>(vertices, corners));
    for (Vector3 turn : {Vector3{}, Vector3{0, 90, 0}, Vector3{-90, 0, 0}, Vector3{20, 30, 40}}) {
        ground->SetRotation(Quaternion::Euler(turn));
        for (int i = 0; i < 300; ++i) {
            // On corners, on edges and between them.
            Vector3 on{place(random), 0, place(random)};
            // In turns of three: anywhere, on a grid line along z, or exactly on a vertex.
            if (i % 3 > 0) on.x = std::round(on.x);
            if (i % 3 > 1) on.z = std::round(on.z);
            // Start and direction are turned with the ground and the hit is turned back, so each
            // orientation must give the same place.
            Vector3 start = ground->World().Point(on + Vector3{0, 1000, 0});
            auto hit = physics.FirstHit({start, ground->World().Direction({0, -1, 0}), 2000});
            ASSERT_TRUE(hit) << on.x << " " << on.z;
            Vector3 met = ground->World().Inverse().Point(hit->point);
            // The height is random, so it is left out of the comparison.
            ExpectNear({met.x, 0, met.z}, on, 0.01f);
        }
    }
}

TEST_F(PhysicsTest, NonsenseIsNowhereAndDoesNoHarm) {
    Ref<BoxCollider> box = Put<BoxCollider>("box", {});
    Ref<CapsuleCollider> capsule = Put<CapsuleCollider>("capsule", {});
    Ref<MeshCollider> mesh = Put<MeshCollider>("mesh", {});
    Put<BoxCollider>("good", {0, -20, 0});
    // The triangles are, in turn, one with its corners on a line, one with a corner that is no
    // number, one with an index past the end and one with a negative index; the last two indices
    // make no whole triangle.
    mesh->SetMesh(
        std::make_shared<CollisionMesh>(std::vector<Vector3>{{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {0, 0, NAN}, {0, 0, 9}},
                                        std::vector<int32_t>{0, 1, 2, 0, 1, 3, 0, 1, 5, 0, -1, 1, 0, 1}));
    box->Object().SetLocalScale({0, 0, 0});
    // Flat in one direction, which is enough to take the capsule out of the world.
    capsule->Object().SetLocalScale({1, 0, 1});
    EXPECT_EQ(Names(physics.AllHits(Down(0, 0))), "good ");
    mesh->SetMesh(Square());
    for (Vector3 place : {Vector3{NAN, 0, 0}, Vector3{0, INFINITY, 0}, Vector3{1e20f, 0, 1e20f}}) {
        for (const Ref<Collider>& component : {Ref<Collider>(box), Ref<Collider>(capsule), Ref<Collider>(mesh)}) {
            component->Object().SetLocalScale({1, 1, 1});
            component->Object().SetLocalPosition(place);
        }
        // A collider at an impossible place must neither be hit nor keep the good one from being
        // found.
        EXPECT_EQ(Names(physics.AllHits(Down(0, 0))), "good ");
    }
    mesh->Object().SetLocalPosition({});
    // In turn: no direction, a start that is no number, a direction that is none, a length that is
    // none, and a negative length.
    for (const Ray& ray : {Ray{{0, 10, 0}, {0, 0, 0}}, Ray{{0, NAN, 0}, {0, -1, 0}}, Ray{{0, 10, 0}, {NAN, -1, 0}},
                           Ray{{0, 10, 0}, {0, -1, 0}, NAN}, Ray{{0, 10, 0}, {0, -1, 0}, -5}}) {
        EXPECT_FALSE(physics.FirstHit(ray));
        EXPECT_TRUE(physics.SweepSphere(ray, 1).empty());
    }
    // The mesh is back in its place, so an ordinary ray must still work after all this.
    EXPECT_EQ(NameDown(0, 0), "mesh");
}

namespace {

class Listener : public Component, public TriggerListener {
public:
    // Shared by all listeners, so it also shows the order in which they are told.
    static inline std::string heard;

    void OnTriggerBegin(Ref<Collider> other) override { Note('(', other); }
    void OnTriggerStay(Ref<Collider> other) override { Note('=', other); }
    void OnTriggerEnd(Ref<Collider> other) override { Note(')', other); }

private:
    void Note(char what, Ref<Collider> other) {
        // Written before the exception below, so the bell's notes appear although each of its
        // callbacks fails. The other collider may be gone by then, which gives "none".
        heard += Object().Name() + what + (other ? other->Object().Name() : "none") + " ";
        if (Object().Name() == "bell") throw std::runtime_error("broken bell");
    }
};

}

TEST_F(PhysicsTest, TriggersTellBothObjectsEvenIfOneFails) {
    // Takes one fixed step and returns what was heard during it.
    auto heard = [this] {
        Listener::heard.clear();
        run.Step(Clock::FixedStep);
        return std::exchange(Listener::heard, "");
    };
    Ref<BoxCollider> bell = Put<BoxCollider>("bell", {});
    bell->SetTrigger(true);
    bell->SetSize({4, 4, 4});
    Put<BoxCollider>("other bell", {})->SetTrigger(true);
    Put<MeshCollider>("ground", {})->SetMesh(Square());
    Ref<CapsuleCollider> guest = Put<CapsuleCollider>("guest", {10, 0, 0});
    for (auto& name : {"bell", "guest"}) SceneObject::FindActive(name)->Add<Listener>();
    // The other trigger and the ground mesh both overlap the bell, but neither is reported to it.
    EXPECT_EQ(heard(), "");
    // The bell reaches to 2 and the guest has a radius of 0.5, so it reaches in to 1.9; from 2.6
    // it ends at 2.1, outside.
    guest->Object().SetPosition({2.4f, 0, 0});
    EXPECT_EQ(heard(), "bell(guest guest(bell ");
    EXPECT_EQ(heard(), "bell=guest guest=bell ");
    guest->Object().SetPosition({2.6f, 0, 0});
    EXPECT_EQ(heard(), "bell)guest guest)bell ");
    EXPECT_EQ(heard(), "");
    guest->Object().SetPosition({});
    heard();
    guest->Object().Destroy();
    // The end is still reported to the bell, with an empty reference; the destroyed guest hears
    // nothing.
    EXPECT_EQ(heard(), "bell)none ");
}

TEST_F(PhysicsTest, AListenerMayDestroyItsObjectAndFail) {
    class Mine : public Component, public TriggerListener {
        void OnTriggerBegin(Ref<Collider>) override {
            // The guest is told after this. It must still get its call, with an empty reference,
            // although the mine is gone and its callback has thrown.
            Object().Destroy();
            throw std::runtime_error("gone off");
        }
    };
    Ref<BoxCollider> mine = Put<BoxCollider>("mine", {});
    mine->SetTrigger(true);
    mine->Object().Add<Mine>();
    Put<BoxCollider>("guest", {})->Object().Add<Listener>();
    Listener::heard.clear();
    run.Step(Clock::FixedStep);
    EXPECT_EQ(Listener::heard, "guest(none ");
}

TEST_F(ContentWorld, TemplatesHaveColliders) {
    Physics physics;
    // The indented lines become children with a collider each. The ground's box is centred at -1
    // and 2 high, so its top is at 0; the bell is 6 high around 0, so its top is at 3. The bell is
    // hit although it is a trigger.
    Write("content/place", R"(
place
  ground BoxCollider center=0,-1,0 size=10,2,10
  bell CapsuleCollider position=3,0,0 radius=1 height=6 trigger=true
)");
    Ref<SceneObject> place = Instance("place");
    EXPECT_EQ(physics.FirstHit({{0, 9, 0}, {0, -1, 0}})->point, Vector3{});
    EXPECT_NEAR(physics.FirstHit({{3, 9, 0}, {0, -1, 0}})->point.y, 3, 0.001f);
    EXPECT_TRUE(place->Child("bell")->Get<Collider>()->IsTrigger());
}
