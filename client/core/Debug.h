#pragma once

#include <exception>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/world/DebugLines.h"

namespace vanta {

// The log for developers. A release build keeps only the failures, and formats nothing else. What a player's log must
// show in any build, such as corrupt data, goes to the engine's Log.
class Debug {
public:
    // Shows a tester what went wrong.
    class iGameLogInGamePrinter {
    public:
        virtual ~iGameLogInGamePrinter() = default;
        virtual void PrintWarning(std::string_view message) = 0;
        virtual void PrintException(std::string_view title, std::string_view message) = 0;
    };

#ifdef NDEBUG
    static constexpr bool IsLogging = false;
#else
    static constexpr bool IsLogging = true;
#endif
    static bool isDebugBuild();

    // With values the text is a pattern, as for Format.
    static void Log(std::string_view text, const auto&... values) { Write(LogKind::Info, text, values...); }
    static void LogWarning(std::string_view text, const auto&... values) { Write(LogKind::Warning, text, values...); }
    static void LogError(std::string_view text, const auto&... values) { Write(LogKind::Error, text, values...); }
    static void Assert(bool condition, std::string_view text, const auto&... values) {
        if (!condition) LogError(text, values...);
    }
    static void LogException(const std::exception& failure, std::string_view where = {});

    // In the world, for so many seconds, or for a frame.
    static void DrawLine(Vector3 start, Vector3 end, Color color = {}, float duration = 0) {
        if constexpr (IsLogging) DebugLines::Draw(start, end, color, duration);
    }
    static void DrawRay(Vector3 start, Vector3 direction, Color color = {}, float duration = 0) {
        DrawLine(start, start + direction, color, duration);
    }

    // A printer must unregister itself, by passing null, before it is destroyed.
    static void SetLogPrinter(iGameLogInGamePrinter* printer);
    // On: the printer also receives every exception in the engine's log. Off: it receives nothing at all.
    static void SetExceptionTracking(bool logActive);
    static void Assert(bool condition);
    static void PrintErrorToInterface(std::string_view message, std::string_view title);
    static void PrintInfoToInterface(std::string_view message);

private:
    static void Write(LogKind kind, std::string_view text, const auto&... values) {
        if constexpr (IsLogging && sizeof...(values) == 0) {
            engine::Log::Write(kind, text);
        } else if constexpr (IsLogging) {
            engine::Log::Write(kind, Format(text, values...));
        }
    }
    static void HandleLog(const LogEntry& entry);
};

}
