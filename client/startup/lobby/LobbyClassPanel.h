#pragma once

#include "client/startup/lobby/LobbyViews.h"

namespace vanta {

// The panel of the creation window that describes a class: its three tiers, three strengths, weapons and stats. Its
// elements are those of that window.
class LobbyClassPanel {
public:
    static constexpr int MaxUpgradeJobCount = 3;
    static constexpr int MaxAbillityCount = 3;

    void Init(UIBase& window);
    void SetInfoClass(int32_t characterBaseId);

    bool IsShowing() const { return _panel.IsShowing(); }
    // With the first tier.
    void FadeIn();
    void FadeOut() { _panel.FadeOut(1); }
    void Hide() { _panel.Hide(); }

private:
    void ShowTiers(int32_t characterBaseId);
    void ShowAbillities(eCharacterClass type);
    // Binds a choice to `show`, and runs that now if it is the first choice.
    void Offer(std::string_view keyPattern, int index, std::function<void()> show);

    Ref<UIBase> _window;
    FadingPanel _panel;
};

}
