/*
 * Takes one place from lightning to marble to pet, by delayed calls. The marble either waits for
 * the player, which already counts as ready, or starts loading the pet after a moment. ShowPet can
 * cut in at any point, so the delayed steps test _isShown. SetPet ends whatever is still under way
 * and must come before the next Strike.
 */
#include "client/features/pets/draw/PetDrawSlot.h"

#include <utility>

#include "client/data/records/Effect.h"
#include "client/zone/objects/ZonePet.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/motion/ClipPlayer.h"

namespace vanta {

REGISTER_KIND(PetDrawSlot);

namespace {

constexpr int id_PetCreateFXNormal = 900;
constexpr int id_PetCreateFXRare = 901;
constexpr int id_PetMarbleNormal = 904;
constexpr int id_PetMarbleRare = 906;

}

void PetDrawSlot::PreloadEffects() {
    for (int id : {id_PetCreateFXNormal, id_PetCreateFXRare, id_PetMarbleNormal, id_PetMarbleRare}) {
        Row<CommonEffectData> row = EffectManager::GetCEData(id);
        if (row) EffectManager::Instance().PrevLoadEffect(row->filename);
    }
}

void PetDrawSlot::SetPet(Row<PetData> pet, bool isOpenedByPlayer) {
    // Calls left from the last draw would otherwise act on the new pet.
    CancelCalls();
    RemoveMarble();
    // The exchange clears the ticket, so the same effect is not released again later.
    EffectManager::Instance().ReleaseEffectImmediately(std::exchange(_strike, 0));
    Object().GetOrAdd<ZonePet>()->RemoveModel();
    _pet = pet;
    _isOpenedByPlayer = isOpenedByPlayer;
    _isReady = _isShown = false;
}

void PetDrawSlot::Strike(float marbleAppearTime, float fadeMarbleTime) {
    if (!_pet) return;
    // The lightning goes by rank, but the marble below goes by who opens it.
    _strike = Play(_pet->PetRank >= eItemRank::Rare ? id_PetCreateFXRare : id_PetCreateFXNormal);
    _fadeMarbleTime = fadeMarbleTime;
    CallLater("marble", marbleAppearTime, [this] { ShowMarble(); });
}

void PetDrawSlot::ShowMarble() {
    // The player may have asked for all of them meanwhile.
    if (_isShown) return;
    _marble = Play(_isOpenedByPlayer ? id_PetMarbleRare : id_PetMarbleNormal);
    if (_isOpenedByPlayer) return Finish();
    // An effect without a clip is no obstacle; the pet comes all the same.
    if (Ref<ClipPlayer> marble = Marble()) marble->Play(MarbleOpens);
    // It steps out when there is room.
    CallLater("pet", _fadeMarbleTime / 3, [this] {
        // ShowPet may have loaded it during the wait, which is 0.33 seconds at the ring's default
        // fade of 1.
        if (!_isShown) LoadPet();
    });
}

void PetDrawSlot::ShowPet() {
    RemoveMarble();
    if (_pet && !_isShown) LoadPet();
}

void PetDrawSlot::LoadPet() {
    // Set before loading ends, so that a second request does not load it again. IsShown thus means
    // requested, not yet visible.
    _isShown = true;
    Ref<ZonePet> view = Object().Get<ZonePet>();
    view->LoadPet(_pet->Id, [this, view](bool isLoaded) {
        if (isLoaded) view->PlaceModel(_pet->PetDrawScale, _pet->PetDrawPositionY);
        CallLater("fade", _fadeMarbleTime, [this] { RemoveMarble(); });
        // Also after a failed load, or the ring would wait for this place forever.
        Finish();
    });
}

void PetDrawSlot::Finish() {
    // Reports once per SetPet: a pet that the player opens was ready with its marble, so its
    // loading stays silent.
    if (!std::exchange(_isReady, true)) OnReady();
}

int64_t PetDrawSlot::Play(int effect) {
    return EffectManager::Instance().PlayCEOnAdd(effect, &Object(), nullptr);
}

void PetDrawSlot::RemoveMarble() {
    EffectManager::Instance().ReleaseEffectImmediately(std::exchange(_marble, 0));
}

Ref<ClipPlayer> PetDrawSlot::Marble() const {
    Ref<EffectComponent> effect = EffectManager::Instance().GetEffectComponent(_marble);
    return effect ? effect->Object().Find<ClipPlayer>() : nullptr;
}

}
