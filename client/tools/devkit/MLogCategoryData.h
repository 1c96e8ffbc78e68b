#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Color.h"

namespace vanta {

struct LogCategoryItem {
    std::string name;
    Color color;
    bool isDefault = false;
};

// What the categories of the log look like.
struct MLogCategoryData {
    std::vector<LogCategoryItem> categoryItemList;

    // White for a name that has no row.
    Color GetCategoryColor(std::string_view name) const;
};

}
