/*
 * Decodes any bytes as a sound, beginning with the sample's WAV files and with short OGG and FLAC
 * sounds that are encoded here.
 */
#include <filesystem>

#include <sndfile.h>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/sound/SoundClip.h"
#include "tests/fuzz/Fuzzing.h"

// The library that reads OGG files loses a little memory with each damaged one.
extern "C" const char* __lsan_default_suppressions() {
    // LeakSanitizer finds this function by its name and leaves out leaks whose call stack matches
    // the pattern.
    return "leak:libvorbis";
}

static std::string ShortSound(int format) {
    // The process number keeps fuzzers that run side by side from writing to the same file.
    std::string path = std::filesystem::temp_directory_path() / ("sound" + std::to_string(getpid()));
    SF_INFO info{.samplerate = 44'100, .channels = 1, .format = format};
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    // At 44,100 samples a second, 2000 of them last about 45 milliseconds, which keeps the input
    // small.
    std::vector<int16_t> samples(2000, 10'000);
    sf_write_short(file, samples.data(), static_cast<sf_count_t>(samples.size()));
    // Must come before the file is read, since closing writes out what the encoder still holds.
    sf_close(file);
    std::string bytes = *engine::Files::Read(path);
    engine::Files::Delete(path);
    return bytes;
}

std::vector<std::string> vanta::SoundInputs() {
    std::vector<std::string> inputs = SampleFiles(".wav");
    inputs.push_back(ShortSound(SF_FORMAT_OGG | SF_FORMAT_VORBIS));
    inputs.push_back(ShortSound(SF_FORMAT_FLAC | SF_FORMAT_PCM_16));
    return inputs;
}

void vanta::ReadInput(std::string_view bytes) {
    try {
        engine::SoundClip::Decode(std::string(bytes), "");
    } catch (const engine::DataError&) {
    }
}
