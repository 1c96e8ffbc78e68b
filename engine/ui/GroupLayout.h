#pragma once

#include <vector>

#include "engine/text/Alignment.h"
#include "engine/ui/Arranger.h"

namespace engine {

// Positions the children of an element. Inactive ones, and those whose rectangle opts out, are ignored.
class GroupLayout : public Arranger, public Sized {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("padding", &GroupLayout::Padding, &GroupLayout::SetPadding);
        member("alignment", &GroupLayout::GetAlignment, &GroupLayout::SetAlignment);
    }

    // What stays free along the edges.
    const Edges& Padding() const { return _padding; }
    void SetPadding(Edges padding) { Set(_padding, padding); }
    // How the children are aligned as a group when there is spare space.
    Alignment GetAlignment() const { return _alignment; }
    void SetAlignment(Alignment alignment) { Set(_alignment, alignment); }

protected:
    template <class T>
    void Set(T& value, const std::type_identity_t<T>& to) {
        if (value == to) return;
        value = to;
        MarkStale();
    }

    // The children that take part in the layout, in their order. For use within a call.
    std::vector<Rectangle*> Arranged() const;
    // The size inside the padding.
    float Space(Axis axis) const;
    // Where children that take up `needed` begin, from the left or from the top.
    float Start(Axis axis, float needed) const;
    // Gives a child its size and its distance from the left or from the top.
    void Put(Rectangle& child, Axis axis, float start, float size) const;

private:
    Edges _padding;
    Alignment _alignment = Alignment::TopLeft;
};

}
