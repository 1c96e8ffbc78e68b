#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Some editors put a byte-order mark before UTF-8.
std::string_view WithoutByteOrderMark(std::string_view text);

// The last part of a path without its extension, under which content is known: "Items" for "Data/Items.bytes".
std::string_view AssetName(std::string_view path);

// Local files, by UTF-8 path. A failure returns nullopt or false and is logged with the file's name.
class Files {
public:
    static bool Exists(const std::string& path);

    static std::optional<std::string> Read(const std::string& path);
    // Without a byte-order mark.
    static std::optional<std::string> ReadText(const std::string& path);

    static bool Write(const std::string& path, std::string_view bytes);
    static bool Append(const std::string& path, std::string_view bytes);
    // Writes a file atomically: whatever happens, it holds either all of its old bytes or all of the new ones.
    static bool Replace(const std::string& path, std::string_view bytes);
    static bool Delete(const std::string& path);

    // Also creates the parent folders.
    static bool CreateFolder(const std::string& path);
    // The names of the files in a folder, sorted.
    static std::vector<std::string> List(const std::string& folder);
    // The relative paths of all files below a folder, recursively, sorted.
    static std::vector<std::string> ListAll(const std::string& folder);
};

// Where the program keeps its files; set once at startup.
struct Folders {
    // Saved data.
    std::string writable;
    // What it ships with, read-only.
    std::string shipped;
    // The application's content sources, for tools.
    std::string application;

    static const Folders& Get();
    static void Set(Folders folders);
};

}
