#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Shop.h"

namespace vanta {

struct ItemData;

// Which items can be traded, and under which menu. Menus come in the order in which the rows first name them.
class LoaderTradeData : public BaseLoader {
public:
    // Null for an item that cannot be traded.
    Row<TradeItemData> GetTradeData(int itemId) const { return _items.Find(itemId); }
    RowList<TradeItemData> GetTradeDataList() const { return _items.Rows(); }

    std::vector<eTradeGroup> GetTradeGroupList() const { return _subGroups.Keys(); }
    // It may be empty, or hold All.
    Row<std::vector<eTradeSubGroup>> GetTradeSubGroupList(eTradeGroup group) const { return _subGroups.Find(group); }

    // None and All belong to no group.
    std::vector<eTradeSubGroup> GetTradeSubGroupList() const { return _groups.Keys(); }
    bool IsExistTradeSubGroup(eTradeSubGroup subGroup) const { return _groups.Has(subGroup); }
    std::optional<eTradeGroup> GetTradeGroupBySubGroup(eTradeSubGroup subGroup) const;

    // The key of the menu's name.
    const std::string& GetTradeCategoryString(eTradeGroup group) const { return NameOf(static_cast<int>(group)); }
    const std::string& GetTradeCategoryString(eTradeSubGroup group) const { return NameOf(static_cast<int>(group)); }

private:
    const std::string& NameOf(int menu) const {
        return CellOf(_names[menu], &TradeCategoryString::TradeCategoryNameKey);
    }

    void ReadStream() override;
    void AddMenus(const TradeData& row);
    void Connect() override;
    void AddItem(const ItemData& item);

    // By item type and use class.
    Lookup<eItemType, RowMap<int, TradeData>> _rows;
    Lookup<eTradeGroup, std::vector<eTradeSubGroup>> _subGroups;
    Lookup<eTradeSubGroup, eTradeGroup> _groups;
    RowMap<int, TradeCategoryString> _names;
    Lookup<int, TradeItemData> _items;
};

}
