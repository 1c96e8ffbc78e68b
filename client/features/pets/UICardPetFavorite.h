#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "client/features/pets/PetUIData.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A place for a favourite pet, while they are arranged. It offers what can be done there with the pet that is chosen.
class UICardPetFavorite : public UICard {
public:
    // The player has touched the pet there.
    std::function<void(int32_t petId)> onChoose;

    // `place` counts from 1, and `chosenPetId` is a pet of the player, or 0.
    void SetPlace(int32_t place, std::optional<PetUIData> pet, int32_t chosenPetId);

protected:
    void Init() override;

private:
    int32_t _place = 0;
    // 0 if the place is free.
    int32_t _petId = 0;
    int32_t _chosenPetId = 0;
};

}
