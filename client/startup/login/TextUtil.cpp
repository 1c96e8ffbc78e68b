/*
 * Reads and writes whole text files; a failed read gives empty text, just as a missing file does.
 */
#include "client/startup/login/TextUtil.h"

#include <filesystem>

#include "client/Namespace.h"
#include "engine/base/Files.h"

namespace vanta {

std::string TextUtil::ReadText(const std::string& path) {
    return Files::Exists(path) ? Files::ReadText(path).value_or("") : "";
}

bool TextUtil::WriteText(std::string_view text, const std::string& path) {
    std::string folder = std::filesystem::path(path).parent_path();
    // A bare file name has no parent folder, so there is none to create.
    return (folder.empty() || Files::CreateFolder(folder)) && Files::Replace(path, std::string(text) + "\n");
}

}
