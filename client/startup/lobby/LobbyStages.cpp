/*
 * Connects the scenes of the two stages with the lobby and its windows. When a stage's component
 * is created it prepares its camera and passes it to OpenStage, which hands it to the lobby and
 * the UI and then swaps the windows. Touched finds the stage's target under the pointer.
 */
#include "client/startup/lobby/LobbyStages.h"

#include "client/startup/lobby/LobbyManager.h"
#include "client/startup/lobby/UILobbyCreate.h"
#include "client/startup/lobby/UILobbySelect.h"
#include "client/ui/UIManager.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/physics/Physics.h"

namespace vanta {

REGISTER_KIND(LobbyCharacterIdentify);
REGISTER_KIND(LobbySelectComponent);
REGISTER_KIND(LobbyCreateComponent);

namespace {

constexpr float TouchReach = 1000;
// That for which the stages are made.
constexpr float WideAspect = 16.0f / 9;

template <class Shown, class Closed>
void OpenStage(Ref<Camera> baseCamera) {
    // The lobby may have been left while the stage was on its way.
    LobbyManager* lobby = LobbyManager::Existing();
    if (!lobby) return;
    baseCamera->keptAspect = WideAspect;
    UIManager& ui = UIManager::Instance();
    UIManager::SetScreenSpaceCamera(true);
    lobby->SetMainLobbyCamera(baseCamera);
    ui.SetCameraRender(baseCamera);
    // Leaves the stage's camera as the only active one that isn't an overlay.
    for (const Ref<Camera>& other : Camera::All()) {
        if (other != baseCamera && !other->overlay) other->Object().SetActive(false);
    }
    ui.ShowWidget(true);
    ui.CloseUI<Closed>();
    ui.ShowUI<Shown>(nullptr);
}

}

// Only the nearest hit counts: an object without this component that stands in front of a target
// gives null.
Ref<LobbyCharacterIdentify> LobbyCharacterIdentify::Touched(const Camera& camera) {
    if (!Input::Instance().PointerWentDown() || PointerEvents::Instance().IsOverInterface()) return {};
    Ray ray = camera.ScreenToRay(Input::Instance().PointerPosition());
    ray.length = TouchReach;
    std::optional<RayHit> hit = Physics::Instance().FirstHit(ray);
    return hit ? hit->object->Get<LobbyCharacterIdentify>() : nullptr;
}

void LobbySelectComponent::OnCreated() {
    fullShotView->Object().SetActive(false);
    OpenStage<UILobbySelect, UILobbyCreate>(baseCamera);
}

void LobbyCreateComponent::OnCreated() {
    // The camera must stand in its place before OpenStage hands it over.
    if (initCamera) {
        baseCamera->Object().SetPosition(initCamera->Position());
        baseCamera->Object().SetRotation(initCamera->Rotation());
    }
    OpenStage<UILobbyCreate, UILobbySelect>(baseCamera);
}

}
