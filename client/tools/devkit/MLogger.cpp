/*
 * Filters log entries by level and category and passes them to a list of writers. WriteLog, and
 * Init before it, reach the writers through ForEachWriter, which keeps an exception from one
 * writer away from the others and from the caller. The category names are parsed at the first
 * check and kept.
 */
#include "client/tools/devkit/MLogger.h"

#include <algorithm>

#include "client/tools/devkit/writers/MLogGUIWriter.h"
#include "engine/base/Log.h"

namespace vanta {

void MLogger::SetDefault() {
    name = "Default Logger";
    loggerType = LoggerType::DEFAULT;
    isInfoEnable = isWarnningEnable = isErrorEnable = true;
    categoryStringList = {"Default", "Debug", "InGame"};
    // Dropping the parsed list makes the next check parse the new names.
    _categoryList.reset();
    writerList.clear();
    writerList.push_back(std::make_unique<MLogGUIWriter>());
}

void MLogger::Init() {
    std::erase_if(categoryStringList, [](const std::string& category) { return !FindEnum<LogCategory>(category); });
    ForEachWriter([](MLogWriter& writer) {
        // Cleared before Init, so that a failure in Init itself is logged too.
        writer._hasFailed = false;
        writer.Init();
    });
}

void MLogger::WriteLog(const MLogData& data) {
    if (loggerType == LoggerType::EDIT_ONLY || !checkLevelEnable(data.level) || !checkCategoryEnable(data.category)) {
        return;
    }
    ForEachWriter([&](MLogWriter& writer) { writer.Write(data); });
}

// Takes one level at a time; a combination of flags matches no case and is refused.
bool MLogger::checkLevelEnable(MLogLevel level) const {
    switch (level) {
        case MLogLevel::INFO:
            return isInfoEnable;
        case MLogLevel::WARNING:
            return isWarnningEnable;
        case MLogLevel::ERROR:
            return isErrorEnable;
    }
    return false;
}

bool MLogger::checkCategoryEnable(LogCategory category) {
    // Later changes to categoryStringList have no effect until the parsed list is reset. An empty
    // list is also a parsed one, and refuses every category.
    if (!_categoryList) {
        _categoryList.emplace();
        for (const std::string& listed : categoryStringList) {
            if (std::optional<LogCategory> parsed = FindEnum<LogCategory>(listed)) _categoryList->push_back(*parsed);
        }
    }
    return std::ranges::find(*_categoryList, category) != _categoryList->end();
}

void MLogger::ForEachWriter(const std::function<void(MLogWriter&)>& use) {
    for (const auto& writer : writerList) {
        try {
            use(*writer);
        } catch (...) {
            // The flag is tested before it is set, so just the first failure is logged. The writer
            // is still tried with later entries.
            if (!writer->_hasFailed) Log::CurrentException("a writer of the developers' logger " + name);
            writer->_hasFailed = true;
        }
    }
}

}
