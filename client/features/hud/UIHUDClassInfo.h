#pragma once

#include <string_view>

#include "client/ui/UIBase.h"

namespace vanta {

// The badge of the character's class, which expands and folds the second row of quick slots.
class UIHUDClassInfo : public UIBase {
public:
    static constexpr std::string_view BTN_STATUS = "btn_character";

    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    // The class may have changed.
    void Refresh() override;
    // Also by a key.
    void ToggleExtendQuickSlot();
    // The row has been expanded or folded.
    void OnExpanded();

protected:
    void Init() override;
    void OnShow() override;

private:
    void HideEffects();
    void ShowEffect();
    void ShowArrow();
};

}
