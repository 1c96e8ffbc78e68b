#pragma once

#include <optional>

#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/features/bmstore/UICardBMPackage.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The items that a product consists of.
class UIPopupBMProductDetail : public UIBase {
public:
    // A summoning has none that could be listed.
    static bool HasContents(const BMStoreData& product);
    static void Open(const BMStoreData& product);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::CenterSub; }

    void SetData(const BMStoreData& product);

protected:
    void Init() override;

private:
    Row<BMStoreData> _product;
    std::optional<CachedCards<UICardBMPackage>> _items;
};

}
