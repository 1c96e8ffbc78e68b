#pragma once

#include "client/core/sound/MusicPause.h"
#include "client/player/camera/CameraPause.h"
#include "client/zone/streaming/SceneryPause.h"

namespace vanta {

// While it exists, the player neither sees nor hears the zone, its HUD and its windows: a stage stands in their place,
// with a camera of its own. Only the window that belongs to the stage has sounds. One at a time.
class ZonePause {
public:
    explicit ZonePause(SoundManager::Window window);
    ~ZonePause();
    ZonePause(const ZonePause&) = delete;
    ZonePause& operator=(const ZonePause&) = delete;

private:
    SceneryPause _scenery;
    CameraPause _camera;
    MusicPause _sounds;
};

}
