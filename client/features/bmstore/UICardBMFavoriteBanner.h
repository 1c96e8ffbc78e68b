#pragma once

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/ui/UIBase.h"

namespace vanta {

// A product that the store recommends, across the whole width.
class UICardBMFavoriteBanner : public UICard {
public:
    void SetData(Row<BMStoreData> product);

protected:
    void Init() override;

private:
    void OnSelect() const;

    Row<BMStoreData> _product;
};

}
