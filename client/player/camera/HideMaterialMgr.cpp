/*
 * Finds or makes the copy with a hole that stands in for a material of the scenery.
 * GetHideMaterial answers from its map, and on a first request has MakeHideMaterial copy the
 * template with the matching shader. The templates begin to load in the constructor, so callers
 * wait until Initalize is true.
 */
#include "client/player/camera/HideMaterialMgr.h"

#include "client/core/util/Looks.h"

namespace vanta {
namespace {

constexpr std::string_view Ending = "_Hide";

}

HideMaterialMgr::HideMaterialMgr()
    : _templateMaterials(Content::Instance().LoadAll<Material>(
          {"hidematerials/m_CustomLitForLava_Hide.mat", "hidematerials/m_CustomLitForRain_Hide.mat",
           "hidematerials/m_Glow_Flicker_Hide.mat", "hidematerials/m_MossRockForRain_Hide.mat",
           "hidematerials/m_NightEmissionForRain_Hide.mat", "hidematerials/m_WindGrassTreeForRain_Hide.mat",
           "hidematerials/m_TileBaseLitForRain_Hide.mat"})) {}

Asset<Material> HideMaterialMgr::GetHideMaterial(const Asset<Material>& material) {
    if (!material) return nullptr;
    auto known = _hideMaterials.find(material);
    // A null is remembered too, so a material without a template is searched for only once.
    if (known != _hideMaterials.end()) return known->second;
    // The keys do not keep their materials alive. Copies whose original is gone are dropped here,
    // before a new one is added, or the map would hold them for good.
    std::erase_if(_hideMaterials, [](const auto& made) { return made.first.expired(); });
    return _hideMaterials[material] = MakeHideMaterial(*material);
}

Asset<Material> HideMaterialMgr::MakeHideMaterial(const Material& material) const {
    for (const NamedAsset<Material>& each : _templateMaterials.Result()) {
        // A shader named Rock is served by the template whose shader is Rock_Hide.
        if (each.asset->ShaderName() != material.ShaderName() + std::string(Ending)) continue;
        // The template itself must stay unchanged, since other materials with the same shader are
        // copied from it.
        Asset<Material> hide = each.asset->Copy();
        TroskUtil::CopyMaterialProperties(hide.get(), &material);
        hide->name = material.name + "_hide";
        hide->surface = material.surface;
        hide->cull = material.cull;
        return hide;
    }
    return nullptr;
}

}
