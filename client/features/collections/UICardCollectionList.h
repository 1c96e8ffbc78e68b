#pragma once

#include <functional>
#include <vector>

#include "client/features/collections/CollectionCard.h"
#include "client/features/collections/CollectionMaterials.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

// A collection with the items that it needs. A touch on one selects that.
class UICardCollectionList : public CollectionCard {
public:
    std::function<void(const CollectionMaterial&)> onSelect;
    // Calls SetCollectionSlotNow.
    std::function<void(UICardCollectionList&)> onShowNeeds;

    // Of which one item on all cards is selected.
    void SetToggleGroup(const Ref<ToggleGroup>& group);
    void ShowNeeds() override { onShowNeeds(*this); }
    void SetCollectionSlotNow(const CollectionMaterials& materials, const CollectionMaterial& selected);

protected:
    void Init() override;

private:
    void ShowSlot(UICardItemSlot& slot, const CollectionMaterial& material);

    std::vector<Ref<UICardItemSlot>> _itemIconList;
    // For each slot in use.
    std::vector<CollectionMaterial> _materials;
};

}
