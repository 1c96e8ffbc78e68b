#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "engine/content/CatalogueIndex.h"

namespace engine {

// A content-addressed cache of downloaded files: each is stored under its hash, so versions coexist and corruption is
// detected.
class DownloadStore {
public:
    // The store owns the folder exclusively.
    explicit DownloadStore(std::string folder) : _folder(std::move(folder)) {}

    std::string PathOf(const CatalogueFile& file) const { return _folder + "/" + file.md5; }
    bool Has(const CatalogueFile& file) const;
    // Throws DataError when the bytes do not match the file, or cannot be written. Thread-safe.
    void Put(const CatalogueFile& file, std::string_view bytes) const;
    void DeleteAllBut(const std::set<std::string, std::less<>>& md5s) const;

    // Reads a path returned by PathOf. Nullopt if the file cannot be read. One that no longer matches its hash is
    // deleted, so that the next download fetches it again. Thread-safe.
    static std::optional<std::string> ReadChecked(const std::string& path);

private:
    std::string _folder;
};

}
