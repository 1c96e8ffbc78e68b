/*
 * Reads a whole file below the content folder into shared bytes, or returns null if there is none.
 */
#include "client/data/RuntimeDataStreamTools.h"

#include "engine/base/Files.h"

namespace vanta {

FileBytes RuntimeDataStreamTools::ToBytesFromFile(const std::string& path) const {
    std::string file = DiskPath(path);
    std::optional<std::string> bytes = Files::Exists(file) ? Files::Read(file) : std::nullopt;
    return bytes ? std::make_shared<const std::string>(std::move(*bytes)) : nullptr;
}

}
