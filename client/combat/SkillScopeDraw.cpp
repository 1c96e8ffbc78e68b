/*
 * Builds a flat, translucent mesh in the shape of a hit's area, places it in the scene and
 * destroys it after a moment. Show is the entry that obeys the switch; it lifts both positions off
 * the ground and hands them to CreateSkillScopeDraw, which itself ignores the switch. The shape
 * comes as a plain list of points, three to a triangle, relative to the object's origin. The
 * heading is already worked into these points, so the object is only moved, not turned.
 */
#include "client/combat/SkillScopeDraw.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <memory>
#include <numeric>
#include <vector>

#include "client/combat/action/AttackEvents.h"
#include "client/core/util/Vectors.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/world/MeshRenderer.h"

namespace vanta {
namespace {

constexpr float LongestShown = 1;

// Headings are in degrees around the vertical axis, and heading 0 points along +Z.
Vector3 PointAt(float heading, float distance) {
    return RotateY({0, 0, distance}, heading);
}

// The last step may pass the end of the arc.
std::vector<Vector3> FanCorners(float heading, float radius, float arc) {
    constexpr float Step = 5;
    // Rounding up keeps the arc covered: 360 degrees give 72 triangles, and 92 give 19, which span
    // 95. An arc of 0 gives none, and so no object.
    int steps = static_cast<int>(std::ceil(arc / Step));
    std::vector<Vector3> corners;
    for (int i = 0; i < steps; ++i) {
        float angle = heading - arc / 2 + static_cast<float>(i) * Step;
        // The empty third point is the origin, the tip that all triangles of the fan share.
        corners.insert(corners.end(), {PointAt(angle, radius), PointAt(angle + Step, radius), {}});
    }
    return corners;
}

std::vector<Vector3> RectangleCorners(float heading, float length, float halfWidth) {
    // The width reaches this far to either side, so the rectangle is twice as wide as the value
    // says.
    Vector3 side = PointAt(heading + 90, halfWidth);
    Vector3 ahead = PointAt(heading, length);
    // Two triangles that share the diagonal from -side to side + ahead. The rectangle starts at
    // the origin and reaches only forward.
    return {side, -side, side + ahead, side + ahead, -side, ahead - side};
}

std::vector<Vector3> Corners(const FrameEventAttackValue& area, float heading) {
    switch (area.scopeType) {
        case ActionConstants::eSkillScopeType::Fan:
            // The same members change their meaning with the shape: here attackRange is the radius
            // and scopeRange the angle, while a circle takes its radius from scopeRange and a
            // rectangle its half width.
            return FanCorners(heading, area.attackRange, area.scopeRange);
        case ActionConstants::eSkillScopeType::Circle:
            return FanCorners(heading, area.scopeRange, 360);
        case ActionConstants::eSkillScopeType::Rectangle:
            return RectangleCorners(heading, area.attackRange, area.scopeRange);
        default:
            return {};
    }
}

Asset<Material> AreaMaterial() {
    auto material = std::make_shared<Material>("World/Unlit");
    material->name = "SkillScope";
    material->surface = Surface::Transparent;
    // With both faces drawn, the order of a triangle's corners does not matter.
    material->cull = Cull::None;
    // The ground is not as flat as the area.
    material->depthTest = false;
    material->SetColor("_BaseColor", {1, 0.2f, 0.1f, 0.4f});
    return material;
}

}

void SkillScopeDraw::Show(const FrameEventAttackNormal& event, Vector3 pos, Vector3 target, Vector3 forward) {
    constexpr Vector3 AboveGround{0, 0.05f, 0};
    constexpr float Seconds = 2;
    if (IsOn) CreateSkillScopeDraw(event, pos + AboveGround, target + AboveGround, forward, Seconds);
}

Ref<SceneObject> SkillScopeDraw::CreateSkillScopeDraw(const FrameEventAttackNormal& event, Vector3 pos, Vector3 target,
                                                      Vector3 forward, float showTime) {
    const FrameEventAttackValue& area = event.AttackValue;
    // The shape points from the attacker to the target, whereas the offset below is turned from
    // `forward`; the two can differ.
    std::vector<Vector3> corners = Corners(area, GetAngle(ToVector2(target - pos)));
    if (corners.empty()) return {};
    std::vector<Vertex> vertices;
    for (Vector3 corner : corners) vertices.push_back({corner, {0, 1, 0}, {}, {}});
    std::vector<uint32_t> indices(vertices.size());
    // No corner is shared between triangles, so the indices simply count up.
    std::iota(indices.begin(), indices.end(), 0);
    auto mesh = std::make_shared<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetIndices(indices);

    Ref<SceneObject> object = SceneObject::Create("SkillScopeDraw");
    bool isAtTarget = area.scopePos == ActionConstants::eSkillStartPos::Target;
    object->SetPosition((isAtTarget ? target : pos) +
                        RotateY(forward, area.calcScopeOffsetAngle) * area.calcScopeOffsetDistance);
    Ref<MeshRenderer> renderer = object->Add<MeshRenderer>();
    renderer->materials = {AreaMaterial()};
    renderer->castsShadow = false;
    renderer->SetMesh(mesh);
    // The two seconds that Show asks for become one; 0.5 stays 0.5, and zero or less means the
    // longest time.
    float seconds = showTime > 0 ? std::min(showTime, LongestShown) : LongestShown;
    object->Add<SkillScopeDraw>()->CallLater("End", seconds, [object] { object->Destroy(); });
    return object;
}

}
