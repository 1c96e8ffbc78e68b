/*
 * Reads template text into a flat list of lines with depths, and nests such a list into a tree.
 * Each written line goes through a WordReader, which takes the key and then one word after another
 * off its front. A line is at most one level deeper than the one before, on which NestLines
 * relies. Faulty quotes are logged and reading goes on, while a zero byte makes it throw.
 */
#include "engine/content/TemplateText.h"

#include <algorithm>

#include "engine/base/DataError.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace engine {
namespace {

constexpr std::string_view Blanks = " \t\r";
// Begins a line that goes on with the element above.
constexpr std::string_view Continuation = "...";

// Takes the words off a line, one after the other.
class WordReader {
public:
    // Between calls the rest begins with a word or is empty, so blanks are skipped here and after
    // each word.
    explicit WordReader(std::string_view line) : _rest(line) { SkipBlanks(); }

    bool AtEnd() const { return _rest.empty(); }
    // False once a quote was not closed, or something stuck to one.
    bool IsSound() const { return _sound; }

    std::string TakeKey() {
        std::string key = Take(Blanks);
        SkipBlanks();
        return key == "-" ? "" : key;
    }

    TemplateWord TakeWord() {
        // Stops at "=" as well: "size=40,40" gives the name "size" and leaves "=40,40". With
        // nothing after the sign it is still a value, an empty one.
        TemplateWord word{Take(" \t\r="), {}, false};
        if (_rest.starts_with('=')) {
            _rest.remove_prefix(1);
            word.value = Take(Blanks);
            word.isValue = true;
        }
        SkipBlanks();
        return word;
    }

private:
    std::string Take(std::string_view ends) {
        if (_rest.starts_with('"')) return TakeQuoted();
        std::string taken(_rest.substr(0, _rest.find_first_of(ends)));
        _rest.remove_prefix(taken.size());
        return taken;
    }

    // A backslash stands before a quote or backslash that belongs to the text, and before the n of a line break.
    std::string TakeQuoted() {
        std::string text;
        size_t at = 1;
        for (; at < _rest.size() && _rest[at] != '"'; ++at) {
            // A backslash at the very end of the line stands for itself.
            bool escaped = _rest[at] == '\\' && at + 1 < _rest.size();
            if (escaped) ++at;
            text += escaped && _rest[at] == 'n' ? '\n' : _rest[at];
        }
        // Without a closing quote the loop ran to the end of the line; what it read is still
        // returned.
        _sound &= at < _rest.size();
        _rest.remove_prefix(std::min(at + 1, _rest.size()));
        _sound &= _rest.empty() || Blanks.find(_rest.front()) != std::string_view::npos;
        return text;
    }

    // With only blanks left the search gives npos, which min turns into the whole length.
    void SkipBlanks() { _rest.remove_prefix(std::min(_rest.find_first_not_of(Blanks), _rest.size())); }

    std::string_view _rest;
    bool _sound = true;
};

}

// The first of several values of one name counts. The pointer holds only while the words stay
// unchanged.
const std::string* TemplateLine::FindValue(std::string_view name) const {
    for (const TemplateWord& word : words) {
        if (word.isValue && word.name == name) return &word.value;
    }
    return nullptr;
}

std::vector<TemplateLine> ReadTemplateText(std::string_view text, const std::string& address) {
    if (text.find('\0') != std::string_view::npos) throw DataError("this is no text");
    std::vector<TemplateLine> lines;
    // Of the elements that the next one may lie in.
    std::vector<size_t> indents;
    int number = 0;
    for (std::string_view written : Split(text, "\n")) {
        ++number;
        size_t indent = written.find_first_not_of(Blanks);
        if (indent == std::string_view::npos || written[indent] == '#') continue;
        WordReader words(written);
        std::string key = words.TakeKey();
        // A continuation is taken whatever its indent. As the first line it has nothing to go on
        // with and becomes an element.
        if (key != Continuation || lines.empty()) {
            while (!indents.empty() && indents.back() >= indent) indents.pop_back();
            // The indents left are those of the ancestors. After lines at 0 and 4, one at 2 drops
            // the 4 and gets depth 1, as its sibling.
            lines.push_back({.number = number, .depth = indents.size(), .key = std::move(key)});
            indents.push_back(indent);
        }
        lines.back().lastNumber = number;
        while (!words.AtEnd()) lines.back().words.push_back(words.TakeWord());
        if (!words.IsSound()) ReportTemplate(address, number, "a quote is missing, or a blank after one");
    }
    return lines;
}

std::vector<TemplateNode> NestLines(std::vector<TemplateLine> lines) {
    std::vector<TemplateNode> tops;
    for (TemplateLine& line : lines) {
        std::vector<TemplateNode>* siblings = &tops;
        // Follows the last node of each level down, which exists because no line skips a level.
        for (size_t depth = 0; depth < line.depth; ++depth) siblings = &siblings->back().children;
        siblings->push_back({std::move(line), {}});
    }
    return tops;
}

void ReportTemplate(const std::string& address, int line, std::string_view problem) {
    Log::Warning(address + ":" + std::to_string(line) + ": " + std::string(problem));
}

void ReportTemplate(const std::string& address, int line, const TemplateWord& value) {
    ReportTemplate(address, line, value.name + " cannot be " + value.value);
}

}
