#include "engine/ui/Fitter.h"

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(Fitter);

void Fitter::SetFitsWidth(bool fits) {
    if (std::exchange(_fitsWidth, fits) != fits) MarkStale();
}

void Fitter::SetFitsHeight(bool fits) {
    if (std::exchange(_fitsHeight, fits) != fits) MarkStale();
}

void Fitter::ArrangeWidths() {
    if (_fitsWidth) Fit(Axis::Horizontal);
}

void Fitter::ArrangeHeights() {
    if (_fitsHeight) Fit(Axis::Vertical);
}

void Fitter::Fit(Axis axis) {
    if (Element().Stretches(axis)) return;
    if (std::optional<float> size = Sized::PreferredSize(Object(), axis)) Element().SetSize(axis, *size);
}

}
