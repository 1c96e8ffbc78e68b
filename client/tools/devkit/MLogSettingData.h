/*
 * Holds the parsed log settings: the loggers in document order, and the categories that entries
 * can be filed under.
 */
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "client/tools/devkit/MLogCategoryData.h"
#include "client/tools/devkit/MLogger.h"

namespace vanta {

// The settings document: client/resources/Setting.xml.
struct MLogSettingData {
    std::vector<std::shared_ptr<MLogger>> loggerList;
    MLogCategoryData logCategory;

    // Throws DataError.
    static MLogSettingData Parse(std::string_view document);
};

}
