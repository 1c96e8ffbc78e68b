#pragma once

#include <vector>

#include "client/Namespace.h"
#include "engine/object/ComponentKind.h"
#include "engine/world/Renderer.h"

namespace vanta {

class HideMaterialMgr;

// Scenery that stands between the camera and the player's character is cut open around it for as long as it has this.
class HideObjects : public Component {
public:
    // Gives all renderers of the object and its children materials with a hole, which is still closed.
    void Initalize(HideMaterialMgr& hideMaterials);
    // Opens the hole, and moves it to where the character is seen now. With false the component is gone, and everything
    // looks as it did before.
    void Hide(bool hide);

protected:
    void OnDestroyed() override { ReleaseMaterial(); }

private:
    struct ChildRenderer {
        Ref<Renderer> renderer;
        Renderer::Materials originalMat;
    };

    void ReleaseMaterial();

    std::vector<ChildRenderer> _childRenderers;
    float _cutSize = 0;
    // Which it is going to have.
    float _openSize = 0;
};

}
