#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Enum.h"

namespace vanta {

// The version that the program was shipped as. The gateway can override the two revisions.
struct LocalVersionInfo {
    DECLARE_NESTED_ENUM(eProduct, int32_t, Develop = 0, QA = 1, Internal = 2, Stage = 3, Live = 4);

    static constexpr eProduct ProductType = eProduct::Live;
    static constexpr std::string_view BuildTarget = "Android";

    static inline std::string VERSION_TEXT = "0.0.0.0.0";
    static inline int32_t major = 0;
    static inline int32_t miner = 0;
    static inline int32_t patchRevision = 0;
    static inline int32_t buildNum = 0;
    static inline int32_t clientRevision = 0;
    // Keeps start-up failures out of the log.
    static inline bool useDebugging = false;

    // False if the file is corrupt; the text is then unchanged.
    static bool ReadFromFile();
    static void UpdateVersionText();
};

}
