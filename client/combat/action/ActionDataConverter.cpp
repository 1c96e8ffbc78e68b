#include "client/combat/action/ActionDataConverter.h"

#include "client/combat/action/ActionData.h"
#include "engine/base/ByteWriter.h"
#include "engine/base/Files.h"

namespace vanta {

bool ActionDataConverter::Load(std::string_view fileName) {
    _data = _actionDataFactory.Load(fileName);
    return _data != nullptr;
}

bool ActionDataConverter::SaveToBin(const std::string& filePath) const {
    if (!_data) return false;
    ByteWriter writer;
    _data->SaveBin(writer);
    return Files::Replace(filePath, writer.Bytes());
}

}
