/*
 * Queues entries as JSON text and sends them from a coroutine that the first Write starts. SetUp
 * asks the script for a sheet and hands over to Send, which posts the system information and then
 * the queue for as long as the coroutine runs. If no sheet comes, the state turns to ERROR, the
 * queue is emptied and later entries are dropped.
 */
#include "client/tools/devkit/writers/MLogSpreadsheetWriter.h"

#include <optional>
#include <utility>

#include "client/tools/devkit/MLogSystemInfoData.h"
#include "client/tools/devkit/SettingField.h"
#include "client/tools/devkit/routines/MCoroutiner.h"
#include "client/tools/devkit/writers/LogPath.h"
#include "client/tools/devkit/writers/MSpreadsheetWriteItem.h"
#include "engine/base/DateTime.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"

namespace vanta {
namespace {

constexpr int MaxSendingItemNum = 50;

// The sheet that the script has made; none if it could not. Throws DataError if it is no such script.
std::optional<std::string> ReadSpreadsheetID(const std::string& reply) {
    Json answer = Json::Parse(reply);
    // The status may come as a number or as text, such as "200"; anything else counts as 0.
    int status = answer["status"].AsInt(Parse<int>(answer["status"].AsText()).value_or(0));
    return status == 200 ? std::optional(answer["id"].AsText()) : std::nullopt;
}

}

MLogSpreadsheetWriter::~MLogSpreadsheetWriter() {
    // The coroutine uses this object's members, so it must not outlive them.
    if (_sending) _sending->Stop();
}

void MLogSpreadsheetWriter::SetDefault() {
    logPath = "$PROJECT_NAME/$TIME";
    scriptURL.clear();
}

void MLogSpreadsheetWriter::ReadSetting(const XmlElement& setting) {
    ReadSettingField(setting, "logPath", logPath);
    ReadSettingField(setting, "scriptURL", scriptURL);
}

void MLogSpreadsheetWriter::Init() {
    static const std::string startTime = Format("{0:o}", DateTime::Now());
    _logPath = FillLogPath(logPath, startTime);
}

void MLogSpreadsheetWriter::Write(const MLogData& data) {
    if (scriptURL.empty() || _state == LogWriterState::ERROR) return;
    if (_state == LogWriterState::NONE) {
        // Set before the coroutine starts, so that later entries do not start a second one.
        _state = LogWriterState::INITIALIZING;
        _sending = MCoroutiner::StartCoroutine([this] { return SetUp(); });
    }
    _reservationLogDataStringList.push_back(data.ToJSONString(++_index));
    if (_reservationLogDataStringList.size() > MostWaiting) _reservationLogDataStringList.pop_front();
}

Routine MLogSpreadsheetWriter::SetUp() {
    for (int retry = 0; retry < ScriptRequest::MaxRetryNum; ++retry) {
        if (retry > 0) Log::Info(Format("[MLogSpreadsheetWriter] initSpreadsheet() retry : {0}", retry));
        HttpRequest request = HttpRequest::Get(scriptURL + "?path=" + HttpRequest::Escape(_logPath));
        co_await ScriptRequest::Ended(request);
        // A timeout is tried again, as is a reply whose status is not 200; any other failure ends
        // the loop.
        if (ScriptRequest::HasTimedOut(request)) continue;
        if (request.Now() != HttpRequest::State::Done) break;
        std::optional<std::string> spreadsheetID;
        try {
            spreadsheetID = ReadSpreadsheetID(request.Body());
        } catch (const DataError&) {
            break;
        }
        // Send loops without end, so the lines after the loop are reached only when there is no
        // sheet.
        if (spreadsheetID) co_await Send(std::move(*spreadsheetID));
    }
    // Its address stays out of the log: whoever knows it can write into the sheet.
    Log::Warning("[MLogSpreadsheetWriter] there is no sheet, so no entry is sent");
    _state = LogWriterState::ERROR;
    _reservationLogDataStringList.clear();
}

Routine MLogSpreadsheetWriter::Send(std::string spreadsheetID) {
    _state = LogWriterState::READY;
    using enum MSpreadsheetWriteItem::ItemType;
    MSpreadsheetWriteItem::Start(scriptURL, spreadsheetID, MLogSystemInfoData::ToJSON(), ADDITION);
    while (true) {
        // Waiting first lets both checks below use continue without holding up the frame.
        co_await NextFrame();
        if (_reservationLogDataStringList.empty()) continue;
        // With 50 posts on their way the queue waits; the count is shared by all writers.
        if (MSpreadsheetWriteItem::writingItemNum() >= MaxSendingItemNum) continue;
        MSpreadsheetWriteItem::Start(scriptURL, spreadsheetID, _reservationLogDataStringList.front(), LOG);
        _reservationLogDataStringList.pop_front();
    }
}

}
