#pragma once

#include <deque>
#include <memory>
#include <string>

#include "client/tools/devkit/MLogWriter.h"
#include "client/tools/devkit/routines/MCoroutine.h"

namespace vanta {

// Posts the entries to a web script that writes them into a spreadsheet: it is asked once for a sheet, then gets at
// most one entry in a frame. Without the address of a script, nothing is sent or kept.
class MLogSpreadsheetWriter : public MLogWriter {
public:
    // Entries that wait for the script; beyond that the oldest ones are lost.
    static constexpr size_t MostWaiting = 1000;

    ~MLogSpreadsheetWriter() override;

    // See LogPath.h.
    std::string logPath;
    std::string scriptURL;

    void SetDefault() override;
    void ReadSetting(const XmlElement& setting) override;
    void Init() override;
    void Write(const MLogData& data) override;

    LogWriterState state() const { return _state; }

private:
    Routine SetUp();
    Routine Send(std::string spreadsheetID);

    LogWriterState _state = LogWriterState::NONE;
    std::string _logPath;
    int _index = 0;
    std::deque<std::string> _reservationLogDataStringList;
    std::shared_ptr<MCoroutine> _sending;
};

}
