#pragma once

#include <string>

#include "client/tools/devkit/MLogWriter.h"

namespace vanta {

// Holds an address. No protocol has been agreed on, so nothing is sent there.
class MLogSocketWriter : public MLogWriter {
public:
    std::string ip;
    int port = 0;

    void ReadSetting(const XmlElement& setting) override;
    void Write(const MLogData& /*data*/) override {}
};

}
