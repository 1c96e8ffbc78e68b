#pragma once

#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Routine.h"
#include "engine/net/HttpRequest.h"

namespace vanta {

// Where the content is hosted, according to the version gateway. The URLs are empty if it has named no web folder.
struct BrisaLaunchInfo {
    static inline std::string CONTENTS_VERSION = "0";
    // With a trailing slash.
    static inline std::string CONTENTS_BASE_URL;
    // The folder of the current patch.
    static inline std::string precentContentsURL;

    static std::string_view GetPlatform() { return "Android"; }
    static void SetContents(const std::string& contentsBaseURL, int32_t patchVersion);
    // Rewrites a URL to point into the folder of the current patch, if there is one.
    static std::string TransformFunc(const std::string& location);
};

// Waits for a short response that start-up depends on. After a timeout the request is still running.
Routine AwaitShortAnswer(HttpRequest request);

}
