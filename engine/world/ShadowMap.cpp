#include "engine/world/ShadowMap.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/Sun.h"

namespace engine {
namespace {

// What lies farther from the camera has no shadow.
constexpr float Reach = 40;
// How far away from what is seen something may stand and still cast its shadow there.
constexpr float Depth = 200;

struct Sphere {
    Vector3 center;
    float radius;
};

// Its edge stays empty: what lies beyond reads as the edge does, and is lit.
int InnerSide(const RenderTexture& map) {
    return map.Width() - 2;
}

// Around what the camera sees from near by. It keeps its size when the camera turns, and so do the shadows.
Sphere SeenBy(const Camera& camera) {
    Matrix projection = camera.Projection();
    float end = std::min(camera.farPlane, Reach);
    // From the middle to a corner of what it sees, for each unit of distance unless it is orthographic.
    float wide = std::hypot(1 / projection.m[0][0], 1 / projection.m[1][1]);
    float middle = camera.orthographic ? end / 2 : std::min(end, end * (1 + wide * wide) / 2);
    float corner = wide * (camera.orthographic ? 1 : end);
    return {camera.Object().Position() + camera.Object().Forward() * middle, std::hypot(end - middle, corner)};
}

}

ShadowMap::ShadowMap() : _texture(std::make_shared<RenderTexture>(1, 1, 24, TextureFormat::Depth)) {}

void ShadowMap::Aim(const Camera& camera, const Sun& sun, int side) {
    if (_texture->Width() != side) _texture = std::make_shared<RenderTexture>(side, side, 24, TextureFormat::Depth);
    Sphere seen = SeenBy(camera);
    _pointSize = 2 * seen.radius / static_cast<float>(InnerSide(*_texture));
    _longest = sun.Object().Forward() * Reach;
    Quaternion turn = sun.Object().Rotation().Inverse();
    // It moves by whole points only, else the edges of shadows would shimmer.
    Vector3 center = turn * (seen.center + sun.shadowOffset);
    center.x = std::round(center.x / _pointSize) * _pointSize;
    center.y = std::round(center.y / _pointSize) * _pointSize;
    float across = 1 / seen.radius;
    float along = 2 / (Depth + 2 * seen.radius);
    Matrix view = Matrix::Placed(-center, turn, {1, 1, 1});
    Matrix projection{{{across, 0, 0, 0}, {0, across, 0, 0}, {0, 0, along, 0}, {0, 0, 1 - along * seen.radius, 1}}};
    _toClip = projection * view;
}

Matrix ShadowMap::ToTexture() const {
    float half = 0.5f * static_cast<float>(InnerSide(*_texture)) / static_cast<float>(_texture->Width());
    return Matrix{{{half, 0, 0, 0}, {0, half, 0, 0}, {0, 0, 0.5f, 0}, {0.5f, 0.5f, 0.5f, 1}}} * _toClip;
}

void ShadowMap::Begin() {
    GraphicsDevice& device = GraphicsDevice::Instance();
    device.Begin({.target = _texture.get(), .clearDepth = true});
    device.Begin({.target = _texture.get(), .viewport = PixelArea{1, 1, InnerSide(*_texture), InnerSide(*_texture)}});
}

}
