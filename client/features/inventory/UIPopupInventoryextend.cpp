/*
 * Offers an expansion of the bag for a scroll or for diamonds, and sends the purchase. SetData
 * draws the popup for one currency and remembers it in _selectType; the switch button, a change in
 * the bag and a lost reply all lead through it again. OnClickYes keeps the awaited reply in the
 * InventoryManager's slotsReply, which SetData reads to block btn_yes until it ends.
 */
#include "client/features/inventory/UIPopupInventoryextend.h"

#include "client/core/CurrencyHelper.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Inventory.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIPopupInventoryextend, "UI/Inventory/UIPopupInventoryextend.prefab");

namespace {

using CurrencyType = eInventoryExpandCurrencyType;

// Scrolls for one expansion.
constexpr int COST_EXTEND_ITEM = 1;

int ExpandPrice() {
    return DataManager::Get<LoaderConstantConfig>().Expect("InventorySlotExpandPrice").Value1;
}

int IconOfItem(int itemId) {
    return CellOf(DataManager::Get<LoaderItemData>().GetItemData(itemId), &ItemData::IconId);
}

}

void UIPopupInventoryextend::SetData(bool useScroll) {
    _selectType = useScroll ? CurrencyType::Item : CurrencyType::Dia;
    int scrollId = DataManager::Get<LoaderConstantConfig>().Expect("InventorySlotExpandItem").Value1;
    bool hasScroll = InventoryManager::Instance().GetItemStackCount(scrollId) >= COST_EXTEND_ITEM;
    bool canPay = useScroll ? hasScroll : CurrencyHelper::Currency().Cash >= ExpandPrice();

    UIManager& manager = UIManager::Instance();
    manager.LoadIconSpriteAsync(IconOfItem(scrollId), Element<Image>("img_scroll"));
    manager.LoadIconSpriteAsync(IconOfItem(useScroll ? scrollId : ClientConst::DIA_ITEMID), Element<Image>("img_cost"));
    // canPay affects only the colour of the price. A missing scroll also disables btn_yes below,
    // but missing diamonds do not, because OnClickYes answers that case with ShowCashReqPopup.
    SetText("txt_cost", std::to_string(useScroll ? COST_EXTEND_ITEM : ExpandPrice()),
            canPay ? Color() : UIUtil::GetImpossibleColor());
    SetText("txt_change", Localization::Get(useScroll ? "OBRANTIX_IVENTORY_BAG_USE_DIAMONDS"
                                                      : "OBRANTIX_IVENTORY_BAG_SLOT_EXTENSIONS"));
    // Half a turn about the y axis makes the arrow point the other way.
    Element("obj_arrow")->SetLocalRotation(Quaternion::Euler({0, useScroll ? 180.0f : 0.0f, 0}));
    UIUtil::Interactable(Element<Button>("btn_yes"),
                         (!useScroll || hasScroll) && !InventoryManager::Instance().slotsReply.IsAwaited());
}

void UIPopupInventoryextend::Init() {
    SetCloseButton("btn_close", eUISoundType::buttonClick);
    SetCloseButton("btn_no", eUISoundType::buttonClick);
    SetButtonClickHandler("btn_yes", [this] { OnClickYes(); });
    // The argument is true exactly when diamonds are chosen now, so an accepted click goes to the
    // other currency.
    SetButtonClickHandler("btn_change",
                          UIBaseFunction::OncePerDoubleTap([this] { SetData(_selectType == CurrencyType::Dia); }));
    SetButtonClickHandler("img_block", [this] { OnClickVeil(); }, eUISoundType::none);
}

void UIPopupInventoryextend::OnShow() {
    // Comparing with Item keeps the chosen currency, so this only redraws. It is needed because
    // btn_yes may be usable again.
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { SetData(_selectType == CurrencyType::Item); });
    // A scroll that was gained or used up changes hasScroll, and with it the price's colour and
    // btn_yes.
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged,
                     [this] { SetData(_selectType == CurrencyType::Item); });
}

void UIPopupInventoryextend::OnClickYes() {
    // Only diamonds are checked here, since SetData disables btn_yes when the scroll is missing.
    if (_selectType == CurrencyType::Dia && CurrencyHelper::Currency().Cash < ExpandPrice()) {
        return UIManager::Instance().ShowCashReqPopup(ExpandPrice());
    }
    InventoryManager::Instance().slotsReply = NetworkManager::Instance().Send(CS_InventorExpand{_selectType});
    // Has to follow the assignment of slotsReply: drawn earlier, btn_yes would stay enabled while
    // the answer is due.
    SetData(_selectType == CurrencyType::Item);
}

void UIPopupInventoryextend::OnClickVeil() {
    if (Ref<UIWidgetStatEquips> sheet = UIManager::Instance().GetUI<UIWidgetStatEquips>()) sheet->SetStatToggleOffAll();
    Close();
}

}
