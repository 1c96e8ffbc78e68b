#pragma once

#include <optional>

#include "engine/ui/ElementPart.h"

namespace engine {

// What tells how large an element wants to be: a text, a picture, a row of children. Of several on one object the
// largest answer counts.
class Sized {
public:
    virtual float PreferredSize(Axis axis) const = 0;

    // What the element's components ask for, if any does.
    static std::optional<float> PreferredSize(const SceneObject& element, Axis axis);

protected:
    ~Sized() = default;
};

// Lays out what is in an element: places its children, or fits the element itself to its content. It works only while
// it is active.
//
// First all widths are settled, from the top of the tree down, then all heights, since a text grows with the lines into
// which its width breaks it.
class Arranger : public ElementPart {
public:
    virtual void ArrangeWidths() = 0;
    virtual void ArrangeHeights() = 0;

    // Something that it counts with is another now. The next pass, or the next read of a size, mends it. Heights follow
    // from widths, so they are always meant too.
    void MarkStale(Axis from = Axis::Horizontal);

protected:
    // Of those on one element, the one that changes the element's own size has to come first.
    virtual bool ChangesOwnSize() const { return false; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnChildrenChanged() override;

private:
    friend class Layout;

    bool HasWork() const;
    bool IsStale(Axis axis) const;
    void Arrange(Axis axis);

    // As it was when it was arranged last.
    Vector2 _size{-1, -1};
    bool _staleWidths = true;
    bool _staleHeights = true;
    bool _isNoted = false;
};

}
