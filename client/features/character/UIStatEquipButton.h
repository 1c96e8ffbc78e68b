#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/Color.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"

namespace vanta {

class RepeatPressButton;
class UIStatPoints;

// One of the main stats in the middle of the character sheet, with the buttons that give it a point or take it back.
class UIStatEquipButton {
public:
    UIStatEquipButton(eStatType stat, UIStatPoints& parents);
    UIStatEquipButton(const UIStatEquipButton&) = delete;
    UIStatEquipButton& operator=(const UIStatEquipButton&) = delete;

    // How many points the player can give to each stat.
    static int32_t GetMaxStatValue();

    eStatType Stat() const { return _stat; }
    void UpdateStatValue(int32_t total, const Color& color);
    // Which buttons can be used.
    void UpdateButtonState(bool up, bool down);

private:
    // They are there for the chosen stat, unless it has all that it can get.
    void ShowButtons();
    void OnToggleStat(bool enable);

    UIStatPoints& _parents;
    eStatType _stat;
    Ref<Toggle> _toggle;
    Ref<Label> _txtValue;
    Ref<RepeatPressButton> _btnStatUp;
    Ref<RepeatPressButton> _btnStatDown;
};

}
