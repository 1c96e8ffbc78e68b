#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "client/data/IDataStream.h"
#include "client/data/SheetData.h"
#include "engine/base/ByteReader.h"
#include "engine/base/ByteWriter.h"
#include "engine/base/Json.h"

namespace vanta {

// One table file while its sheets are read. The JSON form is an object with a list of rows under the name of each
// sheet. The binary form has no names: for each sheet, in the order in which they are read, its length in four bytes
// and its rows as a message.
class BaseLoaderFileReader {
public:
    // Fetches the file, so it must run on the main thread; the rest may run on any. `fileName` is that of the JSON
    // form.
    BaseLoaderFileReader(const IDataStream& stream, std::string_view fileName, eRunType runType);

    // Null if it is missing.
    const FileBytes& Bytes() const { return _bytes; }
    // In the form that is read.
    const std::string& FileName() const { return _fileName; }

    // Throws DataError, which names file, sheet and row.
    void ReadSheet(SheetData& sheet, iDataManagerLogger& logger);
    // A conversion writes its file here, atomically. Throws if it cannot.
    void CloseFileRead();

private:
    void GetDataFromJson(SheetData& sheet, iDataManagerLogger& logger);
    void GetDataFromBinary(SheetData& sheet, iDataManagerLogger& logger);

    eRunType _runType;
    std::string _fileName;
    std::string _path;
    FileBytes _bytes;

    std::optional<Json> _jData;
    ByteReader _binaryData;

    std::string _binaryWritePath;
    ByteWriter _blocks;
};

// "ItemData.json, sheet ItemData, row 7". Rows count from 1, and 0 is left out.
std::string PlaceInTable(std::string_view fileName, const SheetData& sheet, size_t rowNumber);

}
