/*
 * Hands out the first idle source, and adds another while there are fewer than 8. A source counts
 * as idle until it plays, so start it before asking again.
 */
#include "client/core/sound/AudioSourceAgent.h"

#include "engine/object/SceneObject.h"

namespace vanta {

Ref<SoundSource> AudioSourceAgent::GetAvailableAudioSource() {
    for (const Ref<SoundSource>& source : _audioSources) {
        if (!source->IsPlaying()) return source;
    }
    if (_audioSources.size() >= DynamicAudioSourceCapacity) return {};
    return _audioSources.emplace_back(Object().Add<SoundSource>());
}

void AudioSourceAgent::Cleanup() {
    for (const Ref<SoundSource>& source : _audioSources) {
        source->Stop();
        source->clip = nullptr;
    }
}

}
