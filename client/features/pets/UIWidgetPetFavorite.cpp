/*
 * Shows the nine favourites and offers the chosen one for summoning. A click only stores an id;
 * Refresh then checks that id, fills the cards and hands the result to the summon buttons. Changes
 * of pets or items run the same Refresh, so the choice is checked again each time.
 */
#include "client/features/pets/UIWidgetPetFavorite.h"

#include "client/features/inventory/InventoryManager.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/PetSummonButtons.h"
#include "client/features/pets/UICardPetSlot.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/pets/UIPopupPetFavorite.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIWidgetPetFavorite, "UI/Pet/UIWidgetPetFavorite.prefab");

namespace {

void Arrange() {
    // The popup opens from the callback because it looks for the pet window as soon as it is
    // shown.
    PetContents::Instance().ShowPetWIndow(
        [](UIPetWindow&) { UIManager::Instance().ShowUI<UIPopupPetFavorite>(nullptr); });
}

}

void UIWidgetPetFavorite::Init() {
    SetCloseButton("btn_close");
    SetButtonClickHandler("btn_petmanage", Arrange);
    Element<PetSummonButtons>("obj_summon")->countsAll = true;
    for (size_t i = 0; i < _cards.size(); ++i) {
        _cards[i] = Element<UICardPetSlot>(Format("obj_slot{0}", i));
        _cards[i]->SetType(PetUIMenu::PetFavorite);
        _cards[i]->onClick = [this](UICardPetSlot& clicked) {
            // A click on an empty place leaves the choice as it was.
            if (clicked.Pet()) Select(clicked.Pet()->PetId());
        };
    }
}

void UIWidgetPetFavorite::OnShow() {
    ListenWhileShown(PetContents::Instance().OnChanged, [this] { Refresh(); });
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { Refresh(); });
    // This is the first place, not the first one that is filled: with place 1 empty and place 2
    // taken, nothing is chosen.
    std::optional<PetUIData> first = PetContents::Instance().FavoritePlaces().front();
    Select(first ? first->PetId() : 0);
}

void UIWidgetPetFavorite::Select(int32_t petId) {
    _selectedId = petId;
    Refresh();
}

void UIWidgetPetFavorite::Refresh() {
    const PetPacket* selected = PetContents::Instance().FindPet(_selectedId);
    // Position 0 means no favourite, so a pet that was taken off the list loses the choice too.
    if (!selected || selected->favoritePos == 0) _selectedId = 0;
    PetContents::Places favorites = PetContents::Instance().FavoritePlaces();
    for (size_t i = 0; i < _cards.size(); ++i) {
        _cards[i]->SetPet(favorites[i]);
        _cards[i]->SetSelect(favorites[i] && favorites[i]->PetId() == _selectedId);
    }
    Element<PetSummonButtons>("obj_summon")->SetPet(_selectedId);
}

}
