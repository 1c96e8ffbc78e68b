#pragma once

#include <functional>

#include "client/features/worldmap/MapValues.h"
#include "engine/input/PointerEvent.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// Finds the zone that the player touches in the picture of the model of the world. It belongs on the picture.
class WorldMapRaycastSelect : public ElementPart, public ClickHandler {
public:
    // The camera that takes the picture. Nothing can be touched without it.
    Ref<Camera> renderCamera;
    std::function<void(const WorldMapArea&)> onSelect;

    void OnClick(PointerEvent& event) override;
};

}
