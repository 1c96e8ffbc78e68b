/*
 * An asset takes over the file's bytes unchanged, and its text is a view into them that skips a
 * leading UTF-8 mark.
 */
#include "engine/content/Asset.h"

namespace engine {

Asset<FileContent> FileContent::Decode(std::string bytes, const std::string&) {
    return std::make_shared<FileContent>(FileContent{std::move(bytes)});
}

std::string_view FileContent::Text() const {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    std::string_view text = bytes;
    if (text.starts_with(byteOrderMark)) text.remove_prefix(byteOrderMark.size());
    return text;
}

}
