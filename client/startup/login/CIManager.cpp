/*
 * Fades the logos in and out in a routine that also advances the shader preparation during the
 * pauses, then loads the login scene.
 */
#include "client/startup/login/CIManager.h"

#include "client/startup/scenes/SceneLoader.h"
#include "engine/base/Clock.h"
#include "engine/content/Content.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(CIManager);

Routine CIManager::ScreenProcess() {
    _shaders = ShadersOfPlay();
    co_await WaitStill(START_WAIT_TIME);
    if (objNimrow) co_await FadeInOut(objNimrow);
    if (objSolvik) co_await FadeInOut(objSolvik);
    Content::Instance().LoadScene(SceneLoader::LoginScene);
}

Routine CIManager::WaitStill(float seconds) {
    double end = Clock::GameTime() + seconds;
    while (!Clock::HasReached(end)) {
        // One piece per frame, so the screen keeps being drawn while the preparation goes on.
        _shaders.Next();
        co_await NextFrame();
    }
}

Routine CIManager::FadeInOut(Ref<SceneObject> obj) {
    Ref<FadeGroup> group = obj->GetOrAdd<FadeGroup>();
    // Transparent before it is activated, or it would flash at full strength for a frame.
    group->SetAlpha(0);
    obj->SetActive(true);
    while (group->Alpha() < 1) {
        // Clamped to exactly 1, which ends the loop: at 0.98, a frame of 0.05 seconds would
        // otherwise give 1.03.
        group->SetAlpha(std::min(group->Alpha() + Clock::FrameTime() / FADE_TIME, 1.0f));
        co_await NextFrame();
    }
    co_await WaitStill(FADE_WAIT_TIME);
    // The last logo stands until all are prepared.
    while (obj == objSolvik && _shaders.Next()) co_await NextFrame();
    while (group->Alpha() > 0) {
        group->SetAlpha(std::max(group->Alpha() - Clock::FrameTime() / FADE_TIME, 0.0f));
        co_await NextFrame();
    }
    obj->SetActive(false);
}

}
