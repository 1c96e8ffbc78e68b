#pragma once

#include "client/zone/visual/ShadersOfPlay.h"
#include "engine/object/SceneObject.h"

namespace vanta {

// The first scene: shows two logos, one after the other, and continues to the login. A missing logo is skipped.
class CIManager : public Component {
public:
    static constexpr float START_WAIT_TIME = 0.5f;
    static constexpr float FADE_TIME = 1;
    static constexpr float FADE_WAIT_TIME = 3;

    Ref<SceneObject> objNimrow;
    Ref<SceneObject> objSolvik;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("objNimrow", &CIManager::objNimrow);
        member("objSolvik", &CIManager::objSolvik);
    }

protected:
    void OnStarted() override { StartRoutine(ScreenProcess()); }

private:
    Routine ScreenProcess();
    Routine FadeInOut(Ref<SceneObject> obj);
    // While nothing moves, nobody sees that shaders are being compiled.
    Routine WaitStill(float seconds);

    ShaderPreparation _shaders;
};

}
