/*
 * Converts between lines of text and an ordered map of strings. The constructor for a path passes
 * the text it reads to the parsing one, and Parse writes the form which that one accepts.
 */
#include "client/startup/login/TextInfo.h"

#include "client/startup/login/TextUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

constexpr std::string_view KeySymbol = "&key=";
constexpr std::string_view ValueSymbol = "&value=";

}

TextInfo::TextInfo(std::string_view text) {
    for (std::string_view line : Split(text, "\n")) {
        // Lets files with Windows line ends parse without a stray character in the value.
        if (line.ends_with('\r')) line.remove_suffix(1);
        size_t start = line.find(KeySymbol);
        if (start == line.npos || line.find(ValueSymbol) == line.npos) continue;
        // Drops whatever precedes the key: "x&key=a&value=b" becomes "a&value=b", then "a" and
        // "b".
        std::string pair = ReplaceAll(line.substr(start), KeySymbol, "");
        std::vector<std::string_view> parts = Split(pair, ValueSymbol);
        // "&value=b&key=a" is cut down to "a", a single part, and so ends here.
        if (parts.size() < 2 || !_infos.TryAdd(std::string(parts[0]), std::string(parts[1]))) {
            throw DataError(Format("the key {0} comes twice or has no value", parts[0]));
        }
    }
}

TextInfo::TextInfo(const std::string& path, bool isResource)
    : TextInfo(TextUtil::ReadText(isResource ? Content::Instance().FindBuiltIn(path) : path)) {}

std::string TextInfo::Parse() const {
    std::string text;
    for (const auto& [key, value] : _infos) text += Format("{0}{1}{2}{3}\n", KeySymbol, key, ValueSymbol, value);
    return text;
}

bool TextInfo::Save(const std::string& path) const {
    return TextUtil::WriteText(Parse(), path);
}

}
