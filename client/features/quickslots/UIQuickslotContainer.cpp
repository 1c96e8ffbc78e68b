/*
 * Turns one template into either half of the quick slots. The slots get consecutive ids from the
 * first id of their half, in the order of the collected list, so that an id and an index differ by
 * a fixed offset. Init has to collect them before SetLeftOrRight gives them ids and draws them.
 * The chosen slot decides whether the edit buttons appear and what they act on, and the state of
 * the upper row is stored on the device.
 */
#include "client/features/quickslots/UIQuickslotContainer.h"

#include "client/core/Client.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/util/DevicePrefs.h"
#include "client/features/hud/UIHUDClassInfo.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIQuickslotContainer, "UI/Quickslots/UIQuickslotContainer.prefab");

void UIQuickslotContainer::SetLeftOrRight(bool isLeft) {
    // Mirrors only when the side changes, so a second call with the same side does not flip the
    // slots back. As _left starts as true, the first call for the right half does mirror them.
    if (_left != isLeft) {
        Ref<Rectangle> slots = Element<Rectangle>("obj_slots");
        slots->SetAnchoredPosition({-slots->AnchoredPosition().x, slots->AnchoredPosition().y});
    }
    _left = isLeft;
    for (size_t i = 0; i < _slots.size(); ++i) {
        _slots[i]->SlotID = FirstId() + static_cast<int>(i);
        // A slot finds its content by its id, so it is drawn again once the id is set.
        _slots[i]->Refresh();
    }
}

Ref<UIQuickslot> UIQuickslotContainer::FindSlot(int slotId) const {
    int index = slotId - FirstId();
    // On the right half, where ids start at 25, id 32 gives index 7, while id 7 gives -18 and so
    // null. The id -1 is null on both halves.
    return index >= 0 && index < std::ssize(_slots) ? GetSlotByIndex(index) : nullptr;
}

Ref<UIQuickslot> UIQuickslotContainer::GetSettingSlot(const InstanceItem& item) const {
    auto holdsIt = [&](const Ref<UIQuickslot>& slot) {
        // A book has an item id of its own, but the slot holds the skill, so the book's
        // ItemFunction is compared instead.
        if (item.IsSkillBookItem()) return slot->Holds(eQuickSlotEntityType::Skill, item.itemData()->ItemFunction);
        // Skills are left out because a skill id may equal an item id.
        return slot->Content().entityType != eQuickSlotEntityType::Skill && slot->Content().entityId == item.itemId;
    };
    auto* found = FindIf(_slots, holdsIt);
    return found ? *found : nullptr;
}

void UIQuickslotContainer::SaveQuickslotPreferences() const {
    DevicePrefs::SetBool(QuickslotPreferenceKey("Expand"), IsActiveTopQuickslot());
}

void UIQuickslotContainer::ShowRemove(Ref<UIQuickslot> slot) {
    // The old mark goes first, so that choosing the same slot again leaves it marked.
    if (_chosen) _chosen->SetChosen(false);
    _chosen = slot;
    if (_chosen) _chosen->SetChosen(true);
    SetActive("obj_edit", static_cast<bool>(_chosen));
    SetActive("btn_modifymodeuse", _chosen && _chosen->CanUse());
}

void UIQuickslotContainer::Init() {
    _pages = Element<PageSnap>("scroll");
    _objTopSlot = Element("topscroll");
    // Inactive slots count too: the upper row may be folded, yet its slots take the indexes 20 to
    // 24.
    _slots = Object().FindAll<UIQuickslot>(Search::WithInactive);
    for (const Ref<UIQuickslot>& slot : _slots) slot->OnAwake();

    ListenUntilDestroyed(_pages->Changed, [this](int page) { ShowPage(page); });
    SetButtonClickHandler("btn_remove", [this] {
        if (_chosen) _chosen->SlotRemove();
    });
    SetButtonClickHandler("btn_modifymodeuse", [this] { OnBtnModifyUse(); });
    ShowRemove(nullptr);
}

void UIQuickslotContainer::OnShow() {
    // Either is enough: the option unfolds the row even if the character's saved state is folded.
    bool isExpanded = VantaOptions::control.QuickSlotExpend || DevicePrefs::GetBool(QuickslotPreferenceKey("Expand"));
    _objTopSlot->SetActive(isExpanded);
    if (Ref<UIHUDClassInfo> badge = UIManager::Find<UIHUDClassInfo>()) badge->Refresh();
}

std::string UIQuickslotContainer::QuickslotPreferenceKey(std::string_view appendKey) {
    const AccountInfo& account = Client::Account();
    return Format("{0}_{1}_Quickslot_{2}", account.UID(), account.CurrentSelectCharacterID(), appendKey);
}

void UIQuickslotContainer::ShowPage(int page) {
    Ref<Rectangle> mark = Element<Rectangle>("img_page");
    // With a mark 40 wide, page 2 puts it at 80.
    mark->SetAnchoredPosition({mark->Width() * static_cast<float>(page), 0});
}

void UIQuickslotContainer::OnBtnModifyUse() {
    // This comes before the clearing, which calls ShowRemove(nullptr) and so empties _chosen.
    if (_chosen) _chosen->OnActiveSlot();
    Ref<UIQuickslotManager> slots = UIQuickslotManager::Find();
    if (slots) slots->ClearQuickslotPicking(true);
}

}
