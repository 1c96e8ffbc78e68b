/*
 * Turns the bytes of a sound file into 16-bit samples with libsndfile. Decode checks the first
 * bytes, opens the file through MemoryFile, whose callbacks replace file access, checks channels
 * and rate, and only then reads the samples. What it refuses ends in a DataError, so a finished
 * clip has samples and a length above zero.
 */
#include "engine/sound/SoundClip.h"

#include <algorithm>
#include <cstring>

#include <sndfile.h>

#include "engine/base/DataError.h"

namespace engine {
namespace {

// A quarter of an hour in stereo: a small file can claim to hold any length of silence.
constexpr size_t MostSamples = 80'000'000;

// The library knows many more forms, which nobody would miss and few have tried to break.
constexpr std::string_view Beginnings[] = {"RIFF", "OggS", "fLaC"};

// Lets the library read a file that lies in memory.
class MemoryFile {
public:
    explicit MemoryFile(std::string_view bytes) : _bytes(bytes) {
        // The library hands `this` back to the callbacks, so the object must stay where it is;
        // hence no copying.
        SF_VIRTUAL_IO access{Size, Seek, Read, Write, Tell};
        _file = sf_open_virtual(&access, SFM_READ, &info, this);
        // A throw here skips the destructor, so sf_close gets no null file.
        if (!_file) throw DataError(sf_strerror(nullptr));
        // Float files hold values around -1 to 1, which would shrink to almost nothing as whole
        // numbers. They are scaled up, and clipped rather than wrapped round when too loud.
        sf_command(_file, SFC_SET_SCALE_FLOAT_INT_READ, nullptr, SF_TRUE);
        sf_command(_file, SFC_SET_CLIPPING, nullptr, SF_TRUE);
    }
    ~MemoryFile() { sf_close(_file); }
    MemoryFile(const MemoryFile&) = delete;

    size_t Read(int16_t* samples, size_t count) {
        return sf_read_short(_file, samples, static_cast<sf_count_t>(count));
    }

    SF_INFO info{};

private:
    static MemoryFile& Of(void* self) { return *static_cast<MemoryFile*>(self); }
    static sf_count_t Size(void* self) { return static_cast<sf_count_t>(Of(self)._bytes.size()); }
    static sf_count_t Tell(void* self) { return Of(self)._place; }
    static sf_count_t Seek(sf_count_t offset, int from, void* self) {
        sf_count_t base = from == SEEK_SET ? 0 : from == SEEK_CUR ? Tell(self) : Size(self);
        // A damaged file may ask for any place. The clamp keeps it within the bytes, which the
        // memcpy in Read relies on.
        return Of(self)._place = std::clamp<sf_count_t>(base + offset, 0, Size(self));
    }
    static sf_count_t Read(void* to, sf_count_t count, void* self) {
        count = std::clamp<sf_count_t>(count, 0, Size(self) - Tell(self));
        std::memcpy(to, Of(self)._bytes.data() + Tell(self), static_cast<size_t>(count));
        Of(self)._place += count;
        return count;
    }
    static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }

    std::string_view _bytes;
    sf_count_t _place = 0;
    SNDFILE* _file = nullptr;
};

std::vector<int16_t> ReadSamples(MemoryFile& file) {
    std::vector<int16_t> samples;
    // Read until the end: the length that the file claims may be wrong.
    constexpr size_t Block = 1 << 16;
    size_t count = 0;
    do {
        samples.resize(count + Block);
        size_t read = file.Read(&samples[count], Block);
        count += read;
        if (read < Block) break;
    } while (count < MostSamples);
    // Drops a last incomplete frame: 7 stereo samples become 6. Decode has already refused a
    // channel count of 0, which would fail here.
    samples.resize(count - count % file.info.channels);
    samples.shrink_to_fit();
    return samples;
}

}

Asset<SoundClip> SoundClip::Decode(std::string bytes, const std::string& /*address*/) {
    bool isKnown = std::ranges::any_of(Beginnings, [&](std::string_view start) { return bytes.starts_with(start); });
    if (!isKnown) throw DataError("neither WAV, OGG nor FLAC");
    MemoryFile file(bytes);
    auto clip = std::make_shared<SoundClip>();
    clip->_channels = file.info.channels;
    clip->_rate = file.info.samplerate;
    if (clip->_channels < 1 || clip->_channels > 2) throw DataError("neither mono nor stereo");
    if (clip->_rate < 1'000 || clip->_rate > 200'000) throw DataError("no usable sample rate");
    clip->_samples = ReadSamples(file);
    if (clip->_samples.empty()) throw DataError("no sound in it");
    // 88,200 stereo samples at 44,100 a second last 1 second. The length is stored because the
    // samples leave the clip on first playback.
    clip->_length = static_cast<double>(clip->_samples.size()) / clip->_channels / clip->_rate;
    return clip;
}

}
