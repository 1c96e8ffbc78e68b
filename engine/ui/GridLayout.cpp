#include "engine/ui/GridLayout.h"

#include <algorithm>

#include "engine/object/SceneObject.h"

namespace engine {
namespace {

const RegisteredKind<GridLayout> registered;

size_t Lines(size_t children, size_t lineLength) {
    return (children + lineLength - 1) / lineLength;
}

}

float GridLayout::PreferredSize(Axis axis) const {
    size_t children = Arranged().size();
    bool along = axis == LineAxis();
    // Lines that are broken only by the element would like it to have room for all.
    size_t lineLength = _columns > 0 || _rows > 0 || !along ? LineLength() : children;
    return Needed(axis, along ? std::min(children, lineLength) : Lines(children, lineLength)) +
           BothSides(Padding(), axis);
}

void GridLayout::Arrange(Axis axis) {
    std::vector<Rectangle*> children = Arranged();
    size_t lineLength = LineLength();
    bool along = axis == LineAxis();
    size_t cells = along ? std::min(children.size(), lineLength) : Lines(children.size(), lineLength);
    float start = Start(axis, Needed(axis, cells));
    float size = Along(_cellSize, axis);
    for (size_t i = 0; i < children.size(); ++i) {
        size_t cell = along ? i % lineLength : i / lineLength;
        Put(*children[i], axis, start + cell * (size + Along(_spacing, axis)), size);
    }
}

Axis GridLayout::LineAxis() const {
    return _columns <= 0 && _rows > 0 ? Axis::Vertical : Axis::Horizontal;
}

size_t GridLayout::LineLength() const {
    if (_columns > 0) return _columns;
    if (_rows > 0) return _rows;
    float step = _cellSize.x + _spacing.x;
    // A rounding error in the width must not cost a column.
    float fitting = step > 0 ? (Space(Axis::Horizontal) + _spacing.x) / step + 0.001f : 1;
    return static_cast<size_t>(std::clamp(fitting, 1.0f, 1000.0f));
}

float GridLayout::Needed(Axis axis, size_t cells) const {
    return RowLength(static_cast<int>(cells), Along(_cellSize, axis), Along(_spacing, axis));
}

}
