#pragma once

#include "engine/ui/CanvasPart.h"

namespace engine {

// Hides whatever of the elements below it, and of itself, lies outside its rectangle, and takes no touches there. Of
// masks within masks only what they have in common is open.
class RectMask : public CanvasPart {
    void Join(CanvasPicture& picture) override;
};

}
