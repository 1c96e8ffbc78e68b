#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Curve.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The curves by which sounds fade with distance, under the numbers by which the sound table names them.
class SoundRolloffManager {
public:
    static constexpr std::string_view FILE_NAME = "SoundRolloffData";

    // Falls smoothly from full volume to silence.
    static const Curve& DefaultCurve();

    // The default one for a number without a curve.
    const Curve& Get(int32_t index) const;
    void Set(int32_t index, Curve curve) { _rolloffList.Set(index, std::move(curve)); }

    // Replaces all curves with those of a built-in file. A missing or corrupt file leaves no curves.
    void Load(std::string_view fileName = FILE_NAME);
    // The path has "{0}" where the file's name goes.
    bool Save(std::string_view filePath) const;

private:
    OrderedMap<int32_t, Curve> _rolloffList;
};

}
