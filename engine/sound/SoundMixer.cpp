/*
 * Reads mixer groups from text and finds them by a part of their path. Find hands out the shared
 * group itself, so a change to its volume reaches every source that holds it at the next Mix.
 */
#include "engine/sound/SoundMixer.h"

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace engine {

Asset<SoundMixer> SoundMixer::Decode(std::string text, const std::string& /*address*/) {
    auto mixer = std::make_shared<SoundMixer>();
    for (std::string_view line : Split(WithoutByteOrderMark(text), "\n")) {
        line = Trim(line);
        if (line.empty()) continue;
        // The last equals sign counts, so a path may contain others: `A=B = 0.5` is the group
        // `A=B`.
        size_t equals = line.rfind('=');
        std::optional<float> volume = equals == line.npos ? std::nullopt : Parse<float>(line.substr(equals + 1));
        if (!volume || *volume < 0) throw DataError("no group and volume: " + std::string(line));
        std::string path(Trim(line.substr(0, equals)));
        mixer->_groups.push_back(std::make_shared<SoundGroup>(SoundGroup{path, *volume}));
    }
    return mixer;
}

std::shared_ptr<SoundGroup> SoundMixer::Find(std::string_view path) const {
    for (auto& group : _groups) {
        // `BGM` finds `Main/01_BGM`. When several match, the order of the file decides.
        if (group->path.find(path) != std::string::npos) return group;
    }
    return nullptr;
}

}
