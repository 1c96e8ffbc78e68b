#pragma once

#include "engine/ui/GroupLayout.h"

namespace engine {

// Puts the children of an element in a line. They keep their sizes, except where they stretch with the element: along
// the line these get their preferred size and share what is left over, across it they fill the element.
class LineLayout : public GroupLayout {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        GroupLayout::Members(member);
        member("spacing", &LineLayout::Spacing, &LineLayout::SetSpacing);
    }

    Axis Direction() const { return _direction; }
    float Spacing() const { return _spacing; }
    void SetSpacing(float spacing) { Set(_spacing, spacing); }

    void ArrangeWidths() override { Arrange(Axis::Horizontal); }
    void ArrangeHeights() override { Arrange(Axis::Vertical); }
    float PreferredSize(Axis axis) const override;

protected:
    explicit LineLayout(Axis direction) : _direction(direction) {}

private:
    void Arrange(Axis axis);
    // Sizes in the direction of the line.
    std::vector<float> Sizes(const std::vector<Rectangle*>& children) const;

    Axis _direction;
    float _spacing = 0;
};

// From left to right.
class RowLayout : public LineLayout {
public:
    RowLayout() : LineLayout(Axis::Horizontal) {}
};

// From top to bottom.
class ColumnLayout : public LineLayout {
public:
    ColumnLayout() : LineLayout(Axis::Vertical) {}
};

}
