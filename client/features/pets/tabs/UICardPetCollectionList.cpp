/*
 * Shows the pets that a collection needs in a fixed row of slots. Init binds the slots once and
 * lets a touch on a filled one show the pet's name; ShowNeeds then fills them in the order of the
 * needs, and can be called again after a change.
 */
#include "client/features/pets/tabs/UICardPetCollectionList.h"

#include "client/ui/UITooltip.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardPetCollectionList, "UI/Pet/UICardPetCollectionList.prefab");

namespace {

// As many as a collection can need.
constexpr int Slots = 8;

}

void UICardPetCollectionList::Init() {
    CollectionCard::Init();
    for (int i = 0; i < Slots; ++i) {
        Ref<UICardPetSlot> slot = Element<UICardPetSlot>(Format("obj_pet{0}", i));
        slot->SetType(PetUIMenu::PetCollection);
        slot->onClick = [](UICardPetSlot& clicked) {
            if (clicked.Pet()) UITooltip::ShowTooltip(clicked.Pet()->Name(), &clicked.RectTransform());
        };
        _slots.push_back(slot);
    }
}

void UICardPetCollectionList::ShowNeeds() {
    const std::vector<CollectionNeed>& needs = Collection()->Needs();
    for (size_t i = 0; i < _slots.size(); ++i) {
        UICardPetSlot& slot = *_slots[i];
        // A slot beyond the needs, or whose pet has no row, is hidden: three needs leave slots 3
        // to 7 off.
        Row<PetData> pet = i < needs.size() ? PetRow(needs[i].id) : nullptr;
        slot.Object().SetActive(static_cast<bool>(pet));
        if (!pet) continue;
        slot.SetPet(PetUIData(*pet));
        slot.SetDisabled(!Collection()->IsRegistered(pet->Id));
    }
}

}
