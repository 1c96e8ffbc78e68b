/*
 * Shares out the device's limited voices anew each frame. Advance, at the Input phase, lets the
 * sources move their clips on and drops those with nothing left; Mix, at the Layout phase, ranks
 * what is playing and gives or takes voices. Both work on the sources' Playing entries, whose
 * position goes on with or without a voice, so a voice can be taken away and started again later.
 */
#include "engine/sound/Sound.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/object/FrameLoop.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundMixer.h"
#include "engine/sound/SoundSource.h"

namespace engine {

// Something that plays, and how it would be heard if there is a voice for it.
struct Sound::Heard {
    SoundSource::Playing* playing;
    int priority;
    Hearing hearing;

    Heard(SoundSource& source, SoundSource::Playing& playing, const SceneObject* listener)
        : playing(&playing), priority(source.priority) {
        hearing.loudness = source.mute ? 0 : source.volume * playing.volumeScale;
        if (source.group) hearing.loudness *= source.group->volume;
        hearing.pitch = source.pitch;
        hearing.loop = source.loop && !playing.once;
        if (source.spatialShare > 0) PlaceInSpace(source, listener);
        // A curve may swing below nothing, which the device would ignore: the voice's last loudness would stay.
        hearing.loudness = std::max(0.0f, hearing.loudness);
    }

    void PlaceInSpace(const SoundSource& source, const SceneObject* listener) {
        Vector3 place = source.Object().Position();
        if (listener) place = listener->Rotation().Inverse() * (place - listener->Position());
        hearing.loudness *= source.VolumeAt(place.Length());
        hearing.place = place;
        // At share 0.5 and spread 0 this gives 180 degrees: the less spatial a sound is, the more
        // it surrounds the listener.
        hearing.spread = Lerp(360, source.spread, source.spatialShare);
        hearing.doppler = source.doppler;
        // Needs an earlier place and a frame that took time, else it would divide by zero. Sounds
        // without a voice pass here too, so their last place is current when they get one.
        if (playing->place && Clock::FrameTime() > 0) hearing.velocity = (place - *playing->place) / Clock::FrameTime();
        playing->place = place;
    }

    bool operator<(const Heard& other) const {
        if (priority != other.priority) return priority < other.priority;
        return hearing.loudness > other.hearing.loudness;
    }
};

Sound::Sound(std::shared_ptr<SoundDevice> device)
    : _device(std::move(device)),
      _advance(FrameLoop::At(Phase::Input).Subscribe([this] { Advance(); })),
      _mix(FrameLoop::At(Phase::Layout).Subscribe([this] { Mix(); })),
      _pause(FrameLoop::Paused().Subscribe([this](bool paused) {
          // Resuming needs no work: the next Mix starts new voices at the positions that the last
          // Advance left.
          if (paused) Silence();
      })) {}

Sound::~Sound() {
    Silence();
}

void Sound::Add(SoundSource& source) {
    AddOnce(_sources, &source);
}

void Sound::Advance() {
    // This comes before the sources advance: a lost device stops its voices, and they would be
    // taken for sounds that have ended.
    if (_device && !_device->IsConnected()) {
        Log::Warning("the sound device is gone");
        Silence();
        _device.reset();
    }
    for (const Ref<SoundSource>& source : _sources) {
        if (source) source->Advance();
    }
    std::erase_if(_sources, [](const Ref<SoundSource>& source) { return !source || source->_playing.empty(); });
}

void Sound::Mix() {
    if (!_device) return;
    std::vector<Heard> all;
    for (const Ref<SoundSource>& source : _sources) {
        if (!source) continue;
        for (SoundSource::Playing& playing : source->_playing) {
            if (!playing.paused) all.emplace_back(*source, playing, listener.Get());
        }
    }
    size_t heard = std::min<size_t>(all.size(), SoundDevice::Voices);
    std::nth_element(all.begin(), all.begin() + heard, all.end());
    // The losers hand back their voices first, because Start below takes from the same pool. Of 70
    // sounds, 6 lose here and 64 are heard.
    for (size_t i = heard; i < all.size(); ++i) all[i].playing->voice.reset();
    for (size_t i = 0; i < heard; ++i) {
        SoundSource::Playing& playing = *all[i].playing;
        if (playing.voice) {
            playing.voice->Hear(all[i].hearing);
        } else {
            playing.voice = _device->Start(*playing.clip, playing.position, all[i].hearing);
        }
    }
}

void Sound::Silence() {
    for (const Ref<SoundSource>& source : _sources) {
        if (!source) continue;
        for (SoundSource::Playing& playing : source->_playing) playing.voice.reset();
    }
}

}
