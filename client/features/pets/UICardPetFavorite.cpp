/*
 * Shows one place among the favourites and the buttons that suit it. SetPlace stores the place,
 * the pet there and the chosen pet; the handlers bound in Init read these fields when pressed, so
 * they act on the latest call.
 */
#include "client/features/pets/UICardPetFavorite.h"

#include "client/features/pets/PetContents.h"
#include "client/features/pets/UICardPetSlot.h"

namespace vanta {

REGISTER_KIND(UICardPetFavorite);

void UICardPetFavorite::Init() {
    Ref<UICardPetSlot> slot = Element<UICardPetSlot>("obj_slot");
    slot->SetType(PetUIMenu::PetFavorite);
    slot->onClick = [this](UICardPetSlot&) {
        // A free place has nothing to choose. onChoose is called without a check, so the owner
        // must set it first.
        if (_petId != 0) onChoose(_petId);
    };
    for (const char* key : {"btn_fav_add", "btn_fav_change"}) {
        SetButtonClickHandler(key, [this] { PetContents::Instance().MoveFavorite(_chosenPetId, _place); });
    }
    SetButtonClickHandler("btn_fav_select",
                          [this] { PetContents::Instance().SendFavoritesType({{_petId, _place, true}}); });
}

void UICardPetFavorite::SetPlace(int32_t place, std::optional<PetUIData> pet, int32_t chosenPetId) {
    _place = place;
    // Read here because the pet is moved into the slot card below.
    _petId = pet ? pet->PetId() : 0;
    _chosenPetId = chosenPetId;
    const PetPacket* chosen = PetContents::Instance().FindPet(chosenPetId);
    bool isFavorite = chosen && chosen->favoritePos > 0;
    bool isChosen = _petId != 0 && _petId == chosenPetId;
    Ref<UICardPetSlot> slot = Element<UICardPetSlot>("obj_slot");
    slot->SetPet(std::move(pet));
    slot->SetSelect(isChosen);
    // A free place takes any chosen pet that the player has, a taken one only a pet that is
    // already a favourite, and the chosen pet's own place offers to select it.
    SetActive("btn_fav_add", _petId == 0 && chosen);
    SetActive("btn_fav_select", isChosen);
    SetActive("btn_fav_change", _petId != 0 && !isChosen && isFavorite);
}

}
