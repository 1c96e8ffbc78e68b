/*
 * Builds addresses and paths from names by putting them into fixed patterns; nothing here checks
 * that a file exists. Model and animation names are also split at their underscores, to give the
 * folders.
 */
#include "client/core/util/ClientPathUtil.h"

#include "client/Namespace.h"
#include "client/data/VantaConst.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace vanta::ClientPathUtil {
namespace {

// Of so many of the name's first parts.
std::string AddressOf(std::string_view name, size_t folders, std::string_view before, std::string_view behind) {
    std::vector<std::string_view> parts = Split(name, "_");
    // `folders` is 2 or 3, so after this check the resize below can only shorten the list.
    if (parts.size() < 3) return {};
    parts.resize(folders);
    return Format("character/{0}/{1}{2}{3}", ToLower(Join(parts, "/")), before, name, behind);
}

}

std::string GetPath_ModelTemplate(std::string_view name) {
    // Names with mn_ lie one folder deeper: "mn_A_b_c" gives character/mn/a/b/mn_A_b_c.prefab.
    // Only the folders are put in lower case, the file keeps the name as it is.
    return AddressOf(name, name.starts_with("mn_") ? 3 : 2, "", ".prefab");
}

std::string GetPathAnimation(std::string_view name) {
    return AddressOf(name, 2, "Animation/", ".anim");
}

std::string GetPath_Hair(std::string_view name) {
    return Format("character/hair/{0}.prefab", ToLower(name));
}

std::string GetPath_NavMesh(std::string_view navMeshName) {
    return Format("Data/Table/PathNodeData/{0}.bytes", navMeshName);
}

std::string GetPath_LinePath(std::string_view navMeshName) {
    // The ending goes onto the name before GetPath_NavMesh adds the folder and ".bytes".
    return GetPath_NavMesh(Format("{0}{1}", navMeshName, VantaConst::PathLineEndsWith));
}

std::string GetPath_Areas(std::string_view spawnerName) {
    return GetPath_NavMesh(Format("{0}_area", spawnerName));
}

std::string GetReleasePath_Action(std::string_view name) {
    return Format("data/actiondata/{0}_Binary.bytes", name);
}

std::string ProjectPath() {
    return Folders::Get().application + "/";
}

std::string GetDebugPath_Action(std::string_view name) {
    bool isByTools = name.find("_ScriptByTools") != std::string_view::npos;
    // The folder is the name up to its first underscore, or the whole name if it has none, since
    // substr then takes everything.
    return Format("{0}../Table/XML/ActionScript/{1}/{2}{3}.XML", ProjectPath(), name.substr(0, name.find('_')),
                  isByTools ? "Tools/" : "", name);
}

}
