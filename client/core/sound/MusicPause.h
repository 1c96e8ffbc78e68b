#pragma once

#include "client/core/sound/SoundManager.h"

namespace vanta {

// While it exists there is no music, and of all sounds only those that the window asks for.
class MusicPause {
public:
    explicit MusicPause(SoundManager::Window window) : _window(window) {
        SoundManager::Instance().PauseBGMSound();
        SoundManager::Instance().SetSoundExclusiveToUI(window, true);
    }
    ~MusicPause() {
        SoundManager* sounds = SoundManager::Existing();
        if (!sounds) return;
        sounds->SetSoundExclusiveToUI(_window, false);
        sounds->StopUISound();
        sounds->ResumeBGMSound();
    }
    MusicPause(const MusicPause&) = delete;
    MusicPause& operator=(const MusicPause&) = delete;

private:
    SoundManager::Window _window;
};

}
