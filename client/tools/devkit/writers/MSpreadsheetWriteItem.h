#pragma once

#include <string>

#include "client/Namespace.h"
#include "engine/base/Enum.h"
#include "engine/base/Routine.h"
#include "engine/net/HttpRequest.h"

namespace vanta {

// A request to the script of a spreadsheet: it is repeated when there is no reply in time.
struct ScriptRequest {
    static constexpr int MaxRetryNum = 5;
    static constexpr double TimeoutDelay = 10;

    // The end of the request, or of the time that it has.
    static Until Ended(const HttpRequest& request);
    static bool HasTimedOut(const HttpRequest& request);
};

// One post.
class MSpreadsheetWriteItem {
public:
    DECLARE_NESTED_ENUM(ItemType, int32_t, LOG, ADDITION);

    static void Start(const std::string& url, const std::string& spreadsheetID, const std::string& logData,
                      ItemType type);
    // Those that are on their way.
    static int writingItemNum() { return _writingItemNum; }

private:
    static Routine Post(std::string url, std::string spreadsheetID, std::string logData, ItemType type);

    static inline int _writingItemNum = 0;
};

}
