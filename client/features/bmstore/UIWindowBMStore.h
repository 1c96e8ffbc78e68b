#pragma once

#include <optional>

#include "client/features/bmstore/BMProductGrid.h"
#include "client/features/bmstore/UICardBMFavoriteBanner.h"
#include "client/features/bmstore/UICardBMTab.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The cash store: what it recommends, its products by category, and what the player has bought but not yet taken into
// the bag.
class UIWindowBMStore : public UIBase, public ITopBar {
public:
    enum class eBMStoreMode { Favorites, Products, Storage };

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override;
    void OnClose() override { Close(); }
    // Back to what it recommends.
    void Refresh() override;

    eBMStoreMode CurrentStoreMode() const { return _mode; }
    // None unless it shows products.
    eStoreCategory CurrentStoreCategory() const { return _category; }
    eStoreSubCategory CurrentStoreSubCategory() const { return _subCategory; }

    void ToggleStoreMode(eBMStoreMode mode);
    void ToggleSpecificSubCategory(eStoreCategory category, eStoreSubCategory subCategory);
    // The page on which a product is. False if that is shown already.
    bool ShowPageOf(const BMStoreData& product);
    // Shows its page, and asks how many the player wants. False if none can be bought.
    bool OfferProduct(const BMStoreData& product);
    // That of the diamonds.
    void JumpToCurrencySubCategory();

    // For the tutorial; null if it is not there.

    Ref<UICardBMCategory> GetMainMenu(eStoreCategory category) const;
    Ref<UICardBMSubCategory> GetSubMenu(eStoreSubCategory subCategory) const;
    Ref<UICardBMProduct> GetProductCard(int productId) { return _products->GetProductCard(productId); }

protected:
    void Init() override;
    void OnShow() override;
    void OnDelete() override;
    void OnStackBackBtn(BackButton& back) override;

private:
    void BindBanners();
    void BindTabs();
    void ShowFavorites();
    void ShowBanners();
    void OnBought(const BMStoreData& product);
    void ShowSubCategories();
    void ShowTabs();
    // Until the reply.
    void ClearStorage();
    void ShowStorage();
    void ShowAdvert() const;

    eBMStoreMode _mode = eBMStoreMode::Favorites;
    eStoreCategory _category = eStoreCategory::None;
    eStoreSubCategory _subCategory = eStoreSubCategory::None;
    std::optional<CachedCards<UICardBMCategory>> _categories;
    std::optional<CachedCards<UICardBMSubCategory>> _subCategories;
    std::optional<CachedCards<UICardBMFavoriteBanner>> _banners;
    Ref<BMProductGrid> _favorites;
    Ref<BMProductGrid> _products;
    Ref<ReusableScrollRect> _storage;
};

}
