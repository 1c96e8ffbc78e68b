#include "client/navigation/AreaFile.h"

#include "engine/base/BinaryForm.h"

namespace vanta {

int32_t AreaData::ToIndex(uint16_t area, uint16_t trigger) {
    return area > maskArea || trigger > maskTrigger ? -1 : area << bitTrigger | trigger;
}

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
