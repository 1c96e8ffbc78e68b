// The pet that walks beside a player's character, and the mount that carries it.

#include "client/features/pets/PetContents.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/enums/Option.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneCharacterRide.h"
#include "client/zone/objects/ZonePet.h"
#include "client/zone/visual/BattleCharacterModel.h"

namespace vanta {
namespace {

// Its row of CharacterBase.
constexpr int32_t MountId = 3001;

}

void ZoneCharacterPC::CreatePet(int32_t petId) {
    // The id is stored before RefreshPet, which reads it. Summoning the same pet again leaves
    // PetContents untouched.
    bool isAnother = std::exchange(CurrentPetID, petId) != petId;
    RefreshPet();
    PetContents* pets = isAnother && IsMyPC ? PetContents::Existing() : nullptr;
    if (pets) pets->OnChanged();
}

void ZoneCharacterPC::RemovePet() {
    CreatePet(0);
}

void ZoneCharacterPC::RefreshPet() {
    eShowingFlag wanted = IsMyPC ? eShowingFlag::Showing_ShowMyPet : eShowingFlag::Showing_ShowOtherPet;
    // A pet that the player does not want to see counts as 0. With CurrentPetID 7 and the option
    // off, the visible pet is removed but the 7 stays, so a later RefreshPet with the option on
    // brings it back.
    int32_t shownId = BitFlag::Is(VantaOptions::showing.ShowingFlag, wanted) ? CurrentPetID : 0;
    if (shownId == (_Pet ? _Pet->PetId() : 0)) return;
    if (_Pet) _Pet->RemovePet();
    _Pet = ZonePet::CreatePet(*this, shownId);
}

void ZoneCharacterPC::RideModel() {
    if (_ride) return UnRideModel();
    _ride = SceneObject::Create("RIDE", &Object())->Add<ZoneCharacterRide>();
    // ShownBody and not _model, which may be a hidden body that is still being assembled.
    // ShowCompleteModel hands over the new one later.
    _ride->SetPassengerModel(ShownBody());
    _ride->Spawn(MountId);
}

void ZoneCharacterPC::UnRideModel() {
    Ref<ZoneCharacterRide> ride = std::exchange(_ride, nullptr);
    if (!ride) return;
    // The rider's body must leave the saddle before the mount's object is destroyed, or it would
    // go with it.
    if (ShownBody()) ShownBody()->UnRide(Object());
    ride->Object().Destroy();
    if (BattleControl()) BattleControl()->SetActiveActionChart(ActionConstants::CRC_CODE_ACTION_WAIT, false);
}

}
