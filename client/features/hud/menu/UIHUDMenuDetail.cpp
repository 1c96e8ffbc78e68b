/*
 * Builds the whole menu from the table's rows and refreshes it on each opening. Init has a fixed
 * order: the groups are collected and emptied of visible children, then each valid entry is moved
 * into its group and turned on, and only when all are in the map are they sorted. OnShow updates
 * the bag, all dots and the locks, and listens for bag changes and level-ups.
 */
#include "client/features/hud/menu/UIHUDMenuDetail.h"

#include <algorithm>
#include <vector>

#include "client/data/records/Ui.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/zone/objects/ZoneCharacterPC.h"

namespace vanta {

REGISTER_KIND(UIHUDMenuDetail, "UI/HUD/UIHUDMenuDetail.prefab");

namespace {

// Does nothing while there is no panel. No change is lost by that, since OnShow asks for all kinds
// again.
const RefreshRedDots::Step refreshMenuDetail(RefreshRedDots::MenuDetail, [](eRedDotFlag flag) {
    if (Ref<UIHUDMenuDetail> panel = UIManager::Find<UIHUDMenuDetail>()) panel->RefreshRedDot(flag);
});

bool HasMenuDot(eRedDotFlag kind) {
    const RedDotManager& dots = RedDotManager::Instance();
    return kind == eRedDotFlag::EventPopup ? dots.IsDirtyEventPopupAnyone() : dots.IsDirty(kind);
}

}

void UIHUDMenuDetail::UpdateUIChangedItem() {
    auto [rate, color] = InventoryManager::Instance().GetInventoryFillRateInfo();
    SetText("lbl_invengage", Format("{0:P0}", rate));
    SetImageColor("img_menu_inventory", color);
}

void UIHUDMenuDetail::OnChangedContentsOnOff() {
    for (auto& [type, item] : _menuItems) item.ApplyLock();
}

void UIHUDMenuDetail::RefreshRedDot(eRedDotFlag flag) {
    for (eRedDotFlag kind : EnumValues<eRedDotFlag>()) {
        // All stands for the other kinds together and has no dot of its own, so it is passed over.
        if (kind == eRedDotFlag::All || !BitFlag::Is(flag, kind)) continue;
        UIBaseFunction::SetActive(GetSceneObject(Format("obj_reddot_{0}", kind)), HasMenuDot(kind));
    }
}

bool UIHUDMenuDetail::IsPlayingAnimation() const {
    return UIBaseFunction::IsPlayingAnimation(&Object());
}

void UIHUDMenuDetail::Init() {
    SetCloseButton("btn_menu_Close");
    for (eButtonPosition position : EnumValues<eButtonPosition>()) {
        Ref<SceneObject> group = GetSceneObject(Format("MenuGroup_{0}", position));
        // A position without a group stays out of the map, and InitMenuItem then leaves its
        // entries under the parent they have.
        if (!group) continue;
        _menuGroup[position] = group;
        // Everything starts hidden, and InitMenuItem turns on what has a valid item. A child
        // without one therefore stays hidden.
        for (const Ref<SceneObject>& child : group->Children()) child->SetActive(false);
    }
    for (eMenuType type : EnumValues<eMenuType>()) {
        HUDMenuItem item(*this, type);
        if (item.IsValid()) InitMenuItem(_menuItems.emplace(type, item).first->second);
    }
    InitSiblingIndex();
}

void UIHUDMenuDetail::OnShow() {
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { UpdateUIChangedItem(); });
    UpdateUIChangedItem();
    RefreshRedDot(eRedDotFlag::All);
    PlayAni();
    OnChangedContentsOnOff();
    if (Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC()) {
        ListenWhileShown(pc->CharacterInfo.OnCharacterInfoChangeDel, [this](CharacterInfo&, eUserActorDirtyFlag flag) {
            if (BitFlag::Is(flag, eUserActorDirtyFlag::Levelup)) OnChangedContentsOnOff();
        });
    }
}

void UIHUDMenuDetail::InitMenuItem(const HUDMenuItem& item) {
    constexpr int MenuSound = 100006;
    eButtonPosition position = item.configData->ButtonPosition;
    SceneObject& entry = item.btnMenu->Object();
    if (auto group = _menuGroup.find(position); group != _menuGroup.end()) {
        entry.SetParent(group->second, Placing::KeepLocal);
    }
    bool isLarge = position == eButtonPosition::Title;
    // The handler keeps a reference to the item, so callers must pass the element stored in
    // _menuItems, not a temporary copy.
    UIBaseFunction::SetButtonClickHandler(item.btnMenu,
                                          UIBaseFunction::OncePerDoubleTap([&item] { HUDMenu::OnBtnCallback(item); }),
                                          isLarge ? eUISoundType::buttonClick : eUISoundType::custom, MenuSound);
    entry.SetActive(true);
}

void UIHUDMenuDetail::InitSiblingIndex() {
    std::vector<const HUDMenuItem*> items;
    for (const auto& [type, item] : _menuItems) items.push_back(&item);
    // Sorted from high to low because each SetFirst pushes the earlier ones back: numbers 3, 2, 1
    // handled in that order end as 1, 2, 3. Entries with equal numbers end in the reverse of their
    // order in the map.
    std::ranges::stable_sort(items, std::greater(),
                             [](const HUDMenuItem* item) { return item->configData->PositionNum; });
    for (const HUDMenuItem* item : items) item->btnMenu->Object().SetFirst();
}

}
