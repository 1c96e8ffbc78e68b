#include "client/ui/widgets/GridLayoutGroupStretchFitter.h"

#include <cmath>

#include "engine/object/SceneObject.h"
#include "engine/ui/GridLayout.h"

namespace vanta {

REGISTER_KIND(GridLayoutGroupStretchFitter);

void GridLayoutGroupStretchFitter::OnFrame() {
    Ref<GridLayout> grid = Object().Get<GridLayout>();
    bool fillsParent = Element().AnchorMin() == Vector2{0, 0} && Element().AnchorMax() == Vector2{1, 1};
    if (!grid || !fillsParent || grid->FixedLineLength() == 0) return;

    Axis axis = grid->LineAxis();
    int cells = grid->FixedLineLength();
    float side = std::abs(Along(Element().Size(), axis)) / cells - BothSides(grid->Padding(), axis) -
                 Along(grid->Spacing(), axis) / 2;
    Vector2 cell = makeCellSizeSquare ? Vector2{side, side} : grid->CellSize();
    Along(cell, axis) = side;
    grid->SetCellSize(cell);

    if (!alignCenterWhenFit || !targetRect || Object().ChildCount() == 0) return;
    bool fits = targetRect->Width() > RowLength(static_cast<int>(Object().ChildCount()), cell.x, grid->Spacing().x);
    grid->SetAlignment(fits ? Alignment::Center : Alignment::Left);
    if (fits) Element().SetSizeDelta({});
}

}
