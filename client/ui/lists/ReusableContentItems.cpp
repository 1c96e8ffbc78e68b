/*
 * Lets the selection and a held press outlast a change of the list, by remembering item serials
 * instead of indices or slots. Each backup is taken before the change and its serials are handed
 * to the matching restore afterwards; the press itself waits in _heldPress.
 */
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/lists/ReusableContent.h"
#include "engine/base/Lists.h"

namespace vanta {

std::vector<int64_t> ReusableContent::BackupLastSelectedItems() {
    std::vector<int64_t> serials;
    // Loops over a copy, since the body erases from _selected. Entries that are not an
    // InstanceItem have no serial and stay selected.
    for (int index : std::vector(_selected)) {
        if (!HasEntry(index) || !_itemData[index].Is<InstanceItem>()) continue;
        serials.push_back(_itemData[index].Get<InstanceItem>()->serial);
        std::erase(_selected, index);
        TellSelected(index, false);
    }
    return serials;
}

void ReusableContent::RestoreLastSelectedItems(const std::vector<int64_t>& serials) {
    DeselectAll();
    for (int64_t serial : serials) {
        for (int index = 0; index < EntryCount(); ++index) {
            const ListData& entry = _itemData[index];
            bool isMeant = entry.Is<InstanceItem>() && entry.Get<InstanceItem>()->serial == serial;
            // TellSelected comes last because its callback may change the list, after which the
            // entry reference must not be used.
            if (isMeant && AddOnce(_selected, index)) TellSelected(index, true);
        }
    }
}

ListData ReusableContent::GetPressedItem() const {
    Ref<UICardItemSlot> card = GetPressedCard();
    return card ? ListData(card->Item()) : ListData();
}

int64_t ReusableContent::BackupLongPressTarget() {
    Ref<UICardItemSlot> card = GetPressedCard();
    if (!card) return -1;
    _isButtonHeld = card->ButtonSelect()->IsPressing();
    // GetPressedCard guarantees that one of the two is pressed, so if it is not the button, it is
    // the toggle.
    _heldPress = _isButtonHeld ? card->ButtonSelect()->TakePress() : card->GetSelectToggle()->TakePress();
    return card->Item()->serial;
}

void ReusableContent::RestoreLongPressTarget(int64_t serial) {
    // Taken out at once, so a press is continued at most once, and is dropped if no active card
    // shows the serial.
    LongPress::Held held = std::exchange(_heldPress, {});
    for (const Ref<UICardItemSlot>& card : GetSlotObjectList<UICardItemSlot>()) {
        if (!card->IsActive() || !card->Item() || card->Item()->serial != serial) continue;
        return _isButtonHeld ? card->ButtonSelect()->ContinuePress(held) : card->GetSelectToggle()->ContinuePress(held);
    }
}

Ref<UICardItemSlot> ReusableContent::GetPressedCard() const {
    for (const Ref<UICardItemSlot>& card : GetSlotObjectList<UICardItemSlot>()) {
        bool isPressed = card->ButtonSelect()->IsPressing() || card->GetSelectToggle()->IsPressing();
        if (card->Item() && isPressed) return card;
    }
    return nullptr;
}

}
