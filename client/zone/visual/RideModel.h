#pragma once

#include "client/zone/visual/ModelBase.h"

namespace vanta {

// The model of a mount. Its template has the Animator.
class RideModel : public ModelBase {
public:
    // Where the rider sits. May be null.
    Ref<SceneObject> saddleTrans;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("saddleTrans", &RideModel::saddleTrans);
    }

    void AnimateMove(float curSpeed) override;
};

}
