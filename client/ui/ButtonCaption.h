#pragma once

#include <string_view>

#include "client/Namespace.h"

namespace vanta {

class UIBase;

// Shows what a button does, by the text's key, on its label. If that changes while it is shown, a finger that is on its
// way there has meant the former.
void ShowCaption(UIBase& view, std::string_view button, std::string_view label, std::string_view textKey);
// The same for two buttons in one place: shows the second, and hides the first. A view that turns to something else
// hides both before, since the player knows then which one is shown.
void ShowInPlaceOf(UIBase& view, std::string_view former, std::string_view button);

}
