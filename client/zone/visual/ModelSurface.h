#pragma once

#include "client/Namespace.h"
#include "engine/graphics/Material.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

// Makes all of its object's model of another material: stone, shadow, gold. What sets its surfaces apart, their colours
// and pictures, is still there for the material's shader to show. So other forms of a character share its model.
class ModelSurface : public Component {
public:
    Asset<Material> surface;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("surface", &ModelSurface::surface);
    }

protected:
    void OnCreated() override;
};

}
