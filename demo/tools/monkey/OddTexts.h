#pragma once

#include <string_view>

namespace vanta {

// What no sensible player types, and no sensible server sends.
inline constexpr std::string_view OddTexts[] = {
    "Monkey",
    "원숭이",
    " ",
    "0",
    "-1",
    "99999999999999999999",
    "<b><color=#ff0000>red</size>",
    "<size=9999>huge",
    "<",
    "{0} {1:00} {",
    "%s%n",
    "\\n\"'/../",
    "\x01\x02\t\r\n\x7f",
    "\xff\xc0\x80",
    "👩‍👩‍👧‍👦🏳️‍🌈👍🏽",
    "e\u0301\u0301\u0301\u0301\u202Eabc\u200B",
};

}
