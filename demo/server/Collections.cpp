/*
 * Registers items in a character's collections and reports on their progress. The tables say what
 * a collection needs, while the character's record holds only the ids of the items already
 * entered. Collect and IsWanted rest on the same two helpers, NeededLevel and HasItem, but only
 * IsWanted considers the period and whether the item is locked or worn. Collect leaves those to
 * its caller, and the item itself too, which it does not take away.
 */
#include "demo/server/Collections.h"

#include <algorithm>
#include <optional>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/data/loaders/crafting/LoaderCollectionItemData.h"
#include "demo/server/Gear.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

// At which enchant level the collection needs the item, if it does.
std::optional<int> NeededLevel(const CollectionData& collection, int32_t itemId) {
    const CollectionItem& needs =
        *Tables::Get<LoaderCollectionItemData>().GetCollectionItem(collection.CollectionItemDataId);
    auto place = std::ranges::find(needs.collectionItemList, itemId);
    if (place == needs.collectionItemList.end()) return {};
    // The two lists run in parallel: with items 11, 12, 13 and levels 0, 5, 7, item 12 needs level
    // 5.
    return needs.collectionItemEnchantList.at(place - needs.collectionItemList.begin());
}

bool HasItem(const CharacterRecord& character, int32_t collectionId, int32_t itemId) {
    const CollectionPacket* progress = character.collections.Find(collectionId);
    // A collection without an entry has simply not been started.
    return progress && Contains(progress->collectionList, itemId);
}

}

const CollectionPacket& Collect(CharacterRecord& character, const CollectionData& collection, const ItemPacket& item) {
    std::optional<int> level = NeededLevel(collection, item.itemId);
    if (!level) throw Refusal(Result::InvalidCollectionMaterial);
    if (HasItem(character, collection.Id, item.itemId)) throw Refusal(Result::AlreadyCompletedCollection);
    // The level must match exactly: where 5 is needed, an item at 6 is refused too.
    if (item.enchantLevel != level) throw Refusal(Result::NotEnoughEnhancedLevel);
    // The entry is added only after all refusals, so a rejected item leaves no empty collection
    // behind.
    CollectionPacket& progress = character.collections.GetOrAdd(collection.Id);
    progress.collectionId = collection.Id;
    progress.collectionList.push_back(item.itemId);
    const auto& sets = Tables::Get<LoaderCollectionItemData>();
    // Comparing the sizes is enough, because only needed items get in, and each of them once: the
    // third of three completes it.
    bool isComplete =
        progress.collectionList.size() == sets.GetCollectionItemList(collection.CollectionItemDataId).size();
    progress.state = isComplete ? eCollectionState::Completed : eCollectionState::Proceeding;
    return progress;
}

SC_CollectionInfo CollectionsOf(const CharacterRecord& character) {
    SC_CollectionInfo info{.result = Result::Success};
    OrderedMap<eCollectionType, int32_t> counts;
    for (const auto& [id, collection] : character.collections) {
        Row<CollectionData> row = Tables::Get<LoaderCollectionData>().GetCollectionData(id);
        // Progress in a collection that the table no longer has is left out of the answer.
        if (!row) continue;
        info.collectionList.push_back(collection);
        if (collection.state == eCollectionState::Completed) info.completedCollectionIdList.push_back(id);
        // Collections for a limited time are listed like others, but add nothing to the counts.
        // Two lasting ones of the same type with 2 and 3 items make 5.
        if (row->CategoryType != eCategoryType::Period) {
            counts.GetOrAdd(row->CollectionType) += static_cast<int32_t>(collection.collectionList.size());
        }
    }
    for (const auto& [type, count] : counts) info.materialCountList.push_back({type, count});
    return info;
}

bool IsOpen(const CollectionData& collection, DateTime now) {
    if (collection.CategoryType != eCategoryType::Period) return true;
    DateTime begin = collection.CollectionPeriodStart;
    // Both ends belong to the period: with a duration of 7, it is still open exactly 7 days after
    // its start, and closed a moment later.
    return now >= begin && now <= VantaCommon::AddDays(begin, collection.CollectionDuration);
}

bool IsWanted(const CharacterRecord& character, const ItemPacket& item, DateTime now) {
    if (item.isLocked || IsWorn(item)) return false;
    auto lacksIt = [&](Row<CollectionData> collection) {
        // If the collection does not need the item at all, the empty optional equals no level, so
        // the comparison is false.
        return !HasItem(character, collection->Id, item.itemId) && IsOpen(*collection, now) &&
               NeededLevel(*collection, item.itemId) == item.enchantLevel;
    };
    return std::ranges::any_of(
        Tables::Get<LoaderCollectionData>().GetCollectionDataList(eCollectionType::Item, item.itemId), lacksIt);
}

}
