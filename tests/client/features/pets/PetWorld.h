/*
 * Prepares a player whose pets a test decides, for tests of what is done with pets. Own writes the
 * server's record and lets the client ask for it, Summon calls a pet through the client, and
 * OpenWindow shows the window. Each of them waits for the client to follow, so that a test can go
 * on at once.
 */
#pragma once

#include <vector>

#include "client/features/pets/PetContents.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "demo/server/Pets.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {

// A player in the village who has no pets yet, and may summon them one after the other.
class PetWorld : public BagWorld {
protected:
    // By their ranks.
    static constexpr int32_t MeadowSlime = 11001;
    static constexpr int32_t GreyPup = 11003;
    static constexpr int32_t DewSlime = 12001;
    static constexpr int32_t EmberSlime = 13001;
    static constexpr int32_t FrostWolf = 13003;
    static constexpr int32_t StormBat = 14001;
    static constexpr int32_t DawnDrake = 15001;

    static constexpr int32_t CallScroll = 721;

    PetWorld() {
        // The pet that is out goes while the record still has it, as the next line empties the
        // record.
        demo::Pets(ServerPlayer()).Dismiss();
        Own({});
        SetItem(CallScroll, &ItemData::UseDelay, 0);
    }

    static PetContents& Pets() { return PetContents::Instance(); }
    static Ref<UIPetWindow> Window() { return UIManager::Instance().GetActiveUI<UIPetWindow>(); }

    // The server has these, and tells of them.
    void Own(const std::vector<PetPacket>& pets, const std::vector<PetChangePacket>& exchanges = {}) {
        demo::PetsRecord& record = Record().pets;
        // Counters such as rareMixes are reset along with the pets, so a test sets them after this
        // call.
        record = {};
        for (const PetPacket& pet : pets) record.owned.Set(pet.petId, pet);
        for (const PetChangePacket& exchange : exchanges) record.exchanges.Set(exchange.idx, exchange);
        Pets().ReqPetList();
        Me().Wait(0.2);
    }
    void Summon(int32_t petId) {
        Pets().ReqPet(petId);
        AwaitPet(petId);
    }
    void AwaitPet(int32_t petId) {
        Me().Await("the pet", [=] { return PetContents::CurrentPetID() == petId; }, 2);
    }
    void OpenWindow() {
        Pets().ShowPetWIndow();
        // The window can be there while the screen is still locked; touches have to wait for both.
        auto isFree = [] { return Window() && !LockProgressScreenForNonPacket::IsActiveLock(); };
        Me().Await("the pet window", isFree, 5);
    }
};

}
