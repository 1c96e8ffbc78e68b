#pragma once

#include "engine/ui/GroupLayout.h"

namespace engine {

// Puts the children of an element into cells of one size. They fill row after row, in as many columns as are set, or as
// fit; where the number of rows is set, they fill column after column.
class GridLayout : public GroupLayout {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        GroupLayout::Members(member);
        member("cellSize", &GridLayout::CellSize, &GridLayout::SetCellSize);
        member("spacing", &GridLayout::Spacing, &GridLayout::SetSpacing);
        member("columns", &GridLayout::Columns, &GridLayout::SetColumns);
        member("rows", &GridLayout::Rows, &GridLayout::SetRows);
    }

    Vector2 CellSize() const { return _cellSize; }
    void SetCellSize(Vector2 size) { Set(_cellSize, size); }
    Vector2 Spacing() const { return _spacing; }
    void SetSpacing(Vector2 spacing) { Set(_spacing, spacing); }
    // 0 where the number is not set. If both are, the columns win.
    int Columns() const { return _columns; }
    void SetColumns(int columns) { Set(_columns, columns); }
    int Rows() const { return _rows; }
    void SetRows(int rows) { Set(_rows, rows); }
    // The direction in which the children follow one another, and how many of them are set for a line, or 0.
    Axis LineAxis() const;
    int FixedLineLength() const;

    void ArrangeWidths() override { Arrange(Axis::Horizontal); }
    void ArrangeHeights() override { Arrange(Axis::Vertical); }
    float PreferredSize(Axis axis) const override;

private:
    void Arrange(Axis axis);
    // How many children follow one another before the next line begins.
    int LineLength() const;
    // The size that `cells` cells need.
    float Needed(Axis axis, int cells) const;

    Vector2 _cellSize{100, 100};
    Vector2 _spacing;
    int _columns = 0;
    int _rows = 0;
};

}
