/*
 * Runs an item card through two controls: a toggle that selects it, and a button that is active
 * only while it is selected. The first tap reaches OnToggleChanged, which brings up the button;
 * the next one reaches ButtonClick, which uses the item or tells why it cannot be used. The
 * functions switched on for the card decide which of these steps take effect. Cards are reused, so
 * OnPush clears what an owner has set, while the handlers bound in Init remain.
 */
#include "client/ui/cards/UICardItemSlot.h"

#include "client/core/CharacterInfo.h"
#include "client/core/text/Localization.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UITooltip.h"
#include "client/ui/UIUtil.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

REGISTER_KIND(UICardItemSlot, "UI/Inventory/UICardItemSlot.prefab");

namespace {

// Until the server can have answered, in seconds.
constexpr float LockButtonBlock = 0.25f;

}

// The function replaces the normal use of the item, and a null one restores it. It must accept a
// null item, since EmptyClick passes one. The text shows up when ShowUseText next runs.
void UICardItemSlot::OverrideUseFunction(std::function<void(const ItemPtr&)> func, std::string text) {
    _customUse = std::move(func);
    _customUseText = std::move(text);
}

void UICardItemSlot::SetToggleGroup(Ref<ToggleGroup> toggleGroup,
                                    std::function<void(UICardItemSlot&, bool)> changeCallback) {
    _toggle->SetGroup(toggleGroup);
    // Without a group the callback is dropped as well, which OnPush relies on.
    _onChangCallback = toggleGroup ? std::move(changeCallback) : nullptr;
}

// Acts like a tap: the first call selects the card, and a call on a selected card uses the item.
void UICardItemSlot::OnClickByForce() {
    IsSelected() ? ButtonClick() : _toggle->SetOn(true);
}

// The action and the item are copies, here and below: an action may give the card others.
void UICardItemSlot::ButtonClick() {
    _btnSelect->takesDoubleTap = false;
    ShowSimpleTooltip();
    if (!Has(Usable) || !HasRow()) return;
    // An override comes before all checks below, so it also receives broken items and has to judge
    // them itself.
    if (auto use = _customUse) return use(ItemPtr(_item));
    if (_item->IsBrokenItem()) {
        if (_item->IsEquipment() && GamePlayer::Get().Character()) {
            UIManager::Instance().ShowSystemMessageLocalized("UIPK_BrokenItemCanNotEquip");
        }
    } else if (Element("canNotUse")->IsActive()) {
        ShowNotUseMessage();
    } else if (_item->serial != 0) {
        // Another use would take it off again.
        if (_item->IsEquipment()) PointerEvents::Instance().CancelClicks(Object());
        GameInventory::Get().UseItem(ItemPtr(_item));
    }
}

void UICardItemSlot::LongPressShowDetail() {
    if (Has(LongPressDetailInfo) && HasRow()) GameInventory::Get().ShowItemDetail(ItemPtr(_item), detail);
}

void UICardItemSlot::OnPush() {
    detail = {};
    Object().SetActive(true);
    Object().SetLocalRotation({});
    Object().SetLocalScale({1, 1, 1});
    RectTransform().SetAnchor(Anchor::TopLeft);
    // Undoes any size an owner has given the card.
    RectTransform().SetSizeDelta(_defaultSizeDelta);
    // What its last owner has bound must not outlive him.
    SetToggleGroup(nullptr, nullptr);
    // Only after the callback is gone, or the change would still be reported to the last owner.
    _toggle->SetOn(false);
    OverrideUseFunction(nullptr, {});
    _customCanUse = nullptr;
}

void UICardItemSlot::Init() {
    // Read before an owner can resize the card, as OnPush returns to this size.
    _defaultSizeDelta = RectTransform().SizeDelta();
    _toggle = Element<LongPressToggle>("tgl_select");
    _btnSelect = Element<LongPressButton>("btn_select");
    _toggle->Changed.Add([this](bool enable) { OnToggleChanged(enable); });
    UIBaseFunction::SetLongPressHandler(_toggle, [this] { LongPressShowDetail(); });
    UIBaseFunction::SetLongPressHandlers(_btnSelect, [this] { ButtonClick(); }, [this] { LongPressShowDetail(); });
    SetButtonClickHandler("empty", [this] { EmptyClick(); }, eUISoundType::none);
    SetButtonClickHandler("lockButton", [this] { OnLockButton(); });
    SetGreyEmptyIcon(false);
}

void UICardItemSlot::OnShow() {
    UpdateCooldown();
}

void UICardItemSlot::OnToggleChanged(bool enable) {
    // Has to be tested before the button is switched on: if it is already active, the card was
    // selected before and makes no second sound.
    if (enable && !_btnSelect->Object().IsActive()) UIBaseFunction::PlayUISound(eUISoundType::toggleOn);
    _btnSelect->Object().SetActive(enable);
    // A double tap selects the item, and uses it.
    _btnSelect->takesDoubleTap = enable;
    ShowUseText();
    // The callback may destroy the card. The reference then turns null, and the tooltip is
    // skipped.
    Ref<UICardItemSlot> self = this;
    if (auto onChange = _onChangCallback) onChange(*this, enable);
    if (self && enable) ShowSimpleTooltip();
}

void UICardItemSlot::EmptyClick() {
    if (auto use = _customUse; use && Has(Usable)) use(nullptr);
}

void UICardItemSlot::OnLockButton() {
    // A second tap before the answer would still read the old isLocked and send the same request
    // again.
    SetButtonBlock("lockButton", LockButtonBlock);
    if (_item) GameInventory::Get().ItemLock(ItemPtr(_item), !_item->isLocked);
}

void UICardItemSlot::ShowSimpleTooltip() {
    if (!Has(SimpleTooltip) || !HasRow()) return;
    std::string text = _customTooltip.empty()
                           ? UIUtil::GetItemName(_item->itemData()->ItemName, _item->enchantLevel, true, false)
                           : _customTooltip;
    UITooltip::ShowTooltip(std::move(text), &RectTransform(), UITooltip::PosType::Top, true);
}

// Finds the reason once the canNotUse element has blocked the use. Equipment has one message for
// all cases; for other items the class is tested before the level. It needs an item with a data
// row, which ButtonClick has checked.
void UICardItemSlot::ShowNotUseMessage() {
    CharacterInfo* character = GamePlayer::Get().Character();
    if (!character) return;
    UIManager& manager = UIManager::Instance();
    if (_item->IsEquipment()) {
        manager.ShowSystemMessageLocalized("SystemMessage_10");
    } else if (!_item->CanUseItem(GamePlayer::Get().CharacterClass())) {
        manager.ShowSystemMessageLocalized("SystemMessage_Item_Not_ClassType");
    } else if (character->Level() < _item->itemData()->UseLvLimit) {
        manager.ShowSystemMessageLocalized("SystemMessage_Item_Not_UseLvLimit");
    }
}

void UICardItemSlot::ShowUseText() {
    bool isShown = Has(Selectable) && Has(UseableText) && IsSelected() && _item && !_item->IsCooldownRunning();
    SetActive("txt_use", isShown);
    // The text is fetched only while shown, because GetUseText reads the item without a check for
    // null.
    if (isShown) SetText("txt_use", GetUseText());
}

// The order sets the priority: a swap target outranks an override, and an override outranks the
// item's own kind. The data row is tested only after these two, which do without it. An empty text
// means that a tap has no use to offer.
std::string UICardItemSlot::GetUseText() const {
    if (!GamePlayer::Get().Character()) return {};
    if (_item->swapTarget) return Localization::Get("OBRANTIX_COMMON_POPUP_MOVE");
    if (_customUse) {
        bool isUseless = _item->checkTarget || (_customCanUse && !_customCanUse(*_item));
        return isUseless ? std::string() : _customUseText;
    }
    if (!HasRow()) return {};
    if (_item->IsEquipment()) {
        if (_item->IsBrokenItem() || !_item->CanUseItem(GamePlayer::Get().CharacterClass())) {
            return Localization::Get("UI_Item_BrokenI_Equipment_Fail");
        }
        // Using a worn item takes it off, so the text names the opposite action.
        return Localization::Get(_item->IsEquipedItem() ? "OBRANTIX_COMMON_POPUP_RELEASE"
                                                        : "OBRANTIX_COMMON_POPUP_MOUNTING");
    }
    eItemCategory category = _item->itemData()->ItemCategory;
    bool isUsed = category == eItemCategory::Consume || category == eItemCategory::Call;
    return isUsed ? Localization::Get("OBRANTIX_COMMON_POPUP_USE") : std::string();
}

}
