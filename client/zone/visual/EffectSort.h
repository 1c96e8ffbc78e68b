#pragma once

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"
#include "engine/world/ParticleRenderer.h"

namespace vanta {

// Gives all particles of an effect their place among what is transparent.
class EffectSort : public Component {
public:
    int sortOrder = 0;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("sortOrder", &EffectSort::sortOrder);
    }

protected:
    void OnStarted() override {
        for (const Ref<ParticleRenderer>& particles : Object().FindAll<ParticleRenderer>(Search::WithInactive)) {
            particles->sortingOrder = sortOrder;
        }
    }
};

}
