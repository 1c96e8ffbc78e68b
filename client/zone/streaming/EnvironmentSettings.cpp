/*
 * Keeps what a zone looked like on entry. Entering a zone copies the scene's fog into
 * FogDefaultInfo and looks up the main light anew, so both belong to the zone entered last.
 */
#include "client/zone/streaming/EnvironmentSettings.h"

#include "client/startup/scenes/SceneLoader.h"

namespace vanta {

void FogSetting::SaveCurrentSceneFog() {
    static_cast<Fog&>(*this) = RenderSettings::Instance().fog;
}

void FogSetting::ApplySetting() const {
    Fog& fog = RenderSettings::Instance().fog;
    // Copied one by one, since assigning the whole Fog would bring back the distances too.
    fog.enabled = enabled;
    fog.mode = mode;
    fog.color = color;
}

void EnvironmentSettings::OnCreated() {
    _zoneEntered =
        SceneLoader::Instance().OnZoneEnter.Subscribe([this](const ZoneSettingData& zone) { OnEnterZone(zone); });
}

void EnvironmentSettings::OnEnterZone(const ZoneSettingData& /*zone*/) {
    FogDefaultInfo.SaveCurrentSceneFog();
    DirectionalLight = FindMainLight();
}

Ref<Sun> EnvironmentSettings::FindMainLight() {
    Ref<SceneObject> surroundings = SceneObject::FindActive("StaticZoneObjects");
    return surroundings ? surroundings->Find<Sun>() : nullptr;
}

}
