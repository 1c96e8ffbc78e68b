/*
 * Keeps track of whether the layout of an element's content is out of date, and redoes it one axis
 * at a time. A change sets flags and is reported to the layout, if there is one. Besides the
 * flags, a size other than the one arranged last counts as stale. Arranging widths makes the
 * heights stale again, so widths have to come first.
 */
#include "engine/ui/Arranger.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/Handlers.h"
#include "engine/ui/Layout.h"

namespace engine {

std::optional<float> Sized::PreferredSize(const SceneObject& element, Axis axis) {
    std::optional<float> largest;
    for (const Ref<Component>& component : element.Components()) {
        const Sized* sized = HandlerOf<Sized>(component);
        // A negative size counts as 0; nullopt remains only if no component is a Sized.
        if (sized) largest = std::max(largest.value_or(0), sized->PreferredSize(axis));
    }
    return largest;
}

void Arranger::MarkStale(Axis from) {
    bool widths = _staleWidths || from == Axis::Horizontal;
    // If only the heights are marked, a horizontal change still has to go on and be reported.
    if (_isNoted && _staleHeights && _staleWidths == widths) return;
    _staleWidths = widths;
    _staleHeights = true;
    Layout* layout = Layout::Existing();
    // An inactive arranger keeps its flags, and OnEnabled reports it later.
    if (!layout || !IsActiveAndEnabled()) return;
    layout->Note(*this);
    layout->ContentChanged(Element(), from);
}

void Arranger::OnEnabled() {
    Element()._arrangers.push_back(this);
    MarkStale();
}

void Arranger::OnDisabled() {
    std::erase(Element()._arrangers, this);
    if (Layout* layout = Layout::Existing()) layout->ContentChanged(Element());
}

void Arranger::OnChildrenChanged() {
    MarkStale();
}

bool Arranger::HasWork() const {
    return IsActiveAndEnabled() && (IsStale(Axis::Horizontal) || IsStale(Axis::Vertical));
}

bool Arranger::IsStale(Axis axis) const {
    Ref<Rectangle> element = Object().Get<Rectangle>();
    // Somebody may have destroyed it.
    if (!element) return false;
    Vector2 size = element->CurrentSize();
    if (axis == Axis::Horizontal) return _staleWidths || size.x != _size.x;
    return _staleHeights || size.y != _size.y;
}

void Arranger::Arrange(Axis axis) {
    // The flag is cleared before the work, so that a mark set during it stays for another pass.
    bool widths = axis == Axis::Horizontal;
    (widths ? _staleWidths : _staleHeights) = false;
    // Texts break anew in another width.
    if (widths) _staleHeights = true;
    // After an exception the flag stays cleared and the size is still noted, so a failing layout
    // is not retried until something changes.
    try {
        widths ? ArrangeWidths() : ArrangeHeights();
    } catch (...) {
        Log::CurrentException("the layout of " + Object().Name());
    }
    // It may have destroyed its own element.
    if (Ref<Rectangle> element = Object().Get<Rectangle>()) Along(_size, axis) = Along(element->CurrentSize(), axis);
}

}
