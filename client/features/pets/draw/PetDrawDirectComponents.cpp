/*
 * Switches the stage between the ring and the scene of a rare pet, of which one is active at a
 * time. ShowRareScene sets the tracks for the rank and starts the timeline, ShowRarePet brings the
 * model later, and ShowRing removes it again. Their references are used without a test, so
 * IsComplete has to be true first.
 */
#include "client/features/pets/draw/PetDrawDirectComponents.h"

#include "client/data/records/Pet.h"
#include "client/features/hud/ZonePause.h"
#include "client/features/pets/draw/PetDrawRing.h"
#include "client/features/pets/draw/UIPopupPetDraw.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZonePet.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/world/Camera.h"

namespace vanta {

REGISTER_KIND(PetDrawDirectComponents);

// Both are defined here because the header only declares ZonePause, and unique_ptr needs the full
// type to delete it.
PetDrawDirectComponents::PetDrawDirectComponents() = default;
PetDrawDirectComponents::~PetDrawDirectComponents() = default;

bool PetDrawDirectComponents::IsComplete() const {
    return pd_PetDirectingPreSelect && pd_PetDirectingPostSelect && zonePetView_Rare && ringCamera &&
           trans_PetDrawRevolver && trans_PetDrawRevolver->HasPlaces();
}

void PetDrawDirectComponents::ShowRareScene(eItemRank rank) {
    ShowScene(true);
    TimelinePlayer& scene = *pd_PetDirectingPostSelect;
    // Each track is set for each pet, muted or not, so nothing depends on the rank shown before.
    auto play = [&](std::string_view track, bool plays) { scene.Mute(track, !plays); };
    // The tracks "OFF" put the lights of the other ranks out.
    play("PET_Rare_BG", rank == eItemRank::Rare);
    play("PET_Rare_BG_OFF", rank != eItemRank::Rare);
    play("PET_Hero_BG", rank == eItemRank::Epic);
    play("PET_Hero_BG_OFF", rank != eItemRank::Epic);
    play("PET_Legend_BG", rank == eItemRank::Legendary);
    play("PET_Legend_BG_OFF", rank != eItemRank::Legendary);
    // Two star tracks serve three ranks: Legendary takes the Hero one, as Epic does.
    play("PET_Rare_StarEF01", rank == eItemRank::Rare);
    play("PET_Hero_StarEF01", rank != eItemRank::Rare);
    scene.Play();
}

void PetDrawDirectComponents::ShowRing() {
    zonePetView_Rare->RemoveModel();
    ShowScene(false);
}

void PetDrawDirectComponents::ShowRarePet(const PetData& pet) {
    // The callback keeps the row, not the reference, as loading may end after this call. If it
    // fails, nothing is placed.
    zonePetView_Rare->LoadPet(pet.Id, [this, row = Row<PetData>(&pet)](bool isLoaded) {
        if (isLoaded) zonePetView_Rare->PlaceModel(row->PetDrawAppearScale, row->PetDrawAppearPositionY);
    });
}

void PetDrawDirectComponents::ShowScene(bool isRare) {
    ringCamera->Object().SetActive(!isRare);
    pd_PetDirectingPostSelect->Object().SetActive(isRare);
}

void PetDrawDirectComponents::OnEnabled() {
    _zonePause = std::make_unique<ZonePause>(UIManager::Find<UIPopupPetDraw>());
}

void PetDrawDirectComponents::OnDisabled() {
    _zonePause = nullptr;
}

}
