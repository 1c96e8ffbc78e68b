#pragma once

#include <cstdint>
#include <string>

#include "client/Namespace.h"
#include "client/platform/sdk/ResultCodes.h"
#include "engine/base/Json.h"

namespace vanta::orrin {

// How a call to the SDK has ended. Numbers without a name count as UNKNOWN and CommonUnknown.
struct ResultAPI {
    ErrorCode errorCode = ErrorCode::SUCCESS;
    Code code = Code::Success;
    std::string errorMessage = "SUCCESS";
    std::string message = "SUCCESS";
    int64_t latencyMs = 0;

    ResultAPI() = default;
    ResultAPI(ErrorCode errorCode, std::string errorMessage);
    // Anything but a JSON object is a failure.
    explicit ResultAPI(const Json& json);

    bool isSuccess() const { return errorCode >= ErrorCode::SUCCESS; }
    // The SDK expects the game to close.
    bool needExit() const { return EnumName(code).ends_with("_DoExit"); }
    std::string toString() const;
};

}
