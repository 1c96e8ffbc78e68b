#pragma once

#include <functional>

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The picture of an advert. One whose product is not in the store only shows it.
class UICardBMAdvert_Image : public UICard {
public:
    void SetData(const BMAdvertisementData& advert, std::function<void(const BMStoreData&)> onSelect);
};

}
