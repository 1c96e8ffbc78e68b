/*
 * Maps addresses to paths on disk and lists the addresses below a folder. Find, FindBuiltIn and
 * List first refuse what IsAddress rejects, because they append addresses to folder paths as they
 * are. Find then tries the downloads, the content folder and the built-in folder in turn; List
 * covers the first two and leaves out what is built in.
 */
#include "engine/content/ContentFiles.h"

#include <algorithm>
#include <filesystem>
#include <system_error>

#include "engine/base/Files.h"
#include "engine/base/Strings.h"

namespace engine {

static bool IsFile(const std::string& path) {
    std::error_code ignored;
    return std::filesystem::is_regular_file(path, ignored);
}

bool IsAddress(std::string_view address) {
    std::vector<std::string_view> parts = Split(address, "/");
    return address.find('\0') == std::string_view::npos &&
           std::none_of(parts.begin(), parts.end(),
                        [](std::string_view part) { return part.empty() || part == "." || part == ".."; });
}

std::string ContentFiles::Find(std::string_view address) const {
    if (!IsAddress(address)) return {};
    if (auto file = _downloaded.find(address); file != _downloaded.end()) return file->second;
    std::string path = _content + "/" + std::string(address);
    // An empty content folder would make this path start at the root of the file system, hence the
    // check.
    return !_content.empty() && IsFile(path) ? path : FindBuiltIn(address);
}

std::string ContentFiles::FindBuiltIn(std::string_view address) const {
    if (!IsAddress(address)) return {};
    if (std::string path = _builtIn + "/" + std::string(address); IsFile(path)) return path;
    // Without a slash rfind returns npos, and adding 1 wraps to 0, so the whole address is the
    // name. For "UI/Login" it is 3: the folder is "UI/" and the name "Login".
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
    // The slash keeps "UI" from matching "UIOld/A.png". The map is sorted, so the addresses with
    // this beginning are adjacent and the loop can stop at the first other one.
    std::string beginning = std::string(folder) + "/";
    for (auto file = _downloaded.lower_bound(beginning);
         file != _downloaded.end() && file->first.starts_with(beginning); ++file) {
        addresses.push_back(file->first);
    }
    std::string path = _content + "/" + beginning;
    if (!_content.empty() && Files::Exists(path)) {
        for (const std::string& file : Files::ListAll(path)) addresses.push_back(beginning + file);
    }
    std::sort(addresses.begin(), addresses.end());
    addresses.erase(std::unique(addresses.begin(), addresses.end()), addresses.end());
    return addresses;
}

}
