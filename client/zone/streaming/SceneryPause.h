#pragma once

#include <memory>

namespace vanta {

// While one exists, the zone has no fog, no sun and no weather, for windows that stage a scene or play an attempt. They
// come back with the end of the last one, unless the player is in another zone by then.
class SceneryPause {
public:
    SceneryPause();

    static bool IsOn() { return !_last.expired(); }

private:
    struct HiddenScenery;

    static inline std::weak_ptr<HiddenScenery> _last;
    std::shared_ptr<HiddenScenery> _hidden;
};

}
