/*
 * Hands the sorting layer and order to the MeshRenderer of the same object when it starts; a name
 * that is no layer counts as Default.
 */
#include "client/player/camera/SortingLayerOnMesh.h"

#include "engine/object/SceneObject.h"
#include "engine/world/MeshRenderer.h"

namespace vanta {

REGISTER_KIND(SortingLayerOnMesh);

void SortingLayerOnMesh::OnStarted() {
    Ref<MeshRenderer> mesh = Object().Get<MeshRenderer>();
    if (!mesh) return;
    mesh->sortingLayer = FindEnum<SortingLayer>(sortingLayerName).value_or(SortingLayer::Default);
    mesh->sortingOrder = sortingOrder;
}

}
