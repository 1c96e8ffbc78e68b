/*
 * Reads and writes the grid of area and trigger numbers of a zone, and looks cells up by world
 * position. ReadNew and Write must keep the same order: header, version, offset, size, then the
 * cells.
 */
#include "client/data/AreaLatticeData.h"

#include "client/data/AreaIndex.h"
#include "engine/base/Format.h"

namespace vanta {

AreaLatticeData AreaLatticeData::ReadNew(ByteReader& reader) {
    AreaLatticeData lattice;
    if (reader.ReadText() != fileHeader) return lattice;
    // Any version will do.
    reader.Read<int32_t>();
    for (Pair* pair : {&lattice.offset, &lattice.size}) *pair = {reader.Read<int32_t>(), reader.Read<int32_t>()};

    auto [width, height] = lattice.size;
    int64_t count = int64_t{width} * height;
    // Checked before the resize, so that a damaged size cannot demand a huge allocation. The
    // product is taken in 64 bits because two large sides overflow 32.
    if (width < 0 || height < 0 || count > static_cast<int64_t>(reader.Left() / sizeof(int32_t))) {
        throw DataError(Format("the file does not hold {0} by {1} cells", width, height));
    }
    lattice.areaBitData.resize(count);
    for (int32_t& bits : lattice.areaBitData) bits = reader.Read<int32_t>();
    return lattice;
}

void AreaLatticeData::Write(ByteWriter& writer) const {
    writer.WriteText(fileHeader);
    for (int32_t number : {version, offset.x, offset.y, size.x, size.y}) writer.Write<int32_t>(number);
    for (int32_t bits : areaBitData) writer.Write<int32_t>(bits);
}

AreaLatticeData::Cell AreaLatticeData::GetData(int64_t x, int64_t y) const {
    int64_t column = x - offset.x, row = y - offset.y;
    if (column < 0 || column >= size.x || row < 0 || row >= size.y) return {};
    // With offset {-10, 5} and size {20, 8}, the position -8, 6 is column 2 of row 1, so index 22.
    auto [area, trigger] = AreaIndex::From(areaBitData.at(row * size.x + column));
    return {static_cast<int16_t>(area), static_cast<int16_t>(trigger)};
}

}
