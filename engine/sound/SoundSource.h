#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/base/Enum.h"
#include "engine/base/Maths.h"
#include "engine/content/Asset.h"
#include "engine/object/ComponentKind.h"
#include "engine/sound/SoundClip.h"

namespace engine {

class SoundVoice;
struct SoundGroup;

// How a sound fades with distance. Logarithmic: half as loud at twice the distance. Linear: down to silence at the
// maximum distance. Curve: by a curve over the fraction of the maximum distance.
DECLARE_ENUM(SoundRollOff, int32_t, Logarithmic, Linear, Curve);

// Plays sounds from its object; an object may have several. Changes take effect at once, also on what is already
// playing.
class SoundSource : public Component {
public:
    // What Play plays.
    Asset<SoundClip> clip;
    bool loop = false;

    float volume = 1;
    bool mute = false;
    float pitch = 1;
    std::shared_ptr<SoundGroup> group;
    // When more sounds play than there are voices, the lowest numbers win.
    int priority = 128;

    // The spatial blend. 0: a 2D sound. 1: a 3D sound at the object's position.
    float spatialShare = 0;
    // Full volume up to the first, no further fading from the second on.
    float minDistance = 1;
    float maxDistance = 500;
    SoundRollOff rollOff = SoundRollOff::Logarithmic;
    Curve rollOffCurve;
    // The angle that the sound fills around the listener, in degrees.
    float spread = 0;
    float doppler = 0;

    // Resumes where it was paused, else starts from the beginning. On an inactive object nothing plays.
    void Play();
    void Pause();
    void Stop();
    // Plays a clip to its end, over whatever else plays here.
    void PlayOnce(Asset<SoundClip> clip, float volumeScale = 1);
    // Also true while it plays without a voice.
    bool IsPlaying() const;

    // The attenuated volume at a distance.
    float VolumeAt(float distance) const;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("clip", &SoundSource::clip);
        member("loop", &SoundSource::loop);
        member("volume", &SoundSource::volume);
        member("mute", &SoundSource::mute);
        member("pitch", &SoundSource::pitch);
        member("group", &SoundSource::group);
        member("priority", &SoundSource::priority);
        member("spatialShare", &SoundSource::spatialShare);
        member("minDistance", &SoundSource::minDistance);
        member("maxDistance", &SoundSource::maxDistance);
        member("rollOff", &SoundSource::rollOff);
        member("rollOffCurve", &SoundSource::rollOffCurve);
        member("spread", &SoundSource::spread);
        member("doppler", &SoundSource::doppler);
    }

protected:
    void OnDisabled() override { Stop(); }

private:
    friend class Sound;

    struct Playing {
        Asset<SoundClip> clip;
        float volumeScale = 1;
        bool once = false;
        bool paused = false;
        // In seconds of the clip.
        double position = 0;
        // Null while it is virtual.
        std::shared_ptr<SoundVoice> voice = nullptr;
        // Its last position relative to the listener.
        std::optional<Vector3> place = std::nullopt;
    };

    void Start(Playing playing);
    // Advances everything that plays here by one frame.
    void Advance();

    std::vector<Playing> _playing;
};

// These two are set from code, and copied with the component.
inline bool ReadFieldValue(std::string_view, std::shared_ptr<SoundGroup>&, const FieldReferences&) {
    return false;
}
inline bool ReadFieldValue(std::string_view, Curve&, const FieldReferences&) {
    return false;
}

}
