#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class SoundClip;
class SoundVoice;

// How something is heard.
struct Hearing {
    float loudness = 1;
    float pitch = 1;
    bool loop = false;
    // Where it sounds from, as the listener sees it; none for sounds that are not in space.
    std::optional<Vector3> place;
    Vector3 velocity;
    float doppler = 0;
    // The angle that it fills, in degrees: 0 comes from one point, 360 from all around.
    float spread = 0;
};

// What turns clips into sound. It has a limited number of voices.
class SoundDevice : public std::enable_shared_from_this<SoundDevice> {
public:
    static constexpr int Voices = 64;

    // None when the machine has no sound device.
    static std::shared_ptr<SoundDevice> Open();
    // One that is heard by nobody and sounds only when it is asked for its sound.
    static std::shared_ptr<SoundDevice> OpenRendering();
    ~SoundDevice();

    // False once it has been unplugged.
    bool IsConnected() const;
    // What a rendering device sounds like in the next seconds: left and right in turn.
    std::vector<float> Render(double seconds);

    // Begins at a place in the clip, in seconds. None when all voices are taken.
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

// A clip that sounds. It falls silent with this object.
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
