#include "engine/content/StyleSheet.h"

namespace engine {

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
        } else {
            ReportTemplate(address, line.number, line.via + "no style " + word.value);
        }
    }
    return words;
}

}
