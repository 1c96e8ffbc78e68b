#pragma once

#include "client/Namespace.h"
#include "client/protocol/enums/Spawn.h"
#include "engine/world/Renderer.h"

namespace vanta {

// Marks an object that changes by day and night: when it is there, and when its baked light is. On an object that is
// streamed, ZoneStreaming fills in the light map.
class AdditionalStreamingData : public Component {
public:
    static constexpr int NoLightMap = -1;

    // It belongs to the zone's scene.
    bool sceneObject = false;
    bool splitWithStreaming = false;
    float splitSize = 50;
    eDayNightType dayNight = eDayNightType::None;
    // For tests only.
    bool testObject = false;
    // Which the renderer has while the lamps are lit.
    int lightMapIndex = NoLightMap;
    Ref<Renderer> render;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("sceneObject", &AdditionalStreamingData::sceneObject);
        member("splitWithStreaming", &AdditionalStreamingData::splitWithStreaming);
        member("splitSize", &AdditionalStreamingData::splitSize);
        member("dayNight", &AdditionalStreamingData::dayNight);
        member("testObject", &AdditionalStreamingData::testObject);
        member("lightMapIndex", &AdditionalStreamingData::lightMapIndex);
        member("render", &AdditionalStreamingData::render);
    }

    bool IsStreamingData() const {
        return !sceneObject && !splitWithStreaming && !testObject && dayNight != eDayNightType::None;
    }
    bool IsSceneObject() const { return sceneObject && !testObject; }
    bool LightMapObjects() const { return lightMapIndex != NoLightMap; }

    void SetLightMap(Ref<Renderer> renderer, int index);
    void DayNightActive(bool night);
    // Lets go of the renderer.
    void Clear() { render = nullptr; }
};

}
