#pragma once

#include <functional>

#include "client/features/collections/CollectionMaterials.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A collection with all that it needs. A touch on an item selects that.
class UICardCollectionList : public UICard, public IReusableItem {
public:
    std::function<void(const CollectionMaterial&)> onSelect;
    std::function<void(int collectionId, bool isMarked)> onBookmark;
    // It shows another collection, or the same one anew.
    std::function<void(UICardCollectionList&)> onUpdated;

    // Of which one item on all cards is selected.
    void SetToggleGroup(const Ref<ToggleGroup>& group);
    // An InstanceCollectionData.
    void UpdateItemData(const ListData& data) override;
    // Null while it is empty.
    const CollectionPtr& Collection() const { return _collection; }

    void SetCollectionSlotNow(const CollectionMaterials& materials, const CollectionMaterial& selected);
    void SetBookmark(bool isMarked) { Element<Toggle>("tgl_bookmark")->SetOnSilently(isMarked); }

protected:
    void Init() override;

private:
    void ShowPeriod();
    void ShowSlot(UICardItemSlot& slot, const CollectionMaterial& material);

    CollectionPtr _collection;
    std::vector<Ref<UICardItemSlot>> _itemIconList;
    // For each slot in use.
    std::vector<CollectionMaterial> _materials;
};

}
