#pragma once

#include <array>

#include "client/ui/UIBase.h"

namespace vanta {

class UICardPetFavorite;

// Arranges the player's nine favourite pets, beside the pet window, where the player chooses them.
class UIPopupPetFavorite : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    void Refresh() override;

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    static void OnClickDeleteAll();

    std::array<Ref<UICardPetFavorite>, 9> _cards;
};

}
