#pragma once

#include <map>

#include "client/Namespace.h"
#include "client/protocol/enums/Sound.h"
#include "engine/object/SceneObject.h"
#include "engine/sound/SoundSource.h"

namespace vanta {

// The listener, and on its object one channel for each type of sound. They are created by InitAudioListener.
class AudioSourceManager {
public:
    // Creates them the first time; every time, the listener goes back to the world's origin.
    void InitAudioListener(Ref<SceneObject> parent);

    Ref<SceneObject> Listener() const { return _listener; }
    Ref<SoundSource> GetSource(eSoundType type) const;

    // What the listener follows. With null it stays at the world's origin.
    void SetAudioListener(Ref<SceneObject> target);
    // Moves the listener to the target's position, with the camera's orientation.
    void UpdateTracking();

private:
    void CreateChannels();

    Ref<SceneObject> _audioTracking;
    Ref<SceneObject> _listener;
    std::map<eSoundType, Ref<SoundSource>> _sources;
};

}
