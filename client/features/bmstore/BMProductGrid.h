#pragma once

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/features/bmstore/UICardBMProduct.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// Products of the cash store that are on sale now; those that are sold out come last.
class BMProductGrid : public ReusableScrollRect {
public:
    // Whether there are any.
    std::function<void(bool hasAny)> onListed;

    // How many of them the player has bought is requested first, if it is not known; also of `others`, which are shown
    // elsewhere.
    void Show(RowList<BMStoreData> products, const RowList<BMStoreData>& others = {});
    // Null if it is not in view.
    Ref<UICardBMProduct> GetProductCard(int productId);

    // Those on sale now, in that order.
    static RowList<BMStoreData> OnSale(RowList<BMStoreData> products);

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // True if they were known, and the products are listed already.
    bool RequestCounts();
    void List();

    RowList<BMStoreData> _products;
    RowList<BMStoreData> _counted;
    Subscription _salesCounts;
};

}
