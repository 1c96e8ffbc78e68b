/*
 * Drops the same 1000 rays onto hilly ground through the engine's physics and through Bullet's own
 * ray test, and compares the times. Each side adds up the heights it finds. The sums keep the work
 * from being pointless and show at the end whether both found the same ground.
 */
#include <cmath>
#include <random>

#include <BulletCollision/CollisionShapes/btBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btTriangleIndexVertexArray.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

#include "engine/object/ObjectRun.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/engine/Benchmarks.h"

using namespace engine;

namespace {

// Rays reach from 1000 down to -1000 while the hills stay within 10 of zero, so each ray crosses
// the ground, as the loops rely on.
constexpr float Top = 1000;
constexpr float Length = 2000;

// Hills of 100,000 triangles.
struct Ground {
    // Points on a side, which make 224 x 224 cells of two triangles: 100,352 in all.
    static constexpr int Side = 225;
    static constexpr float Cell = 2;

    std::vector<Vector3> vertices;
    std::vector<int32_t> corners;

    Ground() {
        for (int z = 0; z < Side; ++z) {
            for (int x = 0; x < Side; ++x) {
                vertices.push_back({x * Cell, 10 * std::sin(x * 0.1f) * std::cos(z * 0.13f), z * Cell});
                // The last row and column only close the cells before them and start none of their
                // own.
                if (x == Side - 1 || z == Side - 1) continue;
                int32_t a = z * Side + x, b = a + 1, c = a + Side, d = c + 1;
                // Both triangles wind the same way, facing up. The first cell gives 0, 225, 1 and
                // 1, 225, 226.
                corners.insert(corners.end(), {a, c, b, b, c, d});
            }
        }
    }
};

// The library's own ray against its shape for triangles that never move.
class LibraryGround {
public:
    // Bullet reads the vertices and corners where they lie, so the ground must outlive this object
    // and its vectors must not change.
    explicit LibraryGround(Ground& ground)
        : _triangles(static_cast<int>(ground.corners.size() / 3), ground.corners.data(), 3 * sizeof(int32_t),
                     static_cast<int>(ground.vertices.size()), &ground.vertices[0].x, sizeof(Vector3)),
          _shape(&_triangles, true) {}

    float HeightAt(Vector3 start) {
        struct Nearest : btTriangleRaycastCallback {
            using btTriangleRaycastCallback::btTriangleRaycastCallback;
            // Returning the share shortens the ray to this hit, so that only nearer triangles are
            // reported afterwards.
            btScalar reportHit(const btVector3&, btScalar share, int, int) override { return share; }
        };
        btVector3 from(start.x, start.y, start.z), to(start.x, start.y - Length, start.z);
        Nearest nearest(from, to);
        _shape.performRaycast(&nearest, from, to);
        // A hit at a share of 0.5 from 1000 gives height 0. Without a hit the share stays 1, which
        // gives the ray's lower end.
        return start.y - nearest.m_hitFraction * Length;
    }

private:
    // Must stay before the shape, whose constructor builds its tree from these triangles.
    btTriangleIndexVertexArray _triangles;
    btBvhTriangleMeshShape _shape;
};

}

void BenchDownwardRays() {
    Ground ground;
    Physics physics;
    SteppedRun run;
    SceneObject::Create("ground")->Add<MeshCollider>()->SetMesh(
        std::make_shared<CollisionMesh>(ground.vertices, ground.corners));
    LibraryGround library(ground);

    // A fixed seed gives the same rays in each run of the program.
    std::mt19937 random(1);
    std::uniform_real_distribution<float> place(0, (Ground::Side - 1) * Ground::Cell);
    std::vector<Vector3> starts(1000);
    for (Vector3& start : starts) start = {place(random), Top, place(random)};

    float ourHeights = 0, theirHeights = 0;
    bench::Compare(
        "downward_rays",
        [&] {
            ourHeights = 0;
            for (Vector3 start : starts) ourHeights += physics.FirstHit({start, {0, -1, 0}, Length})->point.y;
        },
        [&] {
            theirHeights = 0;
            for (Vector3 start : starts) theirHeights += library.HeightAt(start);
        },
        200);
    // Allows for rounding: 1 over 1000 rays is 0.001 for each on average.
    if (std::abs(ourHeights - theirHeights) > 1) std::printf("downward_rays: the heights differ\n");
}
