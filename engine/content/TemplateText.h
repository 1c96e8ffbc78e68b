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
    // The value that names a template or a frame.
    static constexpr std::string_view Use = "use";

    int number = 0;
    // How many elements it lies in.
    size_t depth = 0;
    std::string key;
    std::vector<TemplateWord> words;
    // For a line that comes from a frame, `number` is the line with the `use=`, and this is the way from there for the
    // log: "UI/Popup.frame:5: ".
    std::string via;

    // None when the line does not give it.
    const std::string* FindValue(std::string_view name) const;
};

struct TemplateNode {
    TemplateLine line;
    std::vector<TemplateNode> children;
};

// A damaged line is reported and read as far as it goes.
std::vector<TemplateLine> ReadTemplateText(std::string_view text, const std::string& address);
// Returns the lines at the top, each with those that lie in it.
std::vector<TemplateNode> NestLines(std::vector<TemplateLine> lines);

void ReportTemplate(const std::string& address, int line, std::string_view problem);
// A value that makes no sense.
void ReportTemplate(const std::string& address, int line, const TemplateWord& value);

}
