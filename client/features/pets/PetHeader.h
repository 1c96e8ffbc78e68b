#pragma once

#include "client/features/pets/PetUIData.h"
#include "client/ui/UIBase.h"

namespace vanta {

// What a pet is called, whose it is, and how far it has grown.
class PetHeader : public UICard {
public:
    void Show(const PetUIData& pet);
    void ShowName(const PetUIData& pet);
    // At another level than it has, as it looks on its way there.
    void ShowLevel(const PetUIData& pet, int level, int64_t exp);
};

}
