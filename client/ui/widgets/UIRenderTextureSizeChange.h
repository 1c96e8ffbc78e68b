#pragma once

#include "client/Namespace.h"
#include "engine/ui/RawImage.h"
#include "engine/world/Camera.h"

namespace vanta {

// Keeps a render texture, which a camera draws into and an image shows, as large as this element.
class UIRenderTextureSizeChange : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("_renderCamera", &UIRenderTextureSizeChange::renderCamera);
        member("_renderImage", &UIRenderTextureSizeChange::renderImage);
    }

    Ref<Camera> renderCamera;
    Ref<RawImage> renderImage;

    // At the end of the frame, once for all its changes.
    void Resize() { StartRoutine(_resizing, ResizeAtEndOfFrame()); }

protected:
    void OnCreated() override;

private:
    Routine ResizeAtEndOfFrame();

    RoutineHandle _resizing;
    Subscription _resized;
};

}
