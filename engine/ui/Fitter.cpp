/*
 * Gives an element the preferred size of its content, widths and heights in separate passes.
 * Setters mark it stale only when a value really changes.
 */
#include "engine/ui/Fitter.h"

#include <algorithm>

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Fitter);

void Fitter::SetFitsWidth(bool fits) {
    if (std::exchange(_fitsWidth, fits) != fits) MarkStale();
}

void Fitter::SetFitsHeight(bool fits) {
    if (std::exchange(_fitsHeight, fits) != fits) MarkStale();
}

void Fitter::SetMostWidth(float width) {
    if (std::exchange(_mostWidth, width) != width) MarkStale();
}

void Fitter::SetMostHeight(float height) {
    if (std::exchange(_mostHeight, height) != height) MarkStale();
}

void Fitter::ArrangeWidths() {
    if (_fitsWidth) Fit(Axis::Horizontal);
}

void Fitter::ArrangeHeights() {
    if (_fitsHeight) Fit(Axis::Vertical);
}

void Fitter::Fit(Axis axis) {
    if (Element().Stretches(axis)) return;
    std::optional<float> size = Sized::PreferredSize(Object(), axis);
    // Without a preferred size the element keeps its own.
    if (!size) return;
    float most = axis == Axis::Horizontal ? _mostWidth : _mostHeight;
    // A preferred 260 becomes 200 under a limit of 200, and stays 260 under a limit of 0.
    Element().SetSize(axis, most > 0 ? std::min(*size, most) : *size);
}

}
