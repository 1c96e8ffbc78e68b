#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/ui/UIBase.h"

namespace vanta {

// A screen that has the top bar. The two close together.
class ITopBar {
public:
    // Calls UITopStateBar::SetMenu. The screen runs it whenever it is shown, and UIManager when the screen has lost the
    // bar while open.
    virtual void SetTopBar() = 0;
    // Runs before the screen is hidden or deleted, however it is closed: the place to save and clean up. The screen
    // closes itself here, since the bar's close button and the back key do no more than this; it need not close the
    // bar. One that stays keeps the bar, and is called again on the next attempt.
    //
    // Only UIManager calls it, once for each attempt. Others call Close(): after a direct call it would run twice.
    virtual void OnClose() = 0;

protected:
    ~ITopBar() = default;
};

// The bar across the top of a screen: its title, its tabs, the close button, and in a zone the character's gauges and
// currencies. There is one for all screens. While it does not exist, all static functions but SetMenu do nothing.
class UITopStateBar : public UIBase, public IExcudeCloseUI {
public:
    static constexpr int TAB_MAX = 7;

    // `currentUI` is an ITopBar. The callbacks, the close button's lock, HideCanvas and HoldStats are reset when
    // the bar closes, or serves another screen.
    // `onShown` runs once the tabs are there.
    static void SetMenu(ScreenContentsType type, std::vector<std::string> menu, Ref<UIBase> currentUI,
                        std::function<void(int)> tabCallBack, std::function<void()> onShown = nullptr);
    // Without tabs. With a callback the close button runs that, and nothing else.
    static void SetMenu(ScreenContentsType type, Ref<UIBase> currentUI,
                        std::function<void()> btnCloseCallBack = nullptr);

    // The callback runs when a tab is switched on; these two may run it once more. The second plays no sound.
    static void SetDefaultMenu(int index);
    static void SetCurrentMenu(int index, bool invokeChange);

    static void SetEnableToggle(int index, bool enable);
    static void SetMenuReddot(int menuIndex, bool enable);
    static bool GetMenuRedDot(int menuIndex);
    static void SetMenuEffect(int menuIndex, bool enable);
    // True enables the tab,
    static void SetMenuLock(int menuIndex, bool flag);
    // whereas here true disables the button.
    static void UiLock_CloseButton(bool isLocked);
    static void ToggleMileage(bool flag);
    static void HideCanvas(bool hide);
    // Null if there is none to be seen: the stage of drawn pets lies over it.
    static Ref<UITopStateBar> InSight();
    // The character's stats stay as they are shown, whatever becomes of them meanwhile.
    static void HoldStats(bool hold);

    static std::string GetContentsTitle(ScreenContentsType type);
    static int GetContentsTitleIcon(ScreenContentsType type);

    void SetTitle(ScreenContentsType type);
    void SetCustomTitle(std::string_view title) { SetText("lbl_title", title); }
    Ref<UIBase> GetScreenUI() const { return _currentScreenUI; }

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    bool HideWhenClose() const override { return true; }
    void Refresh() override;

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    struct Tab {
        Ref<Toggle> toggle;
        Ref<Label> name;
        Ref<SceneObject> reddot;
        Ref<SceneObject> effect;
    };

    // Shows the bar for a screen, if that is still open when the bar has loaded.
    static void Serve(Ref<UIBase> screen, ScreenContentsType type, std::function<void(UITopStateBar&)> apply);
    static const Tab* FindTab(int index);
    void ResetScreenSettings();
    void ShowTabs(const std::vector<std::string>& menu);
    void ReportTab(int index);
    void OnBtnClose();

    std::vector<Tab> _tabs;
    std::vector<Ref<SceneObject>> _widgets;
    Ref<UIBase> _currentScreenUI;
    std::function<void(int)> _onTabClickResult;
    std::function<void()> _onBtnCloseClickResult;
    int _iconId = -1;
};

}
