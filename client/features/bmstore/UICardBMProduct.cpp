/*
 * Presents one product in a reusable list slot and starts its purchase on a tap. UpdateItemData
 * stores the row and fills the fixed parts, then ShowState chooses between sold out, level too low
 * and on sale, and runs at most one countdown. The purchase counts come from BMStoreContents at
 * the time of filling, so the slot must be filled again when they change.
 */
#include "client/features/bmstore/UICardBMProduct.h"

#include "client/core/text/Localization.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/UIPopupBMProductDetail.h"
#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardBMProduct, "UI/BMStore/UICardBMProduct.prefab");

namespace {

// The text ends with a space because GetCharLimit puts the count right after it. A product without
// a cycle gets no text and so no leading space.
std::string CycleText(eUpdateCycle cycle) {
    switch (cycle) {
        case eUpdateCycle::Daily:
            return Localization::Get("UI_BMSTORE_EVERY_DAY") + " ";
        case eUpdateCycle::Weekly:
            return Localization::Get("UI_BMSTORE_EVERY_WEEK") + " ";
        case eUpdateCycle::Monthly:
            return Localization::Get("UI_BMSTORE_MONTHLY") + " ";
        default:
            return {};
    }
}

}

// The cycle comes first, then bought and limit. A daily product with a limit of 5 for the account,
// bought twice, gives the daily text, a space, and the account text with 2 and 5. Without a limit
// unit only the cycle remains, and a limit below 1 gives an empty string.
std::string UICardBMProduct::GetCharLimit(const BMStoreData& product) {
    if (product.SalesLimit < 1) return {};
    std::string text = CycleText(product.UpdateCycle);
    if (product.LimitUnit == eLimitUnit::None) return text;
    bool isOfCharacter = product.LimitUnit == eLimitUnit::CharacterLimit;
    return text + Localization::Format(isOfCharacter ? "UI_BMSTORE_CHARACTER" : "UI_BMSTORE_ACCOUNT",
                                       BMStoreContents::Instance().GetSalesCountForProduct(product.ID),
                                       product.SalesLimit);
}

void UICardBMProduct::Init() {
    SetButtonClickHandler("btn_select", [this] { OnClickCard(); });
    SetButtonClickHandler("btn_detail", [this] { UIPopupBMProductDetail::Open(*_product); });
}

void UICardBMProduct::UpdateItemData(const ListData& data) {
    _product = data.Get<BMStoreData>();
    Object().SetActive(static_cast<bool>(_product));
    if (!_product) return;
    SetText("txt_itemname", Localization::Get(_product->PackageName));
    SetText("txt_charLimit", GetCharLimit(*_product));
    SetText("txt_price", Format("{0:N0}", _product->Price));
    Element<DynamicIcon>("img_Item")->ShowIcon(_product->Icon);
    Element<DynamicIcon>("img_pricetype")->ShowIcon(UIUtil::GetIconIDByPriceType(_product->PriceType));
    SetActive("btn_detail", UIPopupBMProductDetail::HasContents(*_product));
    SetActive("obj_new", _product->Marker == eMarker::NEW);
    SetActive("obj_event", _product->Marker == eMarker::EVENT);
    ShowMileage();
    ShowState();
}

void UICardBMProduct::ShowMileage() {
    SetActive("obj_mileage", _product->Mileage > 0);
    SetText("txt_mileage", Localization::Format("UI_BMSTORE_ACCUMULATE", Format("{0:N0}", _product->Mileage)));
    Element<DynamicIcon>("img_mileageicon")->SetIcon(UIUtil::GetIconIDByPriceType(ePriceType::Mileage));
}

// Sold out goes before a level that is too low, so the two marks never show together.
void UICardBMProduct::ShowState() {
    bool isSoldOut = BMStoreContents::Instance().IsSoldOut(*_product);
    bool isBelowLevel = !isSoldOut && BMStoreContents::IsBelowLevel(*_product);
    SetActive("obj_soldout", isSoldOut);
    SetActive("obj_belowLevel", isBelowLevel);
    SetText("txt_belowLevel", isBelowLevel ? Localization::Format("UI_BMSTORE_LimitLevel", _product->LimitLevel) : "");
    // The slot may have shown another product before. Both countdowns stop first, or an old one
    // could run on and call onTimeOver for a product that is gone.
    Element<Countdown>("txt_nextSaleTime")->Stop();
    Element<Countdown>("txt_remainTime")->Stop();
    // A sold-out product counts down to its next cycle, one on sale to its end date. One that is
    // sold out and has no cycle shows no time, even if it has an end date.
    if (isSoldOut && _product->UpdateCycle != eUpdateCycle::None) {
        Element<Countdown>("txt_nextSaleTime")
            ->Start(BMStoreContents::Instance().GetNextSaleTime(*_product), onTimeOver);
    } else if (!isSoldOut && _product->EndDate != DateTime()) {
        Element<Countdown>("txt_remainTime")->Start(_product->EndDate, onTimeOver);
    }
}

void UICardBMProduct::OnClickCard() const {
    Ref<UIWindowBMStore> window = UIManager::Instance().GetActiveUI<UIWindowBMStore>();
    if (!window || !BMStoreContents::Instance().CheckForSale(*_product)) return;
    // The local row keeps the product for both calls, even if turning the page fills this slot
    // with another one.
    Row<BMStoreData> product = _product;
    window->ShowPageOf(*product);
    UIPopupBMStoreBuy::Open(*product);
}

}
