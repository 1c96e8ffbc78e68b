#pragma once

#include "engine/ui/CanvasPart.h"

namespace engine {

// Clips its own graphic and its descendants to its rectangle, for drawing and for touches. Nested masks intersect.
class RectMask : public CanvasPart {
    void Join(CanvasPicture& picture) override;
};

}
