#pragma once

#include "engine/base/Color.h"
#include "engine/object/ComponentKind.h"

namespace engine {

// A directional light that shines along its object's forward axis. The first active one is used.
class Sun : public Component {
public:
    Color color{1, 0.96f, 0.88f};
    float intensity = 1;
    bool castsShadows = true;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("color", &Sun::color);
        member("intensity", &Sun::intensity);
        member("castsShadows", &Sun::castsShadows);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}
