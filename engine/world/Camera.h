#pragma once

#include <memory>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Maths.h"
#include "engine/object/ComponentKind.h"
#include "engine/world/LayerMask.h"

namespace engine {

class RenderTexture;
class Sun;

// Looks at the world from its object's position, along its forward axis. While it is active and enabled, what it sees
// is drawn each frame.
//
// Screen points are pixels from the bottom left of its view, viewport points go from 0 to 1; z is the distance in front
// of the camera. They are valid whether anything is drawn or not.
class Camera : public Component {
public:
    // Vertical, in degrees.
    float fieldOfView = 60;
    // Shows things at one size however far away they are.
    bool orthographic = false;
    // Half of the height that an orthographic camera sees.
    float orthographicSize = 5;
    // A view narrower than this aspect ratio (width / height) keeps the horizontal extent of that ratio, and shows more
    // above and below. With 0 the height is kept, and the sides are cropped.
    float keptAspect = 0;
    float nearPlane = 0.3f;
    float farPlane = 1000;

    Color background{0.19f, 0.3f, 0.47f, 1};
    // Draws over the output of the earlier cameras, instead of clearing to its background.
    bool overlay = false;
    LayerMask layers;
    // Lower ones are drawn first.
    int order = 0;
    // Whether its picture gets the effects of the PostVolumes on these layers. For an overlay camera that is all that
    // the screen shows, with the UI. One with a target gets none.
    bool postEffects = true;
    LayerMask postLayers;
    // The render target; null draws to the screen.
    std::shared_ptr<RenderTexture> target;
    // All that it sees has this light, in place of the scene's sun, ambient light and fog. It may be disabled, so that
    // it shines for this camera alone.
    Ref<Sun> ownLight;

    // The active ones, in the order in which they are drawn.
    static std::vector<Ref<Camera>> All();
    // The screen's base camera: the last non-overlay one that draws to the screen. If all draw into render targets, as
    // one does whose view the UI shows, the first of them.
    static Ref<Camera> Main();

    // Of its view, in pixels.
    Vector2 Size() const;
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 point) const;
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    // The ray starts at the near plane.
    Ray ScreenToRay(Vector2 point) const;

    // From world space to view space, whose axes are those of its object.
    Matrix View() const;
    // From view space to clip space: -1..1 on each axis, as the GPU expects.
    Matrix Projection() const;

    // Renders now, whether it is active or not.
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
        member("ownLight", &Camera::ownLight);
        member("postEffects", &Camera::postEffects);
        member("postLayers", &Camera::postLayers);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // Half the size of the frustum at a distance of 1; for an orthographic camera, at any distance.
    Vector2 HalfExtents() const;
};

}
