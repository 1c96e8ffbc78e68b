#pragma once

#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Routine.h"
#include "engine/net/HttpRequest.h"

namespace vanta {

// Where the content lies, as the version gateway has told it. The addresses are empty if it has named no web folder.
struct BrisaLaunchInfo {
    static inline std::string CONTENTS_VERSION = "0";
    // With a slash at its end.
    static inline std::string CONTENTS_BASE_URL;
    // The folder of the current patch.
    static inline std::string precentContentsURL;

    static std::string_view GetPlatform() { return "Android"; }
    static void SetContents(const std::string& contentsBaseURL, int32_t patchVersion);
    // Moves a web address into the folder of the current patch, if there is one.
    static std::string TransformFunc(const std::string& location);
};

// Waits for a short answer on which the start depends. The request is still running if none has come in time.
Routine AwaitShortAnswer(HttpRequest request);

}
