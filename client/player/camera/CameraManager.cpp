/*
 * Keeps one camera per scene and switches it between orbit views. ChangeCamera is the centre: it
 * activates one view, hands it the followed target and, once the data tables are loaded, applies
 * the light, extra objects and measurements that belong to it. Much of the rest works on the
 * _currentCamera and _camaraViewType that it sets, so OnEnabled makes the first change before
 * anything else uses them. Each view then pulls its input from here, as the sum of finger drags
 * and the character's own turning, while OnLateFrame fits the camera to the fog.
 */
#include "client/player/camera/CameraManager.h"

#include <cmath>
#include <utility>

#include "client/combat/BattleCharacterControl.h"
#include "client/core/Waiters.h"
#include "client/core/util/DevicePrefs.h"
#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/presentation/LoaderCameraSettingData.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/HideMaterialMgr.h"
#include "client/player/camera/HideObjects.h"
#include "client/player/input/GestureManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/base/Clock.h"
#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/content/Content.h"
#include "engine/content/RenderSettings.h"
#include "engine/content/Template.h"
#include "engine/gui/Gui.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/world/CameraDriver.h"

namespace vanta {

REGISTER_KIND(CameraManager);

namespace {

// Choices already stored on devices are found by this text, so changing it would lose them.
constexpr std::string_view ViewSaveKey = "cameraViewSaveKey";
// Where there is no loader of scenes.
constexpr int DefaultZone = 3;

// The interface has an element below all others that takes the touches on the ground.
bool IsOnGround(int finger) {
    // A touch that hits nothing counts as on the ground, as does one on the element with the
    // GestureManager. A finger without a pointer event does not.
    Ref<PointerEvent> pointer = PointerEvents::Instance().Of(finger);
    return pointer && (!pointer->hit || pointer->hit->Get<GestureManager>());
}

// The next change of view destroys the parent, and what comes late then does not appear.
void LoadActiveObjects(const std::vector<std::string>& addresses, Ref<SceneObject> parent) {
    if (addresses.empty()) return;
    Content::Instance().LoadAll<Template>(addresses).Then([parent](const std::vector<NamedAsset<Template>>& loaded) {
        for (const NamedAsset<Template>& object : loaded) {
            if (parent) SceneObject::Copy(object.asset->Root(), parent);
        }
    });
}

}

CameraManager& CameraManager::CreateInScene(Scene& scene) {
    _instance = scene.FindOnRoots<CameraManager>();
    if (_instance) return *_instance;
    // Loaded at once rather than in the background, because the caller gets a reference and cannot
    // wait.
    Asset<Template> source = Content::Instance().LoadNow<Template>("System/CameraManager");
    if (!source) throw DataError("there is no System/CameraManager");
    Ref<SceneObject> object = SceneObject::Copy(source->Root());
    object->MoveTo(scene);
    _instance = object->Get<CameraManager>();
    return *_instance;
}

CameraManager& CameraManager::Instance() {
    return _instance ? *_instance : CreateInScene(Scenes::Active());
}

int CameraManager::userCameraIndex() {
    // Wrapped on reading as well as on writing, so a stored number outside the list still gives a
    // view. With three views, 3 becomes 0, and stepping past the last one returns to the first.
    return WrapIndex(DevicePrefs::GetInt(ViewSaveKey), static_cast<int>(userCameraIds.size()));
}

void CameraManager::SetUserCameraIndex(int index) {
    DevicePrefs::SetInt(ViewSaveKey, WrapIndex(index, static_cast<int>(userCameraIds.size())));
}

void CameraManager::ChangeCamera(eCamaraViewType view, bool immediately) {
    auto index = static_cast<int>(view);
    // Among those that the player can choose, the next one looks in the same direction.
    Ref<OrbitView> former = Contains(userCameraIds, _camaraViewType) ? _currentCamera : nullptr;
    _camaraViewType = view;
    // The value of the view is its place in the list, so the template's list must keep the order
    // of the enum.
    _currentCamera = cameraList.at(index);
    if (former && Contains(userCameraIds, view)) _currentCamera->heading = former->heading;
    for (const Ref<OrbitView>& each : cameraList) each->Object().SetActive(each == _currentCamera);
    _perlin = _currentCamera->Object().Get<CameraNoise>();
    PerlinReset();
    // Comes after the new view has been activated, so that the camera jumps to it instead of
    // blending.
    if (immediately) cam->Object().Get<CameraDriver>()->Cut();
    // Only the view on show is given a new target, so the one that has just become current may
    // still follow an old one.
    SetTarget(_target);

    // Before the tables are loaded only the view itself changes; what follows here is left out.
    if (DataManager::Instance().IsLoaded()) {
        SetCamCullingMask(_currentUILevel);
        Row<CameraSettingData> setting = DataManager::Get<LoaderCameraSettingData>().GetCameraSetting(index);
        if (ZoneStreaming* zone = ZoneStreaming::Existing(); zone && setting) {
            zone->SetDirectionalLightSettings(setting->LightIntensity, setting->LightIndirect, setting->LightLayer);
        }
        CreateActiveObjects(view);
        SetCameraViewSetting(view);
    }
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC(); pc && view == eCamaraViewType::LoadingView) {
        // From the front.
        _facing = GetAngle(pc->Rotation());
        _currentCamera->heading = _facing + 180;
    }
    StartRoutine(_coFullshotRotation, coUpdateFullshotRotation());
    StartRoutine(_coFullShotView, CoFullShotView());
}

void CameraManager::ChangeToUserCamera() {
    if (_camaraViewType != eCamaraViewType::LoadingView) ChangeCamera(CurrentCameraIndex(), false);
}

void CameraManager::SetTarget(Ref<SceneObject> target) {
    _target = target;
    _currentCamera->follow = _currentCamera->lookAt = target;
}

void CameraManager::SetCameraViewSetting(eCamaraViewType view) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || !pc->BattleControl()) return;
    auto index = static_cast<int>(view);
    // That of the form that it has taken.
    int characterId = pc->BattleControl()->GetActionDataId();
    const auto& settings = DataManager::Get<LoaderCameraSettingData>();
    // Views are looked up from 1 here: the one with value 0 asks for 1.
    Row<CameraViewSetting> setting = settings.GetViewSettingData(characterId, index + 1);
    if (!setting) return;
    OrbitView& rig = *cameraList.at(index);
    rig.fieldOfView = setting->Fov;
    rig.headingBias = setting->HeadingBias;
    rig.middleRing = {setting->MiddleRigHeight, setting->MiddleRigRadius};
    rig.lookAtOffset.y = setting->TrakedOffset;
}

void CameraManager::OrientationRecovery() {
    StartRoutine(coCameraOrientationRecovery(_currentCamera));
}

void CameraManager::DebugingCameraView(const GuiStyle& style) {
    for (int view = 0; view < std::ssize(cameraList); ++view) {
        if (!Gui::Button(cameraList[view]->Object().Name(), style)) continue;
        ChangeCamera(static_cast<eCamaraViewType>(view), false);
    }
}

void CameraManager::CreateSTField(Ref<Camera> previousCamera) {
    if (!STF) return;
    STF->Object().SetActive(true);
    STF->SetCamera(previousCamera, cam);
    STF->Active();
}

void CameraManager::OnCreated() {
    // Both values must be saved before the first OnLateFrame, which overwrites them on the camera
    // while there is fog.
    _background = cam->background;
    _farPlane = cam->farPlane;
    for (size_t type = 0; type < _shakeSetting.size(); ++type) {
        std::string address = Format("CameraShake/{0}", static_cast<eCameraShakeNoiseType>(type));
        _shakeSetting[type] = Content::Instance().LoadNow<NoiseProfile>(address);
    }
    _hideMaterials = std::make_shared<HideMaterialMgr>();
}

void CameraManager::OnEnabled() {
    for (const Ref<OrbitView>& view : cameraList) {
        // Set for all views before the first one is activated, so a later change of view needs no
        // wiring. The character's turn is zero except in LoadingView.
        view->input = [this] { return HandleAxisInputDelegate() + TurnWithCharacter(); };
    }
    ChangeCamera(eCamaraViewType::QuaterView, false);
    ApplyCurrentWeather();
    ApplyPostEffects();
    UIManager::Instance().SetCameraRender(cam);
    UIManager::ActiveTouchScreen(true);
}

void CameraManager::OnLateFrame() {
    // Behind the fog there is only its colour.
    const Fog& fog = RenderSettings::Instance().fog;
    // Set in every frame, so fog that is switched on or off at any time takes effect, and the
    // camera's own values come back by themselves.
    cam->background = fog.enabled ? fog.color : _background;
    // Only linear fog has a distance at which it is complete. If it ends at 80, nothing beyond 80
    // has to be drawn.
    cam->farPlane = fog.enabled && fog.mode == FogMode::Linear ? fog.end : _farPlane;
    // The character may hide, or appear again, while its sheet is open.
    if (_camaraViewType == eCamaraViewType::LoadingView && ZonePlayer::FindPC()) SetCamCullingMask(_currentUILevel);
    // At the lowest level the search for what stands before the character is skipped.
    if (_currentUILevel != CameraUILevel::Lowest) CheckHideObject();
}

void CameraManager::OnDisabled() {
    // While disabled, this object does not see fingers being lifted. One left in the set would
    // count as a second finger later, and no drag would turn the view again.
    _touchIds.clear();
    // That of the next zone may be there already.
    if (Existing() == this) UIManager::ActiveTouchScreen(false);
}

void CameraManager::OnDestroyed() {
    for (const Ref<HideObjects>& hidden : _hideObjects) {
        // What was hidden can outlive the camera and would stay hidden; some of it may already be
        // gone.
        if (hidden) hidden->Hide(false);
    }
}

Vector2 CameraManager::HandleAxisInputDelegate() {
    Vector2 drag;
    for (const Touch& touch : Input::Instance().Touches()) {
        // One that was put down on the joystick, or on a window, stays theirs wherever it goes.
        if (touch.phase == TouchPhase::Began && IsOnGround(touch.finger)) _touchIds.insert(touch.finger);
        // Only a lone finger on the ground turns the view. A second one makes the set larger than
        // one and stops the turning until one of them is lifted.
        if (_touchIds.size() == 1 && _touchIds.contains(touch.finger)) {
            // With a sensitivity of 10, a finger that moves 25 pixels gives an input of 2.5. A
            // higher sensitivity therefore turns the view less.
            drag = {touch.delta.x / TouchSensitivity_x, touch.delta.y / TouchSensitivity_y};
        }
        // Removed after its movement has been used, so the last frame of a touch still counts.
        if (touch.IsOver()) _touchIds.erase(touch.finger);
    }
    return drag;
}

Vector2 CameraManager::TurnWithCharacter() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc || _camaraViewType != eCamaraViewType::LoadingView) return {};
    float facing = GetAngle(pc->Rotation());
    // Stores the new direction while taking the old one, so each turn is passed on once.
    float turn = AngleBetween(std::exchange(_facing, facing), facing);
    // Divided by the view's speed so that the view turns as far as the character: a turn of 30 at
    // speed 3 becomes an input of 10.
    return {turn / _currentCamera->speed.x, 0};
}

void CameraManager::CreateActiveObjects(eCamaraViewType view) {
    SceneLoader* scenes = SceneLoader::Existing();
    int zoneId = scenes ? scenes->CurrentZoneId() : DefaultZone;
    // The zone's objects do not depend on the player and come even when there is no character yet.
    CreateZoneEnvironmentCameraObject(static_cast<int>(view), zoneId);
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    if (!pc) return;
    // The objects are chosen by the class of the base character, so those that share a base share
    // them too.
    int baseId = DataManager::Get<LoaderClassData>().GetBaseClassId(pc->CharacterData->Id);
    CreateCharacterCameraObjects(static_cast<int>(view), zoneId,
                                 DataManager::Get<LoaderCharacterBase>().GetCharacterClass(baseId),
                                 pc->GetCameraObjectContainer());
}

void CameraManager::CreateZoneEnvironmentCameraObject(int cameraId, int zoneId) {
    if (_environmentObject) _environmentObject->Destroy();
    // The new parent exists at once but stays empty until its objects are loaded. Being a new one,
    // it receives nothing from an earlier request.
    _environmentObject = SceneObject::Create("ActiveObjects", &Object());
    const auto& settings = DataManager::Get<LoaderCameraSettingData>();
    LoadActiveObjects(settings.GetEnvironmentObject(cameraId, zoneId), _environmentObject);
}

void CameraManager::CreateCharacterCameraObjects(int cameraId, int zoneId, eCharacterClass characterClass,
                                                 Ref<SceneObject> container) {
    if (!container) return;
    // Clears the whole container, so nothing that should outlast a change of view may be put into
    // it.
    for (const Ref<SceneObject>& former : container->Children()) former->Destroy();
    const auto& settings = DataManager::Get<LoaderCameraSettingData>();
    LoadActiveObjects(settings.GetCharacterObject(cameraId, zoneId, characterClass),
                      SceneObject::Create("ActiveObjects", container));
}

// The view is passed in and kept, so a change of view during the wait does not make this turn a
// different one.
Routine CameraManager::coCameraOrientationRecovery(Ref<OrbitView> view) {
    co_await Waiters::Seconds(view->recenterWait);
    // Carried from frame to frame by SmoothDampAngle, which needs the speed reached so far to go
    // on smoothly.
    float velocity = 1;
    for (float left = view->recenterTime; left > 0 && std::abs(view->heading) > 0.1f; left -= Clock::FrameTime()) {
        // The time left is also the smoothing time. With a recenterTime of 2 it starts at 2 and is
        // 1 after a second, so the turn is pressed to finish in time.
        view->heading = SmoothDampAngle(view->heading, 0, velocity, left, Clock::FrameTime());
        co_await NextFrame();
    }
    // The loop ends within 0.1 of the goal or when time runs out; this removes what is left.
    view->heading = 0;
}

}
