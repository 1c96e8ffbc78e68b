#pragma once

#include <string_view>

#include "client/Namespace.h"

namespace vanta {

class UIBase;

// Shows what a button does, by the text's key, on its label. If that changes while it is shown, a finger that is on its
// way there has meant the former.
void ShowCaption(UIBase& view, std::string_view button, std::string_view label, std::string_view textKey);
// The same for two buttons in one place, of which one is shown. A view that turns to something else hides both before,
// since the player knows then which one it is.
void ShowOneOf(UIBase& view, bool isFirst, std::string_view first, std::string_view second);

}
