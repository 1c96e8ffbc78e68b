#pragma once

#include <string>

#include "client/data/IDataStream.h"

namespace vanta {

// Reads the tables straight from a folder of content: for tools and servers.
class RuntimeDataStreamTools : public IDataStream {
public:
    explicit RuntimeDataStreamTools(std::string content, eStreamEnv env = eStreamEnv::clientTools)
        : _content(std::move(content)), _env(env) {}

    eStreamEnv GetEnviorment() const override { return _env; }
    FileBytes ToBytesFromFile(const std::string& path) const override;
    std::string DiskPath(const std::string& path) const override { return _content + "/" + path; }

private:
    std::string _content;
    eStreamEnv _env;
};

}
