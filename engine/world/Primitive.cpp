/*
 * Builds the meshes of simple solids and gives them to objects as marks. Sphere and hoop are
 * stacked from rings of points, while the cube fills the same lists side by side. MeshOf makes all
 * three meshes at its first call and hands out the same ones from then on, so a change to one
 * shows on each object that uses it.
 */
#include "engine/world/Primitive.h"

#include <array>
#include <cmath>
#include <cstdint>
#include <memory>
#include <numbers>
#include <vector>

#include "engine/graphics/Material.h"
#include "engine/object/SceneObject.h"
#include "engine/world/MeshRenderer.h"

namespace engine {

REGISTER_KIND(Primitive);

namespace {

constexpr int Around = 32;
constexpr float FullTurn = 2 * std::numbers::pi_v<float>;

// A grid of points that wraps around, from the lowest row to the highest.
struct Rows {
    // Joins each new row to the one before, so rows must come from the lowest up; the first has
    // nothing to join. A row has 33 points, the last in the place of the first, to close the ring.
    // The second row starts at 33 and its first two triangles are 33, 0, 1 and 33, 1, 34.
    void Add(float radius, float height) {
        for (int i = 0; i <= Around; ++i) {
            float angle = FullTurn * static_cast<float>(i) / Around;
            Vector3 point{std::sin(angle) * radius, height, std::cos(angle) * radius};
            vertices.push_back({point, point.Normalized(), {}, {}});
        }
        auto last = static_cast<uint32_t>(vertices.size());
        constexpr uint32_t Row = Around + 1;
        if (last == Row) return;
        for (uint32_t i = last - Row; i + 1 < last; ++i) {
            indices.insert(indices.end(), {i, i - Row, i + 1 - Row, i, i + 1 - Row, i + 1});
        }
    }

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
};

std::shared_ptr<Mesh> ToMesh(const Rows& rows) {
    auto mesh = std::make_shared<Mesh>();
    mesh->SetVertices(rows.vertices);
    mesh->SetIndices(rows.indices);
    return mesh;
}

std::shared_ptr<Mesh> MakeSphere() {
    constexpr int Steps = 12;
    Rows rows;
    for (int i = 0; i <= Steps; ++i) {
        // Half a turn from pole to pole: step 0 has radius 0 at -0.5, step 6 radius 0.5 at 0.
        float angle = FullTurn / 2 * static_cast<float>(i) / Steps;
        rows.Add(std::sin(angle) / 2, -std::cos(angle) / 2);
    }
    return ToMesh(rows);
}

std::shared_ptr<Mesh> MakeHoop() {
    Rows rows;
    rows.Add(0.5f, -0.5f);
    rows.Add(0.5f, 0.5f);
    return ToMesh(rows);
}

std::shared_ptr<Mesh> MakeCube() {
    Rows rows;
    for (Vector3 out : {Vector3{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}}) {
        // Moving the coordinates round by one gives a direction at right angles to any axis: 1, 0,
        // 0 becomes 0, 0, 1.
        Vector3 side{out.y, out.z, out.x};
        Vector3 up = Cross(out, side);
        auto first = static_cast<uint32_t>(rows.vertices.size());
        for (Vector3 corner : {out - side - up, out - side + up, out + side + up, out + side - up}) {
            // Each corner sum has 1 or -1 on every axis, so half of it lies 0.5 from the middle.
            // Sides share no corners, which keeps their normals flat.
            rows.vertices.push_back({corner / 2, out, {}, {}});
        }
        rows.indices.insert(rows.indices.end(), {first, first + 2, first + 1, first, first + 3, first + 2});
    }
    return ToMesh(rows);
}

}

std::shared_ptr<Mesh> Primitive::MeshOf(PrimitiveShape shape) {
    // The order must follow PrimitiveShape, whose value is the index.
    static const std::array meshes = {MakeCube(), MakeSphere(), MakeHoop()};
    return meshes[static_cast<size_t>(shape)];
}

Ref<SceneObject> Primitive::Create(PrimitiveShape shape, std::string_view name, Color color) {
    Ref<SceneObject> object = SceneObject::Create(name);
    // Inactive until shape and colour are set, because OnCreated reads both and would otherwise
    // see a cube in the default colour.
    object->SetActive(false);
    Ref<Primitive> primitive = object->Add<Primitive>();
    primitive->shape = shape;
    primitive->color = color;
    object->SetActive(true);
    return object;
}

void Primitive::OnCreated() {
    Ref<MeshRenderer> renderer = Object().GetOrAdd<MeshRenderer>();
    // A renderer that already has materials keeps them and its shadow; only its mesh is replaced.
    if (renderer->materials.empty()) {
        auto material = std::make_shared<Material>("World/Unlit");
        material->SetColor("_BaseColor", color);
        material->surface = color.a < 1 ? Surface::Transparent : Surface::Opaque;
        // Both faces are drawn, so the inside of a hoop shows through its open ends.
        material->cull = Cull::None;
        renderer->materials = {material};
        renderer->castsShadow = false;
    }
    renderer->SetMesh(MeshOf(shape));
}

}
