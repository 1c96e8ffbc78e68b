#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Pet.h"

namespace vanta {

struct PetData;

// Pets that the player has got, and how, for the stage on which they appear.
struct PetDraw {
    ePetDrawResultType type = ePetDrawResultType::Draw;
    std::vector<int32_t> pets;
    // What has paid for it; the other is 0.
    int32_t drawItemId = 0;
    int32_t drawBMStoreId = 0;
    // For what the pet has been picked.
    ePetSpecialPickActionType pickType{};
    // Those that have been combined.
    std::vector<int32_t> materials;

    // The stage announces that there is more to come than the player had to expect.
    bool IsPromising() const;
    // Its marble stays closed until the player opens it.
    bool IsOpenedByPlayer(const PetData& pet) const;
    // The server tells others of it once the player has seen it.
    bool IsAnnounced(const PetData& pet) const;
};

}
