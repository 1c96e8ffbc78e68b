#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

// A mixer group: sounds that share a volume control.
struct SoundGroup {
    std::string path;
    float volume = 1;
};

// The groups, in the order of their file: one a line, as `Main/01_BGM = 0.8`.
class SoundMixer {
public:
    // Throws a DataError when the text is malformed.
    static Asset<SoundMixer> Decode(std::string text, const std::string& address);

    // The first group with `path` in its path, or null.
    std::shared_ptr<SoundGroup> Find(std::string_view path) const;

private:
    std::vector<std::shared_ptr<SoundGroup>> _groups;
};

}
