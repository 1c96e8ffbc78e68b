#include "engine/ui/GridLayout.h"

#include <algorithm>

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(GridLayout);

float GridLayout::PreferredSize(Axis axis) const {
    int children = static_cast<int>(Arranged().size());
    bool along = axis == LineAxis();
    // Lines that are broken only by the element would like it to have room for all.
    int lineLength = FixedLineLength() > 0 || !along ? LineLength() : children;
    return Needed(axis, along ? std::min(children, lineLength) : LinesFor(children, lineLength)) +
           BothSides(Padding(), axis);
}

void GridLayout::Arrange(Axis axis) {
    std::vector<Rectangle*> children = Arranged();
    int count = static_cast<int>(children.size());
    int lineLength = LineLength();
    bool along = axis == LineAxis();
    int cells = along ? std::min(count, lineLength) : LinesFor(count, lineLength);
    float start = Start(axis, Needed(axis, cells));
    float size = Along(_cellSize, axis);
    for (int i = 0; i < count; ++i) {
        int cell = along ? i % lineLength : i / lineLength;
        Put(*children[i], axis, start + cell * (size + Along(_spacing, axis)), size);
    }
}

Axis GridLayout::LineAxis() const {
    return _columns <= 0 && _rows > 0 ? Axis::Vertical : Axis::Horizontal;
}

int GridLayout::FixedLineLength() const {
    return _columns > 0 ? _columns : std::max(0, _rows);
}

int GridLayout::LineLength() const {
    if (int fixed = FixedLineLength(); fixed > 0) return fixed;
    float step = _cellSize.x + _spacing.x;
    // A rounding error in the width must not cost a column.
    float fitting = step > 0 ? (Space(Axis::Horizontal) + _spacing.x) / step + 0.001f : 1;
    // In a width that is no number there is one.
    return fitting > 1 ? static_cast<int>(std::min(fitting, 1000.0f)) : 1;
}

float GridLayout::Needed(Axis axis, int cells) const {
    return RowLength(cells, Along(_cellSize, axis), Along(_spacing, axis));
}

}
