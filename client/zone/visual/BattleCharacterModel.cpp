/*
 * Controls how a fighter's body, its particles and the items it holds are seen: size, layer,
 * shadow, visibility, material effects and the seat on a mount. The body's renderers come from
 * ModelBase and those of held items from _equipment, so shadows, layers and restored materials are
 * applied to both. _showsMesh and _alpha together decide whether particles and items are seen.
 * Effects need CreateFX first; until then SetFX does nothing, and SetAlpha changes only the shadow
 * and the added parts.
 */
#include "client/zone/visual/BattleCharacterModel.h"

#include <utility>

#include "client/combat/action/ShowEvents.h"
#include "client/core/Neighbours.h"
#include "client/core/util/Looks.h"
#include "client/core/util/ProjectExtension.h"
#include "client/data/records/Character.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/visual/MaterialFX.h"
#include "client/zone/visual/RideModel.h"
#include "engine/world/ParticleRenderer.h"

namespace vanta {

REGISTER_KIND(BattleCharacterModel);

bool BattleCharacterModel::CastsShadow(const ZoneCharacter* character) {
    if (character && character->IsLobbyCharacter()) return true;
    // The player's own character casts from level 1, others from level 2: at level 1 the own one
    // passes with 1 > 0, another fails with 1 > 1. A null character counts as another.
    return GamePlatform::Get().ShadowLevel() > (character && character->IsMyPC ? 0 : 1);
}

void BattleCharacterModel::SetControl(BaseCharacterControl& control) {
    ModelBase::SetControl(control);
    if (ModelData()) SetModelSize(GetModelScale(*ModelData()));
}

void BattleCharacterModel::OnCreated() {
    ModelBase::OnCreated();
    // Gathered once, so particles of items attached later are not among them.
    _particles = Object().FindAll<ParticleRenderer>();
}

void BattleCharacterModel::Clear() {
    // The effect ends before the base class clears the model that it works on.
    SetFX(MaterialFXType::None);
    ModelBase::Clear();
}

void BattleCharacterModel::SetLayer(int layer) {
    ModelBase::SetLayer(layer);
    // Takes the layer that the object has after the base call, so held items match the body.
    for (const ModelRenderer& held : GetAdditionalRenderers()) held.renderer->Object().SetLayer(Object().Layer());
}

void BattleCharacterModel::ChangeBodyColor(const CustomizeInfo& info) {
    if (MainSMR()) SetSkinColor(*MainSMR(), TroskUtil::GetCustomizingBodyMaterialIndex(*MainSMR()), info);
}

void BattleCharacterModel::ShowMesh(bool enable) {
    // Stored before ShowAddedParts, which reads it.
    _showsMesh = enable;
    if (MainSMR()) MainSMR()->SetEnabled(enable);
    ShowAddedParts();
}

void BattleCharacterModel::ShowAddedParts() {
    // Particles do not fade with a body or a weapon, and would betray who hides.
    bool areSeen = _showsMesh && _alpha > 0;
    // At alpha 0.5 with the mesh shown they are seen; at alpha 0, or with the mesh hidden, they
    // are not.
    for (const Ref<ParticleRenderer>& particles : _particles) {
        if (particles) particles->SetEnabled(areSeen);
    }
    for (const ModelRenderer& held : GetAdditionalRenderers()) held.renderer->SetEnabled(areSeen);
}

void BattleCharacterModel::ApplyShadow(bool forceOff) {
    bool casts = !forceOff && CastsShadow(Character().Get());
    auto apply = [casts](const std::vector<ModelRenderer>& renderers) {
        for (const ModelRenderer& entry : renderers) {
            if (entry.renderer) entry.renderer->castsShadow = casts;
        }
    };
    apply(ModelRendererList());
    apply(GetAdditionalRenderers());
}

void BattleCharacterModel::RestoreMaterial() {
    ModelBase::RestoreMaterial();
    Restore(GetAdditionalRenderers());
}

// Builds a new list at each call. A hand whose item is still loading has no object and adds
// nothing.
std::vector<ModelRenderer> BattleCharacterModel::GetAdditionalRenderers() const {
    std::vector<ModelRenderer> all;
    for (const Equipment& held : _equipment) {
        if (held.object) all.insert(all.end(), held.renderers.begin(), held.renderers.end());
    }
    return all;
}

void BattleCharacterModel::CreateFX() {
    // Has to run after the model has its renderers, or no effect is created.
    if (ModelRendererList().empty()) return;
    _fx = Object().GetOrAdd<MaterialFX>();
    _fx->Init(this);
}

// `dissolve` counts only for the type Dissolve. A type without a case leaves the running effect as
// it is.
void BattleCharacterModel::SetFX(MaterialFXType fxType, Dissolve dissolve) {
    if (!_fx) return;
    FrameEventMaterialFX preset;
    switch (fxType) {
        case MaterialFXType::None:
            return _fx->Clear();
        case MaterialFXType::Dissolve:
            dissolve == DissolveOut ? preset.SetDespawnDissolve() : preset.SetSpawnDissolve();
            break;
        case MaterialFXType::Stone:
            preset.SetStoneValue();
            break;
        case MaterialFXType::Freezing:
            preset.SetFreezingValue();
            break;
        default:
            return;
    }
    _fx->SetFrameEventLegacy(preset);
}

void BattleCharacterModel::SetFX(const FrameEventMaterialFX& effect) {
    if (_fx) _fx->SetFrameEventLegacy(effect);
}

// From 1 to 0.5 a transparency begins. From 0.5 to 0.3 the old one is ended and a new one begins.
// Back at 1 everything ends, including an effect of another kind such as Stone, since None clears
// them all.
void BattleCharacterModel::SetAlpha(float alpha) {
    // Goes through the fighter, and the shadow is off for any alpha below 1.
    if (Fighter()) Fighter()->ApplyShadow(alpha < 1);
    float before = std::exchange(_alpha, alpha);
    // A running transparency would keep the value that it began with.
    if (alpha >= 1 || (before < 1 && before != alpha)) SetFX(MaterialFXType::None);
    ShowAddedParts();
    if (alpha >= 1 || !_fx) return;
    FrameEventMaterialFX preset;
    preset.SetHideValue(alpha);
    _fx->SetFrameEventLegacy(preset);
}

void BattleCharacterModel::PlayRideAnimation(Ref<RideModel> rideModel, std::function<void()> onSeated) {
    StartRoutine(_coPlayRideAnimation, Mount(rideModel, std::move(onSeated)));
}

void BattleCharacterModel::UnRide(SceneObject& node) {
    // A mounting still waiting for its frame would otherwise put the body on the saddle after
    // this.
    CancelRideAnimation();
    PutUnder(node);
    if (Fighter()) Fighter()->SetAniTrigger(ActionConstants::eAniFlag::IsRide, false);
}

// Null without a character or for one that does not fight, so callers check it.
Ref<ZoneBattleCharacter> BattleCharacterModel::Fighter() const {
    return dynamic_cast<ZoneBattleCharacter*>(Character().Get());
}

Routine BattleCharacterModel::Mount(Ref<RideModel> rideModel, std::function<void()> onSeated) {
    co_await NextFrame();
    // The mount may have gone during the frame. Then nothing moves and onSeated is not called.
    if (!rideModel) co_return;
    Ref<SceneObject> ride = rideModel->Object().Parent();
    // The mount joins the rider's parent before the rider moves. Afterwards the rider's parent
    // would be the saddle, and the mount would be put beneath itself.
    ride->SetParent(Object().Parent(), Placing::KeepLocal);
    ride->SetLocalPosition({});
    // The rider keeps its size, whatever the mount's is.
    Object().SetParent(rideModel->saddleTrans ? rideModel->saddleTrans : &rideModel->Object());
    Object().SetLocalPosition({});
    Object().SetLocalRotation({});
    if (Fighter()) Fighter()->SetAniTrigger(ActionConstants::eAniFlag::IsRide, true);
    if (onSeated) onSeated();
}

}
