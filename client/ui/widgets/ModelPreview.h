#pragma once

#include "client/Namespace.h"
#include "engine/input/PointerEvent.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/RawImage.h"

namespace engine {
class Camera;
}

namespace vanta {

// Shows models in a window. They stand on a stage of their own, outside of all zones and in its own light, and a finger
// turns them.
class ModelPreview : public RawImage, public DragHandler {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        RawImage::Members(member);
        member("height", &ModelPreview::height);
    }

    // How much of the stage is seen, from its ground on. In units of the world.
    float height = 2.4f;

    // Where the models belong, with their faces to the front. It lasts as long as this does.
    SceneObject& Stage();
    void TurnBack() { Stage().SetLocalRotation({}); }

    void OnBeforeDrag(PointerEvent& event) override { event.dragsAtOnce = true; }
    void OnDrag(PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnLateFrame() override;

private:
    void Build();
    void FitPicture();

    Ref<SceneObject> _room;
    Ref<SceneObject> _stage;
    Ref<Camera> _eye;
};

}
