#pragma once

#include "client/core/Singleton.h"
#include "engine/content/RenderSettings.h"
#include "engine/world/Sun.h"

namespace vanta {

struct ZoneSettingData;

// A scene's fog, to come back to.
struct FogSetting : Fog {
    void SaveCurrentSceneFog();
    // Its distances stay what they are.
    void ApplySetting() const;
};

struct GraphicSetting {
    // The tab that the settings window showed last, in whichever zone.
    int selectMenuIndex = 0;
};

// What the zone looked like when it was entered, for windows that stage scenes of their own.
class EnvironmentSettings : public PersistentSingleton<EnvironmentSettings> {
public:
    FogSetting FogDefaultInfo;
    GraphicSetting GraphicInfo;
    // May be null.
    Ref<Sun> DirectionalLight;

protected:
    void OnCreated() override;

private:
    void OnEnterZone(const ZoneSettingData& zone);
    static Ref<Sun> FindMainLight();

    Subscription _zoneEntered;
};

}
