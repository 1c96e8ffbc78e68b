/*
 * Reads, writes and lists local files through the C library and std::filesystem, and holds the
 * program's folders. The helpers report a failure as false, errno or an error code; the public
 * methods pass it to Fail, which logs it and returns false, so that a method can end in "||
 * Fail(...)". The folders are one static object: Get returns a reference to it, and a later Set
 * changes what that reference shows.
 */
#include "engine/base/Files.h"

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <system_error>
#include <utility>

#include <unistd.h>

#include "engine/base/Log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

using OpenFile = std::unique_ptr<std::FILE, int (*)(std::FILE*)>;

bool Fail(std::string_view action, const std::string& path, const std::error_code& reason) {
    Log::Error("cannot " + std::string(action) + " " + path + ": " + reason.message());
    return false;
}

// Takes the reason from errno, so no other call that may set errno should come between the failure
// and this one.
bool Fail(std::string_view action, const std::string& path) {
    return Fail(action, path, std::error_code(errno, std::generic_category()));
}

// Until the bytes have reached the disk, where `flush` asks for it.
bool WriteTo(const std::string& path, std::string_view bytes, const char* mode, bool flush = false) {
    OpenFile file(std::fopen(path.c_str(), mode), std::fclose);
    if (!file) return false;
    if (std::fwrite(bytes.data(), 1, bytes.size(), file.get()) != bytes.size()) return false;
    // The order matters: fflush hands the buffered bytes to the system, and only then can fsync
    // bring them to the disk.
    if (flush && (std::fflush(file.get()) != 0 || fsync(fileno(file.get())) != 0)) return false;
    // Buffered bytes may fail to be written only on closing, so the result counts. The release
    // keeps the deleter from closing the file twice.
    return std::fclose(file.release()) == 0;
}

template <class Iterator>
std::vector<std::string> ListFiles(const std::string& folder) {
    std::vector<std::string> paths;
    std::error_code failure;
    // Advancing with an error code avoids the exception that ++ could throw. After a failure, the
    // files found so far are still returned.
    for (Iterator file(folder, failure), end; !failure && file != end; file.increment(failure)) {
        // A separate code, so that an entry that cannot be examined is skipped without ending the
        // loop.
        std::error_code ignored;
        if (file->is_regular_file(ignored)) paths.push_back(file->path().lexically_relative(folder).generic_string());
    }
    if (failure) Fail("list", folder, failure);
    std::sort(paths.begin(), paths.end());
    return paths;
}

Folders& CurrentFolders() {
    static Folders folders;
    return folders;
}

}

std::string_view WithoutByteOrderMark(std::string_view text) {
    constexpr std::string_view Mark = "\xEF\xBB\xBF";
    return text.starts_with(Mark) ? text.substr(Mark.size()) : text;
}

std::string_view AssetName(std::string_view path) {
    // Without a slash, npos + 1 wraps to 0 and nothing is removed.
    path.remove_prefix(path.rfind('/') + 1);
    // Only the last extension goes: "a.tar.gz" becomes "a.tar". Without a dot the whole name
    // stays.
    return path.substr(0, path.rfind('.'));
}

bool Files::Exists(const std::string& path) {
    std::error_code ignored;
    return fs::exists(path, ignored);
}

std::optional<std::string> Files::Read(const std::string& path) {
    OpenFile file(std::fopen(path.c_str(), "rb"), std::fclose);
    std::string bytes;
    if (file) {
        std::error_code ignored;
        uintmax_t size = fs::file_size(path, ignored);
        // The size only saves reallocations; the loop reads to the end whatever it says.
        if (!ignored) bytes.reserve(size);
        char part[65536];
        while (size_t count = std::fread(part, 1, sizeof(part), file.get())) bytes.append(part, count);
    }
    // fread returns 0 at the end as well as on an error, and only ferror tells them apart.
    if (file && !std::ferror(file.get())) return bytes;
    Fail("read", path);
    return std::nullopt;
}

std::optional<std::string> Files::ReadText(const std::string& path) {
    std::optional<std::string> text = Read(path);
    if (text) text->erase(0, text->size() - WithoutByteOrderMark(*text).size());
    return text;
}

bool Files::Write(const std::string& path, std::string_view bytes) {
    return WriteTo(path, bytes, "wb") || Fail("write", path);
}

bool Files::Append(const std::string& path, std::string_view bytes) {
    return WriteTo(path, bytes, "ab") || Fail("append to", path);
}

bool Files::Replace(const std::string& path, std::string_view bytes) {
    // In the same folder as the target, because a rename is atomic only within one file system.
    std::string replacement = path + ".new";
    // The bytes are flushed to the disk before the rename; otherwise a power loss could leave the
    // new name on incomplete content.
    if (WriteTo(replacement, bytes, "wb", true) && std::rename(replacement.c_str(), path.c_str()) == 0) return true;
    // Logged before the removal, which could overwrite errno.
    Fail("replace", path);
    std::remove(replacement.c_str());
    return false;
}

bool Files::Delete(const std::string& path) {
    return std::remove(path.c_str()) == 0 || Fail("delete", path);
}

bool Files::CreateFolder(const std::string& path) {
    std::error_code failure;
    fs::create_directories(path, failure);
    // A folder that already exists sets no error, so it counts as success.
    return !failure || Fail("create the folder", path, failure);
}

std::vector<std::string> Files::List(const std::string& folder) {
    return ListFiles<fs::directory_iterator>(folder);
}

std::vector<std::string> Files::ListAll(const std::string& folder) {
    return ListFiles<fs::recursive_directory_iterator>(folder);
}

const Folders& Folders::Get() {
    return CurrentFolders();
}

void Folders::Set(Folders folders) {
    CurrentFolders() = std::move(folders);
}

}
