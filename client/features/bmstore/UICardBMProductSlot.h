#pragma once

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The icon of a product that is about to be bought.
class UICardBMProductSlot : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }
    void SetData(const BMStoreData& product);
};

}
