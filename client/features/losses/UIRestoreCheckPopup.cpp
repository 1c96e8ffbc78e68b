/*
 * Asks for a last confirmation before the player pays for a restoration or for more slots. Show
 * hands the RestoreOrder to the popup, which keeps it until the player agrees. OnRestoration then
 * checks the balance once more and sends the request that the serial of the order calls for.
 */
#include "client/features/losses/UIRestoreCheckPopup.h"

#include "client/core/text/Localization.h"
#include "client/features/losses/LossRules.h"
#include "client/features/losses/PKDropContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIRestoreCheckPopup, "UI/PK/UIRestoreCheckPopup.prefab");

void UIRestoreCheckPopup::Show(const RestoreOrder& order) {
    // The order is captured by value, so it stays valid even if the popup is set up after Show has
    // returned.
    UIManager::Instance().ShowUI<UIRestoreCheckPopup>([order](UIRestoreCheckPopup& popup) { popup.SetData(order); });
}

// A balance equal to the price is enough: 100 pays for 100, 99 does not. A refusal opens a popup
// or shows a message, so call this only in answer to the player, not to draw something.
bool UIRestoreCheckPopup::CanPay(const RestoreOrder& order) {
    if (LossRules(order.kind).Balance(order.currency) >= order.price) return true;
    UIManager& manager = UIManager::Instance();
    if (order.currency == ePkDropCurrencyType::Dia) {
        manager.ShowCashReqPopup(order.price);
    } else if (order.currency == ePkDropCurrencyType::Gold) {
        manager.ShowGoldReqPopup();
    } else {
        manager.ShowSystemMessageLocalized("UIPK_NotEnoughItemCount");
    }
    return false;
}

void UIRestoreCheckPopup::Init() {
    SetCloseButton("btn_close", eUISoundType::cancelBtnClick);
    SetCloseButton("btn_no", eUISoundType::cancelBtnClick);
    SetButtonClickHandler("btn_yes", [this] { OnRestoration(); });
}

void UIRestoreCheckPopup::SetData(const RestoreOrder& order) {
    _order = order;
    bool isExp = order.kind == eLossListItemType::Exp;
    if (order.serial != 0) {
        SetText("lbl_title", Localization::Get(isExp ? "UI_Featured_recovery_Exp" : "UI_Featured_recovery_Item"));
        SetText("lbl_desc", Localization::Get(isExp ? "UI_Restore_CheckPopUp_Desc_1" : "UI_Restore_CheckPopUp_Desc_2"));
    } else {
        SetText("lbl_title", Localization::Get(isExp ? "UI_Featured_recovery_AddExp" : "UI_Featured_recovery_AddItem"));
        SetText("lbl_desc", Localization::Get(isExp ? "UI_Restore_CheckPopUp_Desc_3" : "UI_Restore_CheckPopUp_Desc_4"));
    }
    LossRules rules(order.kind);
    int64_t balance = rules.Balance(order.currency);
    for (const char* key : {"img_cost_1", "img_cost_2"}) {
        Element<DynamicIcon>(key)->ShowIcon(rules.IconOf(order.currency));
    }
    // A price of 0 is shown as the text for a free restoration, not as a number.
    SetText("lbl_cost_1",
            order.price < 1 ? Localization::Get("UI_Restore_PopUp_Cost_Desc_1") : Format("{0:N0}", order.price));
    SetActive("obj_balance", order.currency != ePkDropCurrencyType::Free);
    // The same comparison as in CanPay, so the balance is coloured exactly when agreeing would be
    // refused.
    SetText("lbl_cost_2", Format("{0:N0}", balance), balance < order.price ? UIUtil::GetImpossibleColor() : Color());
}

void UIRestoreCheckPopup::OnRestoration() {
    // The balance may have changed since the popup opened. If it no longer suffices, nothing is
    // sent and the popup stays open.
    if (!CanPay(_order)) return;
    PKDropContents& losses = PKDropContents::Instance();
    _order.serial != 0 ? losses.ReqDropItemResture(_order.currency, _order.serial) : losses.ReqDropSlotAdd(_order.kind);
    Close();
}

}
