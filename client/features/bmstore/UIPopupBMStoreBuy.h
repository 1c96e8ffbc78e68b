#pragma once

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/features/bmstore/UIPopupBMProductDetail.h"
#include "client/ui/UIBase.h"
#include "client/ui/widgets/AmountPicker.h"

namespace vanta {

// Asks how many of a product the player wants, and whether to buy them. It closes once they have been bought.
class UIPopupBMStoreBuy : public UIBase {
public:
    static void Open(const BMStoreData& product);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Center; }

    void SetItem(const BMStoreData& product);

protected:
    void Init() override;
    void OnShow() override;

private:
    bool IsPaidOutside() const { return _product->PriceType == ePriceType::Cash; }
    bool IsSummoning() const { return !UIPopupBMProductDetail::HasContents(*_product); }
    void ShowPrice();

    Row<BMStoreData> _product;
    Ref<AmountPicker> _amount;
    Color _balanceColor;
};

}
