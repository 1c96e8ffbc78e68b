#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/tools/devkit/MLogData.h"
#include "client/tools/devkit/MLogWriter.h"
#include "engine/base/Enum.h"

namespace vanta {

// Hands the entries that pass its filters to its writers.
class MLogger {
public:
    DECLARE_NESTED_ENUM(LoggerType, int32_t, DEFAULT, EDIT_ONLY);

    bool isActive = true;
    std::string name;
    // One for the editor writes nothing here.
    LoggerType loggerType = LoggerType::DEFAULT;
    bool isInfoEnable = true;
    bool isWarnningEnable = true;
    bool isErrorEnable = true;
    std::vector<std::string> categoryStringList;
    std::vector<std::unique_ptr<MLogWriter>> writerList;

    void SetDefault();
    void Init();
    void WriteLog(const MLogData& data);

private:
    bool checkLevelEnable(MLogLevel level) const;
    bool checkCategoryEnable(LogCategory category);
    void ForEachWriter(const std::function<void(MLogWriter&)>& use);

    // What categoryStringList names, parsed with the first entry.
    std::optional<std::vector<LogCategory>> _categoryList;
};

}
