#pragma once

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// On an effect that leads from one character to another: its two ends, which are put on them.
class ChainEffectObject : public Component {
public:
    Ref<SceneObject> StartChain;
    Ref<SceneObject> EndChain;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("StartChain", &ChainEffectObject::StartChain);
        member("EndChain", &ChainEffectObject::EndChain);
    }
};

}
