/*
 * Asks how many of a box to open and hands the fresh record and the amount to the callback given
 * in SetData. It uses only the buttons and slot setup of its base, not the grid.
 */
#include "client/features/inventory/boxes/UIPopupOpenItemBox.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UIPopupOpenItemBox, "UI/Inventory/UIPopupOpenItemBox.prefab");

void UIPopupOpenItemBox::SetData(const ItemPtr& box, OnConfirm onConfirm) {
    _item = box;
    _onConfirm = std::move(onConfirm);
    SetText("txt_itemname", box->itemData() ? UIUtil::GetColoredName(*box->itemData()) : std::string());
    Element<UICardItemSlot>("content")->SetData(box);
    _amount->Reset();
}

void UIPopupOpenItemBox::Init() {
    UIItemBoxBase::Init();
    SetUpSlot(*Element<UICardItemSlot>("content"), UICardItemSlot::REWARD_ITEM_SLOT_ATTR, false);
    _amount = Element<AmountPicker>("obj_amount");
    _amount->most = [this] { return MaxCount(); };
}

void UIPopupOpenItemBox::OnItemSelectConfirmed() {
    ItemPtr box = _item ? InventoryManager::Instance().GetItem(_item->serial) : nullptr;
    if (!box) return;
    // The fresh record must be in place before Refresh, because the picker's limit is read from
    // _item.
    _item = box;
    _amount->Refresh();
    int count = _amount->Amount();
    // Taken out before Close, so that the call does not depend on this popup's members afterwards.
    OnConfirm confirm = std::move(_onConfirm);
    Close();
    if (confirm) confirm(box, count);
}

int UIPopupOpenItemBox::MaxCount() const {
    // The limit is kept at 1 or more because clamp needs ordered bounds. With a limit of 100, 250
    // boxes give 100 and 3 give 3.
    int limit = std::max(1, DataManager::Get<LoaderConstantConfig>().GetOpenBoxAtOnceLimit());
    return _item ? static_cast<int>(std::clamp<int64_t>(_item->count, 1, limit)) : 1;
}

}
