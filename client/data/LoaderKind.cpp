/*
 * Hands out loader slots, counting from 0, and decides whether a loader's files are read in a
 * given environment.
 */
#include "client/data/LoaderKind.h"

#include <atomic>

#include "client/data/IDataStream.h"

namespace vanta {

size_t NewLoaderSlot() {
    static std::atomic<size_t> next;
    return next++;
}

bool LoaderKind::CanRead(eStreamEnv env) const {
    if (readType == eReadType::serverOnly) return !IsClient(env);
    return readType != eReadType::clientOnly || env != eStreamEnv::server;
}

}
