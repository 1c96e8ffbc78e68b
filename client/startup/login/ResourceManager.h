#pragma once

#include <string>

#include "client/core/Singleton.h"

namespace vanta {

// Caches the movies on the device: NAME.mp4, and beside it NAME.md5 with the 16 bytes of its digest. All other content
// is loaded through the engine's Content.
class ResourceManager : public SceneSingleton<ResourceManager> {
public:
    // With a trailing slash.
    static std::string externalDataPath();
    // Runs in the background for as long as the scene exists. A failure never leaves a digest that validates a wrong
    // copy.
    void MovieDownload(std::string fileName) { StartRoutine(Download(std::move(fileName))); }

private:
    static Routine Download(std::string fileName);
};

}
