#pragma once

#include <functional>

#include "client/data/BaseLoader.h"
#include "client/data/records/Ui.h"

namespace vanta {

// An entry under a tab of a window.
struct UICategoryInfo {
    int32_t iconBG = 0;
    std::string menuButtonName;
};

class LoaderUIConfig : public BaseLoader {
public:
    using CategoryMenus = Lookup<eContentTopMenu, std::vector<UICategoryInfo>>;

    Row<UIConfig> GetUIConfigData(int id) const { return _byId[id]; }
    // The first of several.
    Row<UIConfig> GetUIConfigData(eMenuType menu) const;
    Row<UIConfig> GetUIConfigData(eButtonPosition position, eMenuType menu) const;
    RowList<UIConfig> GetUIConfigDataList(const std::function<bool(const UIConfig&)>& predicate) const {
        return _rows.Where(predicate);
    }
    RowList<UIConfig> GetUIConfigDataList(eButtonPosition position) const;
    // The buttons that open when this level, tutorial or quest is reached.
    RowList<UIConfig> GetUnLockContents(eUILockType lockType, int lockTypeValue) const;

    const CategoryMenus& GetCategoryMenuDict(eCategoryContentType category) const { return _categories[category]; }

private:
    void ReadStream() override;

    Sheet<UIConfig> _rows;
    RowMap<int, UIConfig> _byId;
    Lookup<eCategoryContentType, CategoryMenus> _categories;
};

}
