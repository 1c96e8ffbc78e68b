#include "client/features/inventory/boxes/UIPopupOpenItemBox.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "client/ui/popups/UIKeyPadPopup.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIPopupOpenItemBox, "UI/Inventory/UIPopupOpenItemBox.prefab");

void UIPopupOpenItemBox::SetData(const ItemPtr& box, OnConfirm onConfirm) {
    _item = box;
    _onConfirm = std::move(onConfirm);
    SetText("txt_itemname", box->itemData() ? UIUtil::GetColoredName(*box->itemData()) : std::string());
    Element<UICardItemSlot>("content")->SetData(box);
    OnApplyCount(1);
}

void UIPopupOpenItemBox::Init() {
    UIItemBoxBase::Init();
    using enum UICardItemSlot::Functions;
    SetUpSlot(*Element<UICardItemSlot>("content"),
              LongPressDetailInfo | SimpleTooltip | StackText | GradeBackground | EnchantLevel | IconRaycast |
                  AttachedOption | Broken | ApprisalIcon,
              false);
    SetButtonClickHandler("btn_Minus", [this] { OnAddCount(-1); });
    SetButtonClickHandler("btn_Plus", [this] { OnAddCount(1); });
    SetButtonClickHandler("btn_PlusTen", [this] { OnAddCount(10); });
    SetButtonClickHandler("btn_PlusHundred", [this] { OnAddCount(100); });
    SetButtonClickHandler("btn_Reset", [this] { OnApplyCount(1); });
    SetButtonClickHandler("btn_Max", [this] { OnApplyCount(MaxCount()); });
    SetButtonClickHandler("btn_Count", [this] { ShowKeyPad(); });
}

void UIPopupOpenItemBox::OnDelete() {
    UIManager::Instance().CloseUI<UIKeyPadPopup>();
}

void UIPopupOpenItemBox::OnItemSelectConfirmed() {
    ItemPtr box = _item ? InventoryManager::Instance().GetItem(_item->serial) : nullptr;
    if (!box) return;
    _item = box;
    int count = std::min(_useCount, MaxCount());
    OnConfirm confirm = std::move(_onConfirm);
    Close();
    if (confirm) confirm(box, count);
}

int UIPopupOpenItemBox::MaxCount() const {
    int limit = std::max(1, DataManager::Get<LoaderConstantConfig>().GetOpenBoxAtOnceLimit());
    return _item ? static_cast<int>(std::clamp<int64_t>(_item->count, 1, limit)) : 1;
}

void UIPopupOpenItemBox::OnApplyCount(int64_t count) {
    int most = MaxCount();
    _useCount = static_cast<int>(std::clamp<int64_t>(count, 1, most));
    SetText("txt_count", Format("{0:N0}", _useCount));
    for (const char* key : {"btn_Plus", "btn_PlusTen", "btn_PlusHundred", "btn_Max"}) {
        UIUtil::Interactable(Element<Button>(key), _useCount < most);
    }
    for (const char* key : {"btn_Minus", "btn_Reset"}) UIUtil::Interactable(Element<Button>(key), _useCount > 1);
}

void UIPopupOpenItemBox::OnAddCount(int count) {
    OnApplyCount(_useCount == 1 && count > 1 ? count : int64_t{_useCount} + count);
}

void UIPopupOpenItemBox::ShowKeyPad() {
    // It lies over this popup, since both are in the middle.
    UIKeyPadPopup::ShowPad(
        {.maxNumber = MaxCount(), .fn = Guarded([this](int count) { OnApplyCount(count); }), .allowZero = false});
}

}
