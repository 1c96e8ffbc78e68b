/*
 * Turns points between world, viewport and screen, builds the matrices for drawing, and finds the
 * cameras in use. Enabled cameras enter themselves in the list of WorldDrawing, from which All and
 * Main choose. HalfExtents is the common base of the projection and the point conversions, so what
 * is drawn and what is computed agree; a change to the framing belongs there.
 */
#include "engine/world/Camera.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Device.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Sun.h"
#include "engine/world/WorldDrawing.h"

namespace engine {

REGISTER_KIND(Camera);

namespace {

// Keeps half extents and distances off zero, as both are divided by.
constexpr float Tiny = 1e-5f;

}

// The sort is stable: cameras of equal order stay in the order in which they were enabled.
std::vector<Ref<Camera>> Camera::All() {
    WorldDrawing* drawing = WorldDrawing::Existing();
    if (!drawing) return {};
    std::vector<Ref<Camera>> cameras(drawing->_cameras.begin(), drawing->_cameras.end());
    std::stable_sort(cameras.begin(), cameras.end(), [](auto& a, auto& b) { return a->order < b->order; });
    return cameras;
}

Ref<Camera> Camera::Main() {
    WorldDrawing* drawing = WorldDrawing::Existing();
    if (!drawing) return {};
    // Many ask for it in every frame, so it does without the sorted list of All().
    auto isBefore = [](const Camera& camera, const Camera& other) {
        bool isOnScreen = !camera.target;
        if (isOnScreen != !other.target) return isOnScreen;
        // On the screen the highest order wins, and the later of equals: of 0, 2 and 2 it is the
        // second 2. Among render targets the lowest wins, and the earlier of equals. Both match
        // the order of All().
        return isOnScreen ? camera.order >= other.order : camera.order < other.order;
    };
    Camera* main = nullptr;
    for (Camera* camera : drawing->_cameras) {
        if (!camera->overlay && (!main || isBefore(*camera, *main))) main = camera;
    }
    return main;
}

Vector2 Camera::Size() const {
    if (target) return {static_cast<float>(target->Width()), static_cast<float>(target->Height())};
    Device* device = Device::Existing();
    return device ? device->screen.Size() : Screen().Size();
}

Vector2 Camera::HalfExtents() const {
    Vector2 size = Size();
    float aspect = std::max(size.x, 1.0f) / std::max(size.y, 1.0f);
    float half = orthographic ? orthographicSize : std::tan(fieldOfView * DegreesToRadians / 2);
    // With a kept aspect of 2 and a square view, a half height of 5 becomes 10. The half width is
    // then 10 too, just what a view of aspect 2 would show.
    half = std::max(half, Tiny) * std::max(keptAspect / aspect, 1.0f);
    return {half * aspect, half};
}

// The distance keeps its sign, so a point behind the camera comes out mirrored, with a negative z.
// Check z before using x and y.
Vector3 Camera::WorldToViewport(Vector3 point) const {
    Vector3 seen = View().Point(point);
    Vector2 half = HalfExtents();
    // What lies beside the camera is seen far out.
    float distance = orthographic ? 1 : std::copysign(std::max(std::abs(seen.z), Tiny), seen.z);
    return {0.5f + seen.x / (2 * half.x * distance), 0.5f + seen.y / (2 * half.y * distance), seen.z};
}

// The inverse of WorldToViewport. In perspective x and y spread with z, so at z = 0 every point
// falls on the camera itself.
Vector3 Camera::ViewportToWorld(Vector3 point) const {
    Vector2 half = HalfExtents();
    float distance = orthographic ? 1 : point.z;
    Vector3 seen{(2 * point.x - 1) * half.x * distance, (2 * point.y - 1) * half.y * distance, point.z};
    return Object().Position() + Object().Rotation() * seen;
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
    Vector2 size = Size();
    return Scale(WorldToViewport(point), {size.x, size.y, 1});
}

Vector3 Camera::ScreenToWorld(Vector3 point) const {
    Vector2 size = Size();
    return ViewportToWorld({point.x / size.x, point.y / size.y, point.z});
}

Ray Camera::ScreenToRay(Vector2 point) const {
    Vector3 start = ScreenToWorld({point.x, point.y, nearPlane});
    // Two depths under the same pixel give the direction, which suits both kinds of projection:
    // orthographic rays come out parallel, perspective ones fan out.
    return {start, (ScreenToWorld({point.x, point.y, nearPlane + 1}) - start).Normalized()};
}

Matrix Camera::View() const {
    // Its object's scale does not stretch what it sees.
    Quaternion turn = Object().Rotation().Inverse();
    // The inverse of the object's placement: its position is negated and turned into view axes, as
    // the turn applies before the shift.
    return Matrix::Placed(turn * -Object().Position(), turn, {1, 1, 1});
}

Matrix Camera::Projection() const {
    Vector2 half = HalfExtents();
    float depth = farPlane - nearPlane;
    if (orthographic) {
        return {{{1 / half.x, 0, 0, 0},
                 {0, 1 / half.y, 0, 0},
                 {0, 0, 2 / depth, 0},
                 {0, 0, -(farPlane + nearPlane) / depth, 1}}};
    }
    // Each inner row is what x, y, z or 1 adds to the clip position; the 1 in the third makes w
    // the distance. With planes at 1 and 3, depth is (2z - 3) / z: -1 at the near plane and 1 at
    // the far one.
    return {{{1 / half.x, 0, 0, 0},
             {0, 1 / half.y, 0, 0},
             {0, 0, (farPlane + nearPlane) / depth, 1},
             {0, 0, -2 * farPlane * nearPlane / depth, 0}}};
}

void Camera::Draw() {
    if (WorldDrawing* drawing = WorldDrawing::Existing()) drawing->Draw(*this);
}

void Camera::OnEnabled() {
    if (WorldDrawing* drawing = WorldDrawing::Existing()) drawing->_cameras.push_back(this);
}

// The list holds plain pointers, so a camera has to leave it before it is destroyed.
void Camera::OnDisabled() {
    if (WorldDrawing* drawing = WorldDrawing::Existing()) std::erase(drawing->_cameras, this);
}

}
