#pragma once

#include "client/Namespace.h"
#include "engine/ui/ElementPart.h"
#include "engine/ui/GridLayout.h"

namespace vanta {

// On the object of a grid that fills its parent: sizes the cells so that its columns, or its rows, fill it.
class GridLayoutGroupStretchFitter : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("makeCellSizeSquare", &GridLayoutGroupStretchFitter::makeCellSizeSquare);
        member("alignCenterWhenFit", &GridLayoutGroupStretchFitter::alignCenterWhenFit);
        member("targetRect", &GridLayoutGroupStretchFitter::targetRect);
    }

    bool makeCellSizeSquare = false;
    // A row that is shorter than `targetRect` is centred.
    bool alignCenterWhenFit = false;
    Ref<Rectangle> targetRect;

    // Sizes the cells now; each frame does so too.
    void Resize();

protected:
    void OnFrame() override;

private:
    // Null unless it fills its parent and has a fixed number of columns or rows.
    Ref<GridLayout> FittedGrid() const;
    void AlignCenterWhenFit();
};

}
