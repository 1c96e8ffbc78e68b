#pragma once

#include <string>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Item.h"

namespace vanta {

class LoaderItemConfigData : public BaseLoader {
public:
    Row<ItemViewType> GetItemViewTypeData(int viewTypeId) const { return _viewTypes[viewTypeId]; }
    const std::string& GetItemViewTypeString(int viewTypeId) const;
    // Item ids, also for a view type without a row.
    const std::vector<int>& GetItemListByItemViewType(int viewTypeId) const { return _itemsByViewType[viewTypeId]; }

    Row<ItemGainRoute> GetItemGainRouteData(int routeId) const { return _routesById[routeId]; }
    const std::string& GetItemGainRouteString(int rewardConfirmId) const;
    // The names of the places where the item can be obtained, each once.
    std::vector<std::string> GetItemGainRoute(int itemId) const;

private:
    void ReadStream() override;
    void Connect() override;
    void Check() const override;

    Sheet<ItemGainRoute> _routes;
    RowMap<int, ItemGainRoute> _routesById;
    RowMap<int, ItemViewType> _viewTypes;
    Lookup<int, std::vector<int>> _itemsByViewType;
};

}
