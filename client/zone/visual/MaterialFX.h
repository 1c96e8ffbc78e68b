#pragma once

#include <list>
#include <vector>

#include "client/zone/visual/IMaterialFxRenderTarget.h"
#include "client/zone/visual/InterpolateObject.h"

namespace vanta {

// Effects on the materials of a model, which dissolves, turns half clear, or becomes stone or ice for a while. One of
// each type may run; the one that began last is seen, on all that the model has and holds by then.
class MaterialFX : public Component {
public:
    // A copy of `other` that has the colour and the picture of `own`.
    static Asset<Material> MadeOf(const Material& other, const Material& own);

    void Init(Ref<IMaterialFxRenderTarget> target);
    // Ignored while one of that type runs.
    void SetFrameEventLegacy(const FrameEventMaterialFX& frameEvent);
    // Ends all effects at once.
    void Clear();

protected:
    void OnFrame() override;
    void OnDisabled() override { Clear(); }

private:
    struct Effect {
        FrameEventMaterialFX look;
        InterpolateObject curve;
    };

    void RestoreMaterial();
    void Show(const Effect& effect);
    static void ShowOn(const std::vector<ModelRenderer>& renderers, const Effect& effect);

    Ref<IMaterialFxRenderTarget> _target;
    // In the order in which they began.
    std::list<Effect> _effects;
};

}
