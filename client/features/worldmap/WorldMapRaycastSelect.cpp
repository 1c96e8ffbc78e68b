/*
 * Turns a click on the picture into a ray of the camera that took it, and hands the area above the
 * first object hit to onSelect.
 */
#include "client/features/worldmap/WorldMapRaycastSelect.h"

#include "client/data/VantaConst.h"
#include "engine/physics/Physics.h"

namespace vanta {

REGISTER_KIND(WorldMapRaycastSelect);

void WorldMapRaycastSelect::OnClick(PointerEvent& event) {
    if (!renderCamera || !onSelect) return;
    Rect picture = Element().Area();
    Vector2 place = Element().FromScreen(event.position) - Vector2{picture.x, picture.y};
    Vector2 pixels = renderCamera->Size();
    // Scales from the shown size to the camera's: 100 of 400 units across is pixel 256 of 1024.
    Ray ray = renderCamera->ScreenToRay({place.x / picture.width * pixels.x, place.y / picture.height * pixels.y});
    std::optional<RayHit> hit = Physics::Instance().FirstHit(ray, Layers::Mask(VantaConst::idxLayerUI()));
    Ref<WorldMapArea> area = hit ? hit->object->FindAbove<WorldMapArea>() : nullptr;
    if (area) onSelect(*area);
}

}
