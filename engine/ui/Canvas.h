#pragma once

#include <memory>

#include "engine/ui/ElementPart.h"

namespace engine {

class CanvasPicture;
class ShaderValues;
struct Surrounding;

// A part of the UI that is batched as one, and drawn in its place among the elements around it. What changes often is
// best kept on its own canvas, since a change rebuilds only that canvas. Disabling a canvas hides all that is in it.
class Canvas : public ElementPart {
public:
    Canvas();
    ~Canvas() override;

    // The topmost of its graphics at a point of the screen that receives touches, whatever lies over the canvas.
    Ref<SceneObject> HitTest(Vector2 screenPoint);

protected:
    void OnCreated() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    friend class CanvasPart;
    friend class CanvasPicture;
    friend class Interface;
    friend class Rectangle;

    void Draw(const Surrounding& surrounding, const ShaderValues& frame);
    void Collect();

    std::unique_ptr<CanvasPicture> _picture;
    // Something was added, removed or reordered,
    bool _isOutdated = true;
    // or looks different.
    bool _isStale = true;
};

}
