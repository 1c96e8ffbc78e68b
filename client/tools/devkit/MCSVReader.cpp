/*
 * Splits comma-separated text into rows of fields, one letter at a time. ReadAll takes letters
 * from the front of _rest and gathers them in _field; a comma moves the field to _row, and a
 * carriage return moves the row to resultData. Within a quotation both are ordinary text.
 */
#include "client/tools/devkit/MCSVReader.h"

#include <stdexcept>
#include <utility>

namespace vanta {

MCSVReader MCSVReader::Parse(std::string_view csvStr) {
    if (csvStr.empty()) throw std::invalid_argument("csvStr is null or empty");
    MCSVReader reader(csvStr);
    reader.ReadAll();
    return reader;
}

void MCSVReader::ReadAll() {
    while (!_rest.empty()) {
        char letter = _rest.front();
        _rest.remove_prefix(1);
        if (letter == '"') {
            ReadQuote();
        } else if (_isQuotation || (letter != ',' && letter != '\r')) {
            _field += letter;
        } else if (letter == ',') {
            EndField();
        } else {
            EndRow();
        }
    }
    // A text without a final line break still yields its last row; after a final one both are
    // empty, and no blank row is added.
    if (!_field.empty()) EndField();
    if (!_row.empty()) resultData.push_back(std::move(_row));
}

void MCSVReader::ReadQuote() {
    // Within a quotation, a quote closes it only before a comma, a carriage return or the end.
    // Thus "a""b" gives a"b.
    if (!_isQuotation || _rest.empty() || _rest.starts_with(',') || _rest.starts_with('\r')) {
        _isQuotation = !_isQuotation;
    } else {
        // The second one of a doubled quote, say.
        _field += _rest.front();
        _rest.remove_prefix(1);
    }
}

void MCSVReader::EndField() {
    _row.push_back(std::exchange(_field, {}));
}

void MCSVReader::EndRow() {
    if (_rest.starts_with('\n')) _rest.remove_prefix(1);
    EndField();
    resultData.push_back(std::exchange(_row, {}));
}

}
