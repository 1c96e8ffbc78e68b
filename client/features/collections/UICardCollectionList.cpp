/*
 * Fills the slots of a collection card with the items that the collection needs and reports the
 * one that is touched. Init gathers the slots and SetToggleGroup wires them, so it has to come
 * after Init. SetCollectionSlotNow rebuilds _materials, which the toggle handlers read by the
 * index of their slot.
 */
#include "client/features/collections/UICardCollectionList.h"

#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardCollectionList, "UI/Collection/UICardCollectionList.prefab");

namespace {

// As many as a collection can need.
constexpr int Slots = 8;

}

void UICardCollectionList::Init() {
    using enum UICardItemSlot::Functions;
    CollectionCard::Init();
    for (int i = 0; i < Slots; ++i) {
        Ref<UICardItemSlot> slot = Element<UICardItemSlot>(Format("obj_item{0}", i));
        slot->SetUp(Selectable | LongPressDetailInfo | SimpleTooltip | StackText | NewItemIcon | GradeBackground |
                    EnchantLevel | IconRaycast | CheckTarget | Broken);
        slot->detail.isDisabledButton = true;
        _itemIconList.push_back(slot);
    }
}

void UICardCollectionList::SetToggleGroup(const Ref<ToggleGroup>& group) {
    for (size_t i = 0; i < _itemIconList.size(); ++i) {
        _itemIconList[i]->SetToggleGroup(group, [this, i](UICardItemSlot&, bool isOn) {
            // Passes a copy, because onSelect may lead back to SetCollectionSlotNow, which clears
            // _materials and would leave a reference into it dangling.
            if (isOn) onSelect(CollectionMaterial(_materials.at(i)));
        });
    }
}

void UICardCollectionList::SetCollectionSlotNow(const CollectionMaterials& materials,
                                                const CollectionMaterial& selected) {
    _materials.clear();
    for (const CollectionNeed& need : Collection()->Needs()) _materials.push_back(materials.Find(*Collection(), need));
    for (size_t i = 0; i < _itemIconList.size(); ++i) {
        UICardItemSlot& slot = *_itemIconList[i];
        slot.Object().SetActive(i < _materials.size());
        // Silent, so that redrawing does not count as a touch. IsSame compares only the ids, so
        // the selection survives a change of state, such as from Missing to Registrable.
        slot.GetSelectToggle()->SetOnSilently(i < _materials.size() && _materials[i].IsSame(selected));
        if (i < _materials.size()) ShowSlot(slot, _materials[i]);
    }
}

void UICardCollectionList::ShowSlot(UICardItemSlot& slot, const CollectionMaterial& material) {
    using enum CollectionMaterial::eState;
    // The item is made from the need, so the slot shows the level asked for and not that of the
    // copy in the bag. OtherLevel sets both disableTarget and newItem, Registrable only newItem,
    // and Collected neither.
    auto item = std::make_shared<InstanceItem>(material.need.id, 1, material.need.enchantLevel);
    item->collectionComplete = material.state == Collected;
    item->disableTarget = material.state == OtherLevel || material.state == Missing;
    item->newItem = material.state == Registrable || material.state == OtherLevel;
    slot.SetData(std::move(item));
    slot.SetCollectionRegister(material.state == Registrable);
    slot.SetEnchantColor(material.state == OtherLevel);
}

}
