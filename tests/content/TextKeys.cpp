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

// With the underscore; empty without one.
std::string_view FamilyOf(std::string_view key) {
    return key.substr(0, key.find('_') + 1);
}

std::set<size_t> PlaceholdersOf(const std::string& text) {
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
            problems.Add(file.PlaceAt(0), "{0}", failure.what());
        }
    }
}

std::vector<TextFile> TextKeys::ReadFiles() {
    std::vector<TextFile> files = TextFile::ReadAll(SampleData + "/Localization", {".csv"});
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
            throw DataError(Format("there is no column {0}; begin with KEY,English,Korean", name));
        return found - header.begin();
    };
    auto key = columnOf("KEY"), english = columnOf("English"), korean = columnOf("Korean");

    size_t offset = 0;
    for (std::vector<std::string> row; csv.Next(row);) {
        if (size_t start = file.text.find("\n" + row.front(), offset); start != file.text.npos) offset = start + 1;
        if (row.size() == header.size()) {
            AddRow(file.PlaceAt(offset), row[key], row[english], row[korean], problems);
        } else {
            problems.Add(file.PlaceAt(offset),
                         "the row has {0} cells in place of {1}; put quotes around a text with commas", row.size(),
                         header.size());
        }
    }
}

void TextKeys::AddRow(const std::string& place, const std::string& key, const std::string& english,
                      const std::string& korean, Problems& problems) {
    // The game keeps only the hashes.
    auto [first, isNew] = _keysByHash.try_emplace(TroskUtil::GetCrcHashCode(key), key);
    if (!isNew) {
        return problems.Add(place, "\"{0}\" is hidden by \"{1}\" at {2}; remove or rename one", key, first->second,
                            _rows.at(first->second).place);
    }

    std::set<size_t> placeholders = PlaceholdersOf(english);
    bool lacksEnglish = Trim(english).empty() && key != WordForTenThousand;
    if (lacksEnglish || Trim(korean).empty()) {
        problems.Add(place, "\"{0}\" has no {1} text; write one", key, lacksEnglish ? "English" : "Korean");
    } else if (placeholders != PlaceholdersOf(korean)) {
        problems.Add(place, "\"{0}\" has other placeholders in English than in Korean; use the same in both", key);
    }
    _rows[key] = {place, placeholders.empty() ? 0 : *placeholders.rbegin() + 1};
    if (!FamilyOf(key).empty()) _families.emplace(FamilyOf(key));
}

}
