/*
 * Swaps the materials of a model for those of an effect, and drives one shader value of them over
 * time. SetFrameEventLegacy begins an effect, OnFrame advances those that run and shows the last
 * of them, and Clear ends them. ShowOn makes new materials only for a renderer that still has its
 * originals, so RestoreMaterial must come before another effect is shown. The effects' own
 * materials are loaded once and copied for each surface.
 */
#include "client/zone/visual/MaterialFX.h"

#include <algorithm>
#include <array>

#include "client/core/Singleton.h"
#include "client/core/util/Colors.h"
#include "engine/base/Clock.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

struct FXKind {
    const char* address;
    // What changes while it runs.
    ValueName value;
};

// By MaterialFXType.
const std::array FXKinds = {FXKind{"Shader/Dissilve_UV", "_DissolveAmount"},
                            FXKind{"Shader/Character/CharacterTras", "_AlphaClipping"},
                            FXKind{"Shader/Effects/FXpc_StonRock_EF01", "_AlphaClipping"},
                            FXKind{"Shader/Effects/FXpc_IcRock_EF01", "_AlphaClipping"}};

// The type is the index, so the table must keep the order of the enum; `at` throws for a type
// beyond its end.
const FXKind& KindOf(const FrameEventMaterialFX& look) {
    return FXKinds.at(static_cast<size_t>(look._FXType));
}

// Shared by all models. One that cannot be loaded is null.
class FXMaterials : public PersistentSingleton<FXMaterials> {
public:
    const Asset<Material>& Of(MaterialFXType type) const { return _materials.at(static_cast<size_t>(type)); }

protected:
    void OnCreated() override {
        for (size_t i = 0; i < FXKinds.size(); ++i) {
            _materials[i] = Content::Instance().Load<Material>(FXKinds[i].address).Wait();
        }
    }

private:
    std::array<Asset<Material>, FXKinds.size()> _materials;
};

// The effect's material, with what tells this surface from others. Without one the surface keeps its own.
Asset<Material> LookOf(const FrameEventMaterialFX& look, const Asset<Material>& own) {
    const Asset<Material>& effect = FXMaterials::Instance().Of(look._FXType);
    Asset<Material> material = MaterialFX::MadeOf(effect ? *effect : *own, *own);
    if (look._FXType != MaterialFXType::Dissolve) return material;
    for (auto [name, color] :
         {std::pair("_MainColor", look._Color), {"_EdgeColor", look._ColorE}, {"_SpecularColor", look._ColorS}}) {
        // A colour of 0 means that the event sets none, and the one of the effect's material
        // stays.
        if (color != 0) material->SetColor(name, ARGBIntToColor(color));
    }
    return material;
}

}

// It changes a copy, since `other` may be shared by many models. What `own` lacks is left as
// `other` has it.
Asset<Material> MaterialFX::MadeOf(const Material& other, const Material& own) {
    Asset<Material> material = other.Copy();
    material->name = own.name;
    material->cull = own.cull;
    if (own.Has("_BaseColor")) material->SetColor("_BaseColor", own.GetColor("_BaseColor"));
    if (own.Has("_BaseMap")) material->SetTexture("_BaseMap", own.GetTexture("_BaseMap"));
    return material;
}

void MaterialFX::Init(Ref<IMaterialFxRenderTarget> target) {
    _target = target;
    // Now rather than in the middle of a fight.
    FXMaterials::Instance();
}

void MaterialFX::SetFrameEventLegacy(const FrameEventMaterialFX& frameEvent) {
    using enum MaterialFXType;
    if (frameEvent._FXType <= None || frameEvent._FXType >= Max) return;
    auto isSame = [&](const Effect& effect) { return effect.look._FXType == frameEvent._FXType; };
    if (std::ranges::any_of(_effects, isSame)) return;
    // Without this the renderers would still wear the materials of the effect before, and ShowOn
    // would only set the new one's value on those.
    RestoreMaterial();
    _effects.push_back({frameEvent, InterpolateObject(frameEvent)});
    Show(_effects.back());
}

void MaterialFX::Clear() {
    if (_effects.empty()) return;
    _effects.clear();
    RestoreMaterial();
}

void MaterialFX::OnFrame() {
    if (_effects.empty()) return;
    // Those that are not seen go on as well, so one that comes back into view is as far as its
    // time says.
    for (Effect& effect : _effects) effect.curve.Update(Clock::SmoothedFrameTime());
    // When any effect ends, the originals come back first, and the last one left then gets fresh
    // materials. If A began before B and B ends, A is seen again.
    if (_effects.remove_if([](const Effect& effect) { return effect.curve.IsOver(); }) > 0) RestoreMaterial();
    if (!_effects.empty()) Show(_effects.back());
}

void MaterialFX::RestoreMaterial() {
    if (_target) _target->RestoreRenderMaterial();
}

void MaterialFX::Show(const Effect& effect) {
    if (!_target) return;
    ShowOn(_target->GetRenderers(), effect);
    ShowOn(_target->GetAdditionalRenderers(), effect);
}

void MaterialFX::ShowOn(const std::vector<ModelRenderer>& renderers, const Effect& effect) {
    for (const auto& [renderer, originals] : renderers) {
        if (!renderer) continue;
        // It has just begun, or this renderer has just come.
        bool isNew = renderer->materials == originals;
        // `isNew` is settled before this loop, because the first material replaced already makes
        // the list differ from the originals.
        for (Asset<Material>& material : renderer->materials) {
            if (material && isNew) material = LookOf(effect.look, material);
            if (material) material->SetFloat(KindOf(effect.look).value, effect.curve.CurrentValue());
        }
    }
}

}
