/*
 * Runs the store screen, which shows favorites, products or the storage. ToggleStoreMode switches
 * between these panels, and ToggleSpecificSubCategory picks a page of products, changing to that
 * mode first if needed. The choice is held in _mode, _category and _subCategory, and ShowTabs
 * copies it to the toggles. Purchases and storage replies arrive as events of BMStoreContents
 * while the window is shown, and move the page or fill the storage list.
 */
#include "client/features/bmstore/UIWindowBMStore.h"

#include <algorithm>

#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/BannerStrip.h"
#include "client/features/bmstore/UICardBMStorageElement.h"
#include "client/features/bmstore/UIPopupBMAdvert.h"
#include "client/features/bmstore/UIPopupBMPopupStore.h"
#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/platform/AdjustManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIWindowBMStore, "UI/BMStore/UIWindowBMStore.prefab");

namespace {

// The order of the tabs: the card at index 0 gets Package, the one at index 3 Mileage.
constexpr eStoreCategory Categories[] = {eStoreCategory::Package, eStoreCategory::Event, eStoreCategory::Summon,
                                         eStoreCategory::Mileage};

// Gives the first tab of that category, or a null Ref if there is none, which ShowTabs uses to
// decide about the tab for all subcategories.
template <class Card, class Category>
Ref<Card> FindTab(const CachedCards<Card>& tabs, Category category) {
    for (const Ref<Card>& tab : tabs.Cards()) {
        if (tab->MyCategory() == category) return tab;
    }
    return {};
}

// Answers the GameStore interface with this window, so that callers need not know its class.
class StoreOfWindow : public GameStore {
public:
    bool IsShown() override { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIWindowBMStore>()); }
    void ShowCurrencies() override {
        // The offers stay when a screen opens, and would cover this one.
        UIManager::Instance().CloseUI<UIPopupBMPopupStore>();
        UIManager::Instance().ShowUI<UIWindowBMStore>(
            [](UIWindowBMStore& window) { window.JumpToCurrencySubCategory(); });
    }
};
const GameStore::Provided<StoreOfWindow> storeOfWindow;

}

void UIWindowBMStore::SetTopBar() {
    UITopStateBar::SetMenu(ScreenContentsType::BMStore, {}, this, nullptr, [] { UITopStateBar::ToggleMileage(true); });
}

void UIWindowBMStore::Init() {
    IsUseBackButton = true;
    _favorites = Element<BMProductGrid>("scroll_FavProduct");
    _favorites->onListed = [this](bool) { ShowBanners(); };
    _products = Element<BMProductGrid>("scroll_Product");
    _products->onListed = [this](bool hasAny) { SetActive("txt_Empty", !hasAny); };
    _storage = Element<ReusableScrollRect>("scroll_Storage");
    _storage->LoadBaseItem<UICardBMStorageElement>();
    BindBanners();
    BindTabs();
    SetButtonClickHandler("btn_storage", [this] { ToggleStoreMode(eBMStoreMode::Storage); });
    SetButtonClickHandler("btn_getAll", [] { BMStoreContents::Instance().ReqBMStorageRetrieveAll(); });
    SetButtonClickHandler("btn_prob", [] { BMStoreContents::ShowProb(); });
    SetButtonClickHandler("btn_policy", [] { BMStoreContents::ShowPolicy(); });
}

void UIWindowBMStore::BindBanners() {
    _banners.emplace(Element("rect_FavoriteBanner"));
    Ref<BannerStrip> strip = Element<BannerStrip>("scrollsnap_banner");
    SetButtonClickHandler("btn_FavBannerNext", [strip] { strip->NextScreenLoop(); });
    SetButtonClickHandler("btn_FavBannerPrev", [strip] { strip->PreviousScreenLoop(); });
}

void UIWindowBMStore::BindTabs() {
    // Both lists have to exist before the reload below, because its completion calls ShowTabs,
    // which goes through the cards of both.
    _subCategories.emplace(Element("rect_SubCategory"));
    _categories.emplace(Element("rect_category"));
    _categories->OnReloaded = [this](int index, UICardBMCategory& tab) {
        tab.SetData(Categories[index],
                    [this](eStoreCategory category) { ToggleSpecificSubCategory(category, eStoreSubCategory::All); });
        tab.GetToggle()->SetGroup(Element<ToggleGroup>("toggleGroup_category"));
    };
    _categories->OnCompleted = [this] { ShowTabs(); };
    _categories->Reload(static_cast<int>(std::size(Categories)));

    SetToggleChangeHandler("tab_favorite", [this](bool isOn) {
        // Without the check of the mode, a toggle switched on while the favorites are shown would
        // load them again.
        if (isOn && _mode != eBMStoreMode::Favorites) ToggleStoreMode(eBMStoreMode::Favorites);
    });
    SetToggleChangeHandler("tab_allSubCategory", [this](bool isOn) {
        if (isOn) ToggleSpecificSubCategory(_category, eStoreSubCategory::All);
    });
}

void UIWindowBMStore::OnShow() {
    SetTopBar();
    BMStoreContents& store = BMStoreContents::Instance();
    ListenWhileShown(store.OnBought, [this](const BMStoreData& product) { OnBought(product); });
    // Coming from another category, this opens the product's own subcategory, where OnBought would
    // stay with All.
    ListenWhileShown(store.OnBoughtElsewhere, [this](const BMStoreData& product) { ShowPageOf(product); });
    ListenWhileShown(store.OnStorage, [this] { ShowStorage(); });
    Refresh();
    if (!GameTutorial::Get().IsProcessing()) ShowAdvert();
}

void UIWindowBMStore::OnDelete() {
    // Takes back what the callback in SetTopBar switched on; the advert that OnShow may have
    // opened goes too.
    UITopStateBar::ToggleMileage(false);
    UIManager::Instance().CloseUI<UIPopupBMAdvert>();
}

void UIWindowBMStore::OnStackBackBtn(BackButton& back) {
    if (GamePets::Get().IsDrawShown()) back = {false, false};
}

void UIWindowBMStore::Refresh() {
    ToggleStoreMode(eBMStoreMode::Favorites);
}

void UIWindowBMStore::ToggleStoreMode(eBMStoreMode mode) {
    // The exchange yields the previous mode, so this is false when the same mode is chosen again.
    bool isOther = std::exchange(_mode, mode) != mode;
    SetActive("obj_Favorites", mode == eBMStoreMode::Favorites);
    SetActive("obj_Products", mode == eBMStoreMode::Products);
    SetActive("obj_Storage", mode == eBMStoreMode::Storage);
    // Forgetting the category lets the last page be opened again: after Package with All and a
    // visit to the favorites, the same choice no longer matches in the first check of
    // ToggleSpecificSubCategory.
    if (mode != eBMStoreMode::Products) _category = eStoreCategory::None;
    ShowTabs();
    switch (mode) {
        case eBMStoreMode::Favorites:
            return ShowFavorites();
        case eBMStoreMode::Products:
            if (AdjustManager::TakeFirstTime(eAdjustType::cash_shop_open)) {
                AdjustManager::ReqAdjustEventTrackingInfoPacket(eAdjustType::cash_shop_open);
            }
            return;
        case eBMStoreMode::Storage:
            // What is known of it may be another account's.
            if (isOther) ClearStorage();
            // Asked for even if the storage is showing already; its entries then stay until
            // OnStorage brings the reply.
            return BMStoreContents::Instance().ReqBMStorage();
    }
}

void UIWindowBMStore::ShowFavorites() {
    const auto& table = DataManager::Get<LoaderBMStoreData>();
    _favorites->Show(table.GetBMFavoriteVarianceDatas(), table.GetBMFavoriteFixDatas());
}

void UIWindowBMStore::ShowBanners() {
    RowList<BMStoreData> fixed = BMProductGrid::OnSale(DataManager::Get<LoaderBMStoreData>().GetBMFavoriteFixDatas());
    // The callback is stored beyond this call, so it needs its own copy of the list.
    _banners->OnReloaded = [fixed](int index, UICardBMFavoriteBanner& banner) { banner.SetData(fixed[index]); };
    _banners->Reload(static_cast<int>(fixed.size()));
}

void UIWindowBMStore::ToggleSpecificSubCategory(eStoreCategory category, eStoreSubCategory subCategory) {
    if (category == _category && subCategory == _subCategory) return;
    if (_mode != eBMStoreMode::Products) ToggleStoreMode(eBMStoreMode::Products);
    // After the favorites or the storage _category is None, so the subcategory tabs are built
    // anew. A change of the subcategory alone keeps them.
    bool isOther = std::exchange(_category, category) != category;
    _subCategory = subCategory;
    if (isOther) ShowSubCategories();
    // Needed for the case in which the subcategory tabs are kept and no reload calls it.
    ShowTabs();
    _products->Show(DataManager::Get<LoaderBMStoreData>().GetBMStoreDatas(category, subCategory));
    // The grid is shared by the pages, so a new one would otherwise begin where the last was
    // scrolled to.
    _products->MoveToScroll(0);
}

bool UIWindowBMStore::ShowPageOf(const BMStoreData& product) {
    // Under All a product counts as shown whatever its subcategory is, so long as the category
    // matches.
    bool isThere = product.StoreCategory == _category &&
                   (_subCategory == eStoreSubCategory::All || _subCategory == product.StoreSubCategory);
    if (!isThere) ToggleSpecificSubCategory(product.StoreCategory, product.StoreSubCategory);
    return !isThere;
}

void UIWindowBMStore::OnBought(const BMStoreData& product) {
    // Who looks at all of a category also sees all of the next one.
    bool showsAll = _subCategory == eStoreSubCategory::All;
    // From the favorites or the storage this leads to the product's category as well, with
    // showsAll still taken from the subcategory chosen last, since a change of mode does not clear
    // it.
    ToggleSpecificSubCategory(product.StoreCategory, showsAll ? eStoreSubCategory::All : product.StoreSubCategory);
}

bool UIWindowBMStore::OfferProduct(const BMStoreData& product) {
    // The page changes even if the product then turns out not to be for sale.
    ShowPageOf(product);
    if (!BMStoreContents::Instance().CheckForSale(product)) return false;
    UIPopupBMStoreBuy::Open(product);
    return true;
}

void UIWindowBMStore::JumpToCurrencySubCategory() {
    ToggleSpecificSubCategory(eStoreCategory::Event, eStoreSubCategory::Container);
}

void UIWindowBMStore::ShowSubCategories() {
    // A category without a list gets an empty one, and so no subcategory tabs.
    auto tabs = DataManager::Get<LoaderBMStoreData>().GetBMStoreSubCategoryList(_category).value_or(
        std::vector<eStoreSubCategory>());
    // A single one is the same as all.
    if (tabs.size() == 1) tabs.clear();
    _subCategories->OnReloaded = [this, tabs](int index, UICardBMSubCategory& tab) {
        tab.SetData(tabs[index],
                    [this](eStoreSubCategory subCategory) { ToggleSpecificSubCategory(_category, subCategory); });
        tab.GetToggle()->SetGroup(Element<ToggleGroup>("toggleGroup_subcategory"));
    };
    // The cards are new after a reload, so their toggles have to be matched to _subCategory again.
    _subCategories->OnCompleted = [this] { ShowTabs(); };
    _subCategories->Reload(static_cast<int>(tabs.size()));
}

void UIWindowBMStore::ShowTabs() {
    // In the storage neither the favorites nor a category is on, which the group has to permit
    // before the toggles are set.
    Element<ToggleGroup>("toggleGroup_category")->mayAllBeOff = _mode == eBMStoreMode::Storage;
    Element<Toggle>("tab_favorite")->SetOnSilently(_mode == eBMStoreMode::Favorites);
    // On whenever no card matches, not just for All. A category with a single subcategory has no
    // cards, so opening that subcategory by way of ShowPageOf also turns this tab on.
    Element<Toggle>("tab_allSubCategory")->SetOnSilently(!GetSubMenu(_subCategory));
    for (const Ref<UICardBMCategory>& tab : _categories->Cards()) {
        tab->GetToggle()->SetOnSilently(tab->MyCategory() == _category);
    }
    for (const Ref<UICardBMSubCategory>& tab : _subCategories->Cards()) {
        tab->GetToggle()->SetOnSilently(tab->MyCategory() == _subCategory);
    }
}

Ref<UICardBMCategory> UIWindowBMStore::GetMainMenu(eStoreCategory category) const {
    return FindTab(*_categories, category);
}

Ref<UICardBMSubCategory> UIWindowBMStore::GetSubMenu(eStoreSubCategory subCategory) const {
    return FindTab(*_subCategories, subCategory);
}

void UIWindowBMStore::ClearStorage() {
    // An empty list without the notice means that nothing is known yet; ShowStorage shows the
    // notice once the reply turns out to be empty.
    _storage->SetData(std::vector<InstanceCashItemStorage>());
    SetActive("obj_storageEmpty", false);
    UIUtil::Interactable(Element<Button>("btn_getAll"), false);
}

void UIWindowBMStore::ShowStorage() {
    const std::vector<InstanceCashItemStorage>& entries = BMStoreContents::Instance().GetBMStorageData();
    _storage->SetData(entries);
    SetActive("obj_storageEmpty", entries.empty());
    UIUtil::Interactable(Element<Button>("btn_getAll"), !entries.empty());
}

void UIWindowBMStore::ShowAdvert() const {
    if (UIPopupBMAdvert::IsHiddenToday()) return;
    UIPopupBMAdvert::Open(BMStoreContents::GetBMAdvertisementDataList(TroskUtil::ServerTime()));
}

}
