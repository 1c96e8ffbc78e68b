#pragma once

#include "client/features/pets/UIPetSubPanel.h"

namespace vanta {

// Drawn pets that can still be exchanged.
class UISubPanel_PetChange : public UIPetSubPanel {
public:
    void UpdateUI(const PetUIData*) override { Refresh(); }

protected:
    void OnShow() override;

private:
    void Refresh() override;
};

}
