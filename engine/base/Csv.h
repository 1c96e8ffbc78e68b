#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Reads comma-separated rows from a text that outlives it. A field in double quotes may hold commas, line breaks and
// doubled quotes; empty lines are skipped.
//     for (std::vector<std::string> row; csv.Next(row);) ...
class CsvReader {
public:
    explicit CsvReader(std::string_view text);

    // False at the end. Throws DataError at a quoted field that is not closed where it should be.
    bool Next(std::vector<std::string>& row);

private:
    std::string ReadField();
    std::string ReadQuoted();
    bool AtLineBreak() const { return _rest.starts_with('\n') || _rest.starts_with('\r'); }
    void SkipLineBreak();

    std::string_view _rest;
    int _line = 1;
};

}
