/*
 * Gathers the surfaces of the scene's colliders as triangles in world space, split into ground and
 * obstacles. OfScene visits the live colliders, and std::visit picks the overload of
 * ShapeTriangles that fits the shape. The triangles come out in the collider's own space, and the
 * object's world matrix then moves them into the scene.
 */
#include "demo/tools/bake/SolidTriangles.h"

#include <memory>

#include "client/data/VantaConst.h"
#include "engine/object/Scene.h"
#include "engine/physics/Collider.h"
#include "engine/physics/CollisionMesh.h"

namespace vanta {
namespace {

// Each side by the numbers of its corners, whose bits tell where they are along the axes.
constexpr int BoxSides[6][4] = {{0, 1, 3, 2}, {4, 5, 7, 6}, {0, 1, 5, 4}, {2, 3, 7, 6}, {0, 2, 6, 4}, {1, 3, 7, 5}};

struct ShapeTriangles {
    std::vector<Triangle> operator()(const Box& box) const {
        auto corner = [&](int bits) {
            // Bit 1 stands for x, 2 for y and 4 for z: corner 5 lies at +x, -y, +z.
            return box.center +
                   Scale(box.size, {(bits & 1 ? 0.5f : -0.5f), (bits & 2 ? 0.5f : -0.5f), (bits & 4 ? 0.5f : -0.5f)});
        };
        std::vector<Triangle> triangles;
        for (auto [a, b, c, d] : BoxSides) {
            triangles.push_back({corner(a), corner(b), corner(c)});
            triangles.push_back({corner(a), corner(c), corner(d)});
        }
        return triangles;
    }
    std::vector<Triangle> operator()(const Capsule& capsule) const {
        // Taken as an upright box, so the rounding is lost and the box's corners count as solid.
        return (*this)(Box{capsule.center, {capsule.radius * 2, capsule.height, capsule.radius * 2}});
    }
    std::vector<Triangle> operator()(const std::shared_ptr<const CollisionMesh>& mesh) const {
        // A missing mesh, or one without bounds, adds no triangles.
        return mesh && mesh->Bounds() ? mesh->Within(*mesh->Bounds()) : std::vector<Triangle>();
    }
};

}

SolidTriangles SolidTriangles::OfScene() {
    SolidTriangles all;
    for (const Ref<Collider>& collider : Scenes::FindAllLive<Collider>()) {
        // Triggers do not hold anyone up or back, so they are neither ground nor obstacle.
        if (collider->IsTrigger()) continue;
        bool isGround = collider->Object().Layer() == VantaConst::idxLayerMovableGround();
        const Matrix& world = collider->Object().World();
        for (const Triangle& triangle : std::visit(ShapeTriangles(), collider->Shape())) {
            (isGround ? all.ground : all.obstacles)
                .push_back({world.Point(triangle[0]), world.Point(triangle[1]), world.Point(triangle[2])});
        }
    }
    return all;
}

}
