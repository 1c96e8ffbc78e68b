#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "engine/base/Event.h"

namespace engine {

enum class LogKind { Info, Warning, Error, Exception };

struct LogEntry {
    LogKind kind = LogKind::Info;
    std::string text;
    // Where an exception came from, as far as it is known.
    std::string stack;
};

// The log. Any thread may write to it; listeners are notified on the main thread, for entries of other threads in the
// next frame. What a listener logs itself is only printed.
class Log {
public:
    static void Info(std::string_view text) { Write(LogKind::Info, text); }
    static void Warning(std::string_view text) { Write(LogKind::Warning, text); }
    static void Error(std::string_view text) { Write(LogKind::Error, text); }
    // `where` names what failed: "MailWindow.Frame".
    static void Exception(std::string_view where, const std::exception& failure);
    // Logs the exception that is being handled, whatever its type.
    static void CurrentException(std::string_view where);

    static void Write(LogKind kind, std::string_view text, std::string_view stack = {});

    static Event<const LogEntry&>& Written();
    // Notifies the listeners of what other threads have logged.
    static void Deliver();

    // Entries below this kind are not printed; listeners still receive them.
    static void PrintFrom(LogKind kind);
};

}
