#pragma once

#include <optional>

#include "client/features/pets/PetHeader.h"
#include "client/features/pets/PetStatList.h"
#include "client/features/pets/UIPetSubPanel.h"

namespace vanta {

// All about a pet, beside its model, and the buttons that summon it.
class UISubPanel_PetInfo : public UIPetSubPanel {
public:
    void UpdateUI(const PetUIData* pet) override;
    void UpdateItems() override;

protected:
    void Init() override;

private:
    void ShowSkill();
    static void OnClickPetManage();

    std::optional<PetUIData> _pet;
    Ref<PetHeader> _header;
    std::optional<PetStatList> _stats;
};

}
