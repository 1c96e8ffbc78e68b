#pragma once

#include <array>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/player/camera/SpaceTransitionField.h"
#include "client/protocol/enums/Action.h"
#include "client/protocol/enums/Camera.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Zone.h"
#include "engine/world/Camera.h"
#include "engine/world/CameraNoise.h"
#include "engine/world/OrbitView.h"

namespace engine {
struct GuiStyle;
}

namespace vanta {

class HideMaterialMgr;
class HideObjects;

// Owns the camera of a zone and its views, one for each eCamaraViewType. The view that is shown follows the player's
// character, and a finger on the ground turns it.
class CameraManager : public SceneSingleton<CameraManager> {
public:
    // The views that the player can choose, in their order.
    static constexpr std::array userCameraIds = {eCamaraViewType::QuaterView, eCamaraViewType::TopView,
                                                 eCamaraViewType::TempView};

    // Set by the template.
    Ref<Camera> cam;
    std::vector<Ref<OrbitView>> cameraList;
    // Null if the weather cannot be seen.
    Ref<SceneObject> rainObject;
    Ref<SceneObject> sandObject;
    // Null once it has been played.
    Ref<SpaceTransitionField> STF;
    // Of a view that nothing shakes.
    float IdleAmplitude = 0;
    float IdleFrequency = 0;
    // How many pixels a finger moves for a unit of the views' input.
    float TouchSensitivity_x = 10;
    float TouchSensitivity_y = 10;
    // How much room around the character nothing may hide.
    float raycastRadius = 1;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("cam", &CameraManager::cam);
        member("cameraList", &CameraManager::cameraList);
        member("rainObject", &CameraManager::rainObject);
        member("sandObject", &CameraManager::sandObject);
        member("STF", &CameraManager::STF);
        member("IdleAmplitude", &CameraManager::IdleAmplitude);
        member("IdleFrequency", &CameraManager::IdleFrequency);
        member("TouchSensitivity_x", &CameraManager::TouchSensitivity_x);
        member("TouchSensitivity_y", &CameraManager::TouchSensitivity_y);
        member("raycastRadius", &CameraManager::raycastRadius);
    }

    // The one on the scene's roots, or a copy of System/CameraManager there, is the instance from now on.
    static CameraManager& CreateInScene(Scene& scene);
    // Creates it in the active scene if there is none.
    static CameraManager& Instance();

    // Which of the userCameraIds the player has chosen. It is stored on the device.
    static int userCameraIndex();
    static void SetUserCameraIndex(int index);
    static eCamaraViewType CurrentCameraIndex() { return userCameraIds[userCameraIndex()]; }

    eCamaraViewType CamaraViewType() const { return _camaraViewType; }
    Ref<CameraView> currentCamera() const { return _currentCamera; }
    // Blends to the view, or cuts.
    void ChangeCamera(eCamaraViewType view, bool immediately);
    // To the one that the player has chosen. The character sheet has its own, and does this when it closes.
    void ChangeToUserCamera();
    void SetTarget(Ref<SceneObject> target);
    // Fits the view to the player's character. Without a table row for both it stays as it is.
    void SetCameraViewSetting(eCamaraViewType view);
    // The view turns back to its first direction.
    void OrientationRecovery();

    // For tests in an editor of scenes.
    void EditorTestCreateZoneEnvironmentCameraObject(int cameraId, int zoneId) {
        CreateZoneEnvironmentCameraObject(cameraId + 1, zoneId);
    }
    void EditorTestCreateCharacterCameraObjects(int cameraId, int zoneId, eCharacterClass characterClass,
                                                Ref<SceneObject> container) {
        CreateCharacterCameraObjects(cameraId + 1, zoneId, characterClass, container);
    }
    // For a panel of the Gui: a button for each view, with the name of its object.
    void DebugingCameraView(const GuiStyle& style);

    // The way from the lobby, which begins with what its camera sees. Until Run it hides the world.
    void CreateSTField(Ref<Camera> previousCamera);
    RoutineHandle Run() { return STF ? STF->Run() : RoutineHandle(); }

    // Effects (CameraManagerEffects.cpp).

    // In seconds, and factors of what the noise profile has.
    void ShakeCamera(eCameraShakeNoiseType type, float duration, float amplitude, float frequency);
    void RunPresetShake(eCameraShakeNoiseType noiseType, ProjectileShakeType shakeType);
    void SetWeather(eWeatherType type);
    // Shows the current one, and hides nothing.
    void ApplyCurrentWeather();
    void SetRain(bool on);
    void SetSand(bool on);
    // With `objectOnly` the current weather stays, and can be applied again.
    void DisableAllWeather(bool objectOnly);

    // The full-shot view (CameraManagerFullShot.cpp). TempView turns into it when the character has stood still for
    // some seconds.

    // Those seconds do not run during a pause.
    void PauseFullShowViewRoutine(bool pause) { _pauseFullShotCoroutine = pause; }
    // Back to the view that the player has chosen. Any other view stays.
    void LeaveFullShot();

    // What stands before the player's character is cut open (CameraManagerOcclusion.cpp).

    // Where the character is seen, as CutOutObject::CutoutPos has it.
    static Vector3 cutoutPos() { return _cutoutPos; }

    // How much of the world is drawn, and how well (CameraManagerRendering.cpp).

    CameraUILevel CurrentUILevel() const { return _currentUILevel; }
    // For windows that cover the world. Whoever raises it restores it.
    void SetRenderLevelForUI(CameraUILevel level);
    // Windows that cover the world need fewer frames.
    void DemandDrawInterval() const;
    void SetCamCullingMask(CameraUILevel level);
    // The resolution of the world, from 0 to 3. -1 is that of the preset stored on the device.
    static void SetGraphicLevel(int level);
    // Switches the zone's post effects; without `all` only their bloom, and colours brighter than white with it.
    static void SetPostEffect(bool enable, bool all);
    // They are on if the player wants them, and no window covers the world.
    void ApplyPostEffects();

    // The world is drawn into this texture, which the UI shows; with null it is drawn on the screen again.
    static void SetRenderTexture(std::shared_ptr<RenderTexture> texture);

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    // How far the finger on the ground has moved in this frame; 0 while there are several.
    Vector2 HandleAxisInputDelegate();
    // The character sheet shows the character from the front, wherever it turns: what turns its view as far.
    Vector2 TurnWithCharacter();
    // What comes with a view: in the zone, and on the player's character. Both replace what came with the last one.
    void CreateActiveObjects(eCamaraViewType view);
    void CreateZoneEnvironmentCameraObject(int cameraId, int zoneId);
    void CreateCharacterCameraObjects(int cameraId, int zoneId, eCharacterClass characterClass,
                                      Ref<SceneObject> container);
    Routine coCameraOrientationRecovery(Ref<OrbitView> view);

    // Ends the shaking, except for that of an idle view.
    void PerlinReset();
    Routine ShakeCameraCo(eCameraShakeNoiseType type, float duration, float amplitude, float frequency);
    Routine CoFullShotView();
    Routine coUpdateFullshotRotation();

    void CheckHideObject();
    std::vector<Ref<HideObjects>> FindHideObjects() const;

    eCamaraViewType _camaraViewType{};
    Ref<OrbitView> _currentCamera;
    Ref<SceneObject> _target;
    // Where the character looked when the view was last turned with it.
    float _facing = 0;
    // The fingers that are on the ground.
    std::set<int> _touchIds;
    Ref<SceneObject> _environmentObject;
    // The camera's own, which it has where there is no fog.
    Color _background;
    float _farPlane = 0;

    // What shakes the current view; may be null.
    Ref<CameraNoise> _perlin;
    std::array<Asset<NoiseProfile>, static_cast<size_t>(eCameraShakeNoiseType::Max)> _shakeSetting;
    eWeatherType _currentWeather = eWeatherType::None;
    RoutineHandle _coFullshotRotation;
    RoutineHandle _coFullShotView;
    bool _pauseFullShotCoroutine = false;

    static inline Vector3 _cutoutPos;
    std::shared_ptr<HideMaterialMgr> _hideMaterials;
    // What is cut open.
    std::vector<Ref<HideObjects>> _hideObjects;
    // The time since the last check. The first one comes at once.
    float _colCheckDelta = 0.1f;
    CameraUILevel _currentUILevel = CameraUILevel::Default;
};

}
