/*
 * Keeps files on disk under the MD5 of their content. Put checks size and hash before it writes,
 * Has looks at the size alone, and ReadChecked hashes again on reading, which is where damage that
 * keeps the length shows up.
 */
#include "engine/content/DownloadStore.h"

#include <filesystem>
#include <system_error>

#include "engine/base/DataError.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"

namespace engine {

bool DownloadStore::Has(const CatalogueFile& file) const {
    // A damaged disk leaves files shorter than they were.
    std::error_code missing;
    uintmax_t size = std::filesystem::file_size(PathOf(file), missing);
    return !missing && size == static_cast<uintmax_t>(file.size);
}

void DownloadStore::Put(const CatalogueFile& file, std::string_view bytes) const {
    bool isRight = static_cast<int64_t>(bytes.size()) == file.size && ToHex(Md5(bytes)) == file.md5;
    if (!isRight) throw DataError("it is not what the catalogue says");
    if (!Files::CreateFolder(_folder) || !Files::Replace(PathOf(file), bytes)) throw DataError("it cannot be stored");
}

// A partly written file is judged by the name before its first dot, so it survives as long as its
// hash is wanted.
void DownloadStore::DeleteAllBut(const std::set<std::string, std::less<>>& md5s) const {
    if (!Files::Exists(_folder)) return;
    for (const std::string& name : Files::List(_folder)) {
        // One that is being written has an extension.
        if (!md5s.contains(name.substr(0, name.find('.')))) Files::Delete(_folder + "/" + name);
    }
}

std::optional<std::string> DownloadStore::ReadChecked(const std::string& path) {
    std::optional<std::string> bytes = Files::Read(path);
    // The file name is the expected hash. An unreadable file also leaves here, as nullopt and
    // without being deleted.
    if (!bytes || ToHex(Md5(*bytes)) == AssetName(path)) return bytes;
    Files::Delete(path);
    return std::nullopt;
}

}
