#pragma once

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The icon of a product that is about to be bought.
class UICardBMProductSlot : public UICard {
public:
    void SetData(const BMStoreData& product);
};

}
