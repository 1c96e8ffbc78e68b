#pragma once

#include <vector>

#include "engine/text/Alignment.h"
#include "engine/ui/Arranger.h"

namespace engine {

// Gives the children of an element their places. Those that are switched off, and those whose rectangle says so, have
// no part in it.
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
    // Where the children stand together when they leave space.
    Alignment GetAlignment() const { return _alignment; }
    void SetAlignment(Alignment alignment) { Set(_alignment, alignment); }

protected:
    template <class T>
    void Set(T& value, const std::type_identity_t<T>& to) {
        if (value == to) return;
        value = to;
        MarkStale();
    }

    // The children that have a part in it, in their order. For use within a call.
    std::vector<Rectangle*> Arranged() const;
    // What the padding leaves.
    float Space(Axis axis) const;
    // Where children that need so much space begin, from the left or from the top.
    float Start(Axis axis, float needed) const;
    // Gives a child its size and its distance from the left or from the top.
    void Put(Rectangle& child, Axis axis, float start, float size) const;

private:
    Edges _padding;
    Alignment _alignment = Alignment::TopLeft;
};

}
