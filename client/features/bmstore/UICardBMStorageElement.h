#pragma once

#include <cstdint>

#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A bought product that the player can take into the bag.
class UICardBMStorageElement : public UICard, public IReusableItem {
public:
    // An InstanceCashItemStorage.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    int64_t _idx = 0;
};

}
