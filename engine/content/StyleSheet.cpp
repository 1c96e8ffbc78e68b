/*
 * Reads named styles and replaces each mention of one by its words. Decode runs every line through
 * Apply before storing it, so stored styles are already flat and Apply needs no recursion.
 */
#include "engine/content/StyleSheet.h"

#include "engine/base/DataError.h"

namespace engine {

// Of all that styles add to one file. Styles within styles can multiply.
constexpr size_t MostStyledBytes = 16 << 20;

Asset<StyleSheet> StyleSheet::Decode(std::string text, const std::string& address) {
    auto sheet = std::make_shared<StyleSheet>();
    size_t styledBytes = 0;
    for (const TemplateLine& line : ReadTemplateText(text, address)) {
        // Apply runs before the assignment, so a style finds those above it, and a repeated key
        // can extend its earlier self before replacing it.
        sheet->_styles[line.key] = sheet->Apply(line, address, styledBytes);
    }
    return sheet;
}

std::vector<TemplateWord> StyleSheet::Apply(const TemplateLine& line, const std::string& address,
                                            size_t& styledBytes) const {
    std::vector<TemplateWord> words;
    for (const TemplateWord& word : line.words) {
        if (!word.isValue || word.name != Word) {
            words.push_back(word);
        } else if (auto style = _styles.find(word.value); style != _styles.end()) {
            for (const TemplateWord& added : style->second) {
                // A style that names the one above twice doubles it: 10 words, 20, 40, 80.
                styledBytes += sizeof(added) + added.name.size() + added.value.size();
                if (styledBytes > MostStyledBytes) throw DataError("its styles make it too large");
                words.push_back(added);
            }
        } else {
            ReportTemplate(address, line.number, line.via + "no style " + word.value);
        }
    }
    return words;
}

}
