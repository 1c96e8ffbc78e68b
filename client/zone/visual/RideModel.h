#pragma once

#include "client/zone/visual/ModelBase.h"

namespace vanta {

// The model of a mount.
class RideModel : public ModelBase {
public:
    // Where the rider sits. May be null.
    Ref<SceneObject> saddleTrans;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("saddleTrans", &RideModel::saddleTrans);
    }
};

}
