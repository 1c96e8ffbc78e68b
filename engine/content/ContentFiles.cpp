#include "engine/content/ContentFiles.h"

#include <algorithm>
#include <filesystem>
#include <system_error>

#include "engine/base/Files.h"
#include "engine/base/Strings.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

bool IsAddress(std::string_view address) {
    std::vector<std::string_view> parts = Split(address, "/");
    return address.find('\0') == std::string_view::npos &&
           std::none_of(parts.begin(), parts.end(),
                        [](std::string_view part) { return part.empty() || part == "." || part == ".."; });
}

bool IsFile(const std::string& path) {
    std::error_code ignored;
    return fs::is_regular_file(path, ignored);
}

}

std::string_view AssetName(std::string_view address) {
    address.remove_prefix(address.rfind('/') + 1);
    return address.substr(0, address.rfind('.'));
}

std::string ContentFiles::Find(std::string_view address) const {
    if (!IsAddress(address)) return {};
    std::string path = _content + "/" + std::string(address);
    return IsFile(path) ? path : FindBuiltIn(address);
}

std::string ContentFiles::FindBuiltIn(std::string_view address) const {
    if (!IsAddress(address)) return {};
    size_t nameStart = address.rfind('/') + 1;
    std::string folder = _builtIn + "/" + std::string(address.substr(0, nameStart));
    if (!Files::Exists(folder)) return {};
    for (const std::string& file : Files::List(folder)) {
        if (AssetName(file) == address.substr(nameStart)) return folder + file;
    }
    return {};
}

std::vector<std::string> ContentFiles::List(std::string_view folder) const {
    std::vector<std::string> addresses;
    if (!IsAddress(folder)) return addresses;
    std::string top = _content + "/" + std::string(folder);
    std::error_code failure;
    for (fs::recursive_directory_iterator file(top, failure), end; !failure && file != end; file.increment(failure)) {
        if (IsFile(file->path())) addresses.push_back(file->path().lexically_relative(_content).generic_string());
    }
    std::sort(addresses.begin(), addresses.end());
    return addresses;
}

}
