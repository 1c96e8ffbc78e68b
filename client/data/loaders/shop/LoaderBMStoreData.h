#pragma once

#include <optional>
#include <string_view>
#include <utility>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/CashStore.h"

namespace vanta {

// The cash store. Nothing here looks at the clock: what is on sale now is for its feature to say.
class LoaderBMStoreData : public BaseLoader {
public:
    static constexpr uint32_t _MAX_FAVORITE_FIX_COUNT = 5;

    Row<BMStoreData> GetBMStoreData(int productId) const { return _byId[productId]; }
    // Those that are listed. A category without any is logged.
    RowList<BMStoreData> GetBMStoreDatas(eStoreCategory category, eStoreSubCategory subCategory) const;
    // Its tabs, without the hidden ones; nullopt for a category that no product has.
    std::optional<std::vector<eStoreSubCategory>> GetBMStoreSubCategoryList(eStoreCategory category) const;
    bool IsCategoriesRestrictedByViewType(eCategoryViewType viewType, eStoreCategory cat,
                                          eStoreSubCategory subCat) const;

    // Listed or not.
    RowList<BMStoreData> GetBMFavoriteFixDatas() const { return _rows.Where(&BMStoreData::Fix, true); }
    RowList<BMStoreData> GetBMFavoriteVarianceDatas() const { return _rows.Where(&BMStoreData::Variance, true); }

    // By the last pairing.
    int GetItemIDFromExchangeData(int bmStoreID) const { return _itemIds[bmStoreID]; }
    int GetBMIDFromExchangeData(int itemID) const { return _productIds[itemID]; }

    const RowMap<int, PopUpStoreData>& GetPopUpStoreDatas() const { return _offers; }
    // Of the first offer of the product.
    int GetAchievementIdByBMId(int bmStoreId) const;
    const RowMap<int, BMAdvertisementData>& GetBMAdvertisementDatas() const { return _adverts; }
    Row<BMAdvertisementData> GetBMAdvertisementData(int id) const { return _adverts[id]; }

    // By its id in an app store.
    Row<BMStoreData> GetIOSBMStoreData(std::string_view pid) const { return _ios[pid]; }
    Row<BMStoreData> GetAndroidBMStoreData(std::string_view pid) const { return _android[pid]; }
    Row<BMStoreData> GetPgBMStareData(std::string_view pid) const { return _orrin[pid]; }
    Row<BMStoreData> GetOnestoreBMStareData(std::string_view pid) const { return _onestore[pid]; }

private:
    using ByStoreId = RowMap<std::string_view, BMStoreData>;

    void ReadStream() override;
    void ReadPairings();
    void ReadViews();
    void AddProduct(const BMStoreData& product);
    void Check() const override;

    Sheet<BMStoreData> _rows;
    RowMap<int, BMStoreData> _byId;
    RowGroups<eStoreCategory, BMStoreData> _listed;
    Lookup<eStoreCategory, std::vector<eStoreSubCategory>> _subCategories;
    Lookup<eCategoryViewType, std::vector<std::pair<eStoreCategory, eStoreSubCategory>>> _hidden;
    ByStoreId _ios, _android, _orrin, _onestore;
    Lookup<int, int> _itemIds;
    Lookup<int, int> _productIds;
    RowMap<int, PopUpStoreData> _offers;
    RowMap<int, BMAdvertisementData> _adverts;
};

}
