#include "client/tools/devkit/writers/LogPath.h"

#include <filesystem>

#include "client/Namespace.h"
#include "engine/base/Files.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

// The folder that holds the application's content or, where there are no sources, what it ships with.
std::string GetProjectName() {
    const Folders& folders = Folders::Get();
    std::error_code ignored;
    return std::filesystem::weakly_canonical(folders.application.empty() ? folders.shipped : folders.application,
                                             ignored)
        .parent_path()
        .filename()
        .string();
}

}

std::string FillLogPath(std::string_view path, std::string_view startTime) {
    return ReplaceAll(ReplaceAll(path, "$PROJECT_NAME", GetProjectName()), "$TIME", startTime);
}

}
