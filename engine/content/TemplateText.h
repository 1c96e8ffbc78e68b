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

// One element of a template, as docs/templates.md describes it.
struct TemplateLine {
    // The value that names a template or a frame.
    static constexpr std::string_view Use = "use";

    int number = 0;
    // Its nesting depth.
    size_t depth = 0;
    std::string key;
    std::vector<TemplateWord> words;
    // For a line that comes from a frame, `number` is the line with the `use=`, and this is the include chain from
    // there for the log: "UI/Popup.frame:5: ".
    std::string via;

    // The last line that belongs to it.
    int lastNumber = 0;

    // Null if the line does not set it.
    const std::string* FindValue(std::string_view name) const;
};

struct TemplateNode {
    TemplateLine line;
    std::vector<TemplateNode> children;
};

// A malformed line is logged, and parsed as far as possible.
std::vector<TemplateLine> ReadTemplateText(std::string_view text, const std::string& address);
// Returns the top-level lines, each with its nested lines.
std::vector<TemplateNode> NestLines(std::vector<TemplateLine> lines);

void ReportTemplate(const std::string& address, int line, std::string_view problem);
// Logs an invalid value.
void ReportTemplate(const std::string& address, int line, const TemplateWord& value);

}
