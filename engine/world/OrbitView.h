#pragma once

#include <functional>

#include "engine/world/CameraView.h"

namespace engine {

// A view that the player turns around its follow target. It moves on a bulge around the target, which three rings
// describe, one above the other; `followOffset` is not used.
class OrbitView : public CameraView {
public:
    // How high a ring lies above the target (x), and its radius (y).
    Vector2 topRing{9, 4};
    Vector2 middleRing{5, 8};
    Vector2 bottomRing{1, 6};

    // The direction that it looks in, as yaw in degrees. The bias is added to it, and stays when it returns to 0.
    float heading = 0;
    float headingBias = 0;
    // From the bottom ring, 0, to the top one, 1.
    float height = 0.5f;
    // How far it stands to the right of that place and above it, without turning. So the target is seen beside the
    // middle of the picture.
    Vector2 shift;

    // How far the player has dragged it in this frame: to the right, and up. The view turns the same way.
    std::function<Vector2()> input;
    // What a unit of that changes: degrees of the heading, and the height.
    Vector2 speed{2, 0.02f};
    // In seconds: after this time a third of a drag is still to come.
    float smoothTime = 0.06f;

    // For whoever turns it back to its first heading: how long to wait, and to take.
    float recenterWait = 1;
    float recenterTime = 2;

    Pose Now() const override;

    template <class Visitor>
    static void Members(Visitor&& member) {
        CameraView::Members(member);
        member("topRing", &OrbitView::topRing);
        member("middleRing", &OrbitView::middleRing);
        member("bottomRing", &OrbitView::bottomRing);
        member("heading", &OrbitView::heading);
        member("headingBias", &OrbitView::headingBias);
        member("height", &OrbitView::height);
        member("shift", &OrbitView::shift);
        member("speed", &OrbitView::speed);
        member("smoothTime", &OrbitView::smoothTime);
        member("recenterWait", &OrbitView::recenterWait);
        member("recenterTime", &OrbitView::recenterTime);
    }

protected:
    void OnFrame() override;
    void OnDisabled() override;

private:
    // What is still to come of the last drags.
    Vector2 _toCome;
};

}
