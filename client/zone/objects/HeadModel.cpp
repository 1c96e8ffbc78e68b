/*
 * Fits separate faces and hair onto a body and colours them. Combine looks up the body's bones by
 * name, hangs the part under the body and hands its renderers to the model, so that they move with
 * the body's skeleton. Colours go to the first renderer only, whereas layers go to all of them.
 */
#include "client/zone/objects/HeadModel.h"

#include "client/core/util/Colors.h"
#include "client/core/util/Looks.h"
#include "client/core/util/SceneSearch.h"
#include "client/data/VantaConst.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/base/Format.h"
#include "engine/base/Layers.h"
#include "engine/base/Log.h"

namespace vanta {

REGISTER_KIND(FaceModel);
REGISTER_KIND(HairModel);

bool HeadModelBase::Combine(ModelBase& model) {
    // Checked before anything is changed, so a refused part stays as it was.
    if (!model.MainSMR()) return false;
    Ref<SceneObject> rootBone = model.FindBone(rootBoneName);
    if (!rootBone) rootBone = model.FindBone(BaseRootBoneName());
    std::vector<Ref<SceneObject>> bones;
    // A missing bone still takes its place in the list. Skipping it would shift all later ones,
    // and the meshes' indices would point to the wrong bones.
    for (const std::string& name : bonsNames) {
        bones.push_back(model.FindBone(name));
        if (!bones.back()) Log::Warning(Format("{0} lacks the bone {1}", model.Object().Name(), name));
    }

    PutOn(Object(), &model.Object());
    // A body on the default layer keeps its head there too; with any other body the head goes to
    // the layer of faces and hair.
    SetLayer(model.MainSMR()->Object().Layer() == Layers::Default ? Layers::Default : -1);
    for (const Ref<SkinnedRenderer>& renderer : Renderers()) {
        renderer->Object().SetActive(true);
        renderer->rootBone = rootBone;
        renderer->bones = bones;
        model.AddRender(renderer);
    }
    _isCombined = true;
    return true;
}

void HeadModelBase::SetLayer(int layer) {
    for (const Ref<SkinnedRenderer>& renderer : Renderers()) {
        renderer->Object().SetLayer(layer == -1 ? VantaConst::idxLayerCharacterHairFace() : layer);
    }
}

std::vector<Ref<SkinnedRenderer>> HeadModelBase::Renderers() const {
    return Object().FindAll<SkinnedRenderer>(Search::WithInactive);
}

void FaceModel::ChangeColor(const CustomizeInfo& info) {
    std::vector<Ref<SkinnedRenderer>> renderers = Renderers();
    if (renderers.empty()) return;
    Renderer& face = *renderers.front();
    // A face can have several materials; only the one found to be its skin is coloured.
    ModelBase::SetSkinColor(face, TroskUtil::GetCustomizingFaceMaterialIndex(face), info);
}

void HairModel::ChangeColor(const CustomizeInfo& info) {
    std::vector<Ref<SkinnedRenderer>> renderers = Renderers();
    if (renderers.empty() || info.hairColor == 0) return;
    Renderer& hair = *renderers.front();
    // Every material of the hair gets the same colour.
    for (size_t i = 0; i < hair.materials.size(); ++i) {
        hair.PartOverrides(i).SetColor("_BaseColor", IntToColor(info.hairColor));
    }
}

}
