/*
 * Keeps a JSON or XML file complete after each entry by writing over its closing and putting that
 * back behind the new text. Init creates the file or checks that an existing one ends in the
 * expected closing; Write finds the place and Put writes there. Init must come before Write, which
 * throws while no file is open.
 */
#include "client/tools/devkit/writers/MLogFileWriter.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "client/tools/devkit/SettingField.h"
#include "client/tools/devkit/writers/LogPath.h"
#include "engine/base/DateTime.h"
#include "engine/base/Files.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

// Opens without truncating and starts at the end, so tellg gives the size; append mode would force
// writes behind the closing.
constexpr auto InPlace = std::ios::binary | std::ios::in | std::ios::out | std::ios::ate;

struct LogDocument {
    std::string_view opening;
    std::string_view separator;
    std::string_view closing;
};

const LogDocument& DocumentOf(LogFileType type) {
    static constexpr LogDocument json{R"({"root":[)", ",", "\n]}"};
    static constexpr LogDocument xml{"<root>", "", "\n</root>"};
    return type == LogFileType::JSON ? json : xml;
}

}

void MLogFileWriter::ReadSetting(const XmlElement& setting) {
    ReadSettingField(setting, "logPath", logPath);
    ReadSettingField(setting, "logFileType", logFileType);
}

void MLogFileWriter::Init() {
    // Set once in the process, so a second Init with the same settings continues the same file.
    static const std::string startTime = Format("{0:yyyy_MM_dd HH_mm_ss}", DateTime::Now());
    _logPath =
        Format("{0}/{1}.{2}", Folders::Get().writable, FillLogPath(logPath, startTime), ToLower(EnumName(logFileType)));
    Files::CreateFolder(std::filesystem::path(_logPath).parent_path().string());
    // The other mode does not create it.
    _file = std::fstream(_logPath, std::ios::binary | std::ios::app);
    _file = std::fstream(_logPath, InPlace);
    if (!_file) throw std::runtime_error("cannot write " + _logPath);

    const LogDocument& document = DocumentOf(logFileType);
    auto size = static_cast<size_t>(_file.tellg());
    if (size == 0) return Put(0, document.opening);
    // A file shorter than the closing yields a shorter string, which cannot match and is refused.
    std::string closing(std::min(size, document.closing.size()), ' ');
    _file.seekg(static_cast<std::streamoff>(size - closing.size()));
    _file.read(closing.data(), static_cast<std::streamsize>(closing.size()));
    if (closing == document.closing) return;
    _file.close();
    throw std::runtime_error(_logPath + " is not a log that can be continued");
}

void MLogFileWriter::Write(const MLogData& data) {
    if (!_file.is_open()) throw std::runtime_error("its file is not open");
    const LogDocument& document = DocumentOf(logFileType);
    ++_index;
    std::string entry = logFileType == LogFileType::JSON ? data.ToJSONString(_index) : data.ToXMLString(_index);
    // Other writers may have appended to the same file.
    _file.clear();
    size_t end = static_cast<size_t>(_file.seekp(0, std::ios::end).tellp()) - document.closing.size();
    // An empty JSON document has 9 + 3 = 12 bytes, so end is 9, the opening's size, and no comma
    // is written; later entries get one.
    bool isFirst = end == document.opening.size();
    Put(end, Format("{0}\n{1}", isFirst ? "" : document.separator, entry));
}

void MLogFileWriter::Put(size_t end, std::string_view text) {
    auto isWritten = [&](std::string_view bytes) {
        _file.clear();
        _file.seekp(static_cast<std::streamoff>(end));
        _file << bytes << DocumentOf(logFileType).closing << std::flush;
        return _file.good();
    };
    if (isWritten(text)) return;
    // The disk is full, say. There was room for the closing before, so the document is whole again without the entry.
    _file.close();
    std::error_code ignored;
    std::filesystem::resize_file(_logPath, end, ignored);
    _file = std::fstream(_logPath, InPlace);
    // With end at 0 even the opening is missing, so there is nothing to close; otherwise the file
    // stays open for the next entry if the closing is back.
    if (end == 0 || !isWritten("")) _file.close();
    throw std::runtime_error("cannot write " + _logPath);
}

}
