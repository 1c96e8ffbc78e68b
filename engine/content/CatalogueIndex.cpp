/*
 * Builds the index of packages from a folder on disk or from JSON text, and writes it back as
 * text. Both builders pass each file through Add, so an index that was read obeys the same limits
 * on addresses, sizes and hashes as one made from a folder. Packages without files are not kept.
 */
#include "engine/content/CatalogueIndex.h"

#include <optional>
#include <utility>

#include "engine/base/DataError.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/content/ContentFiles.h"

namespace engine {
namespace {

constexpr int64_t MaxFileSize = 256 << 20;
constexpr size_t Md5Digits = 32;

bool IsMd5(std::string_view text) {
    return text.size() == Md5Digits && text.find_first_not_of("0123456789abcdef") == std::string_view::npos;
}

// The result refers into `json`, so the caller has to keep that alive while it iterates; Parse
// holds the parsed document in a local variable for this.
const Json::Object& MembersOf(const Json& json) {
    if (!json.IsObject()) throw DataError("this is no catalogue");
    return json.Members();
}

void Add(const CatalogueFile& file, CataloguePackage& package) {
    if (!IsAddress(file.address) || file.size < 0 || file.size > MaxFileSize || !IsMd5(file.md5)) {
        throw DataError("a catalogue cannot hold " + file.address);
    }
    package.push_back(file);
}

}

CatalogueIndex CatalogueIndex::OfFolder(const std::string& folder) {
    CatalogueIndex index;
    for (const std::string& address : Files::ListAll(folder)) {
        if (address == FileName) continue;
        std::optional<std::string> bytes = Files::Read(folder + "/" + address);
        if (!bytes) continue;
        // "UI/Login/A.prefab" goes to "UI.bundle". Without a slash, find returns npos and substr
        // keeps the whole name, so "a.txt" goes to "a.txt.bundle".
        std::string key = address.substr(0, address.find('/')) + ".bundle";
        Add({address, static_cast<int64_t>(bytes->size()), ToHex(Md5(*bytes))}, index._packages[key]);
    }
    return index;
}

CatalogueIndex CatalogueIndex::Parse(std::string_view text) {
    Json packages = Json::Parse(text);
    CatalogueIndex index;
    for (auto& [key, files] : MembersOf(packages)) {
        CataloguePackage package;
        for (auto& [address, file] : MembersOf(files)) {
            // A missing size becomes -1, which Add rejects, so such a file cannot slip in as an
            // empty one.
            Add({address, file["size"].AsInt64(-1), file["md5"].AsText()}, package);
        }
        index.SetPackage(key, std::move(package));
    }
    return index;
}

std::string CatalogueIndex::ToText() const {
    Json::Object packages;
    for (auto& [key, package] : _packages) {
        Json::Object files;
        for (const CatalogueFile& file : package) {
            files.push_back({file.address, Json::Object{{"size", file.size}, {"md5", file.md5}}});
        }
        packages.push_back({key, std::move(files)});
    }
    return Json(std::move(packages)).ToText();
}

const CataloguePackage& CatalogueIndex::Package(const std::string& key) const {
    static const CataloguePackage none;
    auto package = _packages.find(key);
    return package == _packages.end() ? none : package->second;
}

void CatalogueIndex::SetPackage(const std::string& key, CataloguePackage package) {
    if (package.empty()) {
        _packages.erase(key);
    } else {
        _packages[key] = std::move(package);
    }
}

}
