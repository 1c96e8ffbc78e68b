/*
 * Replaces each material of the object's skinned renderers with a copy of `surface` that keeps the
 * old one's name, culling, colour and picture, then has the ModelBase take these as its originals.
 */
#include "client/zone/visual/ModelSurface.h"

#include "client/zone/visual/MaterialFX.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/object/SceneObject.h"
#include "engine/world/SkinnedRenderer.h"

namespace vanta {

REGISTER_KIND(ModelSurface);

// Its particles stay as they are.
void ModelSurface::OnCreated() {
    if (!surface) return;
    for (const Ref<SkinnedRenderer>& renderer : Object().FindAll<SkinnedRenderer>(Search::WithInactive)) {
        for (Asset<Material>& own : renderer->materials) {
            // Written in place; an empty slot stays empty, so the others keep their numbers.
            if (own) own = MaterialFX::MadeOf(*surface, *own);
        }
    }
    // It may have been created first.
    if (Ref<ModelBase> model = Object().Get<ModelBase>()) model->KeepMaterials();
}

}
