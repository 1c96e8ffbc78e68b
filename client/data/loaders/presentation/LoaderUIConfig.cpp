/*
 * Finds UI entries by menu, button position or unlock condition, searching the sheet on each call;
 * only the lookup by Id uses a map. ReadStream also sorts the category entries into a two-level
 * table.
 */
#include "client/data/loaders/presentation/LoaderUIConfig.h"

namespace vanta {

Row<UIConfig> LoaderUIConfig::GetUIConfigData(eMenuType menu) const {
    return _rows.First(&UIConfig::MenuType, menu);
}

Row<UIConfig> LoaderUIConfig::GetUIConfigData(eButtonPosition position, eMenuType menu) const {
    return _rows.First([&](const UIConfig& row) { return row.ButtonPosition == position && row.MenuType == menu; });
}

RowList<UIConfig> LoaderUIConfig::GetUIConfigDataList(eButtonPosition position) const {
    return _rows.Where(&UIConfig::ButtonPosition, position);
}

RowList<UIConfig> LoaderUIConfig::GetUnLockContents(eUILockType lockType, int lockTypeValue) const {
    // None and 0 mean that there is no condition. Without this line, they would match the rows
    // that hold those same values.
    if (lockType == eUILockType::None || lockTypeValue == 0) return {};
    return _rows.Where(
        [&](const UIConfig& row) { return row.UILockType == lockType && row.UILockTypeValue == lockTypeValue; });
}

void LoaderUIConfig::ReadStream() {
    _rows = GetDataObjects<UIConfig>();
    _byId = KeyRows(_rows, &UIConfig::Id);
    Sheet<UICategoryMenuConfig> entries = GetDataObjects<UICategoryMenuConfig>();
    RequireUnique(entries, &UICategoryMenuConfig::Id);
    for (const UICategoryMenuConfig& entry : entries) {
        // The outer key is the category and the inner one the menu; entries with the same pair
        // pile up in one list.
        CategoryMenus& menus = _categories.GetOrAdd(entry.CategoryContentType);
        menus.GetOrAdd(entry.ContentMenu).push_back({entry.CategoryBG, entry.CategoryButtonName});
    }
}

}
