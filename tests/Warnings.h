#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace engine {

// Collects the warnings and errors that are logged while it lives.
class Warnings {
public:
    // What other threads have logged before is not delivered to it.
    Warnings() {
        Log::Deliver();
        _log = Log::Written().Subscribe([this](const LogEntry& entry) {
            if (entry.kind >= LogKind::Warning) _texts.push_back(entry.text);
        });
    }

    // Those since the last call, one per line.
    std::string Take() { return Join(std::exchange(_texts, {}), "\n"); }

private:
    std::vector<std::string> _texts;
    Subscription _log;
};

}
