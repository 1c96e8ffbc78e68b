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

// Files on this machine, by UTF-8 path. What fails answers none or false and leaves a log line that names the file.
class Files {
public:
    static bool Exists(const std::string& path);

    static std::optional<std::string> Read(const std::string& path);
    // Without a byte-order mark.
    static std::optional<std::string> ReadText(const std::string& path);

    static bool Write(const std::string& path, std::string_view bytes);
    static bool Append(const std::string& path, std::string_view bytes);
    // Writes a file so that, whatever happens meanwhile, it holds all of its old bytes or all of the new ones.
    static bool Replace(const std::string& path, std::string_view bytes);
    static bool Delete(const std::string& path);

    // With the folders above it.
    static bool CreateFolder(const std::string& path);
    // The names of the files in a folder, in order.
    static std::vector<std::string> List(const std::string& folder);
    // The paths within a folder of all files below it, in order.
    static std::vector<std::string> ListAll(const std::string& folder);
};

// Where the program keeps its things; set once at the start.
struct Folders {
    // What it stores.
    std::string writable;
    // What it ships with, read-only.
    std::string shipped;
    // The application's own sources of content, for tools.
    std::string application;

    static const Folders& Get();
    static void Set(Folders folders);
};

}
