#pragma once

#include <string>

#include "client/Namespace.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

// Puts the mesh of its object into the order of transparent surfaces.
class SortingLayerOnMesh : public Component {
public:
    std::string sortingLayerName = "Default";
    int sortingOrder = 0;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("sortingLayerName", &SortingLayerOnMesh::sortingLayerName);
        member("sortingOrder", &SortingLayerOnMesh::sortingOrder);
    }

protected:
    void OnStarted() override;
};

}
