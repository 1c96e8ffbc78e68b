#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {

// Files of the content that are held in memory while the tables are read. They are found by the last part of their path
// without its extension, so "Data/Binary/Items.bytes" and "Items.json" are one name. Main thread only.
class PreloadedTexts {
public:
    // The first file under a name wins.
    static void Add(std::string_view path, std::string bytes);
    static void Add(std::string_view path, std::shared_ptr<const std::string> bytes);

    // The bytes, which live on after Clear() while they are held; or null.
    static std::shared_ptr<const std::string> Find(std::string_view path);

    static void Clear();
    // Clears them at its end.
    struct Scope {
        ~Scope() { Clear(); }
    };
};

}
