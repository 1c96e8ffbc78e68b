#pragma once

#include "engine/object/ComponentKind.h"

namespace engine {

// Gives mesh colliders to the meshes rendered by its object and its descendants, each on the layer of the object that
// renders it. Skinned meshes are left out: characters have capsules.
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
