#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

// A sound, ready to be played.
class SoundClip {
public:
    // From a WAV, OGG or FLAC file. Throws a DataError when it is corrupt.
    static Asset<SoundClip> Decode(std::string bytes, const std::string& address);

    // In seconds.
    double Length() const { return _length; }
    // 1 or 2.
    int Channels() const { return _channels; }

private:
    friend class SoundDevice;

    double _length = 0;
    int _channels = 1;
    int _rate = 0;
    // On first playback the samples move to the device, which keeps them for as long as the clip lives.
    mutable std::vector<int16_t> _samples;
    mutable std::shared_ptr<void> _onDevice;
};

}
