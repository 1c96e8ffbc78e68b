#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/ByteReader.h"
#include "engine/base/ByteWriter.h"

namespace vanta {

// The ground of a zone in cells of one world unit, each with the numbers of its area and its trigger.
struct AreaLatticeData {
    struct Pair {
        int32_t x = 0;
        int32_t y = 0;
    };
    struct Cell {
        int16_t area = -1;
        int16_t trigger = -1;
    };

    static constexpr std::string_view fileHeader = "AreaDataLattice ";
    static constexpr int32_t version = 1;

    // Where the first cell lies, and how many there are.
    Pair offset;
    Pair size;
    // Row by row.
    std::vector<int32_t> areaBitData;

    // A file with a different header gives no cells. Throws DataError.
    static AreaLatticeData ReadNew(ByteReader& reader);
    void Write(ByteWriter& writer) const;

    // Outside of the lattice both numbers are -1.
    Cell GetData(int64_t x, int64_t y) const;
    int16_t GetArea(int64_t x, int64_t y) const { return GetData(x, y).area; }
    int16_t GetTrigger(int64_t x, int64_t y) const { return GetData(x, y).trigger; }
};

}
