#pragma once

#include "engine/base/Enum.h"
#include "engine/graphics/Mesh.h"
#include "engine/object/ComponentKind.h"

namespace engine {

// Simple solids, all one unit wide, deep and high around their middle. A hoop is the wall of a cylinder.
DECLARE_ENUM(PrimitiveShape, int32_t, Cube, Sphere, Hoop);

// Gives its object's renderer such a mesh, or an object without one a renderer in its colour. For marks that developers
// see in the world.
//
//     ring Primitive shape=Hoop color=#40FF40
class Primitive : public Component {
public:
    PrimitiveShape shape = PrimitiveShape::Cube;
    Color color;

    // Shared by all.
    static std::shared_ptr<Mesh> MeshOf(PrimitiveShape shape);
    // An object with such a component, in the active scene.
    static Ref<SceneObject> Create(PrimitiveShape shape, std::string_view name, Color color = {});

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("shape", &Primitive::shape);
        member("color", &Primitive::color);
    }

protected:
    void OnCreated() override;
};

}
