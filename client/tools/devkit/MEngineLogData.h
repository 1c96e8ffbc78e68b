#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/tools/devkit/MLogData.h"
#include "engine/base/Log.h"

namespace vanta {

// A message of the engine's log in the kit's form: what it says of files and lines has become its frames.
struct MEngineLogData {
    std::string message;
    LogKind type = LogKind::Info;
    std::vector<std::shared_ptr<const MLogStackData>> stackDataList;

    // Errors and warnings begin with their place, "Mail.cpp(12,5): text"; exceptions have lines "Mail.Send (int) (at
    // Mail.cpp:12)" as their stack. What is written otherwise has no frames.
    static MEngineLogData Parse(const LogEntry& entry);
};

}
