#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/data/StatOption.h"
#include "client/features/collections/InstanceCollectionData.h"
#include "client/net/PacketHandlers.h"
#include "client/ui/BookmarkList.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The collections of items and pets. The server tells of them in every zone. Those that are complete make the player's
// character stronger.
//
// Wherever a type is asked for, Item includes EnchantFail, but for GetCompletedCategoryTypeEffect.
class CollectionContents : public ContentsBase<CollectionContents> {
public:
    static constexpr ContentsType Type = ContentsType::Collection;
    static const PacketHandlers<CollectionContents> Handlers;

    // The server has told of some.
    Event<> OnChanged;

    // In the order of the table.
    std::vector<CollectionPtr> GetTypeCollectionList(eCollectionType type) const;
    // Null if the table lacks it.
    CollectionPtr GetCollectionData(int collectionId) const;
    // How many items or pets have been registered.
    int GetMaterialCount(eCollectionType type) const;
    // Some collection lacks it, at whatever enchant level.
    bool IsMaterialItem(int itemId) const;
    int GetCompletedItemCategoryTypeCount(eCategoryType category, eCollectionType type) const;
    // What the complete ones add, each stat once.
    StatOptions GetCompletedCategoryTypeEffect(eCollectionType type) const;
    // What the collection adds, in a line.
    static std::string SetCollectionEffectCompleteDec(const CollectionData& collection);

    BookmarkList& Bookmarks(eCollectionType type) {
        return type == eCollectionType::Pet ? _petBookmarks : _itemBookmarks;
    }

    void ReqCollectionPacket();
    void ReqRegisterItemCollectionPacket(int collectionId, int64_t itemSerial);
    // Until the server tells of them again. The character keeps its bonuses.
    void ClearCollectionData();

protected:
    void OnCreate() override;

private:
    void OnPacketProgress_CollectionInfo(const SC_CollectionInfo& packet);
    void OnPacketProgress_RegisterItemCollection(const SC_RegisterItemCollection& packet);
    void Process_SC_RegisterPetCollectionSync(const SC_RegisterPetCollectionNotify& packet);

    void Take(const std::vector<CollectionPacket>& collections, const std::vector<int32_t>& completed);
    void CountMaterial(eCollectionType type, bool isPeriod);
    // The character has the bonuses of all that are complete.
    void ApplyBonuses();

    OrderedMap<int, CollectionPtr> _dicCollectionInfos;
    std::vector<CollectionMaterialCountPacket> _listMaterialCount;
    BookmarkList _itemBookmarks{"CollectionBookmarkList", ',', "UI_ItemCollection_ItemCollection"};
    BookmarkList _petBookmarks{"PetCollectionBookmarkList", ',', "UI_ItemCollection_ItemCollection"};
};

}
