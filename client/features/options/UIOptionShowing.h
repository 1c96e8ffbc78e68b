/*
 * Keeps the rows of the page in an array indexed by eShowingToggleOption; a row reads its state
 * from the options and writes choices back, while the page builds the rows and applies the
 * options.
 */
#pragma once

#include <array>

#include "client/features/options/UIViewOption.h"
#include "client/protocol/enums/Option.h"

namespace vanta {

class ShowingToggleContainer : public ToggleOptionContainer<eShowingToggleOption> {
protected:
    void SetInitValue() override;
    void OnChangedToggle(int index, bool isOn) override;
};

// What is shown of characters, and on the screen.
class UIOptionShowing : public UIViewOption {
public:
    void Init() override;
    void ApplyOptions() override;

private:
    std::array<ShowingToggleContainer, static_cast<size_t>(eShowingToggleOption::Max)> showingToggleContainer;
};

}
