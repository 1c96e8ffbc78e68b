#include "client/data/LoaderKind.h"

#include <atomic>

namespace vanta {

size_t NewLoaderSlot() {
    static std::atomic<size_t> next;
    return next++;
}

bool LoaderKind::CanRead(eStreamEnv env) const {
    if (readType == eReadType::serverOnly) return env != eStreamEnv::clientEditor && env != eStreamEnv::clientDevice;
    return readType != eReadType::clientOnly || env != eStreamEnv::server;
}

}
