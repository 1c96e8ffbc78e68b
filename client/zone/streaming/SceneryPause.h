#pragma once

#include "client/zone/streaming/ZoneStreaming.h"

namespace vanta {

// While it exists, the zone has no fog, no sun and no weather, for a window that stages a scene or plays an attempt.
// They come back with its end, unless the player is in another zone by then. One at a time.
class SceneryPause {
public:
    SceneryPause();
    ~SceneryPause();
    SceneryPause(const SceneryPause&) = delete;
    SceneryPause& operator=(const SceneryPause&) = delete;

    static bool IsOn() { return _isOn; }

private:
    static inline bool _isOn = false;
    Ref<ZoneStreaming> _zone;
    // Null unless it has shone.
    Ref<SceneObject> _sun;
    bool _hasFog = false;
};

}
