#pragma once

#include "client/data/records/Pet.h"
#include "client/ui/widgets/ModelPreview.h"

namespace vanta {

class ZonePet;

// Shows a pet in a window, in the size that suits it there.
class PetPreview : public ModelPreview {
public:
    void ShowPet(const PetData& row);

private:
    Ref<ZonePet> _pet;
};

}
