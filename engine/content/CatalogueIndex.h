#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A file is identified by the hash of its content.
struct CatalogueFile {
    std::string address;
    int64_t size = 0;
    // In hexadecimal digits.
    std::string md5;

    bool operator==(const CatalogueFile&) const = default;
};

using CataloguePackage = std::vector<CatalogueFile>;

// The packages of a catalogue by their keys. As text:
//
//     {"UI.bundle": {"UI/Login/UIServerList.prefab": {"size": 5120, "md5": "900150983cd24fb0d6963f7d28e17f72"}}}
//
// A web server serves content with this index beside the files, which have their addresses as paths.
class CatalogueIndex {
public:
    static constexpr std::string_view FileName = "catalogue.json";

    // Indexes all files below a folder. Each direct child becomes a package. Throws DataError when a file is too large
    // to be downloaded in one go.
    static CatalogueIndex OfFolder(const std::string& folder);
    // Throws DataError when anything in it is invalid: its addresses and hashes become paths.
    static CatalogueIndex Parse(std::string_view text);
    std::string ToText() const;

    const std::map<std::string, CataloguePackage>& Packages() const { return _packages; }
    // Empty when there is no such package.
    const CataloguePackage& Package(const std::string& key) const;
    void SetPackage(const std::string& key, CataloguePackage package);

private:
    std::map<std::string, CataloguePackage> _packages;
};

}
