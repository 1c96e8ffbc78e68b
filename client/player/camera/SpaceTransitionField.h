#pragma once

#include "client/Namespace.h"
#include "engine/object/ComponentKind.h"
#include "engine/world/MeshRenderer.h"

namespace engine {
class Camera;
}

namespace vanta {

// The way from the lobby into the world: the lobby's last picture hangs before the zone's camera, and breaks open. It
// lies below that camera, and goes when it has been played.
class SpaceTransitionField : public Component {
public:
    // Takes the picture; `previous` may be null.
    void SetCamera(Ref<Camera> previous, Ref<Camera> targetCamera);
    // Shows it in place of the previous camera. False without a target camera.
    bool Active();
    // From the beginning. It ends some time after the last shard is gone.
    RoutineHandle Run();
    // Nothing of it hides the world.
    bool IsAnimated() const { return _isAnimated; }

    // How far it is open, up to 1.
    void SetOpening(float opening);
    float Opening() const { return _opening; }

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("opening", &SpaceTransitionField::Opening, &SpaceTransitionField::SetOpening);
    }

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Routine CoRun();

    Ref<Camera> _originalCam;
    Ref<Camera> _targetCam;
    Ref<MeshRenderer> _renderer;
    bool _isAnimated = true;
    float _opening = 0;
    RoutineHandle _coRun;
};

}
