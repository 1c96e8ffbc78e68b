#include "client/tools/devkit/MLogCategoryData.h"

#include <algorithm>

#include "client/tools/devkit/VArevorSkinManager.h"

namespace vanta {

Color MLogCategoryData::GetCategoryColor(std::string_view name) const {
    if (name == "Default") return VArevorSkinManager::darkWhiteColor;
    auto item = std::ranges::find(categoryItemList, name, &LogCategoryItem::name);
    return item == categoryItemList.end() ? Color() : item->color;
}

}
