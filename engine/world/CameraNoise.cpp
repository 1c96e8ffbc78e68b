/*
 * Shakes a camera pose with a sum of sine waves read from text. Shake and SetGains set the goal,
 * OnFrame moves the time and the strength towards it, and Applied only reads them, so it can be
 * called more than once a frame with the same result.
 */
#include "engine/world/CameraNoise.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/content/TemplateText.h"

namespace engine {

REGISTER_KIND(CameraNoise);

namespace {

// In seconds: after this time a third of a shake is left.
constexpr float NoiseFade = 0.08f;

}

Asset<NoiseProfile> NoiseProfile::Decode(std::string text, const std::string& address) {
    auto profile = std::make_shared<NoiseProfile>();
    for (const TemplateLine& line : ReadTemplateText(text, address)) {
        // Each line makes a wave, even if some of its words are reported as unreadable; those
        // leave the defaults.
        Wave& wave = profile->waves.emplace_back();
        for (const TemplateWord& word : line.words) {
            bool read = word.name == "position"    ? ReadFieldValue(word.value, wave.position)
                        : word.name == "rotation"  ? ReadFieldValue(word.value, wave.rotation)
                        : word.name == "frequency" ? ReadFieldValue(word.value, wave.frequency)
                                                   : false;
            if (!read) ReportTemplate(address, line.number, word);
        }
    }
    return profile;
}

void CameraNoise::Shake(Asset<NoiseProfile> profile, float amplitude, float frequency) {
    _profile = std::move(profile);
    // At time 0 all sines are 0, so the shake starts from the unshaken pose.
    _time = 0;
    SetGains(amplitude, frequency);
}

void CameraNoise::SetGains(float amplitude, float frequency) {
    _amplitude = amplitude;
    _frequency = frequency;
    _strength = std::max(_strength, amplitude);
}

CameraView::Pose CameraNoise::Applied(CameraView::Pose pose) const {
    if (!_profile || _strength == 0) return pose;
    Vector3 position;
    Vector3 rotation;
    for (const NoiseProfile::Wave& wave : _profile->waves) {
        float swing = _strength * std::sin(2 * Pi * wave.frequency * _time);
        position += wave.position * swing;
        rotation += wave.rotation * swing;
    }
    // Uses the rotation before it is shaken, as the offset is in the view's own axes.
    pose.position += pose.rotation * position;
    pose.rotation = pose.rotation * Quaternion::Euler(rotation);
    return pose;
}

void CameraNoise::OnFrame() {
    _time += Clock::FrameTime() * _frequency;
    // The exponential makes the fade independent of the frame rate: two frames of 0.04 s leave as
    // much as one of 0.08 s.
    _strength = Lerp(_amplitude, _strength, std::exp(-Clock::FrameTime() / NoiseFade));
    // Lands exactly on the amplitude, so that a shake faded to 0 lets Applied return early.
    if (std::abs(_strength - _amplitude) < 1e-4f) _strength = _amplitude;
}

}
