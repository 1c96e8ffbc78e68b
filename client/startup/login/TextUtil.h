#pragma once

#include <string>
#include <string_view>

namespace vanta {

// Whole text files, in UTF-8.
struct TextUtil {
    // Empty if there is no such file.
    static std::string ReadText(const std::string& path);
    // With a line break at the end. Also creates the parent folders.
    static bool WriteText(std::string_view text, const std::string& path);
};

}
