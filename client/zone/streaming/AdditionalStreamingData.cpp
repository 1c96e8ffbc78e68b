/*
 * Switches an object and its baked light between day and night.
 */
#include "client/zone/streaming/AdditionalStreamingData.h"

#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(AdditionalStreamingData);

void AdditionalStreamingData::SetLightMap(Ref<Renderer> renderer, int index) {
    render = renderer;
    lightMapIndex = index;
}

void AdditionalStreamingData::DayNightActive(bool night) {
    // Without an index the renderer's light map stays untouched; with one, it is taken away by
    // day.
    if (render && LightMapObjects()) render->lightMap = night ? lightMapIndex : NoLightMap;
    if (dayNight == eDayNightType::Night) Object().SetActive(night);
    if (dayNight == eDayNightType::Day) Object().SetActive(!night);
}

}
