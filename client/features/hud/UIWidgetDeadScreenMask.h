#pragma once

#include <array>
#include <limits>

#include "client/ui/UIBase.h"

namespace vanta {

class CharacterStatus;

// Reddens the edges of the screen while the player's character has little health left. It lies below all other windows.
class UIWidgetDeadScreenMask : public UIBase, public IExcudeCloseUI {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    int OrderInHierachy() const override { return std::numeric_limits<int>::min(); }
    bool HideWhenClose() const override { return true; }

    // From now on it shows the health of the character that the player has now.
    static void ShowForPC();

protected:
    void Init() override;
    void OnShow() override;

private:
    void SetPC();
    void UpdateHP(const CharacterStatus& status);

    // From the weakest to the strongest.
    std::array<Ref<SceneObject>, 3> _screens;
    // Also while it is hidden, since little health shows it.
    Subscription _health;
};

}
