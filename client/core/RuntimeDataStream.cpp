/*
 * Turns a table label into a content folder, loads its files and files them in PreloadedTexts
 * under their addresses. ToBytesFromFile reads only from there, so PreloadDatafile has to finish
 * first. The RSA key and FileExists use the built-in files instead.
 */
#include "client/core/RuntimeDataStream.h"

#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/base/PreloadedTexts.h"
#include "engine/content/Content.h"

namespace vanta {

FileBytes RuntimeDataStream::ToBytesFromFile(const std::string& path) const {
    return PreloadedTexts::Find(path);
}

Routine RuntimeDataStream::PreloadDatafile(std::string label) {
    std::string folder = FolderOf(label);
    // FolderOf may return a bare root that ends in a slash, while LoadFolder is given the folder
    // without it.
    if (folder.ends_with('/')) folder.pop_back();
    for (const auto& [address, file] : co_await Content::Instance().LoadFolder<FileContent>(folder)) {
        PreloadedTexts::Add(address, FileBytes(file, &file->bytes));
    }
}

void RuntimeDataStream::LoadRSAKey() {
    constexpr std::string_view Path = "Sec/RSAKey";
    std::optional<std::string> key = Files::ReadText(Content::Instance().FindBuiltIn(Path));
    // Thrown before the assignment, so a key loaded earlier stays.
    if (!key) throw DataError(Format("{0} is missing", Path));
    _rsaKey = std::move(*key);
}

bool RuntimeDataStream::FileExists(std::string_view path) {
    return !Content::Instance().FindBuiltIn(path).empty();
}

std::string RuntimeDataStream::FolderOf(std::string_view label) const {
    if (label == "binarygamedata") return BinaryReadPath();
    if (label == "jsongamedata") return JSONPathRoot();
    if (label == "teleportdata") return DataPathRoot() + "TeleportData";
    if (label == "bannedword") return DataPathRoot() + "BannedWord";
    // A misspelt label fails here instead of passing for an empty folder.
    throw std::invalid_argument(Format("no tables carry the label {0}", label));
}

}
