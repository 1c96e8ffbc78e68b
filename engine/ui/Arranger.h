#pragma once

#include <optional>

#include "engine/ui/ElementPart.h"

namespace engine {

// A component that gives an element a preferred size: a text, an image, a row of children. Of several on one object the
// largest size wins.
class Sized {
public:
    virtual float PreferredSize(Axis axis) const = 0;

    // The preferred size from the element's components; nullopt if none has one.
    static std::optional<float> PreferredSize(const SceneObject& element, Axis axis);

protected:
    ~Sized() = default;
};

// Lays out an element's content: places its children, or fits the element itself to its content. It works only while it
// is active.
//
// First all widths are resolved, from the top of the tree down, then all heights, since a text grows with the lines
// into which its width breaks it.
class Arranger : public ElementPart {
public:
    virtual void ArrangeWidths() = 0;
    virtual void ArrangeHeights() = 0;

    // Marks the layout dirty. The next pass, or the next read of a size, recomputes it. Heights depend on widths, so
    // they are always marked too.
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
