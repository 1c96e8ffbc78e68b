#pragma once

#include "engine/base/Color.h"
#include "engine/object/ComponentKind.h"
#include "engine/world/LayerMask.h"

namespace engine {

// A directional light that shines along its object's forward axis. The first active one is used.
class Sun : public Component {
public:
    Color color{1, 0.96f, 0.88f};
    float intensity = 1;
    bool castsShadows = true;
    // The share of its light that comes back from all around.
    float bounce = 0;
    // What it shines on.
    LayerMask layers;
    // Moves the area in which there are shadows, which otherwise lies around what the camera sees.
    Vector3 shadowOffset;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("color", &Sun::color);
        member("intensity", &Sun::intensity);
        member("castsShadows", &Sun::castsShadows);
        member("bounce", &Sun::bounce);
        member("layers", &Sun::layers);
        member("shadowOffset", &Sun::shadowOffset);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}
