#pragma once

#include <cstdint>
#include <map>

#include "client/features/collections/InstanceCollectionData.h"
#include "client/features/inventory/InventoryManager.h"

namespace vanta {

// An item that a collection needs, as its card shows it.
struct CollectionMaterial {
    // What the player can do about it: nothing any more, add the one that is in the bag, enchant it first, or find one.
    // While the collection is closed, all that it lacks is missing.
    enum class eState { Collected, Registrable, OtherLevel, Missing };

    int collectionId = 0;
    CollectionNeed need;
    eState state = eState::Missing;
    // Of the one in the bag, or 0.
    int64_t serial = 0;

    bool IsSame(const CollectionMaterial& other) const {
        return collectionId == other.collectionId && need.id == other.need.id;
    }
    bool operator==(const CollectionMaterial&) const = default;
};

// What of the bag could go into collections: items that are neither locked nor worn.
class CollectionMaterials {
public:
    // What the player could add to a collection.
    enum class eRegister { Nothing, OtherLevel, Now };

    // As the bag is now.
    void Refresh();

    CollectionMaterial Find(const InstanceCollectionData& collection, const CollectionNeed& need) const;
    eRegister Check(const InstanceCollectionData& collection) const;

private:
    std::multimap<int, InventoryManager::ItemPtr> _items;
};

}
