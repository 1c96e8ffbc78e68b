#include "client/data/IDataStream.h"

#include "engine/base/Files.h"

namespace vanta {

std::string IDataStream::DiskPath(const std::string& path) const {
    return Folders::Get().application + "/" + path;
}

}
