#pragma once

#include <cstdint>
#include <functional>

#include "client/features/worldmap/MapValues.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The name of a zone, which floats over the model of the world.
class UIWorldAreaIcon : public UICard {
public:
    std::function<void(int32_t zoneId)> onEnter;

    // `camera` shows the model in the element that this lies in.
    void SetData(const WorldMapArea& area, Ref<Camera> camera);
    // Its zone can be entered while it is selected.
    void SetSelect(int32_t zoneId) { SetActive("btn_enter", zoneId == _zoneId); }

protected:
    void Init() override;
    void OnFrame() override { FollowArea(); }

private:
    void FollowArea();

    Ref<SceneObject> _anchor;
    Ref<Camera> _camera;
    int32_t _zoneId = 0;
};

}
