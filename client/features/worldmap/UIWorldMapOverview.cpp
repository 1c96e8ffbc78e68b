// All zones, as a model of the world.

#include <utility>

#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/features/worldmap/WorldMapRaycastSelect.h"
#include "client/ui/widgets/UIRenderTextureSizeChange.h"
#include "engine/base/Clock.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/input/PointerEvents.h"

namespace vanta {
namespace {

// Below all zones, and the models that windows show.
constexpr Vector3 WorldModelPlace{0, -6000, 0};
constexpr int ZoneSound = 100003;

}

void UIWorldMapWindow::EnterWorld() {
    ClearSelectAll();
    SetMapType(UIMapType::World);
    // If the model is loaded, this shows it at once. If not, it does nothing, and the callback
    // below calls it again.
    ShowWorldModel();
    WorldMapAssets::Load model = WorldMapAssets::Instance().WorldModel();
    if (!model.Done()) model.Then(Guarded([this](const Asset<Template>&) { ShowWorldModel(); }));
}

void UIWorldMapWindow::InitWorld() {
    // A double tap selects, too.
    auto touch = [this, selectedAt = 0.0](const WorldMapArea& area) mutable {
        // The time of the selection is kept in the lambda. Were DoubleTapTime 0.3, a zone selected
        // at 10.0 would ignore a second tap at 10.2, and one at 10.4 would deselect it.
        if (_selectedZoneId != area.zoneId) {
            SetSelectArea(area.zoneId);
            selectedAt = Clock::RealTime();
        } else if (Clock::RealTime() >= selectedAt + PointerEvents::DoubleTapTime) {
            SetSelectArea(0);
        }
    };
    Element<WorldMapRaycastSelect>("worldrender")->onSelect = touch;
    _areaIcons.emplace(Element("obj_worldareas"));
    _areaIcons->OnReloaded = [this](int index, UIWorldAreaIcon& icon) {
        // The model may be hidden again by now.
        icon.SetData(*_areas[index], Element<WorldMapRaycastSelect>("worldrender")->renderCamera);
        icon.onEnter = [this](int32_t zoneId) { SetData(zoneId); };
    };
}

void UIWorldMapWindow::ShowWorldModel() {
    Asset<Template> model = WorldMapAssets::Instance().WorldModel().Result();
    // The model may finish loading after the player has gone on to a zone's map, which it must not
    // disturb.
    if (!model || _curMapType != UIMapType::World) return;
    // The copy is made once and used again on later visits. It has to be there before the icons
    // are reloaded, since it fills _areas.
    if (!_worldModel) PlaceWorldModel(*model);
    _areaIcons->Reload(static_cast<int>(_areas.size()));
    // This follows the reload, so that the icons just filled are reset along with the highlights.
    SetSelectArea(0);
}

void UIWorldMapWindow::PlaceWorldModel(const Template& model) {
    _worldModel = SceneObject::Copy(model.Root(), nullptr, WorldModelPlace, {});
    _worldModel->Survive();
    // These areas belong to the copy and not to the template, so _areas is only good as long as
    // _worldModel is.
    _areas = _worldModel->FindAll<WorldMapArea>();
    Ref<Camera> camera = _worldModel->Find<WorldMapPositionValue>()->worldUICamera;
    Ref<RawImage> picture = Element<RawImage>("worldrender");
    picture->SetTexture(std::make_shared<RenderTexture>(1, 1));
    Element<WorldMapRaycastSelect>("worldrender")->renderCamera = camera;
    Ref<UIRenderTextureSizeChange> size = Element<UIRenderTextureSizeChange>("obj_worldmodel");
    size->renderCamera = camera;
    size->renderImage = picture;
    // Resize comes after the camera and the picture have been set, as it has nothing to work on
    // before.
    size->Resize();
    // The picture starts transparent and fades in within half a second. This happens only when the
    // model is first placed.
    picture->SetColor({1, 1, 1, 0});
    Tween::To<&RawImage::GetColor, &RawImage::SetColor>(picture, Color{1, 1, 1, 1}, 0.5f);
}

// Zero clears the selection, and does so without a sound.
void UIWorldMapWindow::SetSelectArea(int32_t zoneId) {
    _selectedZoneId = zoneId;
    if (zoneId > 0) UIBaseFunction::PlayUISound(ZoneSound);
    for (const Ref<WorldMapArea>& area : _areas) {
        for (const Ref<SceneObject>& highlight : area->pos->Children()) highlight->SetActive(area->zoneId == zoneId);
    }
    for (const Ref<UIWorldAreaIcon>& icon : _areaIcons->Cards()) icon->SetSelect(zoneId);
}

}
