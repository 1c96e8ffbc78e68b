#pragma once

#include <string>
#include <string_view>

namespace vanta {

// What another player has typed, a line or a name, as it can be put into a label: in one line, with markup that reads
// as the characters it is made of, and without control characters and those that change the direction of writing.
std::string PlainText(std::string_view typed);

}
