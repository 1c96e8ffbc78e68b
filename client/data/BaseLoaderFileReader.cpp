/*
 * Fills sheets from one table file, which is JSON or binary depending on the run type. JSON sheets
 * are found by name, but binary ones are consumed in sequence, so they must be requested in the
 * order in which they were written. When converting, ReadSheet also collects each sheet as a
 * binary block, and CloseFileRead must follow the last one to put the blocks on disk.
 */
#include "client/data/BaseLoaderFileReader.h"

#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// As the length of a block: the rest of the file.
constexpr int32_t NoLimit = INT32_MAX;

std::string BinaryName(std::string_view fileName) {
    return Format("{0}.bytes", AssetName(fileName));
}

}

// Each initialiser uses the member before it: the name gives the path, the path the bytes, and the
// bytes the binary reader. The members must therefore stay declared in this order.
BaseLoaderFileReader::BaseLoaderFileReader(const IDataStream& stream, std::string_view fileName, eRunType runType)
    : _runType(runType),
      _fileName(ReadsJson(runType) ? std::string(fileName) : BinaryName(fileName)),
      _path((ReadsJson(runType) ? stream.JSONPathRoot() : stream.BinaryReadPath()) + _fileName),
      _bytes(stream.ToBytesFromFile(_path)),
      _binaryData(_bytes ? std::string_view(*_bytes) : std::string_view()) {
    // Only a conversion sets this path. The other methods take an empty one to mean that nothing
    // is to be written.
    if (runType == eRunType::serializeJsonToBinary) {
        _binaryWritePath = stream.DiskPath(stream.BinaryReadPath() + BinaryName(fileName));
    }
}

void BaseLoaderFileReader::ReadSheet(SheetData& sheet, iDataManagerLogger& logger) {
    try {
        ReadsJson(_runType) ? GetDataFromJson(sheet, logger) : GetDataFromBinary(sheet, logger);
    } catch (const DataError& error) {
        // The number of rows that the sheet holds at the failure serves as the row number. With
        // none, the message names just the file and the sheet.
        throw DataError(Format("{0}: {1}", PlaceInTable(_fileName, sheet, sheet.Size()), error.what()));
    }
    if (!_binaryWritePath.empty()) sheet.WriteBlock(_blocks);
}

void BaseLoaderFileReader::CloseFileRead() {
    if (_binaryWritePath.empty()) return;
    bool isWritten = Files::CreateFolder(std::filesystem::path(_binaryWritePath).parent_path()) &&
                     Files::Replace(_binaryWritePath, _blocks.Bytes());
    if (!isWritten) throw std::runtime_error(_binaryWritePath + " cannot be written");
}

void BaseLoaderFileReader::GetDataFromJson(SheetData& sheet, iDataManagerLogger& logger) {
    if (!_bytes || _bytes->empty()) {
        logger.DataLoadLogError("BaseLoaderFileReader :: stream data is null or empty. filepath - " + _path);
        throw DataError("the file is missing or empty");
    }
    // Parsed at the first sheet and kept, so that later sheets only search the result.
    if (!_jData) _jData = Json::Parse(WithoutByteOrderMark(*_bytes));
    const Json* rows = _jData->Find(sheet.Name());
    if (!rows) {
        logger.DataLoadLogError("BaseLoaderFileReader :: 엑셀 파일에 없는 시트 이름!!! sheetName - " + sheet.Name());
        throw DataError("the sheet is missing");
    }
    if (!rows->IsList()) throw DataError("the sheet is no list");
    sheet.ReadJson(*rows);
}

void BaseLoaderFileReader::GetDataFromBinary(SheetData& sheet, iDataManagerLogger& logger) {
    if (!_bytes) throw DataError("the file is missing");
    if (_binaryData.Left() == 0) {
        logger.DataLoadLogError("BaseLoaderFileReader :: 파일 읽다 에러남");
        throw DataError("the sheet is missing");
    }
    try {
        // Each block starts with its length in bytes. After a length of 12 the sheet gets exactly
        // the next 12 bytes, and the next sheet begins behind them. NoLimit hands over all that is
        // left, so no sheet can follow such a block.
        int32_t length = _binaryData.Read<int32_t>();
        sheet.ReadBinary(_binaryData.ReadBytes(length == NoLimit ? _binaryData.Left() : static_cast<uint32_t>(length)));
    } catch (const DataError& error) {
        logger.DataLoadLog(Format("{0}.json : {1}", AssetName(_fileName), error.what()));
        // Passed on unchanged, since ReadSheet adds the place to the message.
        throw;
    }
}

std::string PlaceInTable(std::string_view fileName, const SheetData& sheet, size_t rowNumber) {
    return Format(rowNumber == 0 ? "{0}, sheet {1}" : "{0}, sheet {1}, row {2}", fileName, sheet.Name(), rowNumber);
}

}
