#include "engine/content/StyleSheet.h"

#include "engine/base/DataError.h"

namespace engine {

// Of one line. Styles within styles can multiply.
constexpr size_t MostStyledWords = 1000;

Asset<StyleSheet> StyleSheet::Decode(std::string text, const std::string& address) {
    auto sheet = std::make_shared<StyleSheet>();
    for (const TemplateLine& line : ReadTemplateText(text, address)) {
        sheet->_styles[line.key] = sheet->Apply(line, address);
    }
    return sheet;
}

std::vector<TemplateWord> StyleSheet::Apply(const TemplateLine& line, const std::string& address) const {
    std::vector<TemplateWord> words;
    for (const TemplateWord& word : line.words) {
        if (!word.isValue || word.name != Word) {
            words.push_back(word);
        } else if (auto style = _styles.find(word.value); style != _styles.end()) {
            words.insert(words.end(), style->second.begin(), style->second.end());
            if (words.size() > MostStyledWords) throw DataError("styles make a line too long");
        } else {
            ReportTemplate(address, line.number, line.via + "no style " + word.value);
        }
    }
    return words;
}

}
