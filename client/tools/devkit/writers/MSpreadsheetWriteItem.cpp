/*
 * Posts one item to the script in a routine of its own, with up to five attempts, and counts the
 * posts in progress. Ended and HasTimedOut belong together: the first stops the waiting, the
 * second tells why it stopped.
 */
#include "client/tools/devkit/writers/MSpreadsheetWriteItem.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace vanta {

Until ScriptRequest::Ended(const HttpRequest& request) {
    // The deadline is fixed when this is called, and the lambda holds its own copy of the request.
    return Until(
        [request, end = Clock::RealTime() + TimeoutDelay] { return !request.Running() || Clock::RealTime() > end; });
}

bool ScriptRequest::HasTimedOut(const HttpRequest& request) {
    return request.Running() || request.Error().find("timed out") != std::string::npos;
}

void MSpreadsheetWriteItem::Start(const std::string& url, const std::string& spreadsheetID, const std::string& logData,
                                  ItemType type) {
    Routines::Start(Post(url, spreadsheetID, logData, type), "MSpreadsheetWriteItem");
}

// Taken by value, since the routine may outlive the caller's strings.
Routine MSpreadsheetWriteItem::Post(std::string url, std::string spreadsheetID, std::string logData, ItemType type) {
    // The destructor lowers the count however the routine ends.
    struct Counted {
        Counted() { ++_writingItemNum; }
        ~Counted() { --_writingItemNum; }
    } counted;
    for (int retry = 0; retry < ScriptRequest::MaxRetryNum; ++retry) {
        if (retry > 0)
            Log::Info(Format("[SpreadsheetWriteItem] sendLog() retry : {0}\n _logData : {1}", retry, logData));
        HttpRequest request = HttpRequest::Post(
            url, {{"id", spreadsheetID}, {"logData", logData}, {"type", std::string(EnumName(type))}});
        co_await ScriptRequest::Ended(request);
        // The script names the sheet when that is busy.
        bool isBusy = request.Body().find(spreadsheetID) != std::string::npos;
        // Failures other than a timeout or a busy sheet are not repeated.
        if (request.Now() == HttpRequest::State::Done || !(ScriptRequest::HasTimedOut(request) || isBusy)) co_return;
    }
}

}
