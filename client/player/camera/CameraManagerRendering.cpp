// How much of the world is drawn, and how well.

#include <algorithm>
#include <string_view>

#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderCameraSettingData.h"
#include "client/features/hud/HUDSet.h"
#include "client/net/PermissionManager.h"
#include "client/platform/PerformanceManager.h"
#include "client/platform/options/GraphicOptions.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/player/input/BrisaInputModule.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "engine/base/Format.h"
#include "engine/base/Layers.h"
#include "engine/device/Device.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/object/SceneObject.h"
#include "engine/world/PostVolume.h"
#include "engine/world/WorldDrawing.h"

namespace vanta {
namespace {

// What is seen around a window that leaves some of the world free.
constexpr std::string_view SimpleLayers[] = {"HairFace",          "Character", "Monster",
                                             "map_MovableGround", "Default",   "RadarFx"};

// Lets code that knows only GameView reach the cameras. The manager is looked up at each call
// because there may be none: the level then reads as Default, and a new one is dropped.
class ViewOfPlayer : public GameView {
public:
    CameraUILevel CurrentUILevel() override {
        CameraManager* cameras = CameraManager::Existing();
        return cameras ? cameras->CurrentUILevel() : CameraUILevel::Default;
    }
    void SetRenderLevelForUI(CameraUILevel level) override {
        if (CameraManager* cameras = CameraManager::Existing()) cameras->SetRenderLevelForUI(level);
    }
    void ShowTouchesOn(Ref<SceneObject> canvas) override { BrisaInputModule::Instance().ChangeScene(canvas); }
};

const GameView::Provided<ViewOfPlayer> viewOfPlayer;

}

// The level has to be stored first, since ApplyPostEffects and DemandDrawInterval read it from
// _currentUILevel and not from a parameter. The camera's layers are set even without a UIManager;
// the canvases and the draw interval are then left as they are.
void CameraManager::SetRenderLevelForUI(CameraUILevel level) {
    _currentUILevel = level;
    SetCamCullingMask(level);
    ApplyPostEffects();

    UIManager* ui = UIManager::Existing();
    if (!ui) return;
    bool isDefault = level == CameraUILevel::Default;
    ShowHUDCanvases(isDefault);
    ui->HideCanvas(eUIDrawType::Widget, level != CameraUILevel::Lowest);
    DemandDrawInterval();
}

// Kept apart from SetRenderLevelForUI so that CameraPause, which demands 1 for its stage, can go
// back to what the current level needs.
void CameraManager::DemandDrawInterval() const {
    PerformanceManager::Instance().SetDemandedInterval(_currentUILevel == CameraUILevel::Default ? 1 : 2);
}

// Simple has a fixed set of layers, Default has those of the current view, and at any other level
// the camera draws no layer at all.
void CameraManager::SetCamCullingMask(CameraUILevel level) {
    if (level == CameraUILevel::Simple) {
        cam->layers.bits = Layers::MaskOf(SimpleLayers);
    } else if (level == CameraUILevel::Default) {
        const auto& settings = DataManager::Get<LoaderCameraSettingData>();
        // The mask belongs to the view as it is at this moment, so after a change of
        // _camaraViewType it has to be set again.
        cam->layers.bits = settings.GetCameraLayerMask(static_cast<int>(_camaraViewType));
        // Hiding puts it on the layer of the monsters, which not every view shows.
        Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
        if (pc && pc->BattleModel()) cam->layers.bits |= Layers::Mask(pc->BattleModel()->Object().Layer());
    } else {
        cam->layers.bits = 0;
    }
}

// Sets the scale at which the world is drawn, as the product of a limit for the longer side of the
// screen and a share for the level. A level of -1 stands for the stored preset.
void CameraManager::SetGraphicLevel(int level) {
    bool isEmulator = PermissionManager::Instance().IsEmulator();
    if (level == -1) level = GraphicOptions::GetStoredPreset();
    const Screen& screen = Device::Instance().screen;
    auto side = static_cast<float>(std::max(screen.width, screen.height));
    float most = isEmulator ? 2560 : 1920;
    // Brings the longer side down to the limit: 2560 pixels with a limit of 1920 give 0.75.
    // Screens within the limit, or less than a pixel over it, keep 1.
    float capped = side - most < 1 ? 1 : most / side;
    float beyond = side - 1280 < 1 ? 0 : side - 1280;
    // Stays 1 for levels other than 0, 1 and 2, which leaves only the limit above.
    float share = 1;
    // The levels take away all, three quarters or half of the pixels beyond 1280, each down to a
    // floor of its own. A side of 1920 has 640 beyond, which gives about 0.67, 0.75 and 0.83. A
    // side of 2560 gives 0.5, 0.625 and 0.75; with the limit of 1920, level 0 ends at 0.75 * 0.5 =
    // 0.375, or 960 pixels.
    if (level == 0) share = std::max(0.5f, (side - beyond) / side);
    if (level == 1) share = std::max(0.6f, (side - 0.75f * beyond) / side);
    if (level == 2) share = std::max(0.75f, (side - 0.5f * beyond) / side);
    WorldDrawing::Instance().renderScale = capped * share;
}

// Effects need both the Default level and the player's option, so this has to run again when
// either changes.
void CameraManager::ApplyPostEffects() {
    SetPostEffect(_currentUILevel == CameraUILevel::Default && VantaOptions::system.posteffect > 0, true);
}

// With all the whole volume is switched and nothing else; without it only bloom and high dynamic
// range are. Nothing happens while the zone has no volume or there is no UIManager.
void CameraManager::SetPostEffect(bool enable, bool all) {
    Ref<SceneObject> zone = SceneObject::FindActive("StaticZoneObjects");
    Ref<PostVolume> volume = zone ? zone->Find<PostVolume>(Search::WithInactive) : nullptr;
    if (!volume || !UIManager::Existing()) return;
    if (all) return volume->SetEnabled(enable);
    volume->bloom = enable;
    WorldDrawing::Instance().highDynamicRange = enable;
}

// A null texture sends the picture back to the screen.
void CameraManager::SetRenderTexture(std::shared_ptr<RenderTexture> texture) {
    CameraManager* manager = Existing();
    if (!manager) return;
    if (texture) {
        texture->name = Format("{0} {1}", texture->Width(), texture->Height());
        texture->filter = TextureFilter::Pixels;
    }
    // The camera draws into the texture only if the UIManager has accepted it; otherwise its
    // target is cleared.
    manager->cam->target = UIManager::SetRenderTexture(texture, manager->cam) ? texture : nullptr;
    if (!texture) UIManager::Instance().SetMainCameraScreenSize(Device::Instance().screen.Size());
}

}
