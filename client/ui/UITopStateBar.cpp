/*
 * Runs the one bar that full screens share for their title, tabs, close button and the character's
 * widgets. A screen asks for it through SetMenu; Serve waits for the bar, makes that screen the
 * current one and applies its settings. Touches on tabs and on the close button then go to the
 * callbacks of the current screen. Those callbacks, the lock and the hidden parts belong to one
 * screen at a time, so they are reset when another takes over or the bar hides. The static methods
 * look the bar up on each call and mostly do nothing without one.
 */
#include "client/ui/UITopStateBar.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIGoldCash.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UITopStateBar, "UI/Common/UITopStateBar.prefab");

namespace {

struct Title {
    std::string_view key = "이름 없음";
    int iconId = 0;
};

Title TitleOf(ScreenContentsType type) {
    using enum ScreenContentsType;
    static const std::map<ScreenContentsType, Title> titles = {
        {Trade, {"UI_MainMenu_Trade", 10019}},
        {Pet, {"UI_MainMenu_Pet", 10012}},
        {Option, {"UI_MainMenu_Setting", 10016}},
        {Morph, {"UI_MainMenu_Morph", 10011}},
        {Craft, {"UI_MainMenu_Making", 10010}},
        {BossDashBoard, {"UI_MainMenu_BossInfo", 10021}},
        {NpcShop, {"", 10001}},
        {Enchant, {"UI_MainMenu_Enchant", 10001}},
        {AttachOption, {"UI_MainMenu_AttachOption", 10001}},
        {Mail, {"UI_MainMenu_Mail", 10009}},
        {Storage, {"UI_Storage_TitleName", 10001}},
        {GuildJoin, {"UI_GuildList_GuildList", 10007}},
        {GuildCreate, {"UI_MainMenu_GuildCreate", 10007}},
        {Guild, {"UI_MainMenu_Guild", 10007}},
        {Dungeon, {"UI_MainMenu_Dungeon", 10001}},
        {Quest, {"UI_QuestMain_Title", 10001}},
        {Ranking, {"UI_MainMenu_Ranking", 10001}},
        {Collection, {"UI_MainMenu_Collection", 10002}},
        {Achievement, {"UI_MainMenu_Achievement", 10000}},
        {PvpHistory, {"UI_MainMenu_Record", 0}},
        {BMStore, {"UI_Trade_MainTap_1", 0}},
        {Renewed, {"UI_Renewed_Main_Title", 10001}},
    };
    auto found = titles.find(type);
    // A type without an entry gets the default key and icon 0, which SetTitle takes as no icon.
    return found == titles.end() ? Title() : found->second;
}

Ref<UITopStateBar> Bar() {
    return UIManager::Find<UITopStateBar>();
}

bool IsInZone() {
    return GameScenes::Get().CurrentSceneType() == eCurrentSceneType::Zone;
}

}

void UITopStateBar::SetMenu(ScreenContentsType type, std::vector<std::string> menu, Ref<UIBase> currentUI,
                            std::function<void(int)> tabCallBack, std::function<void()> onShown) {
    auto show = [menu = std::move(menu), tabCallBack = std::move(tabCallBack),
                 onShown = std::move(onShown)](UITopStateBar& bar) {
        // A tab that comes back into sight may switch others, which is no news to anyone.
        bar._onTabClickResult = nullptr;
        bar.ShowTabs(menu);
        bar._onTabClickResult = tabCallBack;
        // Runs last, so it can pick a tab or set dots and locks: the tabs have been laid out, and
        // the tab callback is in place to hear of the choice.
        if (onShown) onShown();
    };
    Serve(currentUI, type, std::move(show));
}

void UITopStateBar::SetMenu(ScreenContentsType type, Ref<UIBase> currentUI, std::function<void()> btnCloseCallBack) {
    Serve(currentUI, type, [btnCloseCallBack = std::move(btnCloseCallBack)](UITopStateBar& bar) {
        bar.SetActive("obj_menu", false);
        // Stays until another screen takes the bar or the bar hides. If the same screen calls the
        // other SetMenu later, this callback is kept.
        bar._onBtnCloseClickResult = btnCloseCallBack;
    });
}

void UITopStateBar::SetDefaultMenu(int index) {
    const Tab* tab = FindTab(index);
    if (!tab) return;
    tab->toggle->SetOn(true);
    Bar()->ReportTab(index);
}

void UITopStateBar::SetCurrentMenu(int index, bool invokeChange) {
    const Tab* tab = FindTab(index);
    if (!tab) return;
    // Keeps the toggles' change handlers quiet until the method returns, so the screen hears of
    // the switch only from the ReportTab below, and not at all if invokeChange is false.
    UIBaseFunction::SilentToggles silent;
    // Their group switches the others off.
    tab->toggle->SetOn(true);
    if (invokeChange) Bar()->ReportTab(index);
}

void UITopStateBar::SetEnableToggle(int index, bool enable) {
    if (const Tab* tab = FindTab(index)) tab->toggle->Object().SetActive(enable);
}

void UITopStateBar::SetMenuReddot(int menuIndex, bool enable) {
    if (const Tab* tab = FindTab(menuIndex)) tab->reddot->SetActive(enable);
}

bool UITopStateBar::GetMenuRedDot(int menuIndex) {
    const Tab* tab = FindTab(menuIndex);
    return tab && tab->reddot->IsActiveSelf();
}

void UITopStateBar::SetMenuEffect(int menuIndex, bool enable) {
    if (const Tab* tab = FindTab(menuIndex)) tab->effect->SetActive(enable);
}

void UITopStateBar::SetMenuLock(int menuIndex, bool flag) {
    // The flag goes straight to Interactable, so true leaves the tab usable; in UiLock_CloseButton
    // true blocks the button.
    if (const Tab* tab = FindTab(menuIndex)) UIUtil::Interactable(tab->toggle, flag);
}

void UITopStateBar::UiLock_CloseButton(bool isLocked) {
    if (Ref<UITopStateBar> bar = Bar()) UIUtil::Interactable(bar->Element<Button>("btn_close"), !isLocked);
}

void UITopStateBar::ToggleMileage(bool flag) {
    Ref<UIGoldCash> currency = Bar() ? Bar()->GetUIEventObject<UIGoldCash>("prefab_currency") : nullptr;
    if (currency) currency->ToggleMileage(flag);
}

std::string UITopStateBar::GetContentsTitle(ScreenContentsType type) {
    return Localization::Get(TitleOf(type).key);
}

int UITopStateBar::GetContentsTitleIcon(ScreenContentsType type) {
    return TitleOf(type).iconId;
}

void UITopStateBar::SetTitle(ScreenContentsType type) {
    SetCustomTitle(GetContentsTitle(type));
    int iconId = GetContentsTitleIcon(type);
    // Stores the new icon and stops if it is the one already shown. Going from Guild to
    // GuildCreate, both 10007, loads nothing; going on to PvpHistory, with 0, hides the image.
    if (std::exchange(_iconId, iconId) == iconId) return;
    SetActive("img_title", iconId != 0);
    if (iconId != 0) UIManager::Instance().LoadIconSpriteAsync(iconId, Element<Image>("img_title"));
}

void UITopStateBar::HideCanvas(bool hide) {
    // Unseen buttons take no touches.
    if (Ref<UITopStateBar> bar = Bar()) bar->SetActive("canvasGroup", !hide);
}

Ref<UITopStateBar> UITopStateBar::InSight() {
    Ref<UITopStateBar> bar = Bar();
    // An active bar does not count while the pet draws are shown.
    return bar && bar->IsActive() && !GamePets::Get().IsDrawShown() ? bar : nullptr;
}

void UITopStateBar::HoldStats(bool hold) {
    Ref<UITopStateBar> bar = Bar();
    if (!bar) return;
    for (std::string_view key : {"prefab_hpmp", "prefab_attackinfo"}) {
        // It listens to the character while it is enabled, and catches up then.
        if (Ref<UIBase> widget = bar->Element(key)->Get<UIBase>()) widget->SetEnabled(!hold);
    }
}

void UITopStateBar::Refresh() {
    for (const Ref<SceneObject>& object : _widgets) {
        if (Ref<UIBase> widget = object->Get<UIBase>()) widget->Refresh();
    }
}

void UITopStateBar::Init() {
    _widgets = {Element("prefab_hpmp"), Element("prefab_currency"), Element("prefab_attackinfo")};
    for (int i = 0; i < TAB_MAX; ++i) {
        _tabs.push_back({Element<Toggle>(Format("tab_menu{0}", i)), Element<Label>(Format("lbl_menu{0}", i)),
                         Element(Format("obj_reddot{0}", i)), Element(Format("obj_eff{0}", i))});
        UIBaseFunction::SetToggleChangeHandler(_tabs.back().toggle, [this, i](bool on) {
            // Choosing a tab also switches the previous one off, and that change must not be
            // reported as a choice.
            if (on) ReportTab(i);
        });
    }
    SetButtonClickHandler("btn_close", [this] { OnBtnClose(); }, eUISoundType::closeBtnClick);
}

void UITopStateBar::OnShow() {
    for (const Ref<SceneObject>& widget : _widgets) widget->SetActive(IsInZone());
    // The battery-saving screen covers all of it anyway.
    bool isCovered = GameView::Get().CurrentUILevel() == CameraUILevel::Lowest;
    // Lowers the drawing of the world while a screen is open in a zone; OnHide undoes it. The
    // Lowest level is left alone, as Simple would raise it.
    if (IsInZone() && !isCovered) GameView::Get().SetRenderLevelForUI(CameraUILevel::Simple);
}

void UITopStateBar::OnHide() {
    // The steps below find the bar through the manager, which may already be gone.
    if (!UIManager::Existing()) return;
    ResetScreenSettings();
    // The current screen is cleared before the manager is told, not after: if that call leads to a
    // new screen being served, clearing afterwards would wipe out the new one.
    UIManager::Instance().OnTopBarHidden(std::exchange(_currentScreenUI, nullptr));
    // The screen may have stayed, or opened another one in its place.
    if (IsActive() || !IsInZone() || GameView::Get().CurrentUILevel() != CameraUILevel::Simple) return;
    // Reached only if the level is still Simple, so one that something else has set in the
    // meantime stays.
    GameView::Get().SetRenderLevelForUI(CameraUILevel::Default);
}

void UITopStateBar::Serve(Ref<UIBase> screen, ScreenContentsType type, std::function<void(UITopStateBar&)> apply) {
    UIManager::Instance().CreateUIAsync<UITopStateBar>([screen, type, apply = std::move(apply)](UITopStateBar& bar) {
        // The screen may have closed while the bar was being created. The bar then stays up only
        // if it is serving another screen.
        if (!screen || !screen->IsActive()) return bar.Object().SetActive(static_cast<bool>(bar._currentScreenUI));
        // Must come before apply, whose new callbacks the reset would drop. A repeated call from
        // the same screen skips it and so keeps the close callback, the lock and the hidden parts
        // as they were.
        if (std::exchange(bar._currentScreenUI, screen) != screen) bar.ResetScreenSettings();
        bar.Object().SetActive(true);
        bar.SetTitle(type);
        apply(bar);
    });
}

// Null without a bar or for an index out of range, which is why the tab setters ignore such calls.
// The pointer leads into the bar's own list, filled in Init, so use it at once and do not store
// it.
const UITopStateBar::Tab* UITopStateBar::FindTab(int index) {
    Ref<UITopStateBar> bar = Bar();
    return bar && index >= 0 && index < std::ssize(bar->_tabs) ? &bar->_tabs[index] : nullptr;
}

void UITopStateBar::ResetScreenSettings() {
    _onTabClickResult = nullptr;
    _onBtnCloseClickResult = nullptr;
    UiLock_CloseButton(false);
    HideCanvas(false);
    HoldStats(false);
}

void UITopStateBar::ShowTabs(const std::vector<std::string>& menu) {
    SetActive("obj_menu", true);
    // Goes over the tabs and not the names: with three names, tabs 0 to 2 show and the others are
    // hidden, while names beyond the last tab are dropped.
    for (size_t i = 0; i < _tabs.size(); ++i) {
        const Tab& tab = _tabs[i];
        tab.toggle->Object().SetActive(i < menu.size());
        if (i >= menu.size()) continue;
        tab.name->SetText(menu[i]);
        // Locks, dots and effects left from the previous menu are cleared here, even when the same
        // screen sets a new menu, so a screen has to set its own again after each SetMenu.
        UIUtil::Interactable(tab.toggle, true);
        tab.reddot->SetActive(false);
        tab.effect->SetActive(false);
    }
}

// Of copies, here and below: a callback may close the bar, which drops it.
void UITopStateBar::ReportTab(int index) {
    // Without a current screen, as after OnHide, a change of tab is dropped.
    if (auto onTab = _onTabClickResult; onTab && _currentScreenUI) onTab(index);
}

void UITopStateBar::OnBtnClose() {
    auto onClose = _onBtnCloseClickResult;
    // A screen's own callback replaces the usual closing altogether, so it has to close the screen
    // itself if that is wanted.
    if (onClose && _currentScreenUI) return onClose();
    UIManager::Instance().AskToClose(_currentScreenUI);
}

}
