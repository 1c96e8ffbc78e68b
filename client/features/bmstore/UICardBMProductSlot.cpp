/*
 * Shows a product's icon and marker, and a details button if it has contents and its SkipInventory
 * is not AlwaysWaits. The button's handler builds its row from the product's address, so pass a
 * table record, not a temporary.
 */
#include "client/features/bmstore/UICardBMProductSlot.h"

#include "client/features/bmstore/UIPopupBMProductDetail.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardBMProductSlot, "UI/BMStore/UICardBMProductSlot.prefab");

void UICardBMProductSlot::SetData(const BMStoreData& product) {
    Element<DynamicIcon>("img_item")->ShowIcon(product.Icon);
    SetActive("obj_New", product.Marker == eMarker::NEW);
    SetActive("obj_Event", product.Marker == eMarker::EVENT);
    SetActive("btn_detail",
              UIPopupBMProductDetail::HasContents(product) && product.SkipInventory != BMStoreData::AlwaysWaits);
    SetButtonClickHandler("btn_detail", [row = Row<BMStoreData>(&product)] { UIPopupBMProductDetail::Open(*row); });
}

}
