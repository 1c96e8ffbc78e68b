/*
 * Feeds gained items from a waiting queue into the slots, one per beat. The routine takes the
 * front item, shifts the shown icons one slot on if slot 0 is taken, and gives an idle icon to the
 * new one. Icons circulate between _idleIcons and the slots; PushItem brings them back, whether
 * their time has ended or the last slot is needed.
 */
#include "client/features/hud/notices/UIHUDNewItemNotice.h"

#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIHUDNewItemNotice, "UI/HUD/UIHUDNewItemNotice.prefab");

void UIHUDNewItemNotice::ShowItem(Row<ItemData> item) {
    // With three waiting, a repeat of one of them is dropped, but a different item still joins as
    // the fourth.
    if (_pushItems.size() >= MaxSlotCount && Contains(_pushItems, item)) return;
    _pushItems.push_back(item);
    if (!_coUpdate.Running()) StartRoutine(_coUpdate, coUpdate());
}

void UIHUDNewItemNotice::Init() {
    for (int i = 0; i < MaxSlotCount; ++i) {
        _slots[i].place = Element(Format("obj_slot{0}", i));
        _idleIcons.push_back(Element<UIHUDNewItemIcon>(Format("icon{0}", i)));
    }
}

void UIHUDNewItemNotice::OnShow() {
    StartRoutine(_coUpdate, coUpdate());
}

void UIHUDNewItemNotice::OnHide() {
    _pushItems.clear();
}

Routine UIHUDNewItemNotice::coUpdate() {
    while (!_pushItems.empty()) {
        Row<ItemData> item = _pushItems.front();
        _pushItems.pop_front();
        Process(*item);
        // The wait after the last item keeps the routine running, so an item that comes within
        // that beat does not appear too early.
        co_await Seconds(Beat());
    }
}

void UIHUDNewItemNotice::Process(const ItemData& item) {
    if (IsTaken(0)) MoveItemSlot();
    Slot& slot = _slots[GetSlot()];
    slot.icon = _idleIcons.front();
    _idleIcons.pop_front();
    slot.icon->SetData(item);
    slot.icon->MoveTo(slot.place, 0);
    slot.icon->Play([this, icon = slot.icon] { PushItem(icon); });
}

void UIHUDNewItemNotice::MoveItemSlot() {
    PushItem(_slots.back().icon);
    // From the last slot down, so that each icon moves into a slot already emptied.
    for (int i = MaxSlotCount - 1; i > 0; --i) {
        _slots[i].icon = std::exchange(_slots[i - 1].icon, nullptr);
        if (IsTaken(i)) _slots[i].icon->MoveTo(_slots[i].place, SlideTime());
    }
}

void UIHUDNewItemNotice::PushItem(Ref<UIHUDNewItemIcon> icon) {
    if (!icon) return;
    icon->Stop();
    // Found by icon, since it may have changed slots since Play.
    for (Slot& slot : _slots) {
        if (slot.icon == icon) slot.icon = nullptr;
    }
    _idleIcons.push_back(icon);
}

}
