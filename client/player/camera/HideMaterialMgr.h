#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/Namespace.h"
#include "engine/content/Content.h"
#include "engine/graphics/Material.h"

namespace vanta {

// The materials of scenery that is cut open: for each material of the scenery a copy that looks the same, but has a
// hole.
class HideMaterialMgr {
public:
    HideMaterialMgr();

    // Its templates, one for each shader of the scenery, have loaded.
    bool Initalize() const { return _templateMaterials.Done(); }
    // Null for a material whose shader has no template.
    Asset<Material> GetHideMaterial(const Asset<Material>& material);

private:
    Asset<Material> MakeHideMaterial(const Material& material) const;

    Loading<std::vector<NamedAsset<Material>>> _templateMaterials;
    // By what they are copies of, since the materials of several models may have one name.
    std::map<std::weak_ptr<Material>, Asset<Material>, std::owner_less<>> _hideMaterials;
};

}
