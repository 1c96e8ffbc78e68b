#pragma once

#include <string>

#include "client/core/Singleton.h"

namespace vanta {

// Keeps copies of the movies on the device: NAME.mp4, and beside it NAME.md5 with the 16 bytes of its digest. All other
// content comes through the engine's Content.
class ResourceManager : public SceneSingleton<ResourceManager> {
public:
    // With a slash at its end.
    static std::string externalDataPath();
    // It goes on by itself, for as long as the scene is there. Whatever fails, no digest vouches for a wrong copy.
    void MovieDownload(std::string fileName) { StartRoutine(Download(std::move(fileName))); }

private:
    static Routine Download(std::string fileName);
};

}
