#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "client/protocol/enums/Language.h"
#include "tests/content/Problems.h"

namespace vanta {

// The keys of the files of texts.
class TextKeys {
public:
    // Reports rows that lack a language, differ in their placeholders, or repeat a key or its hash.
    TextKeys(const std::vector<TextFile>& files, Problems& problems);

    // The program's own file, and those of the sample.
    static std::vector<TextFile> ReadFiles();

    bool Has(const std::string& key) const { return _rows.contains(key); }
    // Whether its row is in the program's own file, which is read before the download.
    bool IsShipped(const std::string& key) const { return Has(key) && _rows.at(key).place.starts_with(ShippedContent); }
    // Whether it begins like a key that there is, up to the first underscore.
    bool IsOfKnownFamily(std::string_view text) const;
    // How many values its text takes; 0 if there is none.
    size_t ValueCount(const std::string& key) const { return Has(key) ? _rows.at(key).valueCount : 0; }
    // Of all keys, or of one.
    std::vector<std::string> TextsIn(Language language) const;
    const std::string& TextIn(Language language, const std::string& key) const {
        return _rows.at(key).texts[static_cast<size_t>(language)];
    }

    // Reports a key without a text. A * in it stands for any letters; one key that fits is enough then.
    void Require(const std::string& key, const std::string& place, Problems& problems,
                 std::string_view otherRemedy = {}) const;

private:
    struct Row {
        std::string place;
        size_t valueCount = 0;
        // In the order of Language.
        std::vector<std::string> texts;
    };

    void Read(const TextFile& file, Problems& problems);
    void AddRow(const std::string& place, const std::string& key, std::vector<std::string> texts, Problems& problems);

    std::map<std::string, Row> _rows;
    std::map<int32_t, std::string> _keysByHash;
    std::set<std::string, std::less<>> _families;
};

}
