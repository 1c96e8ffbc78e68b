/*
 * The player arranges nine favourite places here, with the pet window as the picker. A card hands
 * its pet's id to that window, whose OnSelected event comes back as a Refresh of all cards, so the
 * choice is kept there and not here. Changes of pets or items end in the same Refresh. Deleting
 * them all waits for a confirmation and is sent as one list.
 */
#include "client/features/pets/UIPopupPetFavorite.h"

#include "client/core/PopupParam.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/PetSummonButtons.h"
#include "client/features/pets/UICardPetFavorite.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIPopupPetFavorite, "UI/Pet/UIPopupPetFavorite.prefab");

namespace {

// Null without a UIManager or an active pet window, so each caller tests it. It is looked up anew
// at each use instead of being stored.
Ref<UIPetWindow> Pets() {
    UIManager* windows = UIManager::Existing();
    return windows ? windows->GetActiveUI<UIPetWindow>() : nullptr;
}

}

void UIPopupPetFavorite::Init() {
    SetCloseButton("btn_close");
    SetButtonClickHandler("btn_deleteall", OnClickDeleteAll);
    for (size_t i = 0; i < _cards.size(); ++i) {
        _cards[i] = Element<UICardPetFavorite>(Format("obj_place{0}", i));
        _cards[i]->onChoose = [](int32_t petId) {
            if (Ref<UIPetWindow> pets = Pets()) pets->ChoosePet(petId);
        };
    }
}

void UIPopupPetFavorite::OnShow() {
    ListenWhileShown(PetContents::Instance().OnChanged, [this] { Refresh(); });
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { Refresh(); });
    // Without the pet window the cards are still filled, with 0 as the chosen pet.
    if (Ref<UIPetWindow> pets = Pets()) {
        ListenWhileShown(pets->OnSelected, [this] { Refresh(); });
        pets->ShowPetFavorite(true);
    }
    Refresh();
}

void UIPopupPetFavorite::OnHide() {
    if (Ref<UIPetWindow> pets = Pets()) pets->ShowPetFavorite(false);
}

void UIPopupPetFavorite::Refresh() {
    Ref<UIPetWindow> pets = Pets();
    int32_t chosenPetId = pets ? pets->GetSelectedSummonPetId() : 0;
    PetContents::Places favorites = PetContents::Instance().FavoritePlaces();
    for (size_t i = 0; i < _cards.size(); ++i) {
        // Cards count from 0 and places from 1: card 0 is place 1, card 8 is place 9.
        _cards[i]->SetPlace(static_cast<int32_t>(i) + 1, favorites[i], chosenPetId);
    }
    UIUtil::Interactable(Element<Button>("btn_deleteall"), !PetContents::Instance().Favorites().empty(),
                         Element("spr_disableDelete"));
    Element<PetSummonButtons>("obj_summon")->SetPet(chosenPetId);
}

void UIPopupPetFavorite::OnClickDeleteAll() {
    UIManager::Instance().ShowPopup(PopupYesNoParam{
        .body = "UI_PetSetting_AllDelete_popup", .yes = "UI_Btn_Confirm", .no = "UI_Btn_Cancel", .onYes = [] {
            // Built when the player confirms, so it holds the favourites of that moment. Nothing
            // is captured, so the popup may be gone by then.
            std::vector<PetFavoriteData> removed;
            for (const PetUIData& pet : PetContents::Instance().Favorites()) {
                removed.push_back({pet.PetId(), pet.pk.favoritePos, true});
            }
            PetContents::Instance().SendFavoritesType(std::move(removed));
        }});
}

}
