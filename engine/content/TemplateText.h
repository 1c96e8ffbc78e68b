#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A word after an element's key: a kind ("Image"), or a value ("size=40,40").
struct TemplateWord {
    std::string name;
    std::string value;
    bool isValue = false;
};

// One element of a template, as docs/templates.md tells how to write it.
struct TemplateLine {
    int number = 0;
    // How many elements it lies in.
    size_t depth = 0;
    std::string key;
    std::vector<TemplateWord> words;

    // None when the line does not give it.
    const std::string* FindValue(std::string_view name) const;
};

// A damaged line is reported and read as far as it goes.
std::vector<TemplateLine> ReadTemplateText(std::string_view text, const std::string& address);

void ReportTemplate(const std::string& address, int line, std::string_view problem);
// A value that makes no sense.
void ReportTemplate(const std::string& address, int line, const TemplateWord& value);

}
