/*
 * Loads the store's products with their exchange pairings, category views, pop-up offers and
 * adverts, and sorts the products into lookups. The views have to be read before the products,
 * because AddProduct asks them whether a product is hidden. A product that is not listed still
 * keeps its id, its tab and its app store ids. Check later compares how each product pays with the
 * reward tables.
 */
#include "client/data/loaders/shop/LoaderBMStoreData.h"

#include "client/data/loaders/pet/LoaderPetRewardGroupData.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "engine/base/Lists.h"

namespace vanta {

RowList<BMStoreData> LoaderBMStoreData::GetBMStoreDatas(eStoreCategory category, eStoreSubCategory subCategory) const {
    // This is a copy, since the filter below erases from it and must leave _listed whole.
    RowList<BMStoreData> products = _listed[category];
    // Tested before the filter, so a sub-category that ends up empty is not logged.
    if (products.empty()) {
        PrintLogError(Format("###LoaderBMStoreData::GetBMStoreDatas - no such category exists! {0}", category));
    }
    if (subCategory != eStoreSubCategory::All) {
        std::erase_if(products, [&](Row<BMStoreData> product) { return product->StoreSubCategory != subCategory; });
    }
    return products;
}

std::optional<std::vector<eStoreSubCategory>> LoaderBMStoreData::GetBMStoreSubCategoryList(
    eStoreCategory category) const {
    // A category whose tabs are all hidden gives an empty list instead.
    if (!_subCategories.Has(category)) return std::nullopt;
    std::vector<eStoreSubCategory> tabs = _subCategories[category];
    // HideButton takes away only the tab. Its products stay listed, because AddProduct looks at
    // HideAll alone.
    std::erase_if(tabs, [&](eStoreSubCategory tab) {
        return IsCategoriesRestrictedByViewType(eCategoryViewType::HideButton, category, tab) ||
               IsCategoriesRestrictedByViewType(eCategoryViewType::HideAll, category, tab);
    });
    return tabs;
}

bool LoaderBMStoreData::IsCategoriesRestrictedByViewType(eCategoryViewType viewType, eStoreCategory cat,
                                                         eStoreSubCategory subCat) const {
    // Both halves of the pair must match, so a view row for one sub-category does not touch the
    // others of its category.
    return Contains(_hidden[viewType], std::pair(cat, subCat));
}

int LoaderBMStoreData::GetAchievementIdByBMId(int bmStoreId) const {
    for (const auto& [id, offer] : _offers) {
        if (offer->BMStoreID == bmStoreId) return offer->AchievementID;
    }
    // An offer whose own AchievementID is 0 looks the same as no offer.
    return 0;
}

void LoaderBMStoreData::ReadStream() {
    _rows = GetDataObjects<BMStoreData>();
    _byId = KeyRows(_rows, &BMStoreData::ID);
    _offers = KeyRows(GetDataObjects<PopUpStoreData>(), &PopUpStoreData::ID);
    _adverts = KeyRows(GetDataObjects<BMAdvertisementData>(), &BMAdvertisementData::ID);
    ReadPairings();
    ReadViews();
    for (const BMStoreData& product : _rows) AddProduct(product);
}

void LoaderBMStoreData::ReadPairings() {
    for (const auto& [id, pairing] : KeyRows(GetDataObjects<BMExchangeData>(), &BMExchangeData::ID)) {
        // Each direction is set on its own: pairings (1, 10) and then (2, 10) leave both products
        // with item 10, but item 10 with product 2 only.
        _itemIds.Set(pairing->BMStoreID, pairing->ItemID);
        _productIds.Set(pairing->ItemID, pairing->BMStoreID);
    }
}

void LoaderBMStoreData::ReadViews() {
    for (const auto& [id, view] : KeyRows(GetDataObjects<BMCategoryViewData>(), &BMCategoryViewData::ID)) {
        if (view->CategoryViewType == eCategoryViewType::None) continue;
        _hidden.GetOrAdd(view->CategoryViewType).emplace_back(view->StoreCategoryValue, view->StoreSubCategoryValue);
    }
}

void LoaderBMStoreData::AddProduct(const BMStoreData& product) {
    bool isHidden =
        IsCategoriesRestrictedByViewType(eCategoryViewType::HideAll, product.StoreCategory, product.StoreSubCategory);
    // The address is stored, so product must be a row of the sheet and not a temporary copy.
    if (product.SalesDecision != 0 && !isHidden) _listed.GetOrAdd(product.StoreCategory).push_back(&product);
    AddOnce(_subCategories.GetOrAdd(product.StoreCategory), product.StoreSubCategory);

    auto addTo = [&](ByStoreId& store, std::string_view pid) {
        // Without this test, all products that lack an id in a store would clash under the same
        // empty key.
        if (!pid.empty()) AddUnique(store, pid, product);
    };
    addTo(_ios, product.IOS);
    addTo(_android, product.Android);
    addTo(_orrin, product.OrrinStore);
    addTo(_onestore, product.Onestore);
}

void LoaderBMStoreData::Check() const {
    for (const BMStoreData& product : _rows) {
        // RewardConfirmID can name a row of either of two tables, and SkipInventory tells which:
        // NeedsBag the reward confirms, MayWait the pet reward groups. Other values are not looked
        // up.
        bool paysItems = product.SkipInventory == BMStoreData::NeedsBag;
        bool paysPets = product.SkipInventory == BMStoreData::MayWait;
        int rewardId = product.RewardConfirmID;
        // The rule runs one way: a summon product must have MayWait, but products of other
        // categories may have it too.
        if (product.StoreCategory == eStoreCategory::Summon && !paysPets) {
            Report(product, "LoaderBMStoreData!! StoreCategory와 SkipInventory가 일치하지 않음!! BMStoreId({0})",
                   product.ID);
        }
        if (paysItems && !Get<LoaderRewardConfirm>().GetRewardConfirmData(rewardId)) {
            Report(product, "!!!BMStore({0}) - RewardConfirm에 RewardConfirmId({1}) 보상 설정 없음!!!", product.ID,
                   rewardId);
        }
        if (paysPets && !Get<LoaderPetRewardGroupData>().GetPetRewardListInfoData(rewardId)) {
            Report(product, "!!!BMStore({0}) - PetRewardGroupData에 RewardConfirmId({1}) 보상 설정 없음!!!", product.ID,
                   rewardId);
        }
    }
}

}
