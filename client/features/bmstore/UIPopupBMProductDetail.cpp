/*
 * Lists the contents of a product as package cards. Open passes the product to the popup, which
 * keeps a row to it because the summary button looks up its text key at the click, not when the
 * popup is filled.
 */
#include "client/features/bmstore/UIPopupBMProductDetail.h"

#include "client/features/bmstore/UIPopupBMProductSummary.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIPopupBMProductDetail, "UI/BMStore/UIPopupBMProductDetail.prefab");

bool UIPopupBMProductDetail::HasContents(const BMStoreData& product) {
    // Either field is enough to rule a product out.
    return product.StoreCategory != eStoreCategory::Summon && product.StoreSubCategory != eStoreSubCategory::Summons;
}

void UIPopupBMProductDetail::Open(const BMStoreData& product) {
    UIManager::Instance().ShowUI<UIPopupBMProductDetail>(
        [row = Row<BMStoreData>(&product)](UIPopupBMProductDetail& popup) { popup.SetData(*row); });
}

void UIPopupBMProductDetail::Init() {
    SetCloseButton("btn_close", eUISoundType::buttonClick);
    SetButtonClickHandler("btn_textSummarize", [this] { UIPopupBMProductSummary::Open(_product->PackageDetails); });
    _items.emplace(Element("rect_package"));
}

void UIPopupBMProductDetail::SetData(const BMStoreData& product) {
    _product = &product;
    UICardBMPackage::ShowItems(*_items, product);
}

}
