/*
 * Enters the canvas picture by passing itself to Within.
 */
#include "engine/ui/RectMask.h"

#include "engine/ui/CanvasPicture.h"

namespace engine {

REGISTER_KIND(RectMask);

void RectMask::Join(CanvasPicture& picture) {
    picture.Within(*this);
}

}
