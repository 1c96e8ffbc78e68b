/*
 * Binds an item card to the entries of a recycled list and passes its toggle's changes on as
 * ToggleChange.
 */
#include "client/ui/cards/UICardItemSlotReusable.h"

namespace vanta {

REGISTER_KIND(UICardItemSlotReusable, "UI/Inventory/UICardItemSlotShop.prefab");

void UICardItemSlotReusable::UpdateItemData(const ListData& data) {
    SetData(data.Shared<InstanceItem>());
    // Comes after SetData, whose refresh would overwrite marks that the callback sets.
    if (OnUpdated) OnUpdated(*this);
}

void UICardItemSlotReusable::OnPush() {
    UICardItemSlot::OnPush();
    OnUpdated = nullptr;
}

void UICardItemSlotReusable::Init() {
    UICardItemSlot::Init();
    GetSelectToggle()->Changed.Add([this](bool enable) { ToggleChange(enable); });
}

}
