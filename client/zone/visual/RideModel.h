#pragma once

#include "client/zone/visual/ModelBase.h"

namespace vanta {

// The body of a mount.
class RideModel : public ModelBase {
public:
    // Where the rider sits. May be none.
    Ref<SceneObject> saddleTrans;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("saddleTrans", &RideModel::saddleTrans);
    }
};

}
