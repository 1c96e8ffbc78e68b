/*
 * Answers which view type an item has and where it can be obtained. Reading keys the route and
 * view type rows; connecting then collects item ids by view type from the item loader, whose rows
 * must have been read by then. The check walks those collected ids.
 */
#include "client/data/loaders/item/LoaderItemConfigData.h"

#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/reward/LoaderRewardList.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// A reward list's id begins with that of its reward confirm.
constexpr int64_t ListsPerConfirm = 10000;

// Both ends of the range belong to the route.
bool Covers(const ItemGainRoute& route, int rewardConfirmId) {
    return route.RewardConfirmRangeMin <= rewardConfirmId && rewardConfirmId <= route.RewardConfirmRangeMax;
}

}

const std::string& LoaderItemConfigData::GetItemViewTypeString(int viewTypeId) const {
    return CellOf(_viewTypes[viewTypeId], &ItemViewType::ViewTypeName);
}

const std::string& LoaderItemConfigData::GetItemGainRouteString(int rewardConfirmId) const {
    // Where ranges overlap, the earliest route in the sheet gives the name.
    auto covers = [&](const ItemGainRoute& route) { return Covers(route, rewardConfirmId); };
    return CellOf(_routes.First(covers), &ItemGainRoute::LocationName);
}

std::vector<std::string> LoaderItemConfigData::GetItemGainRoute(int itemId) const {
    std::vector<std::string> names;
    for (int64_t listId : Get<LoaderRewardList>().GetRewardItemDataList(itemId)) {
        for (const ItemGainRoute& route : _routes) {
            // Division drops the last four digits: list 12340005 belongs to confirm 1234, which is
            // then matched against every route.
            if (Covers(route, static_cast<int>(listId / ListsPerConfirm))) AddOnce(names, route.LocationName);
        }
    }
    return names;
}

void LoaderItemConfigData::ReadStream() {
    _routes = GetDataObjects<ItemGainRoute>();
    _routesById = KeyRows(_routes, &ItemGainRoute::Id);
    _viewTypes = KeyRows(GetDataObjects<ItemViewType>(), &ItemViewType::Id);
}

void LoaderItemConfigData::Connect() {
    for (const ItemData& item : Get<LoaderItemData>().GetItemDatas()) {
        _itemsByViewType.GetOrAdd(item.ItemViewType).push_back(item.ItemId);
    }
}

void LoaderItemConfigData::Check() const {
    for (const auto& [viewTypeId, itemIds] : _itemsByViewType) {
        if (_viewTypes[viewTypeId]) continue;
        // One report per missing view type, made on the first item that uses it. The list has at
        // least one id, since Connect creates it only to add one.
        Report(*Get<LoaderItemData>().GetItemData(itemIds.front()), "ItemData({0}) 가 ItemViewType에 존재하지 않음.",
               viewTypeId);
    }
}

}
