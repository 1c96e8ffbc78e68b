#pragma once

#include <optional>

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/features/bmstore/UICardBMAdvert_Image.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The adverts that the store opens with, until the character does not want to see them any more that day.
class UIPopupBMAdvert : public UIBase {
public:
    static bool IsHiddenToday();
    // Those that are pictures. Without any it does not open.
    static void Open(RowList<BMAdvertisementData> adverts);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Center; }

protected:
    void Init() override;

private:
    void SetData(const RowList<BMAdvertisementData>& adverts);
    static void BlacklistCurrentAdvertToday(bool isHidden);
    void OnBuyProduct(const BMStoreData& product);

    std::optional<CachedCards<UICardBMAdvert_Image>> _banners;
};

}
