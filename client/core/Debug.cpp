/*
 * Passes errors, warnings and logged exceptions on to a printer inside the game. Output needs both
 * a registered printer and isPrinting; logged exceptions also need SetExceptionTracking(true),
 * which subscribes HandleLog.
 */
#include "client/core/Debug.h"

#include "engine/device/Device.h"

namespace vanta {
namespace {

Debug::iGameLogInGamePrinter* inGamePrinter = nullptr;
bool isPrinting = true;
Subscription tracking;

}

bool Debug::isDebugBuild() {
    return Device::Instance().isDevelopmentBuild;
}

void Debug::LogException(const std::exception& failure, std::string_view where) {
    engine::Log::Exception(where, failure);
}

// The printer is not owned. It has to outlive its registration, and null takes it out again.
void Debug::SetLogPrinter(iGameLogInGamePrinter* printer) {
    inGamePrinter = printer;
}

void Debug::SetExceptionTracking(bool logActive) {
    isPrinting = logActive;
    // Assigning an empty subscription ends the previous one.
    tracking = logActive ? engine::Log::Written().Subscribe(HandleLog) : Subscription();
}

void Debug::Assert(bool condition) {
    if (!condition) PrintErrorToInterface("", "Assert");
}

void Debug::PrintErrorToInterface(std::string_view message, std::string_view title) {
    if (isPrinting && inGamePrinter) inGamePrinter->PrintException(title, message);
}

void Debug::PrintInfoToInterface(std::string_view message) {
    if (isPrinting && inGamePrinter) inGamePrinter->PrintWarning(message);
}

void Debug::HandleLog(const LogEntry& entry) {
    if (entry.kind != LogKind::Exception) return;
    size_t colon = entry.text.find(':');
    // The title is what precedes the first colon: "Foo: bar" gives "Foo". Without a colon it is
    // empty. The message keeps the full text either way.
    std::string title = colon == std::string::npos ? "" : entry.text.substr(0, colon);
    PrintErrorToInterface(entry.stack + "\n" + entry.text, title);
}

}
