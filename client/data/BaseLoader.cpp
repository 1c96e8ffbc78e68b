/*
 * Gives loaders their access to files, sheets, other tables and error reports. Most of it is
 * passed on to the LoaderSet, so _set must be assigned first, and the file functions also need
 * _reading. Sheets are stored in the set, which can therefore find the place of a row from its
 * address alone.
 */
#include "client/data/BaseLoader.h"

#include "client/data/BaseLoaderReading.h"
#include "client/data/LoaderSet.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace vanta {

void BaseLoader::PrintLogError(std::string_view msg) const {
    if (!_isRead) return;
    Logger().DataLoadLogError(msg);
    Log::Warning(msg);
}

void BaseLoader::LoadMemoryStreamFromFilePath(std::string_view filepath) {
    const IDataStream& stream = *_reading->stream;
    std::string path = ReplaceAll(stream.DataPathRoot() + std::string(filepath), "//", "/");
    // The key is the path as the caller gave it, not the joined one, because GetBytesFromFile
    // looks it up by that. A repeated request does not read the file again.
    if (!_reading->files.Has(filepath)) _reading->files.Add(std::string(filepath), stream.ToBytesFromFile(path));
}

const std::string* BaseLoader::GetBytesFromFile(std::string_view filepath) const {
    return _reading->files.At(filepath).get();
}

iDataManagerLogger& BaseLoader::Logger() const {
    return _set->Logger();
}

SheetData& BaseLoader::ReadSheet(const std::type_info& record) {
    BaseLoaderFileReader& file = _reading->table.value();
    SheetData& sheet = _set->AddSheet(file.FileName(), record);
    file.ReadSheet(sheet, Logger());
    return sheet;
}

void BaseLoader::RequireRows(const SheetData& sheet) const {
    if (sheet.Size() > 0) return;
    // Row number 0 makes PlaceInTable leave the row out.
    throw DataError(Format("{0}: the sheet must have a row", PlaceInTable(_reading->table->FileName(), sheet, 0)));
}

const BaseLoader& BaseLoader::GetLoader(size_t slot, const std::type_info& type) const {
    return _set->Get(slot, type);
}

void BaseLoader::ReportAt(const void* row, std::string_view text) const {
    Logger().DataLoadLogError(text);
    Log::Warning(Format("{0}: {1}", _set->PlaceOf(row), text));
}

void BaseLoader::FailAt(const void* row, std::string_view text) const {
    throw DataError(Format("{0}: {1}", _set->PlaceOf(row), text));
}

}
