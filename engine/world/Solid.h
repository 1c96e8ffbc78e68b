#pragma once

#include "engine/object/ComponentKind.h"

namespace engine {

class Mesh;

// Gives mesh colliders to the meshes rendered by its object and its descendants, each on the layer of the object that
// renders it. Skinned meshes are left out: characters have capsules.
//
//     ground use=Art/World/Ground.glb Solid layer=map_MovableGround
class Solid : public Component {
public:
    // Builds what ray casts search, which takes as long as a frame for 20,000 triangles. Models have it done where they
    // are decoded.
    static void Prepare(Mesh& mesh);

    template <class Visitor>
    static void Members(Visitor&&) {}

protected:
    void OnCreated() override;
};

}
