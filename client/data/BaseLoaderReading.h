#pragma once

#include <optional>
#include <string>

#include "client/data/BaseLoader.h"
#include "client/data/BaseLoaderFileReader.h"

namespace vanta {

// The files of a loader, from when they are fetched until they have been read.
struct BaseLoader::Reading {
    // Main thread only.
    std::shared_ptr<const IDataStream> stream;
    std::optional<BaseLoaderFileReader> table;
    OrderedMap<std::string, FileBytes> files;
};

}
