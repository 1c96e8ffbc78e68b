#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Shop.h"

namespace vanta {

// The goods of the shops. Requests and purchase counts use a good's Id, not its item.
class LoaderShopItemData : public BaseLoader {
public:
    Row<ShopItemData> GetShopItemData(int shopItemDataId) const { return _byId[shopItemDataId]; }
    Row<ShopItemData> GetShopItemDataByItemId(int shopGroupId, int itemId) const {
        return FindRow(_groups[shopGroupId], &ShopItemData::ItemId, itemId);
    }
    const RowList<ShopItemData>& GetShopItemDatas(int shopGroupId) const { return _groups[shopGroupId]; }
    // Whether any shop has the item.
    bool GetIsShopItemData(int itemId) const { return _byItem.Has(itemId); }

private:
    void ReadStream() override;
    void Check() const override;
    void CheckGood(const ShopItemData& good) const;

    RowMap<int, ShopItemData> _byId;
    RowMap<int, ShopItemData> _byItem;
    RowGroups<int, ShopItemData> _groups;
};

}
