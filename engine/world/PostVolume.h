#pragma once

#include "engine/object/ComponentKind.h"

namespace engine {

// Effects on the finished picture of the cameras that take part in them (Camera::postEffects). The first active one
// on a camera's layers is used.
class PostVolume : public Component {
public:
    // Light spreads around what is brighter than the threshold, which is 1 for a full white.
    bool bloom = true;
    float bloomThreshold = 0.85f;
    float bloomIntensity = 0.6f;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("bloom", &PostVolume::bloom);
        member("bloomThreshold", &PostVolume::bloomThreshold);
        member("bloomIntensity", &PostVolume::bloomIntensity);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}
