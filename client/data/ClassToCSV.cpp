#include "client/data/ClassToCSV.h"

#include <algorithm>

namespace vanta {
namespace {

// Like Split, but without a list of the pieces.
template <class Visit>
void ForPieces(std::string_view text, char separator, Visit visit) {
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) visit(text.substr(0, end));
    visit(text);
}

// Between double quotes plain pieces and groups take turns.
template <class OnPlain, class OnGroup>
void WalkPieces(std::string_view line, OnPlain onPlain, OnGroup onGroup) {
    ForPieces(line, '"', [&, isGroup = false](std::string_view piece) mutable {
        isGroup ? onGroup(piece) : onPlain(piece);
        isGroup = !isGroup;
    });
}

std::string_view WithoutLastComma(std::string_view piece) {
    return piece.substr(0, piece.size() - piece.ends_with(','));
}

void ReadValues(std::string_view line, std::vector<std::string_view>& values) {
    values.clear();
    auto addPlain = [&](std::string_view piece) {
        piece = WithoutLastComma(piece.substr(piece.starts_with(',')));
        if (!piece.empty()) ForPieces(piece, ',', [&](std::string_view value) { values.push_back(value); });
    };
    WalkPieces(line, addPlain, [&](std::string_view group) { values.push_back(WithoutLastComma(group)); });
}

}

std::vector<ClassToCSV::Title> ClassToCSV::ReadTitles(std::string_view line) {
    std::vector<Title> titles;
    auto addPlain = [&](std::string_view piece) {
        for (std::string_view name : Split(piece, ",", EmptyPieces::Drop)) titles.push_back({std::string(name)});
    };
    WalkPieces(line, addPlain, [&](std::string_view group) {
        std::vector<std::string_view> bracketed = Bracketed(group);
        if (bracketed.empty()) throw DataError(Format("line 1: the title {0} names no parts", group));
        std::vector<std::string_view> parts = Split(bracketed[0], ",");
        titles.push_back(
            {std::string(group.substr(0, group.find_first_of("()"))), PartNames(parts.begin(), parts.end())});
    });
    return titles;
}

void ClassToCSV::ReadLines(const std::vector<std::string_view>& lines, size_t columnCount, const ReadLine& read) {
    std::vector<std::string_view> values;
    for (size_t i = 1; i < lines.size(); ++i) {
        if (lines[i].empty()) continue;
        try {
            ReadValues(lines[i], values);
            if (values.size() < columnCount) throw DataError("there are fewer values than titles");
            read(values);
        } catch (const DataError& error) {
            throw DataError(Format("line {0}: {1}", i + 1, error.what()));
        }
    }
}

std::vector<std::string_view> ClassToCSV::Bracketed(std::string_view group) {
    std::vector<std::string_view> found;
    for (size_t open = group.find_first_of("()"); open != group.npos;) {
        size_t close = std::min(group.find_first_of("()", open + 1), group.size());
        found.push_back(group.substr(open + 1, close - open - 1));
        open = group.find_first_of("()", close + 1);
    }
    return found;
}

}
