#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Format.h"

namespace vanta {

// The texts that the player reads, by key. A key without a text shows as itself, and so does every key until the texts
// are there.
class Localization {
public:
    static std::string Get(std::string_view key);

    // The key, too, if the text does not go with the values.
    template <class... Values>
    static std::string Format(std::string_view key, const Values&... values) {
        std::initializer_list<FormatValue> list = {values...};
        return FormatText(key, FormatValues(list.begin(), list.size()));
    }

private:
    static std::string FormatText(std::string_view key, FormatValues values);
};

}
