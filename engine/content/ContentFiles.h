#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The name of an asset: its address without folders and extension.
std::string_view AssetName(std::string_view address);

// Finds the files behind addresses. Content lies in a folder whose paths are the addresses, compared exactly; what the
// program ships with lies in another one and is addressed without extension. No address leads out of them.
class ContentFiles {
public:
    ContentFiles(std::string content, std::string builtIn)
        : _content(std::move(content)), _builtIn(std::move(builtIn)) {}

    // The path of a file, of one of the built-in ones if the content has none; empty if there is none either.
    std::string Find(std::string_view address) const;
    std::string FindBuiltIn(std::string_view address) const;
    // The addresses of all content below a folder, in order.
    std::vector<std::string> List(std::string_view folder) const;

private:
    std::string _content;
    std::string _builtIn;
};

}
