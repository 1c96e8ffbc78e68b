#pragma once

#include <optional>

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/features/bmstore/UICardBMPackage.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "client/ui/widgets/AmountPicker.h"

namespace vanta {

// The offers of the pop-up store that are open, and the product of the one that is selected.
class UIPopupBMPopupStore : public UIBase, public IExcudeCloseUI {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Center; }

    // Selects that offer, or else the first.
    void SetItem(int offerId);

protected:
    void Init() override;
    void OnShow() override;

private:
    // Without any the window closes.
    void ShowOffers();
    void SetMainItem(const PopUpStoreData& offer);
    void ShowProduct();
    void ShowPrice();
    void OnBuy() const;

    int _wanted = 0;
    Row<PopUpStoreData> _offer;
    Row<BMStoreData> _product;
    Ref<ReusableScrollRect> _conditions;
    Ref<AmountPicker> _amount;
    std::optional<CachedCards<UICardBMPackage>> _items;
};

}
