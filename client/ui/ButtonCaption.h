#pragma once

#include <string_view>

#include "client/Namespace.h"

namespace vanta {

class UIBase;

// Shows what a button does, by the text's key, on its label. If that changes while it is shown, a finger that is on its
// way there has meant the former.
void ShowCaption(UIBase& view, std::string_view button, std::string_view label, std::string_view textKey);

}
