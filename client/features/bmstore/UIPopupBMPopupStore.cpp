/*
 * Lets the player choose among the offers now valid, see what the product contains, pick an amount
 * and buy it. SetItem notes the wanted offer and asks for the sales counts; ShowOffers runs at
 * once if they are known, otherwise when OnSalesCounts comes. It picks an offer and hands it to
 * SetMainItem, which a tap on a condition calls directly. The chosen offer, its product and the
 * amount are shared by all these steps, and the product stays null until the first offer is shown.
 */
#include "client/features/bmstore/UIPopupBMPopupStore.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/features/bmstore/BMPopupStoreContents.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/UICardBMBuyCondition.h"
#include "client/features/bmstore/UICardBMProduct.h"
#include "client/features/bmstore/UIPopupBMProductSummary.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UIPopupBMPopupStore, "UI/BMStore/UIPopupBMPopupStore.prefab");

void UIPopupBMPopupStore::Init() {
    SetCloseButton("btn_Close", eUISoundType::buttonClick);
    SetButtonClickHandler("btn_Buy", [this] { OnBuy(); });
    SetButtonClickHandler(
        "btn_policy", [] { UIPopupBMProductSummary::Open("UI_BMSTORE_NOTES_CASH_DETAILS", "UI_BMSTORE_NOTES_CASH"); });
    SetButtonClickHandler("btn_Prob", [] { BMStoreContents::ShowProb(); });
    _amount = Element<AmountPicker>("obj_goodsBtnGroup");
    _amount->most = [this] {
        // Only a product with neither a limit unit nor a sales limit is free of a maximum here;
        // GetMostToBuy would hold it to 10.
        bool isUnlimited = _product->LimitUnit == eLimitUnit::None && _product->SalesLimit < 1;
        return isUnlimited ? AmountPicker::AsManyAsPossible : BMStoreContents::Instance().GetMostToBuy(*_product);
    };
    _amount->onChanged = [this] { ShowPrice(); };
    _items.emplace(Element("rect_Package"));
    _conditions = Element<ReusableScrollRect>("scroll_BuyCondition");
    _conditions->SetSlotSetup<UICardBMBuyCondition>([this](UICardBMBuyCondition& card) {
        card.onClick = [this](const PopUpStoreData& offer) { SetMainItem(offer); };
        card.isSelected = [this](const PopUpStoreData& offer) { return _offer && offer.ID == _offer->ID; };
    });
    // The contents stay hidden until SetMainItem has filled them, so no empty layout shows while
    // the counts are awaited.
    SetActive("obj_bmpopupobject", false);
}

void UIPopupBMPopupStore::OnShow() {
    // Changed offers may need new counts, so this goes through SetItem again and keeps the
    // player's choice. New counts only need the offers to be shown anew.
    ListenWhileShown(BMPopupStoreContents::Instance().OnOffersChanged, [this] { SetItem(_wanted); });
    ListenWhileShown(BMStoreContents::Instance().OnSalesCounts, [this] { ShowOffers(); });
    // A purchase can be reported before an offer has been shown; the picker's maximum reads the
    // product, so it must not be null.
    ListenWhileShown(BMStoreContents::Instance().OnBought, [this] {
        if (_product) _amount->Reset();
    });
}

void UIPopupBMPopupStore::SetItem(int offerId) {
    _wanted = offerId;
    if (BMPopupStoreContents::Instance().ReqSalesCounts()) ShowOffers();
}

void UIPopupBMPopupStore::ShowOffers() {
    BMPopupStoreContents::Offers offers = BMPopupStoreContents::Instance().GetValidData();
    if (offers.empty()) return Close();
    auto selected = std::ranges::find(offers, _wanted, [](Row<PopUpStoreData> offer) { return offer->ID; });
    // If the wanted offer has gone, the first takes its place, and SetMainItem makes it the wanted
    // one.
    if (selected == offers.end()) selected = offers.begin();
    _conditions->SetData(offers);
    // This must come before SetMainItem, which overwrites the offer it compares with. A mere
    // refresh of the same offer leaves the scroll position alone.
    if (*selected != _offer) _conditions->MoveToScroll(static_cast<int>(selected - offers.begin()));
    SetMainItem(**selected);
}

void UIPopupBMPopupStore::SetMainItem(const PopUpStoreData& offer) {
    _wanted = offer.ID;
    bool isOther = _offer != &offer;
    _offer = &offer;
    _product = BMPopupStoreContents::ProductOf(offer);
    // The rows ask isSelected, which reads the offer, so they are redrawn only after it has been
    // set. All of them are, because both the old and the new choice change their mark.
    for (int i = 0; i < std::ssize(_conditions->GetDataList()); ++i) _conditions->UpdateData(i);
    Element<Countdown>("txt_RemainTime")->Start(BMPopupStoreContents::Instance().GetEndDateByPopUpStoreID(offer.ID));
    ShowProduct();
    SetActive("obj_goodsBtnGroup", _product->PriceType != ePriceType::Cash);
    if (isOther) UICardBMPackage::ShowItems(*_items, *_product);
    // Another offer starts with a fresh amount, while the same one keeps the player's amount and
    // only has it checked against the present maximum. The product must already be set, since the
    // maximum and the price depend on it.
    isOther ? _amount->Reset() : _amount->Refresh();
    SetActive("obj_bmpopupobject", true);
}

void UIPopupBMPopupStore::ShowProduct() {
    SetText("txt_PackageName", Localization::Get(_product->PackageName));
    SetText("txt_Summary", Localization::Get(_product->PackageSimple));
    SetText("txt_AccountLimit", UICardBMProduct::GetCharLimit(*_product));
    SetActive("obj_mileage", _product->Mileage > 0);
    Element<DynamicIcon>("img_Package")->ShowIcon(_product->Icon);
    Element<DynamicIcon>("img_PriceType")->ShowIcon(UIUtil::GetIconIDByPriceType(_product->PriceType));
}

void UIPopupBMPopupStore::ShowPrice() {
    // The price is widened before the multiplication: 300,000,000 times 10 is 3,000,000,000, more
    // than 32 bits with a sign can hold.
    SetText("txt_PriceValue", Format("{0:N0}", int64_t{_product->Price} * _amount->Amount()));
    SetText("txt_Mileage", Format("{0:N0}", int64_t{_product->Mileage} * _amount->Amount()));
}

void UIPopupBMPopupStore::OnBuy() const {
    // The offers may still wait for their counts.
    if (!_product) return;
    PopupCurrencyParam question;
    question.title = "UI_POPUPSTORE_BUY_TITLE";
    question.body = Localization::Format("UI_POPUPSTORE_BUY_NOTICE", Localization::Get(_product->PackageName));
    question.yes = "UI_Btn_Confirm";
    question.no = "UI_Btn_Cancel";
    // These popups know the currencies of the store by their price types.
    question.currencyItemId = static_cast<int>(_product->PriceType);
    question.currencyInfo = UIUtil::GetStringByPriceType(_product->PriceType);
    question.amount = int64_t{_product->Price} * _amount->Amount();
    question.canInteractNotEnough = true;
    // Product and amount are copied when the question opens, so the purchase matches the price
    // shown even if the choice changes before the player answers.
    question.onYes = [product = _product, amount = _amount->Amount()] {
        BMStoreContents::Instance().ReqBuy(product->ID, amount);
    };
    UIManager::Instance().ShowPopup(std::move(question));
}

}
