#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "client/protocol/enums/Table.h"
#include "engine/base/Routine.h"

namespace vanta {

using FileBytes = std::shared_ptr<const std::string>;

constexpr bool ReadsJson(eRunType runType) {
    return runType == eRunType::loadJson || runType == eRunType::serializeJsonToBinary;
}

constexpr bool IsClient(eStreamEnv env) {
    return env == eStreamEnv::clientEditor || env == eStreamEnv::clientDevice;
}

constexpr bool ChecksTables(eStreamEnv env) {
    return env == eStreamEnv::server || env == eStreamEnv::clientEditor;
}

// Where the files of the tables come from, and which kind of program reads them. Paths are addresses of the content.
// Main thread only.
class IDataStream {
public:
    virtual ~IDataStream() = default;

    virtual eStreamEnv GetEnviorment() const = 0;
    // Null when there is no such file.
    virtual FileBytes ToBytesFromFile(const std::string& path) const = 0;
    // Makes the files that carry a label of the content available.
    virtual Routine PreloadDatafile(std::string /*label*/) { co_return; }

    virtual void LoadRSAKey() {}
    virtual std::string GetRSAKey() const { return {}; }

    // These end with a slash.
    std::string DataPathRoot() const { return "Assets/ResourceBundles/Data/"; }
    std::string JSONPathRoot() const { return _jsonReadPathRoot; }
    std::string BinaryReadPath() const { return DataPathRoot() + "Binary/"; }
    void SetCustomJSONPathRoot(std::string root) { _jsonReadPathRoot = std::move(root); }

    // Where a path lies on the disk, for tools that write.
    virtual std::string DiskPath(const std::string& path) const;

private:
    std::string _jsonReadPathRoot = DataPathRoot() + "GameData/";
};

// Receives the loaders' messages, on the thread that runs them.
class iDataManagerLogger {
public:
    virtual ~iDataManagerLogger() = default;

    virtual void DataLoadLog(std::string_view msg) = 0;
    virtual void DataLoadLogError(std::string_view msg) = 0;
};

}
