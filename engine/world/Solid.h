#pragma once

#include "engine/object/ComponentKind.h"

namespace engine {

// Lets rays and sweeps find the meshes that are shown by its object and all below it, each on the layer of the object
// that shows it. Bodies on bones are left out: they have capsules.
//
//     ground use=Art/World/Ground.glb Solid layer=map_MovableGround
class Solid : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&&) {}

protected:
    void OnCreated() override;
};

}
