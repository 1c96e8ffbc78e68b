#pragma once

#include <functional>
#include <string>

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A product of the cash store, with its price, how many of it can still be bought, and for how long.
class UICardBMProduct : public UICard, public IReusableItem {
public:
    // A sale has ended, or begins anew.
    std::function<void()> onTimeOver;

    // "2/5 each day for the account", or empty for a product without a limit.
    static std::string GetCharLimit(const BMStoreData& product);

    // A row of BMStoreData.
    void UpdateItemData(const ListData& data) override;

    int ProductId() const { return CellOf(_product, &BMStoreData::ID); }
    Ref<Button> GetSelectButton() { return Element<Button>("btn_select"); }

protected:
    void Init() override;

private:
    void ShowMileage();
    void ShowState();
    void OnClickCard() const;

    Row<BMStoreData> _product;
};

}
