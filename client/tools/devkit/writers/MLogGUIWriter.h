#pragma once

#include "client/tools/devkit/MLogWriter.h"

namespace vanta {

// Shows the entries in the developer assistant, as long as there is one.
class MLogGUIWriter : public MLogWriter {
public:
    void Init() override;
    void Write(const MLogData& data) override;
};

}
