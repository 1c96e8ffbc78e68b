#pragma once

#include <memory>

#include "engine/base/Maths.h"

namespace engine {

class Camera;
class RenderTexture;
class Sun;

// The depth map rendered from the sun, covering the near part of a camera's view.
class ShadowMap {
public:
    ShadowMap();

    // `side` is that of the map, in texels.
    void Aim(const Camera& camera, const Sun& sun, int side);

    // From world space to -1..1 on each axis, for rendering it,
    const Matrix& ToClip() const { return _toClip; }
    // and to 0..1, for sampling it.
    Matrix ToTexture() const;
    // From a caster to the farthest point that its shadow can reach.
    Vector3 Longest() const { return _longest; }
    // The size of a texel in world units.
    float PointSize() const { return _pointSize; }
    const std::shared_ptr<RenderTexture>& Texture() const { return _texture; }

    // Draw calls that follow go into the map.
    void Begin();

private:
    std::shared_ptr<RenderTexture> _texture;
    Matrix _toClip;
    Vector3 _longest;
    float _pointSize = 0;
};

}
