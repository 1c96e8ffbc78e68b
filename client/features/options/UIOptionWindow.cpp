/*
 * Runs the settings window: a row of tabs, up to three pages in each, and one view for every tab.
 * Init builds the tabs, then the views, and last opens a category; from then on a tab leads to
 * OnToggleCategory, which renames the page entries and opens the first page. The views change the
 * options while the window is open, and OnHide has all of them apply what they hold. Outside a
 * zone only the system tab is offered.
 */
#include "client/features/options/UIOptionWindow.h"

#include <string>
#include <vector>

#include "client/core/sound/SoundManager.h"
#include "client/features/hud/UIHUDAttackInfo.h"
#include "client/features/hud/UIHUDHpMp.h"
#include "client/features/options/UIOptionAccount.h"
#include "client/features/options/UIOptionControl.h"
#include "client/features/options/UIOptionExploration.h"
#include "client/features/options/UIOptionNotify.h"
#include "client/features/options/UIOptionShowing.h"
#include "client/features/options/UIOptionString.h"
#include "client/features/options/UIOptionSystem.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/streaming/EnvironmentSettings.h"
#include "engine/base/Enum.h"
#include "engine/base/Format.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UIOptionWindow, "UI/Options/UIOptionWindow.prefab");

namespace {

// In which the window's own choices are not heard.
struct Silence {
    // Lasts as long as the object: the destructor takes the same sounds off the list again,
    // however the scope is left.
    Silence() {
        for (int sound : {UIOptionWindow::MenuSound, UIOptionWindow::ToggleSound}) SoundManager::AddExcludeSound(sound);
    }
    // A copy would lift the exclusion a second time, and the first time too early.
    Silence(const Silence&) = delete;
    ~Silence() {
        for (int sound : {UIOptionWindow::MenuSound, UIOptionWindow::ToggleSound}) {
            SoundManager::RemoveExcludeSound(sound);
        }
    }
};

// The position of a name is later used as the index of the page, so the enum and the pages need
// the same order.
template <class SubMenu>
std::vector<std::string> NamesOfAll() {
    std::vector<std::string> names;
    for (SubMenu menu : EnumValues<SubMenu>()) names.push_back(UIOptionString::ToMenuName(menu));
    return names;
}

std::vector<std::string> SubMenuNames(eOptionUIMenu menu) {
    switch (menu) {
        using enum eOptionUIMenu;
        case Control:
            return NamesOfAll<eControlSubMenu>();
        case Exploration:
            return NamesOfAll<eExplorationSubMenu>();
        case Showing:
            return NamesOfAll<eShowingSubMenu>();
        case System:
            return NamesOfAll<eSystemSubMenu>();
        case Notify:
            return NamesOfAll<eNotifySubMenu>();
        case Account:
            return NamesOfAll<eAccountSubMenu>();
        default:
            return {};
    }
}

}

bool UIOptionWindow::CanApply() {
    // Having no scene loader counts as being outside a zone.
    SceneLoader* scenes = SceneLoader::Existing();
    return scenes && scenes->IsZone();
}

void UIOptionWindow::SetSliderUIState(SceneObject& target, Ref<Slider> slider, bool enable) {
    if (!slider) return;
    constexpr Color Grey{90 / 255.0f, 90 / 255.0f, 90 / 255.0f, 1};
    slider->SetInteractable(enable);
    for (const Ref<Graphic>& graphic : target.FindAll<Graphic>(Search::WithInactive)) {
        // The fill is recognised by the name of its object. It keeps its colour and only changes
        // its alpha, to 1 or 0.3; the other graphics below the target turn grey, and the target's
        // own is left alone.
        if (graphic->Object().Name() == "Fill") {
            Color color = graphic->GetColor();
            color.a = enable ? 1 : 0.3f;
            graphic->SetColor(color);
        } else if (&graphic->Object() != &target) {
            // Enabling sets the default colour and does not bring back an earlier tint.
            graphic->SetColor(enable ? Color() : Grey);
        }
    }
}

void UIOptionWindow::SetGroupEnable(SceneObject& element, bool enable) {
    // The group is that of the parent, so whatever else lies under the same parent fades along
    // with the element. Without a parent or a group nothing happens.
    Ref<FadeGroup> group = element.Parent() ? element.Parent()->Get<FadeGroup>() : nullptr;
    if (!group) return;
    group->SetAlpha(enable ? 1 : 0.1f);
    group->touchable = enable;
}

void UIOptionWindow::OnToggleCategory(eOptionUIMenu menu, bool force) {
    // Has to come first, because OnToggleSubCategory opens the page in the view of this category.
    _currentCategory = menu;
    _viewGroup->Select(static_cast<int>(menu), force);
    std::vector<std::string> names = SubMenuNames(menu);
    for (size_t i = 0; i < _subMenu.size(); ++i) {
        // The same entries serve every tab. With two names, the third entry is hidden.
        _subMenu[i]->Object().SetActive(i < names.size());
        if (i < names.size()) _subMenu[i]->Object().Find<Label>(Search::WithInactive)->SetText(names[i]);
    }
    // Set silently and followed by a direct call, so the first page is opened exactly once, even
    // if this entry was on already.
    _subMenu[0]->SetOnSilently(true);
    OnToggleSubCategory(true, 0);
}

void UIOptionWindow::OnToggleSubCategory(bool enable, int index) {
    // The entry that goes off reports as well; only the one that goes on opens a page.
    if (!enable) return;
    View(_currentCategory).SetActiveSubIndex(index);
    SoundManager::PlaySound(MenuSound);
}

std::shared_ptr<UIOptionControl> UIOptionWindow::Control() const {
    return _viewGroup->GetView<UIOptionControl>(static_cast<int>(eOptionUIMenu::Control));
}

std::shared_ptr<UIOptionNotify> UIOptionWindow::Notify() const {
    return _viewGroup->GetView<UIOptionNotify>(static_cast<int>(eOptionUIMenu::Notify));
}

std::shared_ptr<UIOptionAccount> UIOptionWindow::Account() const {
    return _viewGroup->GetView<UIOptionAccount>(static_cast<int>(eOptionUIMenu::Account));
}

// The cast holds because Init adds nothing but option views to the group.
UIViewOption& UIOptionWindow::View(eOptionUIMenu menu) const {
    return static_cast<UIViewOption&>(*_viewGroup->Views().at(static_cast<size_t>(menu)));
}

void UIOptionWindow::Init() {
    // Covers all of Init, whose last step would otherwise play MenuSound as if the player had
    // chosen a page.
    Silence silence;
    IsUseBackButton = true;
    // The remembered tab counts only in a zone, since the others are hidden elsewhere.
    _currentCategory =
        CanApply() ? eOptionUIMenu(EnvironmentSettings::Instance().GraphicInfo.selectMenuIndex) : eOptionUIMenu::System;
    InitCategories();
    InitSubCategories();

    _viewGroup = UIView::Create<UIViewGroup>(this);
    // The views must be added in the order of eOptionUIMenu, because they are looked up by its
    // values.
    _viewGroup->AddView(UIView::Create<UIOptionControl>(this));
    _viewGroup->AddView(UIView::Create<UIOptionExploration>(this));
    _viewGroup->AddView(UIView::Create<UIOptionShowing>(this));
    _viewGroup->AddView(UIView::Create<UIOptionSystem>(this));
    _viewGroup->AddView(UIView::Create<UIOptionNotify>(this));
    _viewGroup->AddView(UIView::Create<UIOptionAccount>(this));
    // All views are set up before the first category is opened, which picks a page in one of them.
    for (const std::shared_ptr<UIView>& view : _viewGroup->Views()) static_cast<UIViewOption&>(*view).Init();
    OnToggleCategory(_currentCategory, true);
}

void UIOptionWindow::InitCategories() {
    for (eOptionUIMenu menu : EnumValues<eOptionUIMenu>()) {
        if (menu == eOptionUIMenu::Max) continue;
        std::string key = Format("tgl_topmenu_{0}", EnumName(menu));
        Ref<Toggle> toggle = Element<Toggle>(key);
        // Silent because the views do not exist yet; Init opens the category itself at its end.
        if (menu == _currentCategory) toggle->SetOnSilently(true);
        if (!CanApply()) toggle->Object().SetActive(menu == eOptionUIMenu::System);
        SetTabHandler(key, [this, menu] { OnToggleCategory(menu); });
    }
}

void UIOptionWindow::InitSubCategories() {
    // A tab with a fourth page would get no entry for it.
    constexpr int MostPages = 3;
    _subMenu = UIUtil::Duplicate(Element<Toggle>("obj_menuitem"), MostPages);
    for (int index = 0; index < MostPages; ++index) {
        _subMenu[index]->Changed.Add([this, index](bool isOn) { OnToggleSubCategory(isOn, index); });
    }
}

void UIOptionWindow::OnShow() {
    SetTopBar();
    if (Ref<UIHUDHpMp> gauges = UIManager::Find<UIHUDHpMp>()) gauges->SetStatDirty();
    if (Ref<UIHUDAttackInfo> attack = UIManager::Find<UIHUDAttackInfo>()) attack->SetStatDirty();
    InitUI = true;
}

void UIOptionWindow::OnHide() {
    InitUI = false;
    // Comes before the test below, so that the options are also applied when the game ends with
    // the window open.
    StoreOptions();
    // The game ends.
    if (!UIManager::IsExistInstance()) return;
    Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
    if (slots && CanApply()) {
        slots->UpdatePotionSlotAutoData();
        if (VantaOptions::control.QuickSlotExpend) slots->ToggleExpandQuickslot();
    }
    // Init reads this when the window is next opened in a zone.
    EnvironmentSettings::Instance().GraphicInfo.selectMenuIndex = static_cast<int>(_currentCategory);
    if (Ref<ZoneCharacterPC> own = ZonePlayer::FindPC()) own->CharacterStatus.Notify();
}

void UIOptionWindow::StoreOptions() const {
    // Goes through all views and not just the visible one, since options may have been changed on
    // several tabs.
    for (const std::shared_ptr<UIView>& view : _viewGroup->Views()) static_cast<UIViewOption&>(*view).ApplyOptions();
}

}
