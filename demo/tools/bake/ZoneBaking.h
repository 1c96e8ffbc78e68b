#pragma once

#include <map>
#include <string>

#include "client/navigation/NavMeshFile.h"

namespace vanta {

class ZoneSources;
struct ZoneLayout;

struct BakedZone {
    NavMeshFile mesh;
    // The bytes of all but the picture, by address.
    std::map<std::string, std::string> files;
};

// Loads the scene and puts the props into it, where they stay for the picture. Needs Content and Physics. Complains in
// the log about faults of the layout; throws std::runtime_error if nothing can be baked.
BakedZone BakeZone(const ZoneLayout& layout, const ZoneSources& sources);

}
