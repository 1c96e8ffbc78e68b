#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/Log.h"

namespace engine {

// Warnings and errors in the log are faults of a program that plays the game.
class Complaints {
public:
    // What a zone says that is being entered when the connection is lost.
    static constexpr std::string_view LostOnTheWay = "the connection is lost";

    // Log entries with the text `allowed` are none.
    explicit Complaints(std::string_view allowed = {}) : _allowed(allowed) {}

    int ExitCode() const { return _first.empty() ? 0 : 1; }
    // Throws if there is one.
    void Check() const {
        if (!_first.empty()) throw std::runtime_error("the log has a warning: " + _first);
    }

private:
    std::string_view _allowed;
    std::string _first;
    Subscription _log = Log::Written().Subscribe([this](const LogEntry& entry) {
        if (_first.empty() && entry.kind >= LogKind::Warning && entry.text != _allowed) _first = entry.text;
    });
};

}
