#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"

namespace vanta {

// The kit's own reader of comma-separated text: rows end with a carriage return and a line feed, and a line feed alone
// belongs to its field. A field in double quotes may hold commas, line breaks and doubled quotes.
class MCSVReader {
public:
    // Throws std::invalid_argument for an empty text.
    static MCSVReader Parse(std::string_view csvStr);

    std::vector<std::vector<std::string>> resultData;

private:
    explicit MCSVReader(std::string_view text) : _rest(text) {}
    void ReadAll();
    // These follow the letter that has been taken.
    void ReadQuote();
    void EndField();
    void EndRow();

    std::string_view _rest;
    std::vector<std::string> _row;
    std::string _field;
    bool _isQuotation = false;
};

}
