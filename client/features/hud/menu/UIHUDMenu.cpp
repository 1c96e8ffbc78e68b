/*
 * Fills the menu bar and keeps it current. Init builds its entries once and wires their clicks to
 * HUDMenu; OnShow then brings the bag's fill rate, the red dots and the locks up to date and
 * listens to the bag, the quests, the tutorial and the player's own character for later changes.
 * Those events end in UpdateUIChangedItem or OnChangedContentsOnOff. Dots have no listener here:
 * after OnShow they change when RefreshRedDot is called, as the GameHUD implementation below does.
 */
#include "client/features/hud/menu/UIHUDMenu.h"

#include <utility>

#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/hud/menu/UIHUDMenuDetail.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/ZonePlayer.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UIHUDMenu, "UI/HUD/UIHUDMenu.prefab");

namespace {

// These have a dot of their own in the bar.
constexpr eRedDotFlag DotsInBar = BitFlag::Of(eRedDotFlag::Skill, eRedDotFlag::Inventory, eRedDotFlag::EventPopup);

// Bar and panel are looked up on each call, since either may not exist at that moment.
// RefreshRedDot serves the bar alone, as the panel has its own step in RefreshRedDots.
struct MenusOfHUD : GameHUD {
    void DeleteQuickslots() override { UIQuickslotManager::DeleteQuickslot(); }
    void OnMenuButton(eMenuType type) override { HUDMenu::OnBtnCallback(type); }
    void OnChangedContentsOnOff() override {
        if (Ref<UIHUDMenu> bar = UIManager::Find<UIHUDMenu>()) bar->OnChangedContentsOnOff();
        if (Ref<UIHUDMenuDetail> panel = UIManager::Find<UIHUDMenuDetail>()) panel->OnChangedContentsOnOff();
    }
    void RefreshRedDot(eRedDotFlag) override {
        if (Ref<UIHUDMenu> bar = UIManager::Find<UIHUDMenu>()) bar->RefreshRedDot();
    }
};

const GameHUD::Provided<MenusOfHUD> menusOfHUD;

}

void UIHUDMenu::UpdateUIChangedItem() {
    const InventoryManager& bag = InventoryManager::Instance();
    float rate = bag.InventoryFillRate();
    // The remembered rate starts empty, so the first call always writes the label and the colour.
    // After that an unchanged rate costs only this comparison.
    if (_inventoryFillRate == rate) return;
    _inventoryFillRate = rate;
    auto [shownRate, color] = bag.GetInventoryFillRateInfo();
    SetText("lbl_invengage", Format("{0:P0}", shownRate));
    SetImageColor("btn_menu_Inventory", color);
}

void UIHUDMenu::OnChangedContentsOnOff() {
    if (!SceneLoader::Instance().IsZone()) return;
    for (auto& [type, item] : _menuItems) item.ApplyLock();
}

void UIHUDMenu::RefreshRedDot() {
    const RedDotManager& dots = RedDotManager::Instance();
    SetActive("obj_skill_reddot", dots.IsDirty(eRedDotFlag::Skill));
    SetActive("obj_inventory_reddot", dots.IsDirty(eRedDotFlag::Inventory));
    SetActive("obj_reddot_Event", dots.IsDirtyEventPopupAnyone());
    // Works on a copy of all flags with the bar's own three taken out. With Skill alone set
    // nothing remains and the menu button shows no dot; with Skill and a kind outside the bar,
    // that other bit remains and lights it.
    int32_t others = static_cast<int32_t>(dots.flag());
    BitFlag::Reset(others, DotsInBar);
    SetActive("obj_menu_reddot", others != 0);
}

void UIHUDMenu::Init() {
    constexpr int MenuSound = 100006;
    SetButtonClickHandler(
        "btn_menu_Menu", [] { UIManager::Instance().ShowUI<UIHUDMenuDetail>(nullptr); }, eUISoundType::custom,
        MenuSound);
    SetButtonClickHandler("btn_cheat", HUDMenu::OnBtnCheat);
    SetActive("btn_cheat", false);
    for (eMenuType type : {eMenuType::EventPopup, eMenuType::BMStore, eMenuType::Inventory, eMenuType::Skill}) {
        HUDMenuItem item(*this, type);
        if (!item.IsValid()) continue;
        // The click handler keeps a reference to this element, so it must be the one in the map
        // and not the local item. Elements of a std::map stay where they are when others are
        // added.
        const HUDMenuItem& entry = _menuItems.emplace(type, item).first->second;
        entry.objLock->SetActive(false);
        entry.btnMenu->Object().SetActive(true);
        UIBaseFunction::SetButtonClickHandler(entry.btnMenu, [&entry] { HUDMenu::OnBtnCallback(entry); });
    }
}

void UIHUDMenu::OnShow() {
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { UpdateUIChangedItem(); });
    UpdateUIChangedItem();
    RefreshRedDot();
    ListenWhileShown(QuestManager::Instance().OnQuestStateChangeEvents, [this](const QuestManager::QuestPtr& quest) {
        if (quest->IsMainQuest()) OnChangedContentsOnOff();
    });
    ListenWhileShown(QuestManager::Instance().Statistics().OnChanged, [this] { OnChangedContentsOnOff(); });
    ListenWhileShown(TutorialContents::Instance().OnTutorialStateChage, [this] { OnChangedContentsOnOff(); });
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) {
        // Its health changes all the time, and does not matter here.
        ListenWhileShown(pc->CharacterStatus.OnPCStatEvent, [this, limit = InventoryManager::MaxWeight()]() mutable {
            // The lambda carries the last limit along. If it was 1000 and still is, nothing
            // happens; at 1200 the exchange returns 1000, the two differ, and the bar is refreshed
            // once.
            float now = InventoryManager::MaxWeight();
            if (std::exchange(limit, now) != now) UpdateUIChangedItem();
        });
        ListenWhileShown(pc->CharacterInfo.OnCharacterInfoChangeDel, [this](CharacterInfo&, eUserActorDirtyFlag flag) {
            if (BitFlag::Is(flag, eUserActorDirtyFlag::Levelup)) OnChangedContentsOnOff();
        });
    }
    OnChangedContentsOnOff();
}

}
