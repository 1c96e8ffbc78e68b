#pragma once

#include <string>
#include <string_view>

// The content addresses of the assets that the tables name.
namespace vanta::ClientPathUtil {

// The parts of a name, between its underscores, give the folders. Empty for a name of fewer than three parts.
std::string GetPath_ModelTemplate(std::string_view name);
std::string GetPathAnimation(std::string_view name);

std::string GetPath_Hair(std::string_view name);
std::string GetReleasePath_Action(std::string_view name);

// The files of a zone's ground, by the zone's NavMeshName or SpawnerName.
std::string GetPath_NavMesh(std::string_view navMeshName);
std::string GetPath_LinePath(std::string_view navMeshName);
std::string GetPath_Areas(std::string_view spawnerName);

// On the disk, for tools. The project's path ends with a slash.
std::string ProjectPath();
std::string GetDebugPath_Action(std::string_view name);

}
