/*
 * Loads navigation meshes from content files on first request and keeps them for the life of the
 * process, keyed by mesh name.
 */
#include "demo/server/Ground.h"

#include <map>
#include <stdexcept>

#include "client/core/util/ClientPathUtil.h"
#include "engine/base/BinaryForm.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

NavMeshFile ReadMesh(const std::string& navMeshName) {
    std::string path = "demo/content/" + ClientPathUtil::GetPath_NavMesh(navMeshName);
    std::optional<std::string> bytes = Files::Read(path);
    if (!bytes) throw std::runtime_error(Format("{0} is missing", path));
    ByteReader reader(*bytes);
    NavMeshFile file;
    ReadBinary(reader, file);
    return file;
}

}

const MarloNavMesh& GroundOf(const std::string& navMeshName) {
    static std::map<std::string, MarloNavMesh> all;
    auto found = all.find(navMeshName);
    // ReadMesh throws before anything is emplaced, so a failed load leaves no entry behind and the
    // next call tries again.
    if (found == all.end()) found = all.emplace(navMeshName, ReadMesh(navMeshName)).first;
    return found->second;
}

}
