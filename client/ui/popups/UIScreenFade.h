#pragma once

#include "client/ui/UIBase.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

// Fades the screen to dark between two locations. The caller positions and drives it.
class UIScreenFade : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Loading; }

    Ref<FadeGroup> cvFade() { return Element<FadeGroup>("cvFade"); }
    Ref<Image> imageFade() { return Element<Image>("imageFade"); }
    Ref<SceneObject> indicator() { return Element("indicator"); }

protected:
    void Init() override;
};

}
