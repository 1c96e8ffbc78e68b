#pragma once

#include <memory>

#include "engine/ui/Rectangle.h"

namespace engine {

class CanvasPicture;
class ShaderValues;
struct Surrounding;

// A surface that is drawn in one piece. The top one of a tree of canvases covers the screen, whatever its size: its
// object is scaled so that the interface's reference size fits, and everything below it counts in interface units.
// Canvases within it are drawn in their order among their siblings; what changes often is best kept on one of its own,
// since a change puts only its canvas together anew. Where a canvas is off, so is all that is in it.
class Canvas : public Component {
public:
    using Needs = Rectangle;

    Canvas();
    ~Canvas() override;

    bool IsTop() const;

    // While this one is there but off, the canvas is neither seen nor touched.
    Ref<Component> camera;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    friend class CanvasPart;
    friend class CanvasPicture;
    friend class Interface;
    friend class Rectangle;

    void FitToScreen();
    Ref<SceneObject> HitTest(Vector2 screenPoint);
    void Draw(const Surrounding& surrounding, const ShaderValues& frame);
    bool IsShown() const;
    void Collect();

    std::unique_ptr<CanvasPicture> _picture;
    // Something has come, gone or changed its order,
    bool _isOutdated = true;
    // or looks different.
    bool _isStale = true;
};

}
