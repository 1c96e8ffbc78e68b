#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Whether this names a file below a folder, and none outside of it.
bool IsAddress(std::string_view address);

// The paths of the files that were downloaded into a DownloadStore, by their addresses.
using DownloadedFiles = std::map<std::string, std::string, std::less<>>;

// Finds the files behind addresses. Content was downloaded, or lies in a folder whose paths are the addresses, compared
// exactly; what the program ships with lies in another one and may be addressed without extension. No address leads out
// of them.
class ContentFiles {
public:
    ContentFiles(const DownloadedFiles& downloaded, std::string content, std::string builtIn)
        : _downloaded(downloaded), _content(std::move(content)), _builtIn(std::move(builtIn)) {}

    // The path of a file: of the downloaded one first, of a built-in one last. Empty if there is none.
    std::string Find(std::string_view address) const;
    std::string FindBuiltIn(std::string_view address) const;
    bool IsDownloaded(std::string_view address) const { return _downloaded.contains(address); }
    // The addresses of all content below a folder, in order.
    std::vector<std::string> List(std::string_view folder) const;

private:
    const DownloadedFiles& _downloaded;
    std::string _content;
    std::string _builtIn;
};

}
