/*
 * Lets the player choose an amount of one product and sends the purchase. SetItem stores the
 * product and fills the labels, while the picker's callbacks read that product to limit the amount
 * and to work out the price. The popup stays open after the request and closes when the store
 * reports a purchase.
 */
#include "client/features/bmstore/UIPopupBMStoreBuy.h"

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/UICardBMProductSlot.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UIPopupBMStoreBuy, "UI/BMStore/UIPopupBMStoreBuy.prefab");

void UIPopupBMStoreBuy::Open(const BMStoreData& product) {
    UIManager::Instance().ShowUI<UIPopupBMStoreBuy>(
        [row = Row<BMStoreData>(&product)](UIPopupBMStoreBuy& popup) { popup.SetItem(*row); });
}

void UIPopupBMStoreBuy::Init() {
    SetCloseButton("btn_close");
    SetCloseButton("btn_no");
    SetButtonClickHandler("btn_yes", [this] {
        // The screen's lock takes a moment to appear.
        if (NetworkManager::Instance().LockPacketCount() > 0) return;
        BMStoreContents& store = BMStoreContents::Instance();
        if (store.CheckForSale(*_product)) store.ReqBuy(_product->ID, _amount->Amount());
    });
    SetButtonClickHandler("btn_policy", [] { BMStoreContents::ShowPolicy(); });
    // Kept before ShowPrice can replace it, so that the label gets its colour back once the
    // balance suffices.
    _balanceColor = Element<Label>("txt_balanceValue")->GetColor();
    _amount = Element<AmountPicker>("obj_quantity");
    _amount->most = [this] {
        bool isOneByOne = IsSummoning() || IsPaidOutside();
        return isOneByOne ? 1 : BMStoreContents::Instance().GetMostToBuy(*_product);
    };
    _amount->onChanged = [this] { ShowPrice(); };
}

void UIPopupBMStoreBuy::OnShow() {
    ListenWhileShown(BMStoreContents::Instance().OnBought, [this] { Close(); });
    // It may have opened before the product's count was known.
    ListenWhileShown(BMStoreContents::Instance().OnSalesCounts, [this] {
        if (_product) _amount->Refresh();
    });
    ListenWhileShown(Client::Account().onCashChangeDel, [this] { ShowPrice(); });
    ListenWhileShown(Client::Account().onMileageChangeDel, [this] { ShowPrice(); });
}

void UIPopupBMStoreBuy::SetItem(const BMStoreData& product) {
    // Has to come first: IsPaidOutside, IsSummoning and the picker's callbacks read it.
    _product = &product;
    SetText("txt_productTitle", Localization::Get(product.PackageName));
    SetText("txt_summary", Localization::Get(product.PackageSimple));
    Element<UICardBMProductSlot>("rect_productSlot")->SetData(product);
    int icon = UIUtil::GetIconIDByPriceType(product.PriceType);
    for (const char* key : {"img_priceTypePrice", "img_priceTypePriceReal", "img_priceTypeBalance"}) {
        Element<DynamicIcon>(key)->ShowIcon(icon);
    }
    SetActive("obj_currencyIngame", !IsPaidOutside());
    SetActive("obj_currencyReal", IsPaidOutside());
    SetActive("obj_balance", !IsPaidOutside());
    SetActive("obj_quantity", !IsSummoning());
    _amount->Reset();
}

void UIPopupBMStoreBuy::ShowPrice() {
    // The listeners of OnShow call this whether or not a product has been set.
    if (!_product) return;
    // Widened before the multiplication: 50,000 times 50,000 is 2,500,000,000, which 32 signed
    // bits cannot hold.
    int64_t price = int64_t{_product->Price} * _amount->Amount();
    SetText("txt_priceValue", Format("{0:N0}", price));
    SetText("txt_priceValueReal", Format("{0:N0}", price));
    int64_t balance = UIUtil::GetBalance(_product->PriceType);
    // A balance equal to the price is enough: 1,000 against 1,000 keeps the normal colour, 999
    // does not.
    SetText("txt_balanceValue", Format("{0:N0}", balance),
            balance < price ? UIUtil::GetImpossibleColor() : _balanceColor);
}

}
