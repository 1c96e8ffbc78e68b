#pragma once

#include <memory>

#include "engine/base/Maths.h"

namespace engine {

class Camera;
class RenderTexture;
class Sun;

// The distances from the sun to what it shines on, around what a camera sees from near by.
class ShadowMap {
public:
    ShadowMap();

    void Aim(const Camera& camera, const Sun& sun);

    // From the world to -1..1 on each axis, as it is drawn,
    const Matrix& ToClip() const { return _toClip; }
    // and to 0..1, as it is looked up.
    Matrix ToTexture() const;
    // From a thing to the farthest place where its shadow counts.
    Vector3 Longest() const { return _longest; }
    // How far apart two of its points are in the world.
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
