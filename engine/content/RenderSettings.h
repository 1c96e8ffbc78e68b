/*
 * Holds the fog and ambient colour that apply globally, and the component through which a scene
 * sets them. Members gives a visitor each field by name; once created, the component copies the
 * fields into the global module, so the one created last decides.
 */
#pragma once

#include <cstdint>

#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/base/Module.h"
#include "engine/object/Component.h"

namespace engine {

// Starts at 1, so a zero is none of the modes.
DECLARE_ENUM(FogMode, int32_t, Linear = 1, Exponential = 2, ExponentialSquared = 3);

struct Fog {
    bool enabled = false;
    FogMode mode = FogMode::Linear;
    Color color;
    float start = 0;
    float end = 300;

    bool operator==(const Fog&) const = default;
};

// Global render settings, whichever scenes are loaded.
class RenderSettings : public Module<RenderSettings> {
public:
    Fog fog;
    Color ambient;
};

// A scene's render settings. They take effect when the scene is loaded, and outlast it.
class SceneRenderSettings : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("fog", &SceneRenderSettings::_fog);
        member("fogMode", &SceneRenderSettings::_fogMode);
        member("fogColor", &SceneRenderSettings::_fogColor);
        member("fogStart", &SceneRenderSettings::_fogStart);
        member("fogEnd", &SceneRenderSettings::_fogEnd);
        member("ambient", &SceneRenderSettings::_ambient);
    }

protected:
    void OnCreated() override;

private:
    // Taken from a default Fog, so an unset component gives the same: off, linear, 0 to 300.
    bool _fog = Fog().enabled;
    FogMode _fogMode = Fog().mode;
    Color _fogColor = Fog().color;
    float _fogStart = Fog().start;
    float _fogEnd = Fog().end;
    Color _ambient;
};

}
