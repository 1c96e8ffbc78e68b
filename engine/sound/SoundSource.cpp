/*
 * Keeps the list of clips that a source is playing, each with its own position. Play, PlayOnce and
 * Pause only change this list; voices come from Sound::Mix, which Start reaches by registering the
 * source with Sound. Sound calls Advance once a frame to follow the voices, or the clock where
 * there is none.
 */
#include "engine/sound/SoundSource.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundDevice.h"

namespace engine {

REGISTER_KIND(SoundSource);

void SoundSource::Play() {
    bool goesOn = false;
    for (Playing& playing : _playing) {
        // Wakes every paused entry, those of PlayOnce too, so the loop must not stop early. Only a
        // paused main entry with the current clip goes on; otherwise the clip starts afresh, even
        // if it was playing.
        if (!std::exchange(playing.paused, false)) continue;
        goesOn |= !playing.once && playing.clip == clip;
    }
    if (goesOn) return;
    std::erase_if(_playing, [](const Playing& playing) { return !playing.once; });
    Start({.clip = clip});
}

void SoundSource::PlayOnce(Asset<SoundClip> clip, float volumeScale) {
    Start({.clip = std::move(clip), .volumeScale = volumeScale, .once = true});
}

void SoundSource::Start(Playing playing) {
    Sound* sound = Sound::Existing();
    if (!sound || !playing.clip || !IsActiveAndEnabled()) return;
    _playing.push_back(std::move(playing));
    sound->Add(*this);
}

void SoundSource::Pause() {
    for (Playing& playing : _playing) {
        // The position must be read before the voice goes, as the next voice starts from it.
        if (playing.voice) playing.position = playing.voice->Position();
        playing.voice.reset();
        playing.paused = true;
    }
}

void SoundSource::Stop() {
    _playing.clear();
}

bool SoundSource::IsPlaying() const {
    return std::any_of(_playing.begin(), _playing.end(), [](const Playing& playing) { return !playing.paused; });
}

float SoundSource::VolumeAt(float distance) const {
    float heard = std::min(distance, maxDistance);
    float left = 1;
    if (rollOff == SoundRollOff::Curve) {
        left = rollOffCurve.Evaluate(maxDistance > 0 ? heard / maxDistance : 1);
    } else if (heard > minDistance) {
        // With distances 1 and 5, a sound at 4 keeps 0.25 either way: (5 - 4) / (5 - 1) or 1 / 4.
        // The divisor is above zero because `heard` lies above the minimum and not above the
        // maximum.
        left =
            rollOff == SoundRollOff::Linear ? (maxDistance - heard) / (maxDistance - minDistance) : minDistance / heard;
    }
    // A share of 0.5 turns 0.25 into 0.625.
    return Lerp(1, left, spatialShare);
}

void SoundSource::Advance() {
    std::erase_if(_playing, [this](Playing& playing) {
        if (playing.paused) return false;
        if (playing.voice) {
            playing.position = playing.voice->Position();
            return playing.voice->HasEnded();
        }
        playing.position += Clock::FrameTime() * std::max(pitch, 0.0f);
        double length = playing.clip->Length();
        if (playing.position < length) return false;
        // A loop keeps what it ran over: 2.5 seconds into a clip of 2 becomes 0.5.
        playing.position = std::fmod(playing.position, length);
        return playing.once || !loop;
    });
}

}
