#pragma once

#include <vector>

#include "client/Namespace.h"
#include "engine/sound/SoundSource.h"

namespace vanta {

// The sources from which an object plays its effects. They are added as they are needed.
class AudioSourceAgent : public Component {
public:
    static constexpr size_t DynamicAudioSourceCapacity = 8;

    // Null while all are playing.
    Ref<SoundSource> GetAvailableAudioSource();
    // Stops them all, and releases their clips.
    void Cleanup();

private:
    std::vector<Ref<SoundSource>> _audioSources;
};

}
