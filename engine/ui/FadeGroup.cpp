/*
 * Limits its alpha to between 0 and 1, and joins the picture as a filter rather than an item.
 */
#include "engine/ui/FadeGroup.h"

#include <algorithm>

#include "engine/ui/CanvasPicture.h"

namespace engine {

REGISTER_KIND(FadeGroup);

void FadeGroup::SetAlpha(float alpha) {
    alpha = std::clamp(alpha, 0.0f, 1.0f);
    if (_alpha == alpha) return;
    _alpha = alpha;
    MarkCanvasStale();
}

void FadeGroup::Join(CanvasPicture& picture) {
    picture.Within(*this);
}

}
