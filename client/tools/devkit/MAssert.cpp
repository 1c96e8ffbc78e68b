/*
 * Evaluates a condition and, if it fails, logs a warning with the caller's class, method and
 * source place, then halts the game through MDebug if asked to. Every overload ends in the first
 * one.
 */
#include "client/tools/devkit/MAssert.h"

#include <string>

#include "client/tools/devkit/MDebug.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/CallStack.h"

namespace vanta {

bool MAssert::Assert(const std::function<bool()>& assertion, std::string_view assertString, bool pauseEnable,
                     const Place& caller) {
    if (assertion()) return true;
    std::string function = FunctionName(caller.function_name());
    // Given "Mail::Send", the type is "Mail" and the method "Send"; without colons the type is
    // empty and the whole name is the method.
    size_t colons = function.rfind("::");
    std::string_view type = colons == function.npos ? "" : std::string_view(function).substr(0, colons);
    std::string_view method = std::string_view(function).substr(colons == function.npos ? 0 : colons + 2);
    Log::Warning(Format("[{0}] {1}() : {2}\nFile -> {3} ({4})", type, method, assertString,
                        SourcePath(caller.file_name()), caller.line()));
    if (pauseEnable) MDebug::Break();
    return false;
}

bool MAssert::Assert(const std::function<bool()>& assertion, const std::exception& exception, bool pauseEnable,
                     const Place& caller) {
    // The caller has to be passed on: the default argument would name this line instead.
    return Assert(assertion, std::string_view(exception.what()), pauseEnable, caller);
}

}
