#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Format.h"

namespace vanta {

// The texts that the player reads, by key. A key without a text shows as itself, and so does every key until the texts
// are loaded.
class Localization {
public:
    static std::string Get(std::string_view key);

    // Also returns the key if the text's placeholders do not match the values.
    template <class... Values>
    static std::string Format(std::string_view key, const Values&... values) {
        std::initializer_list<FormatValue> list = {values...};
        return FormatText(key, FormatValues(list.begin(), list.size()));
    }

private:
    static std::string FormatText(std::string_view key, FormatValues values);
};

}
