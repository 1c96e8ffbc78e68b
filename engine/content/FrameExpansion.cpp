/*
 * Replaces the lines of a template that use a frame by the frame's own lines. The lines are nested
 * into a tree, which Expand copies depth-first; where a line uses a frame, UseFrame expands the
 * frame's root with a FrameCall that carries the arguments and the contents for its slots.
 * Substituted inserts the arguments, FillSlot the contents, and Flatten turns the tree back into
 * lines. One FrameExpander serves a whole template, since it sums up what the frames add and gives
 * up beyond a limit.
 */
#include "engine/content/FrameExpansion.h"

#include <algorithm>
#include <cctype>
#include <iterator>
#include <map>

#include "engine/base/DataError.h"

namespace engine {
namespace {

using TemplateNodes = std::vector<TemplateNode>;

constexpr std::string_view SlotKey = "@slot";
// Of all that frames add to one template. Frames within frames can multiply without being circular.
constexpr size_t MostExpandedBytes = 4 << 20;

// One use of a frame.
struct FrameCall {
    // Null when the template itself uses the frame.
    const FrameCall* caller = nullptr;
    // A copy, because the words that hold the original are moved away while the call is in use.
    std::string address;
    // The line with the `use=`.
    const TemplateLine& line;
    std::map<std::string, std::string, std::less<>> arguments;
    // What waits for its slot, by the slot's name. The main slot has the empty name.
    std::map<std::string, TemplateNodes, std::less<>> contents;

    // Looks up the chain of callers: if A uses B and B uses A, the inner A finds the outer one. An
    // A among the contents that a template hands to A is no cycle, since those are expanded for
    // the template and not for the frame.
    bool IsWithin(std::string_view frame) const { return address == frame || (caller && caller->IsWithin(frame)); }
};

void AppendNodes(TemplateNodes& to, TemplateNodes from) {
    std::ranges::move(from, std::back_inserter(to));
}

const std::string* FrameUsedBy(const TemplateLine& line) {
    const std::string* address = line.FindValue(TemplateLine::Use);
    return address && TemplateFrame::IsFrame(*address) ? address : nullptr;
}

// Such as the row of a popup's buttons, which takes no room when there are none.
bool OnlyHoldsNamedSlot(const TemplateNode& node) {
    if (node.line.depth == 0 || node.line.FindValue(TemplateLine::Use) || node.children.size() != 1) return false;
    const TemplateLine& child = node.children.front().line;
    return child.key == SlotKey && !child.words.empty();
}

class FrameExpander {
public:
    FrameExpander(const std::string& address, const FindFrame& findFrame) : _address(address), _findFrame(findFrame) {}

    // `call` is null for the template's own lines.
    void Expand(const TemplateNode& written, FrameCall* call, TemplateNodes& into) {
        if (call && written.line.key == SlotKey) return FillSlot(written.line, *call, into);
        TemplateNode node{call ? Substituted(written.line, *call) : written.line, {}};
        // With `icon` empty, a line with the key "$icon" vanishes together with all below it. The
        // key "-" asks for a nameless element instead, so it is cleared after this check.
        if (call && node.line.key.empty() && !written.line.key.empty()) return;
        if (node.line.key == "-") node.line.key.clear();
        // Children are expanded before the frame is used, so they get the arguments of the frame
        // they are written in. The inner frame then moves them into its slots without substituting
        // again.
        for (const TemplateNode& child : written.children) Expand(child, call, node.children);
        if (call && node.children.empty() && OnlyHoldsNamedSlot(written)) return;
        if (FrameUsedBy(node.line) && !UseFrame(node, call)) return;
        into.push_back(std::move(node));
    }

    void Flatten(TemplateNodes nodes, size_t depth, std::vector<TemplateLine>& into) {
        for (TemplateNode& node : nodes) {
            // No frame has taken this group: its elements stay, so that code still finds them.
            bool isGroup = node.line.key.starts_with('@');
            if (isGroup) Report(node.line, "no slot " + node.line.key.substr(1));
            // Children of a leftover group move up to its depth: below a group at depth 2 they get
            // depth 2, not 3.
            node.line.depth = depth;
            if (!isGroup) into.push_back(std::move(node.line));
            Flatten(std::move(node.children), isGroup ? depth : depth + 1, into);
        }
    }

private:
    // Returns false when an empty argument leaves out the frame's root.
    bool UseFrame(TemplateNode& node, const FrameCall* caller) {
        FrameCall call{caller, *FrameUsedBy(node.line), node.line, {}, {}};
        bool isCircular = caller && caller->IsWithin(call.address);
        Asset<TemplateFrame> frame = isCircular ? nullptr : _findFrame(call.address);
        if (!frame) {
            Report(call.line, isCircular ? call.address + " uses itself" : "no frame " + call.address);
            // The element stays with its key and children, but without its words, which may be
            // arguments for the frame.
            node.line.words.clear();
            return true;
        }
        std::vector<TemplateWord> ownWords = TakeArguments(*frame, std::move(node.line.words), call);
        for (TemplateNode& child : std::exchange(node.children, {})) {
            std::string slot = child.line.key.starts_with('@') ? child.line.key.substr(1) : "";
            call.contents[slot].push_back(std::move(child));
        }

        TemplateNodes roots;
        Expand(frame->root, &call, roots);
        if (roots.empty()) return false;
        TemplateNode& root = roots.front();
        // The element takes the place of the frame's root: its own key wins, and a nameless one
        // takes the root's. Its remaining words go after those of the root.
        if (node.line.key.empty()) node.line.key = root.line.key;
        node.line.words = std::move(root.line.words);
        std::ranges::move(ownWords, std::back_inserter(node.line.words));
        node.children = std::move(root.children);
        // What no slot has taken goes to the end, the main contents first, as the empty name sorts
        // first. Flatten reports the named groups among it.
        for (auto& [slot, left] : call.contents) AppendNodes(node.children, std::move(left));
        return true;
    }

    // Returns the words that are no arguments.
    std::vector<TemplateWord> TakeArguments(const TemplateFrame& frame, std::vector<TemplateWord> words,
                                            FrameCall& call) {
        std::erase_if(words, [](const TemplateWord& word) { return word.name == TemplateLine::Use; });
        for (const TemplateWord& parameter : frame.parameters) {
            auto isArgument = [&](const TemplateWord& word) { return word.isValue && word.name == parameter.name; };
            // The search runs backwards, so of `w=1 w=2` the last counts. Its value has to be
            // copied before erase_if invalidates the iterator.
            auto given = std::find_if(words.rbegin(), words.rend(), isArgument);
            bool isGiven = given != words.rend();
            if (!isGiven && !parameter.isValue) Report(call.line, call.address + " needs " + parameter.name + "=");
            call.arguments[parameter.name] = isGiven ? given->value : parameter.value;
            Spend(sizeof(TemplateWord) + parameter.value.size());
            std::erase_if(words, isArgument);
        }
        return words;
    }

    void FillSlot(const TemplateLine& slot, FrameCall& call, TemplateNodes& into) {
        bool isMain = slot.words.empty();
        // The exchange empties the entry, so a second slot of the same name gets nothing.
        TemplateNodes contents = std::exchange(call.contents[isMain ? "" : slot.words.front().name], {});
        if (isMain) return AppendNodes(into, std::move(contents));
        for (TemplateNode& group : contents) {
            const TemplateLine& line = group.line;
            for (const TemplateWord& word : line.words) Report(line, line.key + " cannot take " + word.name);
            AppendNodes(into, std::move(group.children));
        }
    }

    TemplateLine Substituted(const TemplateLine& written, const FrameCall& call) {
        TemplateLine line;
        line.number = call.line.number;
        line.via = call.line.via + call.address + ":" + std::to_string(written.number) + ": ";
        Spend(sizeof(TemplateNode) + line.via.size());
        line.key = Substituted(written.key, call, line);
        for (const TemplateWord& word : written.words) {
            Spend(sizeof(TemplateWord));
            TemplateWord made{Substituted(word.name, call, line), Substituted(word.value, call, line), word.isValue};
            // To another frame an empty argument says something: it overrides the default.
            bool lostValue = made.value.empty() && !word.value.empty() && !FrameUsedBy(written);
            // `color=$c` is dropped when c is empty, while `text=`, written empty, stays.
            if (!made.name.empty() && !lostValue) line.words.push_back(std::move(made));
        }
        return line;
    }

    std::string Substituted(std::string_view text, const FrameCall& call, const TemplateLine& line) {
        Spend(text.size());
        std::string made;
        for (size_t sign = text.find('$'); sign != std::string_view::npos; sign = text.find('$')) {
            made += text.substr(0, sign);
            text.remove_prefix(sign + 1);
            // The name is the longest run of letters and digits: "$icon_big" is the parameter
            // `icon` followed by "_big". What replaces it goes straight to `made` and is not
            // scanned again, so a `$` inside an argument stays.
            std::string name(text.begin(), std::ranges::find_if_not(text, [](uint8_t c) { return std::isalnum(c); }));
            text.remove_prefix(name.size());
            if (name.empty()) {
                made += '$';
            } else if (auto argument = call.arguments.find(name); argument != call.arguments.end()) {
                Spend(argument->second.size());
                made += argument->second;
            } else {
                Report(line, "no parameter " + name);
            }
        }
        return made += text;
    }

    // In a chain of 21 frames that each use the next one twice, the last is used 2^20 = 1048576
    // times without any cycle. The sum is never reset, so it stops such growth across the whole
    // template.
    void Spend(size_t bytes) {
        _spent += bytes;
        if (_spent > MostExpandedBytes) throw DataError("its frames make it too large");
    }

    void Report(const TemplateLine& line, const std::string& problem) {
        Spend(line.via.size() + problem.size());
        ReportTemplate(_address, line.number, line.via + problem);
    }

    const std::string& _address;
    const FindFrame& _findFrame;
    size_t _spent = 0;
};

}

std::vector<TemplateLine> ExpandFrames(std::vector<TemplateLine> lines, const std::string& address,
                                       const FindFrame& findFrame) {
    FrameExpander expander(address, findFrame);
    TemplateNodes tops;
    for (const TemplateNode& top : NestLines(std::move(lines))) expander.Expand(top, nullptr, tops);
    std::vector<TemplateLine> expanded;
    expander.Flatten(std::move(tops), 0, expanded);
    return expanded;
}

}
