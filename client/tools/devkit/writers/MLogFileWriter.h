#pragma once

#include <cstddef>
#include <fstream>
#include <string>
#include <string_view>

#include "client/tools/devkit/MLogWriter.h"

namespace vanta {

// Appends to a file among the saved data, which is a complete document after each entry.
class MLogFileWriter : public MLogWriter {
public:
    // Below the folder of saved data, without extension; see LogPath.h.
    std::string logPath;
    LogFileType logFileType = LogFileType::JSON;

    void SetDefault() override { logPath = "$TIME"; }
    void ReadSetting(const XmlElement& setting) override;
    // Throws if the file cannot be written, or is no log.
    void Init() override;
    void Write(const MLogData& data) override;

private:
    // Puts it behind the last entry, at `end`, and closes the document.
    void Put(size_t end, std::string_view text);

    std::string _logPath;
    std::fstream _file;
    int _index = 0;
};

}
