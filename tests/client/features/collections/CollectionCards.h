#pragma once

#include <algorithm>
#include <vector>

#include "client/features/collections/InstanceCollectionData.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "demo/tools/Newcomer.h"

namespace vanta {

// The collections that a list shows, those of items as well as those of pets.
inline std::vector<int> CollectionsIn(ReusableScrollRect& list) {
    std::vector<int> ids;
    for (const ListData& entry : list.GetDataList()) {
        ids.push_back(entry.Get<InstanceCollectionData>()->collectionData.Id);
    }
    return ids;
}

// Scrolls to it.
template <class Card>
Card& CollectionCardIn(ReusableScrollRect& list, int id, Newcomer& player) {
    std::vector<int> ids = CollectionsIn(list);
    auto index = static_cast<int>(std::ranges::find(ids, id) - ids.begin());
    list.MoveToScroll(index);
    player.Wait(0.2);
    return *list.GetSlot(index)->Object().Get<Card>();
}

}
