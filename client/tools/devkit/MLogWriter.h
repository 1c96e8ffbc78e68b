#pragma once

#include <memory>
#include <string_view>

#include "client/tools/devkit/MLogData.h"

namespace engine {
struct XmlElement;
}

namespace vanta {

// Where a logger's entries go. What it throws is logged and reaches nobody else.
class MLogWriter {
public:
    virtual ~MLogWriter() = default;
    // By the name of its class. Throws DataError if there is none.
    static std::unique_ptr<MLogWriter> Create(std::string_view className);

    virtual void SetDefault() {}
    // What is missing stays as it is. Throws DataError for a value that does not parse.
    virtual void ReadSetting(const XmlElement& /*setting*/) {}
    // Prepares it, before its first entry and whenever the assistant opens anew.
    virtual void Init() {}
    virtual void Write(const MLogData& data) = 0;

private:
    friend class MLogger;
    // Since it was prepared: its failures are logged once.
    bool _hasFailed = false;
};

}
