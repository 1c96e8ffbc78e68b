#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/CharacterInfo.h"
#include "client/data/ModelBones.h"
#include "client/data/Row.h"
#include "client/zone/visual/IMaterialFxRenderTarget.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/SceneObject.h"
#include "engine/world/SkinnedRenderer.h"

namespace vanta {

class BaseCharacterControl;
class ZoneCharacter;
struct CharacterModel;

// Sits on the root object of a character's model, and knows its bones and renderers. Its owner sets it up:
//
//     SetModelId, PutUnder, SetControl; and in the end Clear.
class ModelBase : public Component {
public:
    // The trigger's name in an animator; empty for any other number.
    static std::string_view AnimatorKey(eAnimatorTrigger trigger);
    // Sets it on one material; -1 does nothing.
    static void SetSkinColor(Renderer& renderer, int material, const CustomizeInfo& info);

    virtual void SetModelId(int32_t modelId);
    int32_t ModelID() const { return _modelId; }
    Row<CharacterModel> ModelData() const { return _modelData; }
    // Attaches and shows it at the parent's position.
    void PutUnder(SceneObject& parent);
    virtual void SetControl(BaseCharacterControl& control);
    // Destroys its object.
    virtual void Clear();

    // -1 means the layer of its kind of character.
    virtual void SetLayer(int layer);
    // A zero scale is ignored.
    void SetModelSize(Vector3 scale);
    void PlayAnimation(int32_t actionCode);
    virtual void AnimateMove(float /*speed*/) {}

    // The first of that name, or null. Those of a type are known from SetControl on.
    Ref<SceneObject> FindBone(eCacheBoneType type) const;
    Ref<SceneObject> FindBone(std::string_view name);

    // The first skinned renderer, or null.
    Ref<SkinnedRenderer> MainSMR() const { return _mainSMR; }
    const std::vector<ModelRenderer>& ModelRendererList() const { return _modelRendererList; }
    // Ignored unless the renderer is on one of the character layers.
    void AddRender(Ref<Renderer> renderer);
    virtual void RestoreMaterial();
    // Their materials of now are those to which it returns.
    void KeepMaterials();
    // The face's surfaces become a part of the body's mesh, and its own model goes. They must have bones of the model.
    void CombineMesh(SkinnedRenderer& mainRenderer, SkinnedRenderer& faceRenderer);

protected:
    void OnCreated() override;

    // Null before SetControl. The character may have left meanwhile, and has no control then.
    Ref<ZoneCharacter> Character() const { return _character; }
    static void Restore(const std::vector<ModelRenderer>& renderers);

private:
    int32_t _modelId = 0;
    Row<CharacterModel> _modelData;
    Ref<ZoneCharacter> _character;
    Ref<SkinnedRenderer> _mainSMR;
    std::vector<ModelRenderer> _modelRendererList;
    std::array<Ref<SceneObject>, CacheBoneNames.size()> _cacheBones;
    OrderedMap<std::string, Ref<SceneObject>> _customCacheBoneList;
};

}
