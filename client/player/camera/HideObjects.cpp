#include "client/player/camera/HideObjects.h"

#include <utility>

#include "client/player/camera/CameraManager.h"
#include "client/player/camera/HideMaterialMgr.h"
#include "engine/motion/Tween.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(HideObjects);

namespace {

// As a share of the screen's width.
constexpr float OpenCutSize = 0.4f;
// How wide the soft edge around the hole is, as a share of the hole.
constexpr float CutFalloff = 0.3f;
// Leaves nothing. The character sheet shows the character from close by, with its feet.
constexpr float WholeCutSize = 3;

void ClearOverrides(Renderer& renderer) {
    for (size_t part = 0; part < renderer.materials.size(); ++part) renderer.PartOverrides(part).Clear();
}

}

void HideObjects::Initalize(HideMaterialMgr& hideMaterials) {
    _childRenderers.clear();
    for (const Ref<Renderer>& renderer : Object().FindAll<Renderer>(Search::WithInactive)) {
        // A part may be open by itself already.
        if (renderer->Object().FindAbove<HideObjects>().Get() != this) continue;
        _childRenderers.push_back({renderer, renderer->materials});
        ClearOverrides(*renderer);
        for (Asset<Material>& material : renderer->materials) {
            if (Asset<Material> hide = hideMaterials.GetHideMaterial(material)) material = hide;
        }
    }
}

void HideObjects::Hide(bool hide) {
    if (!hide) return SceneObject::Destroy(this);
    bool isForSheet = CameraManager::Instance().CamaraViewType() == eCamaraViewType::LoadingView;
    float openSize = isForSheet ? WholeCutSize : OpenCutSize;
    if (std::exchange(_openSize, openSize) != openSize) {
        Tween::To<&HideObjects::_cutSize>(Ref<HideObjects>(this), openSize, 1);
    }
    Vector3 center = CameraManager::cutoutPos();
    for (const auto& [renderer, originalMat] : _childRenderers) {
        if (!renderer) continue;
        for (size_t part = 0; part < renderer->materials.size(); ++part) {
            ShaderValues& block = renderer->PartOverrides(part);
            block.SetFloat("_FalloffSize", CutFalloff);
            block.SetVector("_CutoutPos", {center.x, center.y, center.z, 0});
            block.SetFloat("_CutoutSize", _cutSize);
        }
    }
}

void HideObjects::ReleaseMaterial() {
    for (ChildRenderer& child : std::exchange(_childRenderers, {})) {
        if (!child.renderer) continue;
        ClearOverrides(*child.renderer);
        child.renderer->materials = std::move(child.originalMat);
    }
}

}
