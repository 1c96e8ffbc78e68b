/*
 * Reads the shipped version numbers from a local file and composes the version text from them.
 */
#include "client/startup/login/LocalVersionInfo.h"

#include "client/startup/login/TextInfo.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace vanta {
namespace {

constexpr const char* LocalVersionFile = "localversioninfo";

}

// The fields are filled one by one, so a DataError midway leaves the earlier ones already
// replaced.
bool LocalVersionInfo::ReadFromFile() try {
    TextInfo file(LocalVersionFile, true);
    major = file.GetValue<int32_t>("majorVersion");
    miner = file.GetValue<int32_t>("minorVersion");
    patchRevision = file.GetValue<int32_t>("patchRevision");
    buildNum = file.GetValue<int32_t>("buildNum");
    clientRevision = file.GetValue<int32_t>("clientRevision");
    useDebugging = file.GetValue<bool>("useDebugging");
    UpdateVersionText();
    return true;
} catch (const DataError& damage) {
    Log::Exception(LocalVersionFile, damage);
    return false;
}

void LocalVersionInfo::UpdateVersionText() {
    // The client revision stands third and the patch revision last: 1, 2, client 3, build 4 and
    // patch 5 give "v1.2.3.4.5".
    VERSION_TEXT = Format("v{0}.{1}.{2}.{3}.{4}_{5}_{6}_KR", major, miner, clientRevision, buildNum, patchRevision,
                          useDebugging ? "Debug" : "Release", ProductType);
}

}
