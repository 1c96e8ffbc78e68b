/*
 * Asks how another draw of pets is to be paid for, and sends the request. SetData takes one id,
 * finds the store product and the ticket item that the exchange table pairs with it, and keeps
 * both rows; Refresh then fills the popup from them. Changes of the inventory or of the cash run
 * Refresh again, so the amounts and the yes button follow the balance. Yes either buys the product
 * or uses a ticket, and then closes the popup.
 */
#include "client/features/pets/draw/UIPopupPetRedraw.h"

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/draw/UIPopupPetDraw.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIPopupPetRedraw, "UI/PetDraw/UIPopupPetRedraw.prefab");

void UIPopupPetRedraw::Init() {
    SetCloseButton("btn_no");
    SetCloseButton("btn_close");
    SetButtonClickHandler("btn_yes", [this] { OnClickYes(); }, eUISoundType::closeBtnClick);
    // Hands SetData the id of the other way along with the reversed flag. Both rows are there when
    // it runs, since Refresh shows this button only if the tables gave a product and a ticket.
    SetButtonClickHandler("btn_change", UIBaseFunction::OncePerDoubleTap([this] {
                              SetData(_isFromBM ? _ticket->ItemId : _product->ID, !_isFromBM);
                          }));
}

void UIPopupPetRedraw::OnShow() {
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { Refresh(); });
    ListenWhileShown(Client::Account().onCashChangeDel, [this] { Refresh(); });
}

void UIPopupPetRedraw::SetData(int fromID, bool IsFromBM) {
    const auto& store = DataManager::Get<LoaderBMStoreData>();
    _isFromBM = IsFromBM;
    // One of the two ids is the one given, the other comes from the exchange table. An id without
    // a partner leaves that row null, and the popup then offers only one way.
    _product = store.GetBMStoreData(IsFromBM ? fromID : store.GetBMIDFromExchangeData(fromID));
    int ticket = IsFromBM ? store.GetItemIDFromExchangeData(fromID) : fromID;
    _ticket = DataManager::Get<LoaderItemData>().GetItemData(ticket);
    Refresh();
}

void UIPopupPetRedraw::Refresh() {
    // Set before the early return, so that a missing row still leaves the yes button locked.
    UIUtil::Interactable(Element<Button>("btn_yes"), CanPay());
    SetActive("btn_change", _product && _ticket);
    // ByStore and ByTicket read their rows unchecked, so each may be called only once its row is
    // known to exist.
    if (_isFromBM ? !_product : !_ticket) return;

    Payment payment = _isFromBM ? ByStore() : ByTicket();
    SetText("txt_ItemUseInquiry", Localization::Format("UI_ItemUse_PopUp_Desc", payment.name));
    Element<DynamicIcon>("img_cost")->ShowIcon(payment.icon);
    SetText("txt_cost", Format("{0:N0}", payment.price),
            payment.owned < payment.price ? UIUtil::GetImpossibleColor() : Color());
    if (!_product || !_ticket) return;
    Payment other = _isFromBM ? ByTicket() : ByStore();
    SetText("txt_change", Localization::Format("OBRANTIX_IVENTORY_CHANGE_ITEM", other.name));
    ShowOwned("img_item1", "txt_item1Count", payment);
    ShowOwned("img_item2", "txt_item2Count", other);
}

UIPopupPetRedraw::Payment UIPopupPetRedraw::ByStore() const {
    return {.icon = UIUtil::GetIconIDByPriceType(_product->PriceType),
            .name = UIUtil::GetStringByPriceType(_product->PriceType),
            .price = _product->Price,
            .owned = UIUtil::GetBalance(_product->PriceType),
            .showsOwned = _product->PriceType != ePriceType::Diamond};
}

UIPopupPetRedraw::Payment UIPopupPetRedraw::ByTicket() const {
    // One ticket pays for one draw. With none left, 0 < 1 shows the cost in the colour of the
    // impossible.
    return {.icon = _ticket->IconId,
            .name = Localization::Get(_ticket->ItemName),
            .price = 1,
            .owned = InventoryManager::Instance().GetItemStackCount(_ticket->ItemId)};
}

void UIPopupPetRedraw::ShowOwned(std::string_view icon, std::string_view label, const Payment& payment) {
    Element<DynamicIcon>(icon)->ShowIcon(payment.icon);
    SetText(label, Format("{0:N0}", payment.owned));
    SetActive(label, payment.showsOwned);
}

// Too little money gets an answer of its own.
bool UIPopupPetRedraw::CanPay() const {
    // The balance is left out here on purpose of the click: OnClickYes compares it and opens the
    // matching popup.
    if (_isFromBM) return _product && !BMStoreContents::Instance().IsSoldOut(*_product);
    return _ticket && ByTicket().owned > 0;
}

void UIPopupPetRedraw::OnClickYes() {
    if (_isFromBM) {
        // Returns before Close, so the popup stays open behind the answer. With a price of 300, a
        // balance of 299 ends here and 300 goes on to the purchase.
        if (ByStore().owned < _product->Price) return ShowTooExpensive(*_product);
        BMStoreContents::Instance().ReqBuy(_product->ID, 1);
    } else {
        auto ticket = InventoryManager::Instance().GetNextToUse(_ticket->ItemId);
        // If no ticket is found at this moment, nothing is sent and the popup just closes.
        if (ticket) PetContents::Redraw(ticket);
    }
    Close();
}

void UIPopupPetRedraw::ShowTooExpensive(const BMStoreData& product) {
    UIManager& windows = UIManager::Instance();
    if (product.PriceType == ePriceType::Gold) windows.ShowGoldReqPopup();
    if (product.PriceType != ePriceType::Diamond) return;
    windows.ShowCashReqPopup(product.Price, [] { GamePets::Get().CloseDraws(); });
}

void UIPopupPetRedraw::OnHide() {
    // The stage has hidden it for the question. Another draw may be refused, and begins by hiding it again.
    UIManager* windows = UIManager::Existing();
    // Both the manager and the stage may be absent, and then there is no button to give back.
    Ref<UIPopupPetDraw> stage = windows ? windows->GetUI<UIPopupPetDraw>() : nullptr;
    if (stage) stage->ToggleOkButton(true);
}

}
