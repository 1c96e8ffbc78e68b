/*
 * Fills a wide banner from one product row and passes a tap on to the open store window. SetData
 * must come with a non-null row before a button can be used, because the handlers dereference the
 * stored product. It can be called again for the same product, for instance to renew the purchase
 * count, without changing the banner's colour.
 */
#include "client/features/bmstore/UICardBMFavoriteBanner.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/features/bmstore/UICardBMProduct.h"
#include "client/features/bmstore/UIPopupBMProductDetail.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Random.h"

namespace vanta {

REGISTER_KIND(UICardBMFavoriteBanner, "UI/BMStore/UICardBMFavoriteBanner.prefab");

namespace {

const Color Backgrounds[] = {Color::FromBytes(126, 131, 165), Color::FromBytes(161, 141, 130)};

// When it is sold; empty if that does not end.
std::string DateText(DateTime start, DateTime end) {
    // A default DateTime means that this side of the sale is open. With only an end set, for
    // example, the last line gives the end text; with neither, an empty string.
    bool hasStart = start != DateTime(), hasEnd = end != DateTime();
    if (hasStart && hasEnd) {
        return Localization::Format("UI_BMSTORE_Date", start.Year(), start.Month(), start.Day(), end.Year(),
                                    end.Month(), end.Day());
    }
    if (hasStart) return Localization::Format("UI_BMSTORE_Date_Start", start.Year(), start.Month(), start.Day());
    return hasEnd ? Localization::Format("UI_BMSTORE_Date_End", end.Year(), end.Month(), end.Day()) : std::string();
}

}

void UICardBMFavoriteBanner::Init() {
    SetButtonClickHandler("btn_Select", [this] { OnSelect(); });
    SetButtonClickHandler("btn_Detail", [this] { UIPopupBMProductDetail::Open(*_product); });
}

void UICardBMFavoriteBanner::SetData(Row<BMStoreData> product) {
    // The exchange returns the row shown before, which is null on the first call, so a first
    // product counts as another one and gets a colour.
    bool isOther = std::exchange(_product, product) != product;
    std::string date = DateText(product->StartDate, product->EndDate);
    SetText("text_ProductName", Localization::Get(product->PackageName));
    SetText("text_ProductDesc", Localization::Get(product->PackageDescription));
    SetText("text_ProductDate", date);
    SetActive("text_ProductDate", !date.empty());
    SetText("text_ProductBuyCount", UICardBMProduct::GetCharLimit(*product));
    if (isOther) SetImageColor("img_Banner", Backgrounds[Random::Shared().Below(std::size(Backgrounds))]);
    SetActive("btn_Detail", UIPopupBMProductDetail::HasContents(*product));
    Element<DynamicIcon>("img_ItemIcon")->ShowIcon(product->FixIcon);
}

void UICardBMFavoriteBanner::OnSelect() const {
    Ref<UIWindowBMStore> window = UIManager::Instance().GetActiveUI<UIWindowBMStore>();
    // Without an active store window the tap does nothing.
    if (window) window->OfferProduct(*_product);
}

}
