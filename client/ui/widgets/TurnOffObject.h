#pragma once

#include "client/Namespace.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// Its object starts hidden, after its components have been created.
class TurnOffObject : public Component {
protected:
    void OnCreated() override { Object().SetActive(false); }
};

}
