#pragma once

#include <memory>

#include "engine/ui/ElementPart.h"

namespace engine {

class CanvasPicture;
class ShaderValues;
struct Surrounding;

// A surface that is drawn in one piece, in its place among the elements around it. What changes often is best kept on
// one of its own, since a change puts only its canvas together anew. Where a canvas is off, so is all that is in it.
class Canvas : public ElementPart {
public:
    Canvas();
    ~Canvas() override;

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    friend class CanvasPart;
    friend class CanvasPicture;
    friend class Interface;
    friend class Rectangle;

    Ref<SceneObject> HitTest(Vector2 screenPoint);
    void Draw(const Surrounding& surrounding, const ShaderValues& frame);
    void Collect();

    std::unique_ptr<CanvasPicture> _picture;
    // Something has come, gone or changed its order,
    bool _isOutdated = true;
    // or looks different.
    bool _isStale = true;
};

}
