/*
 * Sorts the cells of a zone's ground by who can be there. The constructor gives each cell of
 * finite height a kind that stands for its flags in the layout, and three passes then turn kinds
 * into Closed, never back. Ledges come before steep cells, because closed cells are left out when
 * heights are compared. Cells that are only flown over are spared by these two passes, but not by
 * obstacles.
 */
#include "demo/tools/bake/GroundCells.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>

#include <recastnavigation/Recast.h>

#include "demo/tools/bake/ZoneLayout.h"

namespace vanta {
namespace {

// Of the spans of obstacles.
constexpr float SpanUnit = 0.1f;

}

GroundCells::GroundCells(const SolidTriangles& solids, const ZoneLayout& layout)
    : _relief(solids.ground), _kinds(Square().Count(), Closed) {
    int count = Square().CountAlong();
    for (size_t cell = 0; cell < _kinds.size(); ++cell) {
        if (!std::isfinite(_relief.Height(cell))) continue;
        Vector2 middle = Square().MiddleOf(static_cast<int>(cell % count), static_cast<int>(cell / count));
        _kinds[cell] = KindWith(layout.GroundAt(middle, _relief.Height(cell)));
    }
    CloseLedges();
    CloseWhatIsSteep();
    CloseObstacles(solids.obstacles);
}

uint8_t GroundCells::KindWith(const NodeFlags& flags) {
    auto isSame = [&](const NodeFlags& other) { return other.ToBits() == flags.ToBits(); };
    auto found = std::find_if(_flags.begin(), _flags.end(), isSame);
    if (found == _flags.end()) {
        if (_flags.size() == MostKinds) throw std::runtime_error("there are too many kinds of ground");
        found = _flags.insert(found, flags);
    }
    // The first flags get 1, since 0 means Closed; FlagsOf takes the 1 off again.
    return static_cast<uint8_t>(found - _flags.begin() + 1);
}

void GroundCells::CloseWhatIsSteep() {
    // The cosine of 48 degrees is about 0.67, and flatness below it closes a cell.
    const float flattest = std::cos(SteepestSlope * DegreesToRadians);
    for (size_t cell = 0; cell < _kinds.size(); ++cell) {
        if (_kinds[cell] == Closed || FlagsOf(_kinds[cell]).IsOnlyFlownOver()) continue;
        if (_relief.Flatness(cell) < flattest) _kinds[cell] = Closed;
    }
}

void GroundCells::CloseLedges() {
    // Compares the kinds from before the pass. With heights 0, 1 and 2 in a row all three cells
    // close; without the copy, the second would already be closed and the third would stay open.
    std::vector<uint8_t> before = _kinds;
    auto compare = [&](size_t a, size_t b) {
        if (before[a] == Closed || before[b] == Closed) return;
        if (std::abs(_relief.Height(a) - _relief.Height(b)) <= StepHeight) return;
        if (FlagsOf(before[a]).IsOnlyFlownOver() || FlagsOf(before[b]).IsOnlyFlownOver()) return;
        _kinds[a] = _kinds[b] = Closed;
    };
    size_t count = Square().CountAlong();
    for (size_t cell = 0; cell < _kinds.size(); ++cell) {
        if (cell % count + 1 < count) compare(cell, cell + 1);
        if (cell + count < _kinds.size()) compare(cell, cell + count);
    }
}

void GroundCells::CloseObstacles(const std::vector<Triangle>& obstacles) {
    std::unique_ptr<rcHeightfield, void (*)(rcHeightfield*)> field(rcAllocHeightfield(), rcFreeHeightField);
    rcContext context(false);
    int count = Square().CountAlong();
    auto left = static_cast<float>(Square().left), bottom = static_cast<float>(Square().bottom);
    auto side = static_cast<float>(Square().side);
    const float low[3] = {left, _relief.Lowest(), bottom};
    const float high[3] = {left + side, _relief.Highest() + HeadRoom, bottom + side};
    rcCreateHeightfield(&context, *field, count, count, low, high, 1.0f / CellSquare::PerUnit, SpanUnit);
    for (const auto& [a, b, c] : obstacles) rcRasterizeTriangle(&context, &a.x, &b.x, &c.x, RC_NULL_AREA, *field, 0);

    for (size_t cell = 0; cell < _kinds.size(); ++cell) {
        float feet = _relief.Height(cell) - _relief.Lowest();
        for (const rcSpan* span = field->spans[cell]; span; span = span->next) {
            // With feet at 2, a span up to 2.4 is stepped over and one from 4 on is walked under,
            // but one from 2.2 to 3 closes the cell.
            bool isInTheWay = static_cast<float>(span->smax) * SpanUnit > feet + StepHeight &&
                              static_cast<float>(span->smin) * SpanUnit < feet + HeadRoom;
            if (isInTheWay) _kinds[cell] = Closed;
        }
    }
}

}
