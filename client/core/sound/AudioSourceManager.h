#pragma once

#include <map>

#include "client/Namespace.h"
#include "client/protocol/enums/Sound.h"
#include "engine/object/SceneObject.h"
#include "engine/sound/SoundSource.h"

namespace vanta {

// The listener, and on its object one channel for each type of sound. There are none until InitAudioListener.
class AudioSourceManager {
public:
    // Makes them the first time; every time, the listener goes back to the world's origin.
    void InitAudioListener(Ref<SceneObject> parent);

    Ref<SceneObject> Listener() const { return _listener; }
    Ref<SoundSource> GetSource(eSoundType type) const;

    // What the listener follows. With none it stays at the world's origin.
    void SetAudioListener(Ref<SceneObject> target);
    // It hears from the target's place, and looks the way the camera does.
    void UpdateTracking();

private:
    void CreateChannels();

    Ref<SceneObject> _audioTracking;
    Ref<SceneObject> _listener;
    std::map<eSoundType, Ref<SoundSource>> _sources;
};

}
