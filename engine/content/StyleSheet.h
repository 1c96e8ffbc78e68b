#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/content/TemplateText.h"

namespace engine {

// Named sets of values that give elements their looks. Written like a template without nesting; a style may extend
// another one above it.
class StyleSheet {
public:
    // The one that all templates share.
    static constexpr std::string_view Address = "styles.txt";
    // The value that names a style.
    static constexpr std::string_view Word = "style";

    static Asset<StyleSheet> Decode(std::string text, const std::string& address);

    // Expands each `style=NAME` into that style's values. `styledBytes` sums up what that adds to a file; throws a
    // DataError when it is too much.
    std::vector<TemplateWord> Apply(const TemplateLine& line, const std::string& address, size_t& styledBytes) const;

private:
    std::map<std::string, std::vector<TemplateWord>, std::less<>> _styles;
};

}
