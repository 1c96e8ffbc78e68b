/*
 * Plays clips through OpenAL. The device creates its sources once and keeps the idle ones in a
 * pool; Start takes one, attaches the clip's buffer and wraps it in a SoundVoice, whose destructor
 * puts it back. Each voice shares ownership of the device, so the library closes only after the
 * last voice is gone. Clips hold their buffers but refer to the device weakly, so they don't keep
 * it open.
 */
#include "engine/sound/SoundDevice.h"

#include <algorithm>

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/sound/SoundClip.h"

namespace engine {
namespace {

constexpr int RenderedRate = 44'100;

// The library's z axis points backwards.
void SetVector(ALuint source, ALenum what, Vector3 v) {
    alSource3f(source, what, v.x, v.y, -v.z);
}

// The library widens a sound by the size of what makes it. This is the size that, seen from `distance`, fills `angle`.
float RadiusFor(float angle, float distance) {
    // Stopping at 359 keeps the divisor below from reaching zero.
    float radians = std::clamp(angle, 0.0f, 359.0f) * DegreesToRadians;
    // At distance 2, 180 degrees give a radius of 2 and 270 degrees give 4. Both formulas meet at
    // 180, so the sound widens without a jump.
    return radians <= Pi ? distance * std::sin(radians / 2) : distance * Pi / (2 * Pi - radians);
}

}

struct SoundDevice::Library {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;

    Library(ALCdevice* device, const ALCint* wishes) : device(device) {
        if (device) context = alcCreateContext(device, wishes);
        if (context) alcMakeContextCurrent(context);
    }
    ~Library() {
        // A context must not be current when it is destroyed, and it must go before its device.
        if (context) {
            alcMakeContextCurrent(nullptr);
            alcDestroyContext(context);
        }
        if (device) alcCloseDevice(device);
    }
};

std::shared_ptr<SoundDevice> SoundDevice::Open() {
    return Open(std::make_unique<Library>(alcOpenDevice(nullptr), nullptr));
}

std::shared_ptr<SoundDevice> SoundDevice::OpenRendering() {
    const ALCint wishes[] = {ALC_FORMAT_CHANNELS_SOFT,
                             ALC_STEREO_SOFT,
                             ALC_FORMAT_TYPE_SOFT,
                             ALC_FLOAT_SOFT,
                             ALC_FREQUENCY,
                             RenderedRate,
                             0};
    return Open(std::make_unique<Library>(alcLoopbackOpenDeviceSOFT(nullptr), wishes));
}

std::shared_ptr<SoundDevice> SoundDevice::Open(std::unique_ptr<Library> library) {
    // Leaving here destroys the library, which closes a device that opened but got no context.
    if (!library->context) return nullptr;
    return std::shared_ptr<SoundDevice>(new SoundDevice(std::move(library)));
}

SoundDevice::SoundDevice(std::unique_ptr<Library> library) : _library(std::move(library)) {
    // How loud something is at its distance is decided before it comes here.
    alDistanceModel(AL_NONE);
    _freeVoices.resize(Voices);
    alGenSources(Voices, _freeVoices.data());
    // With an empty pool Start returns null each time, and the sounds play on without voices.
    if (alGetError() != AL_NO_ERROR) _freeVoices.clear();
}

SoundDevice::~SoundDevice() = default;

bool SoundDevice::IsConnected() const {
    // A query that fails leaves this untouched and so counts as connected.
    ALCint connected = ALC_TRUE;
    alcGetIntegerv(_library->device, ALC_CONNECTED, 1, &connected);
    return connected;
}

std::vector<float> SoundDevice::Render(double seconds) {
    // Counts frames, of two samples each: half a second is 22,050 frames and 44,100 floats.
    auto frames = static_cast<ALCsizei>(seconds * RenderedRate);
    std::vector<float> samples(2 * frames);
    alcRenderSamplesSOFT(_library->device, samples.data(), frames);
    return samples;
}

std::shared_ptr<SoundVoice> SoundDevice::Start(const SoundClip& clip, double position, const Hearing& hearing) {
    if (_freeVoices.empty()) return nullptr;
    // Fetched before a source leaves the pool, so that a failure here loses none.
    ALuint buffer = BufferOf(clip);
    if (!buffer) return nullptr;
    ALuint source = _freeVoices.back();
    _freeVoices.pop_back();
    auto voice = std::make_shared<SoundVoice>(shared_from_this(), source);
    alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer));
    alSourcef(source, AL_SEC_OFFSET, static_cast<float>(position));
    // Set before playing, so that the first samples already have the right loudness and place.
    voice->Hear(hearing);
    alSourcePlay(source);
    return voice;
}

ALuint SoundDevice::BufferOf(const SoundClip& clip) {
    struct Buffer {
        std::weak_ptr<SoundDevice> device;
        ALuint name = 0;
        // A device that closes takes its buffers with it.
        ~Buffer() {
            if (device.lock()) alDeleteBuffers(1, &name);
        }
    };
    if (!clip._onDevice) {
        auto buffer = std::make_shared<Buffer>(weak_from_this());
        alGetError(); // an earlier one is of no interest
        alGenBuffers(1, &buffer->name);
        alBufferData(buffer->name, clip._channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, clip._samples.data(),
                     static_cast<ALsizei>(clip._samples.size() * sizeof(int16_t)), clip._rate);
        // The samples stay in the clip, so a later call can try again; the local buffer deletes
        // its name as it goes.
        if (alGetError() != AL_NO_ERROR) return 0;
        // OpenAL has made its own copy.
        clip._samples = {};
        clip._onDevice = buffer;
    }
    auto& buffer = *static_cast<Buffer*>(clip._onDevice.get());
    // A clip's samples go to one device only. Any other gets 0, and its Start returns null.
    return buffer.device.lock().get() == this ? buffer.name : 0;
}

SoundVoice::~SoundVoice() {
    // OpenAL refuses to delete a buffer that is still attached to a source, so it is detached
    // before the source goes back to the pool.
    alSourceStop(_source);
    alSourcei(_source, AL_BUFFER, 0);
    _device->_freeVoices.push_back(_source);
}

void SoundVoice::Hear(const Hearing& hearing) {
    alSourcef(_source, AL_GAIN, hearing.loudness);
    alSourcef(_source, AL_PITCH, hearing.pitch);
    alSourcei(_source, AL_LOOPING, hearing.loop);
    // Places arrive relative to the listener, so OpenAL's own listener is never moved.
    alSourcei(_source, AL_SOURCE_RELATIVE, AL_TRUE);
    // Set explicitly because the library by default places only mono sounds in space; stereo clips
    // with a place need it too.
    alSourcei(_source, AL_SOURCE_SPATIALIZE_SOFT, hearing.place.has_value());
    Vector3 place = hearing.place.value_or(Vector3{});
    SetVector(_source, AL_POSITION, place);
    SetVector(_source, AL_VELOCITY, hearing.velocity);
    alSourcef(_source, AL_DOPPLER_FACTOR, std::clamp(hearing.doppler, 0.0f, 1.0f));
    alSourcef(_source, AL_SOURCE_RADIUS, RadiusFor(hearing.spread, place.Length()));
}

bool SoundVoice::HasEnded() const {
    // A failed query counts as ended. A voice that loops doesn't end by itself.
    ALint state = AL_STOPPED;
    alGetSourcei(_source, AL_SOURCE_STATE, &state);
    return state != AL_PLAYING;
}

double SoundVoice::Position() const {
    ALfloat seconds = 0;
    alGetSourcef(_source, AL_SEC_OFFSET, &seconds);
    return seconds;
}

}
