/*
 * Splits a text into styled pieces in three passes: it collects the well-formed tags, pairs
 * opening with closing ones, then cuts the text at the paired tags while a stack tracks the
 * current style. Tags and pieces are views into the caller's text, which has to outlive them.
 * Whatever fails a check simply remains part of a piece.
 */
#include "engine/text/Markup.h"

#include <algorithm>
#include <array>

#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace engine {
namespace {

constexpr std::array<std::string_view, 4> Kinds = {"b", "i", "size", "color"};
constexpr size_t LongestTag = 32;

struct Tag {
    std::string_view text;
    size_t kind = 0;
    bool closes = false;
    // What an opening one sets.
    MarkupPiece look;
    // Whether it has its counterpart.
    bool paired = false;
};

// The tag at the start of a text that begins with "<".
std::optional<Tag> ReadTag(std::string_view text) {
    // The limit counts both brackets and keeps a lone "<" from searching the whole rest of the
    // text.
    text = text.substr(0, LongestTag);
    size_t end = text.find('>');
    if (end == text.npos) return {};
    Tag tag{.text = text.substr(0, end + 1)};
    std::string_view name = text.substr(1, end - 1);
    tag.closes = name.starts_with('/');
    if (tag.closes) name.remove_prefix(1);
    size_t equals = std::min(name.find('='), name.size());
    std::string_view value = name.substr(equals);
    auto kind = std::find(Kinds.begin(), Kinds.end(), name.substr(0, equals));
    if (kind == Kinds.end()) return {};
    tag.kind = static_cast<size_t>(kind - Kinds.begin());
    bool takesValue = !tag.closes && kind->size() > 1;
    // The value still has its "=" here, so this rejects "<size>" as well as "<b=1>" and
    // "</size=30>".
    if (takesValue == value.empty()) return {};
    if (!takesValue) {
        tag.look.bold = *kind == "b";
        tag.look.italic = *kind == "i";
        return tag;
    }
    value.remove_prefix(1);
    if (*kind == "size") {
        tag.look.size = Parse<float>(value);
        // Put as a negated range so that NaN is rejected too.
        if (!tag.look.size || !(*tag.look.size > 0 && *tag.look.size <= 1000)) return {};
    } else {
        tag.look.color = Color::Parse(value);
        if (!tag.look.color) return {};
    }
    return tag;
}

std::vector<Tag> ReadTags(std::string_view text) {
    std::vector<Tag> tags;
    for (size_t at = text.find('<'); at != text.npos; at = text.find('<', at)) {
        std::optional<Tag> tag = ReadTag(text.substr(at));
        // After a failed "<" the search resumes at the next character, so "<<b>" still yields the
        // tag "<b>".
        at += tag ? tag->text.size() : 1;
        if (tag) tags.push_back(*tag);
    }
    return tags;
}

// Each closing tag belongs to the last open one of its kind; those opened in between stay without counterpart.
void PairTags(std::vector<Tag>& tags) {
    // Points into `tags`, which must not grow meanwhile. In "<b><i></b></i>" the "</b>" drops the
    // open "<i>" and pairs with "<b>"; "</i>" then finds none open and stays text.
    std::vector<Tag*> open;
    std::array<int, Kinds.size()> openOfKind{};
    for (Tag& tag : tags) {
        if (!tag.closes) {
            open.push_back(&tag);
            ++openOfKind[tag.kind];
        } else if (openOfKind[tag.kind] > 0) {
            while (open.back()->kind != tag.kind) {
                --openOfKind[open.back()->kind];
                open.pop_back();
            }
            tag.paired = open.back()->paired = true;
            --openOfKind[tag.kind];
            open.pop_back();
        }
    }
}

// Bold and italic add up with the outer style, while an inner size or colour replaces the outer
// one.
MarkupPiece Within(const MarkupPiece& outer, const MarkupPiece& look) {
    MarkupPiece inner = outer;
    inner.bold |= look.bold;
    inner.italic |= look.italic;
    if (look.size) inner.size = look.size;
    if (look.color) inner.color = look.color;
    return inner;
}

}

std::vector<MarkupPiece> ReadMarkup(std::string_view text) {
    std::vector<Tag> tags = ReadTags(text);
    PairTags(tags);
    std::vector<MarkupPiece> pieces;
    // The bottom entry is the plain style outside of all tags. Paired tags nest properly, so each
    // closing one pops exactly what its counterpart pushed.
    std::vector<MarkupPiece> looks(1);
    size_t start = 0;
    auto endPiece = [&](size_t end) {
        if (end == start) return;
        pieces.push_back(looks.back());
        pieces.back().text = text.substr(start, end - start);
    };
    for (const Tag& tag : tags) {
        if (!tag.paired) continue;
        // Works because each tag's view points into the same buffer as `text`.
        size_t tagStart = static_cast<size_t>(tag.text.data() - text.data());
        endPiece(tagStart);
        start = tagStart + tag.text.size();
        if (tag.closes) {
            looks.pop_back();
        } else {
            looks.push_back(Within(looks.back(), tag.look));
        }
    }
    endPiece(text.size());
    return pieces;
}

// The joiner becomes the first character of the tag's name, which then matches none of the kinds
// that ReadTag knows.
std::string EscapeMarkup(std::string_view text) {
    // Followed by a word joiner.
    return ReplaceAll(text, "<", "<\u2060");
}

}
