#pragma once

#include <string>
#include <vector>

#include "client/core/CharacterInfo.h"
#include "engine/object/SceneObject.h"
#include "engine/world/SkinnedRenderer.h"

namespace vanta {

class ModelBase;

// A part of a head that fits any body of its class: it is skinned to the body's bones.
class HeadModelBase : public Component {
public:
    // Stands in for bones that the body lacks.
    std::string rootBoneName;
    // In the order of its meshes' bone indices.
    std::vector<std::string> bonsNames;

    // False for a model without a skinned mesh.
    bool Combine(ModelBase& model);
    bool IsCombined() const { return _isCombined; }
    // A colour of 0 keeps its own.
    virtual void ChangeColor(const CustomizeInfo& info) = 0;
    // -1 means the layer of faces and hair.
    void SetLayer(int layer);

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("rootBoneName", &HeadModelBase::rootBoneName);
        member("bonsNames", &HeadModelBase::bonsNames);
    }

protected:
    // The fallback if the body has no bone of the name above.
    virtual std::string_view BaseRootBoneName() const = 0;
    // They may be hidden.
    std::vector<Ref<SkinnedRenderer>> Renderers() const;

private:
    bool _isCombined = false;
};

class FaceModel : public HeadModelBase {
public:
    // Not that of the eyes.
    void ChangeColor(const CustomizeInfo& info) override;

protected:
    std::string_view BaseRootBoneName() const override { return "Bip001 Neck"; }
};

class HairModel : public HeadModelBase {
public:
    void ChangeColor(const CustomizeInfo& info) override;

protected:
    std::string_view BaseRootBoneName() const override { return "Bip001 Head"; }
};

}
