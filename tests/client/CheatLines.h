#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/tools/cheat/CheatCommand.h"

namespace vanta {

// The lines that come through CheatCommand::Command, for as long as this lives.
class CheatLines {
public:
    CheatLines() {
        _listening =
            CheatCommand::Instance().OnCommand.Subscribe([this](std::string_view line) { _lines.emplace_back(line); });
    }

    // Since the last call.
    std::vector<std::string> Take() { return std::exchange(_lines, {}); }

private:
    std::vector<std::string> _lines;
    Subscription _listening;
};

}
