/*
 * Matches the items in the bag against what a collection needs. Refresh takes a snapshot keyed by
 * item id, Find looks up a single need in it, and Check runs Find over the needs to rate the
 * collection as a whole. The snapshot does not follow the bag, so Refresh has to run again after
 * the bag changes.
 */
#include "client/features/collections/CollectionMaterials.h"

#include <algorithm>

namespace vanta {

void CollectionMaterials::Refresh() {
    _items.clear();
    for (const auto& [serial, item] : InventoryManager::Instance().Backpack()) {
        if (!item->isLocked && !item->IsEquipedItem()) _items.emplace(item->itemId, item);
    }
}

CollectionMaterial CollectionMaterials::Find(const InstanceCollectionData& collection,
                                             const CollectionNeed& need) const {
    using enum CollectionMaterial::eState;
    CollectionMaterial material{collection.collectionData.Id, need};
    if (collection.IsRegistered(need.id)) {
        material.state = Collected;
        return material;
    }
    if (!collection.IsOpen()) return material;
    // Copies of one item can differ in enchant level. If level 3 is needed and the copies have 0
    // and 3, the loop passes the first as OtherLevel and stops at the second, whose serial is
    // kept.
    auto [first, last] = _items.equal_range(need.id);
    for (auto item = first; item != last; ++item) {
        material.serial = item->second->serial;
        material.state = item->second->enchantLevel == need.enchantLevel ? Registrable : OtherLevel;
        if (material.state == Registrable) break;
    }
    return material;
}

CollectionMaterials::eRegister CollectionMaterials::Check(const InstanceCollectionData& collection) const {
    using enum eRegister;
    // OtherLevel is only remembered, since a later need may still turn out to be Registrable and
    // decide for Now.
    auto best = Nothing;
    for (const CollectionNeed& need : collection.Needs()) {
        CollectionMaterial material = Find(collection, need);
        if (material.state == CollectionMaterial::eState::Registrable) return Now;
        if (material.state == CollectionMaterial::eState::OtherLevel) best = OtherLevel;
    }
    return best;
}

}
