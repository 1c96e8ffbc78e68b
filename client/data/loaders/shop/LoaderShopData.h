/*
 * Looks up a shop's row by its Id, in a map that ReadStream builds from the sheet.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Shop.h"

namespace vanta {

class LoaderShopData : public BaseLoader {
public:
    Row<ShopData> GetShopData(int shopId) const { return _byId[shopId]; }

private:
    void ReadStream() override { _byId = KeyRows(GetDataObjects<ShopData>(), &ShopData::Id); }

    RowMap<int, ShopData> _byId;
};

}
