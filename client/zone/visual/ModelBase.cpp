/*
 * Keeps a character model's bones, layer and renderers together, and remembers which materials
 * each renderer started with. OnCreated collects the skinned renderers, and AddRender takes in
 * later ones. SetControl then binds the model to its character and looks up the bones. The
 * remembered materials are what RestoreMaterial returns to, so whatever changes a model for good
 * has to update them, as KeepMaterials and CombineMesh do.
 */
#include "client/zone/visual/ModelBase.h"

#include "client/core/Neighbours.h"
#include "client/core/util/Colors.h"
#include "client/core/util/SceneSearch.h"
#include "client/data/DataManager.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderCharacterModel.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "engine/base/Lists.h"
#include "engine/content/Elements.h"
#include "engine/world/SkinnedMesh.h"

namespace vanta {

using namespace VantaConst;

// Two triggers have keys of their own; the others go by the name of their enumerator.
std::string_view ModelBase::AnimatorKey(eAnimatorTrigger trigger) {
    if (trigger == eAnimatorTrigger::SpeedNormal) return "speedNormal";
    return trigger == eAnimatorTrigger::MoveAniSpeed ? "moveAniSpeedMul" : EnumName(trigger);
}

void ModelBase::SetSkinColor(Renderer& renderer, int material, const CustomizeInfo& info) {
    if (material < 0 || info.faceColor == 0) return;
    for (const char* name : {"_BaseMapColor", "_BaseColor"}) {
        renderer.PartOverrides(material).SetColor(name, IntToColor(info.faceColor));
    }
}

void ModelBase::SetModelId(int32_t modelId) {
    _modelId = modelId;
    _modelData = DataManager::Get<LoaderCharacterModel>().GetCharacterModelData(modelId);
}

void ModelBase::PutUnder(SceneObject& parent) {
    Object().SetActive(true);
    PutOn(Object(), &parent);
}

// The character and the main renderer must be set before SetLayer, which does nothing without the
// first and also moves the second. Bones found by name are forgotten, so that they are looked up
// afresh.
void ModelBase::SetControl(BaseCharacterControl& control) {
    _character = control.CharacterRef.GetZC();
    _mainSMR = Object().Find<SkinnedRenderer>(Search::WithInactive);
    SetLayer(-1);
    for (size_t i = 0; i < _cacheBones.size(); ++i) _cacheBones[i] = FindElement(Object(), CacheBoneNames[i]);
    _customCacheBoneList.Clear();
    if (Ref<ZoneBattleCharacter> fighter = control.CharacterRef.GetBattleZC()) fighter->ApplyShadow(false);
}

void ModelBase::Clear() {
    Object().Destroy();
}

void ModelBase::SetLayer(int layer) {
    if (!_character) return;
    if (layer == -1) layer = _character->IsPC() ? idxLayerCharacterMesh() : idxLayerMonsterMesh();
    Object().SetLayer(layer);
    if (_mainSMR) _mainSMR->Object().SetLayer(layer);
}

void ModelBase::SetModelSize(Vector3 scale) {
    if (scale != Vector3()) Object().SetLocalScale(scale);
}

void ModelBase::PlayAnimation(int32_t actionCode) {
    BaseCharacterControl* control = _character ? _character->CharacterControl() : nullptr;
    if (control) control->SetActiveActionChart(actionCode, false);
}

// Any type without a place in the array gives null; a negative one would become a huge index and
// end up there too.
Ref<SceneObject> ModelBase::FindBone(eCacheBoneType type) const {
    auto index = static_cast<size_t>(type);
    return index < _cacheBones.size() ? _cacheBones[index] : nullptr;
}

Ref<SceneObject> ModelBase::FindBone(std::string_view name) {
    if (eCacheBoneType type = BoneStringToEnum(name); type != eCacheBoneType::Custom) return FindBone(type);
    Ref<SceneObject>& bone = _customCacheBoneList.GetOrAdd(name);
    // A bone that was not found is looked for again at the next call, so one attached later can
    // still turn up.
    if (!bone) bone = FindElement(Object(), name);
    return bone;
}

void ModelBase::AddRender(Ref<Renderer> renderer) {
    std::array layers{idxLayerCharacterMesh(), idxLayerMonsterMesh(), idxLayerCharacterHairFace()};
    if (!Contains(layers, renderer->Object().Layer())) return;
    renderer->castsShadow = GamePlatform::Get().ShadowLevel() > 1;
    // The materials it has now count as its originals, so it should be added before an effect
    // changes them.
    _modelRendererList.push_back({renderer, renderer->materials});
}

void ModelBase::RestoreMaterial() {
    Restore(_modelRendererList);
}

// Not to be called while an effect is shown, or the effect's materials would become the originals.
void ModelBase::KeepMaterials() {
    for (auto& [renderer, materials] : _modelRendererList) {
        if (renderer) materials = renderer->materials;
    }
}

void ModelBase::CombineMesh(SkinnedRenderer& mainRenderer, SkinnedRenderer& faceRenderer) {
    const SkinnedMesh& body = *mainRenderer.GetMesh();
    const SkinnedMesh& face = *faceRenderer.GetMesh();
    Asset<SkinnedMesh> whole = SkinnedMesh::Join(body, face);
    // An effect on them begins anew on the whole.
    RestoreMaterial();
    // The face's bones must follow directly after those that the body's mesh uses: if it uses 40,
    // the first of the face gets index 40.
    mainRenderer.bones.resize(body.ToBones().size());
    for (const Ref<SceneObject>& bone : faceRenderer.bones) {
        // A missing bone still needs its place, or all indices after it would shift.
        mainRenderer.bones.push_back(bone ? bone : faceRenderer.rootBone);
    }
    // One material for each part, so that the face's line up with theirs. With 2 parts in the
    // body, the face's material 0 becomes number 2, and its overrides move along with it.
    mainRenderer.materials.resize(body.parts.size());
    for (size_t i = 0; i < faceRenderer.materials.size(); ++i) {
        mainRenderer.PartOverrides(body.parts.size() + i) = faceRenderer.PartOverrides(i);
        mainRenderer.materials.push_back(faceRenderer.materials[i]);
    }
    // Otherwise the next RestoreMaterial would bring back the body's list without the face's
    // materials.
    for (auto& [renderer, materials] : _modelRendererList) {
        if (renderer.Get() == &mainRenderer) materials = mainRenderer.materials;
    }
    // Only now, since `body` refers to the old mesh and is needed up to here.
    mainRenderer.SetMesh(std::move(whole));
    faceRenderer.Object().Parent()->Destroy();
}

void ModelBase::OnCreated() {
    for (const Ref<SkinnedRenderer>& renderer : Object().FindAll<SkinnedRenderer>()) AddRender(renderer);
}

void ModelBase::Restore(const std::vector<ModelRenderer>& renderers) {
    for (const auto& [renderer, materials] : renderers) {
        // A renderer destroyed since it was added, such as a face that was joined to the body, is
        // skipped.
        if (renderer) renderer->materials = materials;
    }
}

}
