#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Whether this names a file below a folder, without escaping it.
bool IsAddress(std::string_view address);

// The paths of the files that were downloaded into a DownloadStore, by their addresses.
using DownloadedFiles = std::map<std::string, std::string, std::less<>>;

// Resolves addresses to files. Content is either downloaded or in a folder whose paths are the addresses, compared
// exactly; what the program ships with is in another folder and may be addressed without extension. No address can
// escape these folders.
class ContentFiles {
public:
    ContentFiles(const DownloadedFiles& downloaded, std::string content, std::string builtIn)
        : _downloaded(downloaded), _content(std::move(content)), _builtIn(std::move(builtIn)) {}

    // The path of a file: of the downloaded one first, of a built-in one last. Empty if there is none.
    std::string Find(std::string_view address) const;
    std::string FindBuiltIn(std::string_view address) const;
    bool IsDownloaded(std::string_view address) const { return _downloaded.contains(address); }
    // The addresses of all content below a folder, sorted.
    std::vector<std::string> List(std::string_view folder) const;

private:
    const DownloadedFiles& _downloaded;
    std::string _content;
    std::string _builtIn;
};

}
