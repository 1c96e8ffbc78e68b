#pragma once

#include "client/Namespace.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// In a HorizontalLayoutGroupForLimiter its element keeps its own width.
class RectSizeLimiter : public ElementPart {};

}
