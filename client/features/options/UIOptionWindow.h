#pragma once

#include <memory>

#include "client/protocol/enums/Option.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/UIViewGroup.h"
#include "engine/ui/Slider.h"

namespace vanta {

class UIOptionAccount;
class UIOptionControl;
class UIOptionNotify;
class UIViewOption;

// The player's settings: a tab for each group of VantaOptions, with up to three pages. What is changed takes effect at
// once, but for the filters of the search, and is stored when the window closes or the game is paused. Outside of zones
// there is the System tab alone.
class UIOptionWindow : public UIBase, public ITopBar {
public:
    static constexpr int MenuSound = 100003;
    static constexpr int ToggleSound = 100005;

    // Whether it is shown. Until then its rows of toggles are being set up, and ignore changes.
    static inline bool InitUI = false;

    // In a zone. Only there views build controls whose settings act there.
    static bool CanApply();
    // The look of a slider, of which `target` is the element. Its fill keeps its colour.
    static void SetSliderUIState(SceneObject& target, Ref<Slider> slider, bool enable);
    // Fades the parent of a control's element, and lets touches through it while it is disabled.
    static void SetGroupEnable(SceneObject& element, bool enable);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override { UITopStateBar::SetMenu(ScreenContentsType::Option, this); }
    void OnClose() override { Close(); }

    void OnToggleCategory(eOptionUIMenu menu, bool force = false);
    void OnToggleSubCategory(bool enable, int index);

    std::shared_ptr<UIOptionControl> Control() const;
    std::shared_ptr<UIOptionNotify> Notify() const;
    std::shared_ptr<UIOptionAccount> Account() const;

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    // The system may end a program that is in the background.
    void OnPaused(bool paused) override {
        if (paused) StoreOptions();
    }

private:
    void StoreOptions() const;
    UIViewOption& View(eOptionUIMenu menu) const;
    void InitCategories();
    void InitSubCategories();

    // By eOptionUIMenu.
    std::shared_ptr<UIViewGroup> _viewGroup;
    std::vector<Ref<Toggle>> _subMenu;
    eOptionUIMenu _currentCategory = eOptionUIMenu::Control;
};

}
