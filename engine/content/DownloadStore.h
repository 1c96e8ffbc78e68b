#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "engine/content/CatalogueIndex.h"

namespace engine {

// Keeps downloaded files, each under the hash of its bytes: so versions lie side by side, and damage shows.
class DownloadStore {
public:
    // The folder is the store's alone.
    explicit DownloadStore(std::string folder) : _folder(std::move(folder)) {}

    std::string PathOf(const CatalogueFile& file) const { return _folder + "/" + file.md5; }
    bool Has(const CatalogueFile& file) const;
    // Throws DataError when the bytes are not those of the file, or cannot be written. Any thread may put files in.
    void Put(const CatalogueFile& file, std::string_view bytes) const;
    void DeleteAllBut(const std::set<std::string, std::less<>>& md5s) const;

    // The bytes at a path that PathOf has given. Null if they cannot be read or no longer have their hash: the file is
    // deleted then, so that the next download brings it anew. For any thread.
    static std::optional<std::string> ReadChecked(const std::string& path);

private:
    std::string _folder;
};

}
