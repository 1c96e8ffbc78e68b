/*
 * Derives the content folders from the gateway's base URL and moves single files' URLs into the
 * current patch's folder.
 */
#include "client/startup/login/BrisaLaunchInfo.h"

#include "client/startup/login/LocalVersionInfo.h"
#include "engine/base/Format.h"
#include "engine/base/Stopwatch.h"

namespace vanta {

// The base URL needs its own trailing slash, as none is inserted after it. Calling this again with
// a non-web base empties both URLs.
void BrisaLaunchInfo::SetContents(const std::string& contentsBaseURL, int32_t patchVersion) {
    bool isOnWeb = contentsBaseURL.starts_with("http");
    CONTENTS_VERSION = std::to_string(patchVersion);
    CONTENTS_BASE_URL = isOnWeb ? Format("{0}{1}/", contentsBaseURL, LocalVersionInfo::ProductType) : "";
    precentContentsURL = isOnWeb ? Format("{0}{1}/{2}", CONTENTS_BASE_URL, GetPlatform(), patchVersion) : "";
}

// Only the file name survives: a web location ending in "/old/a.bin" becomes the patch folder
// followed by "/a.bin".
std::string BrisaLaunchInfo::TransformFunc(const std::string& location) {
    size_t name = location.rfind('/');
    if (precentContentsURL.empty() || !location.starts_with("http") || name == location.npos) return location;
    return precentContentsURL + location.substr(name);
}

Routine AwaitShortAnswer(HttpRequest request) {
    constexpr double TimeLimit = 15;
    engine::Stopwatch waited;
    co_await Until([&] { return !request.Running() || waited.Seconds() > TimeLimit; });
}

}
