/*
 * Cuts rows and fields off the front of one view, `_rest`. Next skips line breaks, then reads
 * fields for as long as a comma follows, and ReadField leaves quoted ones to ReadQuoted. `_line`
 * follows along for the error messages.
 */
#include "engine/base/Csv.h"

#include <algorithm>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"

namespace engine {

CsvReader::CsvReader(std::string_view text) : _rest(WithoutByteOrderMark(text)) {}

bool CsvReader::Next(std::vector<std::string>& row) {
    row.clear();
    while (AtLineBreak()) SkipLineBreak();
    if (_rest.empty()) return false;
    row.push_back(ReadField());
    // A comma at the end of a row still yields a field: "a," gives "a" and an empty one.
    while (_rest.starts_with(',')) {
        _rest.remove_prefix(1);
        row.push_back(ReadField());
    }
    return true;
}

std::string CsvReader::ReadField() {
    if (_rest.starts_with('"')) return ReadQuoted();
    std::string field(_rest.substr(0, _rest.find_first_of(",\r\n")));
    _rest.remove_prefix(field.size());
    return field;
}

std::string CsvReader::ReadQuoted() {
    std::string field;
    int firstLine = _line;
    do {
        // Behind the opening quote, or the second of a doubled one.
        _rest.remove_prefix(1);
        size_t end = _rest.find('"');
        if (end == _rest.npos) throw DataError("a quote is not closed, in line " + std::to_string(firstLine));
        field += _rest.substr(0, end);
        _rest.remove_prefix(end + 1);
        if (_rest.starts_with('"')) field += '"';
    } while (_rest.starts_with('"'));
    // Breaks within quotes do not pass through SkipLineBreak, so they are counted here.
    _line += static_cast<int>(std::count(field.begin(), field.end(), '\n'));
    if (_rest.empty() || _rest.starts_with(',') || AtLineBreak()) return field;
    throw DataError("text behind a closing quote, in line " + std::to_string(_line));
}

void CsvReader::SkipLineBreak() {
    _rest.remove_prefix(_rest.starts_with("\r\n") ? 2 : 1);
    ++_line;
}

}
