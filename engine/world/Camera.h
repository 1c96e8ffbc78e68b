#pragma once

#include <memory>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Maths.h"
#include "engine/object/ComponentKind.h"
#include "engine/world/LayerMask.h"

namespace engine {

class RenderTexture;

// Looks at the world from its object's place, along its forward axis. While it is active and enabled, what it sees is
// drawn each frame.
//
// Screen points are pixels from the bottom left of its picture, viewport points go from 0 to 1; z is the distance in
// front of the camera. They are right whether anything is drawn or not.
class Camera : public Component {
public:
    // From the lower to the upper edge, in degrees.
    float fieldOfView = 60;
    // Shows things at one size however far away they are.
    bool orthographic = false;
    // Half of the height that an orthographic camera sees.
    float orthographicSize = 5;
    // A picture that is narrower than this (width / height) shows as much from side to side as one of this shape, and
    // more above and below. With 0 the height is kept, and the sides are cut off.
    float keptAspect = 0;
    float nearPlane = 0.3f;
    float farPlane = 1000;

    Color background{0.19f, 0.3f, 0.47f, 1};
    // Draws over the picture of the cameras before it, instead of on its background.
    bool overlay = false;
    LayerMask layers;
    // Lower ones are drawn first.
    int order = 0;
    // Where its picture goes; to the screen when there is none.
    std::shared_ptr<RenderTexture> target;

    // The active ones, in the order in which they are drawn.
    static std::vector<Ref<Camera>> All();
    // The one whose picture is the ground of the screen: the last one that draws on its own background there. When all
    // of them draw into textures, as one does that the interface shows, the first of them.
    static Ref<Camera> Main();

    // Of its picture, in pixels.
    Vector2 Size() const;
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 point) const;
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    // From the near plane on.
    Ray ScreenToRay(Vector2 point) const;

    // From the world to the camera, whose axes are those of its object.
    Matrix View() const;
    // From there to -1..1 on each axis, as the graphics device has it.
    Matrix Projection() const;

    // Draws its picture now, whether it is active or not.
    void Draw();

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("fieldOfView", &Camera::fieldOfView);
        member("orthographic", &Camera::orthographic);
        member("orthographicSize", &Camera::orthographicSize);
        member("keptAspect", &Camera::keptAspect);
        member("nearPlane", &Camera::nearPlane);
        member("farPlane", &Camera::farPlane);
        member("background", &Camera::background);
        member("overlay", &Camera::overlay);
        member("layers", &Camera::layers);
        member("order", &Camera::order);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // What it sees at a distance of 1, from the middle to the edges; of an orthographic camera, at any.
    Vector2 HalfExtents() const;
};

}
