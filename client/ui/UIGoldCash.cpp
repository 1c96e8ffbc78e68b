/*
 * Keeps the balance texts current by listening to the account, whose change events write them. The
 * listeners capture this window, so they are bound to its lifetime.
 */
#include "client/ui/UIGoldCash.h"

#include "client/core/Client.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UIGoldCash, "UI/HUD/UIGoldCash.prefab");

void UIGoldCash::HideCanvas(bool hide) {
    Object().GetOrAdd<FadeGroup>()->SetAlpha(hide ? 0 : 1);
}

void UIGoldCash::Init() {
    SetButtonClickHandler("btn_gold", [] {});
    SetButtonClickHandler("btn_cash", OnClickDiamond);
    ToggleMileage(false);
    AccountInfo& account = Client::Account();
    ListenUntilDestroyed(account.AddOnCashGoldChangeDel([this](int64_t cash, int64_t gold, eItemFromType) {
        SetText("txt_cash", UIUtil::GetDisplayCurrencyText(cash));
        SetText("txt_gold", UIUtil::GetDisplayCurrencyText(gold));
    }));
    ListenUntilDestroyed(
        account.AddOnMileageChangeDel([this](int64_t mileage) { SetText("txt_mileage", Format("{0:N0}", mileage)); }));
}

void UIGoldCash::OnClickDiamond() {
    // The check comes first, so that a closed store leaves the pet draws as they are. It shows the
    // player a toast itself.
    if (!UIManager::Instance().CheckStoreOpen()) return;
    GamePets::Get().CloseDraws();
    UIManager::Instance().ShowStoreCurrencies();
}

}
