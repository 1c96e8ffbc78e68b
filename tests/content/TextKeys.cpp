/*
 * Loads tables of translated texts from CSV and answers which keys have a text and how many values
 * it takes. The constructor sends each file through Read, which finds the columns by name and
 * hands complete rows to AddRow; that fills the rows, the hashes and the families together. Faults
 * are collected in the caller's Problems instead of ending the load. After construction the maps
 * stay as they are, and the look-ups only read them.
 */
#include "tests/content/TextKeys.h"

#include <regex>

#include "client/core/util/StringHash.h"
#include "engine/base/Csv.h"
#include "engine/base/DataError.h"
#include "engine/base/Strings.h"
#include "tests/content/SourceFile.h"

namespace vanta {
namespace {

// English has no word for ten thousand: prices are written in digits.
constexpr std::string_view WordForTenThousand = "UI_Featured_Money_Million";

// A row's texts are filled in this order and indexed with the enumerator's value, so it has to
// match Language, counted from 0.
constexpr Language Languages[] = {Language::English, Language::Korean, Language::Chinese};

// With the underscore; empty without one.
std::string_view FamilyOf(std::string_view key) {
    // Without an underscore npos + 1 wraps to 0, which gives the empty prefix; "UI_Yes" gives
    // "UI_".
    return key.substr(0, key.find('_') + 1);
}

std::set<size_t> PlaceholdersOf(const std::string& text) {
    // An escaped {{ is matched first and captures no number, so "{0:N0} {{1}}" takes value 0
    // alone.
    static const std::regex placeholder(R"(\{\{|\{(\d+))");
    std::set<size_t> numbers;
    for (std::sregex_iterator found(text.begin(), text.end(), placeholder), end; found != end; ++found) {
        if ((*found)[1].matched) numbers.insert(std::stoul((*found)[1]));
    }
    return numbers;
}

}

TextKeys::TextKeys(const std::vector<TextFile>& files, Problems& problems) {
    for (const TextFile& file : files) {
        try {
            Read(file, problems);
        } catch (const DataError& failure) {
            // A missing column ends this file alone; the next ones are still read.
            problems.Add(file.PlaceAt(0), "{0}", failure.what());
        }
    }
}

std::vector<std::string> TextKeys::TextsIn(Language language) const {
    std::vector<std::string> texts;
    for (const auto& [key, row] : _rows) texts.push_back(row.texts[static_cast<size_t>(language)]);
    return texts;
}

std::vector<TextFile> TextKeys::ReadFiles() {
    std::vector<TextFile> files = TextFile::ReadAll(SampleData + "/Localization", {".csv"});
    // The program's own file comes first: of two equal keys the first one read is kept, so the
    // sample's copy is the one reported.
    files.insert(files.begin(), TextFile::Read(ShippedContent + "/Localization.csv"));
    return files;
}

bool TextKeys::IsOfKnownFamily(std::string_view text) const {
    return _families.contains(FamilyOf(text));
}

void TextKeys::Require(const std::string& key, const std::string& place, Problems& problems,
                       std::string_view otherRemedy) const {
    if (Has(key) || std::ranges::any_of(_rows, [&](auto& row) { return FitsPattern(row.first, key); })) return;
    problems.Add(place, "there is no text \"{0}\"; add it to the feature's file in {1}/Localization{2}", key,
                 SampleData, otherRemedy);
}

void TextKeys::Read(const TextFile& file, Problems& problems) {
    CsvReader csv(file.text);
    std::vector<std::string> header;
    csv.Next(header);
    auto columnOf = [&](std::string_view name) {
        auto found = std::ranges::find(header, name);
        if (found == header.end())
            throw DataError(Format("there is no column {0}; begin with KEY,English,Korean,Chinese", name));
        return static_cast<size_t>(found - header.begin());
    };
    size_t key = columnOf("KEY");
    std::vector<size_t> columns;
    for (Language language : Languages) columns.push_back(columnOf(EnumName(language)));

    size_t offset = 0;
    for (std::vector<std::string> row; csv.Next(row);) {
        // A quoted text can span lines, so the row's line is found by searching for its first cell
        // from the last row on. If that fails, as for a key in quotes, the previous place stands.
        if (size_t start = file.text.find("\n" + row.front(), offset); start != file.text.npos) offset = start + 1;
        if (row.size() == header.size()) {
            std::vector<std::string> texts;
            for (size_t column : columns) texts.push_back(row[column]);
            AddRow(file.PlaceAt(offset), row[key], std::move(texts), problems);
        } else {
            problems.Add(file.PlaceAt(offset),
                         "the row has {0} cells in place of {1}; put quotes around a text with commas", row.size(),
                         header.size());
        }
    }
}

void TextKeys::AddRow(const std::string& place, const std::string& key, std::vector<std::string> texts,
                      Problems& problems) {
    // The game keeps only the hashes.
    auto [first, isNew] = _keysByHash.try_emplace(TroskUtil::GetCrcHashCode(key), key);
    // A repeated key and a different key with the same hash both end here. The first one's row
    // stays, and _rows has it because each new hash gets its row below.
    if (!isNew) {
        return problems.Add(place, "\"{0}\" is hidden by \"{1}\" at {2}; remove or rename one", key, first->second,
                            _rows.at(first->second).place);
    }

    std::set<size_t> placeholders = PlaceholdersOf(texts.front());
    for (Language language : Languages) {
        const std::string& text = texts[static_cast<size_t>(language)];
        // A row with an empty text is still stored, so Require does not report its key a second
        // time.
        if (Trim(text).empty() && (language != Language::English || key != WordForTenThousand)) {
            problems.Add(place, "\"{0}\" has no {1} text; write one", key, language);
        } else if (PlaceholdersOf(text) != placeholders) {
            problems.Add(place, "\"{0}\" has other placeholders in {1} than in English; use the same", key, language);
        }
    }
    // Values count from 0: a text with {0} and {2} takes 3.
    _rows[key] = {place, placeholders.empty() ? 0 : *placeholders.rbegin() + 1, std::move(texts)};
    if (!FamilyOf(key).empty()) _families.emplace(FamilyOf(key));
}

}
