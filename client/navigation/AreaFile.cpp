/*
 * Reads and writes an area as a version number followed by its figure data; loading discards the
 * version.
 */
#include "client/navigation/AreaFile.h"

#include "engine/base/BinaryForm.h"

namespace vanta {

void AreaData::LoadBinary(ByteReader& reader) {
    // Any version will do.
    reader.Read<int32_t>();
    ReadBinary(reader, figureMetaData);
}

void AreaData::SaveBinary(ByteWriter& writer) const {
    WriteBinary(writer, version);
    WriteBinary(writer, figureMetaData);
}

}
