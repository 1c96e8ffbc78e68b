/*
 * Builds SDK results from a code and a text or from JSON, and writes their log line. Codes from
 * either source pass through Named first, so isSuccess and needExit work on values that have a
 * name.
 */
#include "client/platform/sdk/ResultAPI.h"

#include "engine/base/Format.h"

namespace vanta::orrin {
namespace {

template <class E>
E Named(E value, E otherwise) {
    return EnumName(value).empty() ? otherwise : value;
}

template <class E>
E ReadCode(const Json& number, E unknown) {
    // Null gives E(), the value 0, and not the unknown one, so a null field does not count as a
    // strange code.
    return number.IsNull() ? E() : Named(static_cast<E>(number.AsInt(static_cast<int32_t>(unknown))), unknown);
}

}

ResultAPI::ResultAPI(ErrorCode errorCode, std::string errorMessage)
    : errorCode(Named(errorCode, ErrorCode::UNKNOWN)), errorMessage(std::move(errorMessage)) {}

ResultAPI::ResultAPI(const Json& json)
    : errorCode(json.IsObject() ? ReadCode(json["errorCode"], ErrorCode::UNKNOWN) : ErrorCode::UNKNOWN),
      code(json.IsObject() ? ReadCode(json["code"], Code::CommonUnknown) : Code::CommonUnknown),
      errorMessage(json["errorMessage"].AsText("SUCCESS")),
      message(json["message"].AsText("SUCCESS")),
      latencyMs(json["latencyMs"].AsInt64()) {}

std::string ResultAPI::toString() const {
    // A latency of 0, the default, is left out of the line.
    std::string latency = latencyMs != 0 ? Format(", latencyMs = {0}", latencyMs) : "";
    return Format("ResultAPI {{ errorCode = {0}, Code = {1}, msg = {2}{3} }}\n", errorCode, code, errorMessage,
                  latency);
}

}
