#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "client/protocol/enums/Item.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Three pets of one grade, of which one of the next grade becomes.
class UICardPetSynthesisList : public UICard {
public:
    // The player has touched one of them.
    std::function<void(int place)> OnCancel;

    // Up to three, which the player has.
    void SetPets(const std::vector<int32_t>& petIds);

protected:
    void Init() override;

private:
    void ShowGrades(eItemRank rank);
};

}
