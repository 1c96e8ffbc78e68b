/*
 * Finds the color in which a category of the log is shown, by its name.
 */
#include "client/tools/devkit/MLogCategoryData.h"

#include "client/tools/devkit/VArevorSkinManager.h"
#include "engine/base/Lists.h"

namespace vanta {

Color MLogCategoryData::GetCategoryColor(std::string_view name) const {
    // Answered before the search, so a color given to a row named "Default" has no effect here.
    if (name == "Default") return VArevorSkinManager::darkWhiteColor;
    auto* item = FindBy(categoryItemList, name, &LogCategoryItem::name);
    return item ? item->color : Color();
}

}
