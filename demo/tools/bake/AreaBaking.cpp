#include <algorithm>

#include "demo/tools/bake/Relief.h"
#include "demo/tools/bake/ZoneFiles.h"
#include "demo/tools/bake/ZoneLayout.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// Cells are counted by truncation, so the one at zero is twice as wide, and those below it lie to its left.
float MiddleOfCell(int cell) {
    return static_cast<float>(cell) + (cell > 0 ? 0.5f : cell < 0 ? -0.5f : 0);
}

}

AreaFile MakeAreas(const ZoneLayout& layout, const std::vector<int32_t>& numbers) {
    AreaFile file;
    for (const ZoneLayout::Area& area : layout.areas) {
        if (!Contains(numbers, area.number)) continue;
        auto isSame = [&](const AreaData& other) { return other.Area() == area.number; };
        // The game looks through all of one number before it goes on to the next.
        if (std::any_of(file.areas.begin(), file.areas.end(), isSame) && !isSame(file.areas.back())) {
            layout.Complain(area, "figures of one area stand one after the other");
        }
        AreaData& data = file.areas.emplace_back();
        data.SetIndex(area.number, 0);
        data.figureMetaData.name = area.name;
        data.figureMetaData.figure = area.figure;
    }
    return file;
}

AreaLatticeData MakeLattice(const AreaFile& areas, const CellSquare& square) {
    AreaLatticeData lattice;
    lattice.offset = {square.left, square.bottom};
    lattice.size = {square.side, square.side};
    for (int y = 0; y < square.side; ++y) {
        for (int x = 0; x < square.side; ++x) {
            Vector2 middle{MiddleOfCell(square.left + x), MiddleOfCell(square.bottom + y)};
            auto isHere = [&](const AreaData& area) { return area.IsInFigure(middle); };
            auto found = std::find_if(areas.areas.begin(), areas.areas.end(), isHere);
            lattice.areaBitData.push_back(found == areas.areas.end() ? 0 : found->Index());
        }
    }
    return lattice;
}

}
