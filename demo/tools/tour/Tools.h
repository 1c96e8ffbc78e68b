#pragma once

#include <string_view>

#include "demo/tools/tour/Tour.h"

namespace vanta {

// Touches the widget of a developers' tool that shows this text; the `index`-th of them. Throws if there is none.
void TapTool(Guide& guide, std::string_view text, int index = 0);

}
