#include "client/features/pets/UICardPetFavorite.h"

#include "client/features/pets/PetContents.h"
#include "client/features/pets/UICardPetSlot.h"

namespace vanta {

REGISTER_KIND(UICardPetFavorite);

void UICardPetFavorite::Init() {
    Ref<UICardPetSlot> slot = Element<UICardPetSlot>("obj_slot");
    slot->SetType(PetUIMenu::PetFavorite);
    slot->onClick = [this](UICardPetSlot&) {
        if (_petId != 0) onChoose(_petId);
    };
    SetButtonClickHandler("btn_fav_add", [this] { MoveHere(); });
    SetButtonClickHandler("btn_fav_select", [this] { TakeOut(); });
    SetButtonClickHandler("btn_fav_change", [this] { ChangePlaces(); });
}

void UICardPetFavorite::SetPlace(int32_t place, std::optional<PetUIData> pet, int32_t chosenPetId) {
    _place = place;
    _petId = pet ? pet->PetId() : 0;
    _chosenPetId = chosenPetId;
    const PetPacket* chosen = PetContents::Instance().FindPet(chosenPetId);
    bool isFavorite = chosen && chosen->favoritePos > 0;
    bool isChosen = _petId != 0 && _petId == chosenPetId;
    Ref<UICardPetSlot> slot = Element<UICardPetSlot>("obj_slot");
    slot->SetPet(std::move(pet));
    slot->SetSelect(isChosen);
    SetActive("btn_fav_add", _petId == 0 && chosen);
    SetActive("btn_fav_select", isChosen);
    SetActive("btn_fav_change", _petId != 0 && !isChosen && isFavorite);
}

void UICardPetFavorite::MoveHere() const {
    PetContents::SendFavoritesType({{_chosenPetId, _place, false}});
}

void UICardPetFavorite::TakeOut() const {
    PetContents::SendFavoritesType({{_petId, _place, true}});
}

void UICardPetFavorite::ChangePlaces() const {
    int32_t otherPlace = PetContents::Instance().FindPet(_chosenPetId)->favoritePos;
    PetContents::SendFavoritesType({{_chosenPetId, _place, false}, {_petId, otherPlace, false}});
}

}
