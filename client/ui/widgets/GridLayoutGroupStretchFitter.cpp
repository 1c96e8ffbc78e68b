/*
 * Fits the grid's cells on each frame to the size of its element and the fixed number of columns
 * or rows. FittedGrid decides whether there is a grid to fit, and without one nothing is changed.
 * Centring comes after Resize because it measures the row with the new cell size.
 */
#include "client/ui/widgets/GridLayoutGroupStretchFitter.h"

#include <cmath>

#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(GridLayoutGroupStretchFitter);

void GridLayoutGroupStretchFitter::Resize() {
    Ref<GridLayout> grid = FittedGrid();
    if (!grid) return;

    Axis axis = grid->LineAxis();
    int cells = grid->FixedLineLength();
    float side = std::abs(Along(Element().Size(), axis)) / cells - BothSides(grid->Padding(), axis) -
                 Along(grid->Spacing(), axis) / 2;
    // Unless cells are square, only the side along the fitted axis changes and the other keeps the
    // grid's value.
    Vector2 cell = makeCellSizeSquare ? Vector2{side, side} : grid->CellSize();
    Along(cell, axis) = side;
    grid->SetCellSize(cell);
}

void GridLayoutGroupStretchFitter::OnFrame() {
    Resize();
    if (alignCenterWhenFit) AlignCenterWhenFit();
}

Ref<GridLayout> GridLayoutGroupStretchFitter::FittedGrid() const {
    Ref<GridLayout> grid = Object().Get<GridLayout>();
    bool fillsParent = Element().AnchorMin() == Vector2{0, 0} && Element().AnchorMax() == Vector2{1, 1};
    // Resize divides by this length, so 0 must not get through.
    return grid && fillsParent && grid->FixedLineLength() != 0 ? grid : nullptr;
}

void GridLayoutGroupStretchFitter::AlignCenterWhenFit() {
    Ref<GridLayout> grid = FittedGrid();
    if (!grid || !targetRect || Object().ChildCount() == 0) return;
    int cells = static_cast<int>(Object().ChildCount());
    // Counts the children as a single row, even if the grid wraps them. A row exactly as wide as
    // the target stays on the left.
    bool fits = targetRect->Width() > RowLength(cells, grid->CellSize().x, grid->Spacing().x);
    grid->SetAlignment(fits ? Alignment::Center : Alignment::Left);
    if (fits) Element().SetSizeDelta({});
}

}
