#pragma once

#include <string_view>
#include <vector>

#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/collections/UICollectionWindow.h"
#include "client/ui/UIManager.h"
#include "demo/server/Tables.h"
#include "tests/client/features/collections/CollectionCards.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {

// A player in the village who has collected nothing yet, and whose bag is empty.
class CollectionWorld : public BagWorld {
protected:
    // Rows of CollectionData, with what they need:
    // 111 to 116
    static constexpr int Blades = 1001;
    // 505, 420 and 425
    static constexpr int Supplies = 1003;
    // 111 to 113, at level 1
    static constexpr int TemperedBlades = 1005;
    // 131 to 133, at level 3
    static constexpr int GuardBlades = 1101;
    // It can be worked on for a time, which has not ended.
    static constexpr int Festival = 1501;

    CollectionWorld() {
        Record().items.clear();
        InventoryManager::AskInventoryData();
        Progress({});
    }

    static CollectionContents& Collections() { return CollectionContents::Instance(); }
    static Ref<UICollectionWindow> Window() { return UIManager::Instance().GetActiveUI<UICollectionWindow>(); }

    // The server has these, and tells of them.
    void Progress(std::vector<CollectionPacket> collections) {
        Record().collections.Clear();
        for (const CollectionPacket& each : collections) Record().collections.Add(each.collectionId, each);
        Collections().ReqCollectionPacket();
        Me().Wait(0.2);
    }
    // The whole collection.
    static CollectionPacket Complete(int id) {
        CollectionPacket packet{.collectionId = id, .state = eCollectionState::Completed};
        for (const CollectionNeed& need : Collections().GetCollectionData(id)->Needs()) {
            packet.collectionList.push_back(need.id);
        }
        return packet;
    }
    void GiveEnchanted(int itemId, int32_t level) {
        Give(itemId);
        Record().items.back().enchantLevel = level;
        InventoryManager::AskInventoryData();
        Me().Wait(0.2);
    }
    // For the client and the server, until the test ends.
    template <class Value>
    void SetCollection(int id, Value CollectionData::* column, std::type_identity_t<Value> value) {
        tables.Set((*DataManager::Get<LoaderCollectionData>().GetCollectionData(id)).*column, value);
        tables.Set((*demo::Tables::Get<LoaderCollectionData>().GetCollectionData(id)).*column, value);
    }

    void Show() {
        UIManager::Instance().ShowUI<UICollectionWindow>(nullptr);
        Me().Await("the collections", [] { return static_cast<bool>(Window()); });
        Me().Wait(0.5);
    }
    // The world around it may have elements of the same names.
    void Push(std::string_view key) {
        Me().Tap(*Window()->Element<Rectangle>(key));
        Me().Wait(0.3);
    }
    static ReusableScrollRect& List() { return *Window()->Element<ReusableScrollRect>("obj_listcontainer"); }
    static std::vector<int> Listed() { return CollectionsIn(List()); }
    // Scrolls to it.
    UICardCollectionList& Card(int id) { return CollectionCardIn<UICardCollectionList>(List(), id, Me()); }
};

}
