/*
 * Fills and reveals one material card. SetData writes the counts and the item but leaves the parts
 * hidden; SetActiveCard and SetActiveEffect show them later, when the window presents the
 * materials. Fewer held than needed, such as 2/3, gives the count the colour for the impossible.
 */
#include "client/features/renewed/UICardRenewedSlot.h"

#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardRenewedSlot, "UI/Renewed/UICardRenewedSlot.prefab");

void UICardRenewedSlot::Init() {
    using enum UICardItemSlot::Functions;
    _slot = Element<UICardItemSlot>("obj_itemslot");
    _slot->SetUp(CanNotUseImage | GradeBackground | IconRaycast);
    _slot->OverrideCanUseCheckFunction([this](const InstanceItem&) { return _data.IsRenewed(); });
    // Needs _slot, so it comes last.
    InitialCardData();
}

void UICardRenewedSlot::SetData(RenewedUIData data) {
    _data = std::move(data);
    bool hasMaterial = static_cast<bool>(_data.materialItem);
    // An empty card keeps its old texts, as it is hidden whole.
    if (hasMaterial) {
        SetText("lbl_itemCnt", Format("{0}/{1}", _data.heldCount, _data.neededCount),
                _data.IsRenewed() ? Color() : UIUtil::GetImpossibleColor());
        std::string_view name = CellOf(_data.materialItem->itemData(), &ItemData::ItemName);
        SetText("lbl_itemName", UIUtil::GetItemName(name, 0, true, true));
    }
    _slot->SetData(_data.materialItem);
    SetActiveCard(false);
    Object().SetActive(hasMaterial);
}

void UICardRenewedSlot::SetActiveCard(bool enable) {
    for (const char* part : {"obj_itemslot", "obj_textBox", "obj_textNameBox"}) SetActive(part, enable);
    // Hiding takes the effect along; showing leaves it to the caller.
    if (!enable) SetActiveEffect(false);
}

}
