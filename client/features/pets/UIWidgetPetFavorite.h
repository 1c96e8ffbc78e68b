#pragma once

#include <array>
#include <cstdint>

#include "client/ui/UIBase.h"

namespace vanta {

class UICardPetSlot;

// The player's favourite pets, from which it summons one.
class UIWidgetPetFavorite : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Left; }

    void Refresh() override;

protected:
    void Init() override;
    void OnShow() override;

private:
    void Select(int32_t petId);

    std::array<Ref<UICardPetSlot>, 9> _cards;
    // 0 if none is chosen.
    int32_t _selectedId = 0;
};

}
