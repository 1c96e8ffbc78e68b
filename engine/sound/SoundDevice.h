#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class SoundClip;
class SoundVoice;

// The playback parameters of a voice.
struct Hearing {
    float loudness = 1;
    float pitch = 1;
    bool loop = false;
    // The position relative to the listener; nullopt for 2D sounds.
    std::optional<Vector3> place;
    Vector3 velocity;
    float doppler = 0;
    // The angle that it fills, in degrees: 0 comes from one point, 360 from all around.
    float spread = 0;
};

// The audio output. It has a limited number of voices.
class SoundDevice : public std::enable_shared_from_this<SoundDevice> {
public:
    static constexpr int Voices = 64;

    // Null when the machine has no sound device.
    static std::shared_ptr<SoundDevice> Open();
    // An offline device: it has no output, and mixes only when Render is called.
    static std::shared_ptr<SoundDevice> OpenRendering();
    ~SoundDevice();

    // False once it has been unplugged.
    bool IsConnected() const;
    // Mixes the next `seconds` of an offline device, as interleaved stereo.
    std::vector<float> Render(double seconds);

    // Begins at a position in the clip, in seconds. Null when all voices are taken.
    std::shared_ptr<SoundVoice> Start(const SoundClip& clip, double position, const Hearing& hearing);

private:
    friend class SoundVoice;
    struct Library;

    explicit SoundDevice(std::unique_ptr<Library> library);
    static std::shared_ptr<SoundDevice> Open(std::unique_ptr<Library> library);
    unsigned BufferOf(const SoundClip& clip);

    std::unique_ptr<Library> _library;
    std::vector<unsigned> _freeVoices;
};

// A playing clip. It stops when this object is destroyed.
class SoundVoice {
public:
    SoundVoice(std::shared_ptr<SoundDevice> device, unsigned source) : _device(std::move(device)), _source(source) {}
    ~SoundVoice();

    void Hear(const Hearing& hearing);
    bool HasEnded() const;
    // In seconds of the clip.
    double Position() const;

private:
    std::shared_ptr<SoundDevice> _device;
    unsigned _source;
};

}
