#pragma once

#include "client/tools/devkit/MLogWriter.h"

namespace vanta {

// Writes to the engine's log.
class MLogConsoleWriter : public MLogWriter {
public:
    void Write(const MLogData& data) override;
};

}
