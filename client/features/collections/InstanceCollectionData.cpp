/*
 * Joins the table row of a collection with the player's progress in it. The constructor reads the
 * needs from the tables once, Take replaces the registered ids and the state with those of a
 * packet, and the counts and time checks are worked out from these on each call.
 */
#include "client/features/collections/InstanceCollectionData.h"

#include <algorithm>

#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/crafting/LoaderCollectionItemData.h"
#include "engine/base/Lists.h"

namespace vanta {

InstanceCollectionData::InstanceCollectionData(const CollectionData& row) : collectionData(row) {
    const auto& sets = DataManager::Get<LoaderCollectionItemData>();
    const std::vector<int>& ids = sets.GetCollectionItemList(row.CollectionItemDataId);
    const std::vector<int>& levels = sets.GetCollectionItemEnchantList(row.CollectionItemDataId);
    // The lists run in parallel: levels is read at the index of ids, so it must be at least as
    // long.
    for (size_t i = 0; i < ids.size(); ++i) _needs.push_back({ids[i], levels[i]});
}

void InstanceCollectionData::Take(const CollectionPacket& packet) {
    _registered = packet.collectionList;
    _state = packet.state;
}

bool InstanceCollectionData::IsRegistered(int32_t id) const {
    return _isCompleted || Contains(_registered, id);
}

int InstanceCollectionData::RemainCount() const {
    if (_isCompleted) return 0;
    // With 5 needs and 2 registered, 3 remain. Both sizes become int before the subtraction,
    // because an unsigned difference would wrap around instead of going below zero, where max can
    // catch it.
    return std::max(static_cast<int>(_needs.size()) - static_cast<int>(_registered.size()), 0);
}

DateTime InstanceCollectionData::End() const {
    return VantaCommon::AddDays(collectionData.CollectionPeriodStart, collectionData.CollectionDuration);
}

bool InstanceCollectionData::IsOver() const {
    return IsPeriod() && End() < TroskUtil::ServerTime();
}

bool InstanceCollectionData::IsOpen() const {
    return !IsPeriod() || (collectionData.CollectionPeriodStart <= TroskUtil::ServerTime() && !IsOver());
}

}
