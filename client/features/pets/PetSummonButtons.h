#pragma once

#include <cstdint>

#include "client/ui/UIBase.h"

namespace vanta {

// Summons a pet with one of the player's scrolls, whose number it shows, or sends it away again.
class PetSummonButtons : public UICard {
public:
    // Shows the exact number of scrolls even if it is above 99.
    bool countsAll = false;

    // One that the player has, or 0.
    void SetPet(int32_t petId);
    // Another pet is out, or the scrolls have changed.
    void Refresh() override;
    // A scroll in the quick slots is no longer used by itself.
    static void StopAutoSummon();

protected:
    void Init() override;

private:
    void OnClickPet() const;
    static void OnClickPetCancel();

    int32_t _petId = 0;
};

}
