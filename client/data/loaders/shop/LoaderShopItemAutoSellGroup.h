/*
 * Serves the auto-sell rows by their Id and the stuff rows by the group they belong to, both
 * filled in one ReadStream.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Shop.h"

namespace vanta {

class LoaderShopItemAutoSellGroup : public BaseLoader {
public:
    Row<ShopItemAutoSellGroup> GetShopItemAutoSellGroupData(int id) const { return _byId[id]; }
    const RowList<StuffGroup>& GetStuffGroupData(int stuffGroupId) const { return _stuff[stuffGroupId]; }

private:
    void ReadStream() override {
        _byId = KeyRows(GetDataObjects<ShopItemAutoSellGroup>(), &ShopItemAutoSellGroup::Id);
        Sheet<StuffGroup> stuff = GetDataObjects<StuffGroup>();
        /* The rows are grouped by StuffGroupID, which may repeat, so the grouping itself would not
           notice a repeated Id. */
        RequireUnique(stuff, &StuffGroup::Id);
        _stuff = GroupRows(stuff, &StuffGroup::StuffGroupID);
    }

    RowMap<int, ShopItemAutoSellGroup> _byId;
    RowGroups<int, StuffGroup> _stuff;
};

}
