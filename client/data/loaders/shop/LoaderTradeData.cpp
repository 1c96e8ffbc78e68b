/*
 * Builds the trade menus from the trade rows, then places each tradable item under one of them.
 * ReadStream fills the rows and the menus; Connect has to follow it, because it matches those rows
 * with the items of another loader. An item's class picks its row, with its class group as the
 * fallback.
 */
#include "client/data/loaders/shop/LoaderTradeData.h"

#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/protocol/enums/Inventory.h"
#include "engine/base/Lists.h"

namespace vanta {

std::optional<eTradeGroup> LoaderTradeData::GetTradeGroupBySubGroup(eTradeSubGroup subGroup) const {
    return _groups.Has(subGroup) ? std::optional(_groups[subGroup]) : std::nullopt;
}

void LoaderTradeData::ReadStream() {
    for (const TradeData& row : GetDataObjects<TradeData>()) {
        // A repeated type and class is reported, yet its menus are still added below.
        if (row.ItemType != eItemType::None && !_rows.GetOrAdd(row.ItemType).TryAdd(row.UseClassId, &row)) {
            Report(row, "LoaderTradeData :: ItemType 중복 ItemType:{0}, classId:{1}", row.ItemType, row.UseClassId);
        }
        AddMenus(row);
    }
    _names = KeyRows(GetDataObjects<TradeCategoryString>(), &TradeCategoryString::Id);
}

void LoaderTradeData::AddMenus(const TradeData& row) {
    eTradeSubGroup subGroup = row.TradeSubGroup;
    // This comes before the return for None, so that a group without sub-groups is still listed.
    std::vector<eTradeSubGroup>& subGroups = _subGroups.GetOrAdd(row.TradeGroup);
    if (subGroup == eTradeSubGroup::None) return;
    AddOnce(subGroups, subGroup);
    // All may stand under several groups, so it cannot be mapped back to one.
    if (subGroup == eTradeSubGroup::All) return;
    // Several rows may share a menu, so the same pair again is fine. Only a different group for
    // the sub-group is reported.
    if (!_groups.TryAdd(subGroup, row.TradeGroup) && _groups[subGroup] != row.TradeGroup) {
        Report(row, "LoaderTradeData :: TradeGroup:{0}/{1}, TradeSubGroup:{2} 값이 다른 데이타 존재 ", row.TradeGroup,
               _groups[subGroup], subGroup);
    }
}

void LoaderTradeData::Connect() {
    constexpr int MayBeTraded = static_cast<int>(eItemMoveType::Trade);
    for (const ItemData& item : Get<LoaderItemData>().GetItemDatas()) {
        // MoveType is a set of flags, of which only the trade bit counts here. Items whose type
        // has no trade row are left out without a report.
        if ((item.MoveType & MayBeTraded) != 0 && _rows.Has(item.ItemType)) AddItem(item);
    }
}

void LoaderTradeData::AddItem(const ItemData& item) {
    const RowMap<int, TradeData>& byClass = _rows[item.ItemType];
    Row<TradeData> row = byClass[item.ClassType];
    if (!row) {
        eClassGroup group = Get<LoaderUseClassData>().GetClassBase(item.ClassType);
        // UseClassId holds classes and class groups alike, so one row can serve a whole group.
        row = byClass[static_cast<int>(group)];
        if (!row) {
            return Report(item, "LoaderTradeData :: Invalid class group. itemId:{0}, classType:{1}, classGroup:{2}",
                          item.ItemId, item.ClassType, group);
        }
    }
    _items.Add(item.ItemId, {row->TradeGroup, row->TradeSubGroup, item.ItemId});
}

}
