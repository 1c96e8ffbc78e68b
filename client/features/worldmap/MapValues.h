#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/graphics/Texture.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"

namespace vanta {

// On the root of a zone's map: its picture, and where in the zone that was taken. North, where z grows, is at the top.
class ZoneMapPositionValue : public Component {
public:
    // What the map measures before it is enlarged, in UI units.
    static constexpr float Width = 1920;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("mapImage", &ZoneMapPositionValue::mapImage);
        member("scale", &ZoneMapPositionValue::scale);
        member("heightRate", &ZoneMapPositionValue::heightRate);
        member("mapCenter", &ZoneMapPositionValue::mapCenter);
    }

    Asset<Texture> mapImage;
    // The UI units that one of the world takes.
    float scale = 1;
    // The picture's height as a share of its width.
    float heightRate = 1;
    // The x and z of the world in the middle of the picture.
    Vector2 mapCenter{512, 512};
};

// On the root of the model of the world, which is shown as this camera sees it.
class WorldMapPositionValue : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("worldUICamera", &WorldMapPositionValue::worldUICamera);
    }

    Ref<Camera> worldUICamera;
};

// A zone in the model of the world. It is touched by its colliders on the layer "UI".
class WorldMapArea : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("pos", &WorldMapArea::pos);
        member("zoneId", &WorldMapArea::zoneId);
    }

    // Where the zone's name floats. Its children are active while the zone is selected.
    Ref<SceneObject> pos;
    int32_t zoneId = 0;
};

}
