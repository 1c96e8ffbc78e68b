#include "client/features/collections/UICollectionWindow.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/collections/UIPopupCollectionSearch.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UICollectionWindow, "UI/Collection/UICollectionWindow.prefab");

namespace {

constexpr std::pair<const char*, eCollectionSubCategoryType> SubTabs[] = {
    {"obj_subtapshowall", eCollectionSubCategoryType::Total},
    {"obj_subtapnotcomplet", eCollectionSubCategoryType::NoComplet},
    {"obj_subtapcomplet", eCollectionSubCategoryType::Complet},
    {"obj_subtapbookmark", eCollectionSubCategoryType::BookMark},
    {"obj_subtapfail", eCollectionSubCategoryType::Fail},
};

std::vector<eCategoryType> Categories() {
    std::vector<eCategoryType> categories =
        DataManager::Get<LoaderCollectionData>().GetTypeCategoryList(eCollectionType::Item);
    // All of them.
    categories.insert(categories.begin(), eCategoryType::None);
    return categories;
}

// What is open for a time only is neither marked nor of failures.
bool HasSubTab(eCategoryType category, eCollectionSubCategoryType subType) {
    using enum eCollectionSubCategoryType;
    return category != eCategoryType::Period || (subType != BookMark && subType != Fail);
}

}

void UICollectionWindow::Init() {
    IsUseBackButton = true;
    BindSubTabs();
    _uiMainCategory.emplace(Element("obj_maincategorycontent"));
    BindCards();
    BindInfo();
    _filter = Element<UICollectionEffectFilter>("obj_collectioneffectfiltercontent");
    _filter->onChoose = [this](int filterId) { ShowAllOf(filterId, {}); };
    SetButtonClickHandler("btn_collectioneffectfilter", [this] { ShowCollectionEffectFilter(true); });
    SetButtonClickHandler(
        "btn_collectioneffectfilterblock", [this] { ShowCollectionEffectFilter(false); }, eUISoundType::cancelBtnClick);
}

void UICollectionWindow::BindSubTabs() {
    for (auto [key, subType] : SubTabs) {
        SetToggleChangeHandler(key, [this, subType](bool isOn) {
            if (isOn) OnSubCategoryEvent(subType);
        });
    }
}

void UICollectionWindow::BindCards() {
    _list = Element<ReusableScrollRect>("obj_listcontainer");
    _items = Element<ToggleGroup>("obj_collectionlistcontent");
    _list->LoadBaseItem<UICardCollectionList>([this](UICardCollectionList& card) {
        card.SetToggleGroup(_items);
        card.onSelect = [this](const CollectionMaterial& material) { Select(material); };
        card.onBookmark = [this](int collectionId, bool isMarked) { AppendOrRemoveBookmark(collectionId, isMarked); };
        card.onUpdated = [this](UICardCollectionList& shown) {
            shown.SetCollectionSlotNow(_materials, _selected);
            ShowBookmark(shown);
        };
    });
}

void UICollectionWindow::BindInfo() {
    _info = Element<UICollectionInfo>("obj_collecinfocontent");
    _info->onSearch = [this](const UICollectionInfo::Names& names) {
        std::vector<int> ids;
        for (const AutocomplateObject& name : names) ids.push_back(name.itemId);
        ShowAllOf(UICollectionEffectFilter::ALLEFFECT_INDEX, std::move(ids));
    };
    _info->onReset = [this] { ShowAllOf(UICollectionEffectFilter::ALLEFFECT_INDEX, {}); };
    _info->onItemClosed = [this] {
        _selected = {};
        _items->SwitchAllOff();
    };
}

void UICollectionWindow::OnShow() {
    SetTopBar();
    CollectionContents& collections = CollectionContents::Instance();
    collections.Bookmarks().Load(
        [](int id) { return static_cast<bool>(DataManager::Get<LoaderCollectionData>().GetCollectionData(id)); });
    ListenWhileShown(collections.OnChanged, [this] { UpdateDisplayCollectionData(); });
    CreateMainCategory();
    _info->SetCollectionType(eCollectionType::Item);
    ShowAllOf(UICollectionEffectFilter::ALLEFFECT_INDEX, {});
}

void UICollectionWindow::OnHide() {
    if (UIManager* windows = UIManager::Existing()) windows->CloseUI<UIPopupCollectionSearch>();
    // The player has seen what could be added.
    if (RedDotManager* dots = RedDotManager::Existing()) dots->RemoveDirty(eRedDotFlag::Collection);
}

void UICollectionWindow::OnStackBackBtn(BackButton& back) {
    if (!_filter->Object().IsActive()) return;
    ShowCollectionEffectFilter(false);
    back = {false, false};
}

void UICollectionWindow::CreateMainCategory() {
    std::vector<eCategoryType> categories = Categories();
    _uiMainCategory->OnReloaded = [this, categories](int index, UICollectionCategory& card) {
        card.SetData(categories[index]);
        card.onClick = [this, category = categories[index]] { OnCategory(category); };
    };
    _uiMainCategory->OnCompleted = [this] { ShowCategories(); };
    _uiMainCategory->Reload(static_cast<int>(categories.size()));
}

void UICollectionWindow::OnCategory(eCategoryType category) {
    ShowCollectionEffectFilter(false);
    if (category == _currentMainCategory) return;
    bool isHidden = !HasSubTab(category, _currentSubItemType);
    SetCategory(category, isHidden ? SubType::Total : _currentSubItemType);
    _info->UpdateUI();
    CollectionItemList();
}

void UICollectionWindow::OnSubCategoryEvent(SubType subType) {
    if (std::exchange(_currentSubItemType, subType) == subType) return;
    _info->UpdateUI();
    CollectionItemList();
}

void UICollectionWindow::SetCategory(eCategoryType category, SubType subType) {
    _currentMainCategory = category;
    _currentSubItemType = subType;
    // Only then may a tab be hidden: one that is hidden stays on.
    for (auto [key, each] : SubTabs) {
        if (each == subType) Element<Toggle>(key)->SetOnSilently(true);
    }
    for (auto [key, each] : SubTabs) SetActive(key, HasSubTab(category, each));
}

void UICollectionWindow::SetCollectionSearch(int itemId) {
    ShowAllOf(UICollectionEffectFilter::ALLEFFECT_INDEX, {itemId});
    _info->SetCollectionInfoSearch(InstanceItem(itemId, 1).GetNameLocalized());
}

void UICollectionWindow::ShowAllOf(int filterId, std::vector<int> searchedIds) {
    _currentFilterId = filterId;
    _searchItemIdList = std::move(searchedIds);
    SetText("obj_collectionfiltertext", UICollectionEffectFilter::GetFilterName(filterId));
    _filter->SetFilter(filterId);
    ShowCollectionEffectFilter(false);
    SetCategory(eCategoryType::None, SubType::Total);
    _info->CollectionInfoDefault();
    CollectionItemList();
}

void UICollectionWindow::ShowCollectionEffectFilter(bool isShown) {
    _filter->Object().SetActive(isShown);
    SetActive("btn_collectioneffectfilterblock", isShown);
}

void UICollectionWindow::CollectionItemList() {
    FindMaterials();
    _collections = CollectionContents::Instance().GetTypeCollectionList(eCollectionType::Item);
    std::erase_if(_collections, [this](const CollectionPtr& collection) { return !Passes(*collection); });
    std::ranges::stable_sort(_collections, {}, [this](const CollectionPtr& collection) {
        const CollectionData& row = collection->collectionData;
        return std::tuple(-static_cast<int>(_registrable[row.Id]), collection->IsCompleted(), collection->RemainCount(),
                          row.CategoryType, row.CollectionItemDataId);
    });
    _list->SetData(_collections);
    _list->MoveToScroll(0);
    SetActive("obj_collectionlistempty", _collections.empty());
    SubTapBookMarkText();
}

bool UICollectionWindow::Passes(const InstanceCollectionData& collection) const {
    const CollectionData& row = collection.collectionData;
    auto isSearched = [this](const CollectionNeed& need) { return Contains(_searchItemIdList, need.id); };
    if (!_searchItemIdList.empty() && std::ranges::none_of(collection.Needs(), isSearched)) return false;
    bool isFiltered =
        _currentFilterId != UICollectionEffectFilter::ALLEFFECT_INDEX && !row.CollectionFilterGroup.empty();
    if (isFiltered && !Contains(row.CollectionFilterGroup, _currentFilterId)) return false;
    if (_currentMainCategory != eCategoryType::None && row.CategoryType != _currentMainCategory) return false;
    if (collection.IsOver()) return false;
    switch (_currentSubItemType) {
        case SubType::NoComplet:
            return !collection.IsCompleted();
        case SubType::Complet:
            return collection.IsCompleted();
        case SubType::BookMark:
            return CollectionContents::Instance().Bookmarks().Has(row.Id);
        case SubType::Fail:
            return row.CollectionType == eCollectionType::EnchantFail;
        default:
            return true;
    }
}

void UICollectionWindow::FindMaterials() {
    _materials.Refresh();
    _registrable.Clear();
    for (const CollectionPtr& collection :
         CollectionContents::Instance().GetTypeCollectionList(eCollectionType::Item)) {
        _registrable.Add(collection->collectionData.Id, _materials.Check(*collection));
    }
    ShowCategories();
}

void UICollectionWindow::ShowCategories() {
    std::vector<eCategoryType> marked;
    for (const CollectionPtr& collection :
         CollectionContents::Instance().GetTypeCollectionList(eCollectionType::Item)) {
        const CollectionData& row = collection->collectionData;
        if (_registrable[row.Id] != CollectionMaterials::eRegister::Nothing) AddOnce(marked, row.CategoryType);
    }
    for (const Ref<UICollectionCategory>& card : _uiMainCategory->Cards()) {
        card->SetSelect(card->CategoryTag() == _currentMainCategory);
        card->SetRedDot(Contains(marked, card->CategoryTag()));
    }
}

void UICollectionWindow::UpdateInventory() {
    FindMaterials();
    for (const Ref<UICardCollectionList>& card : Cards()) card->SetCollectionSlotNow(_materials, _selected);
    // The one that is shown may have come or gone.
    CollectionPtr collection = CollectionContents::Instance().GetCollectionData(_selected.collectionId);
    if (!collection) return;
    CollectionMaterial material = _materials.Find(*collection, _selected.need);
    if (material != _selected) Select(material);
}

void UICollectionWindow::UpdateDisplayCollectionData() {
    _info->UpdateUI();
    // It may have opened before the server had told of any.
    if (_collections.empty()) return CollectionItemList();
    FindMaterials();
    // They keep their places, so that the one under the player's finger does not run away.
    for (CollectionPtr& collection : _collections) {
        CollectionPtr now = CollectionContents::Instance().GetCollectionData(collection->collectionData.Id);
        if (now) collection = now;
    }
    _list->SetData(_collections);
}

std::vector<Ref<UICardCollectionList>> UICollectionWindow::Cards() const {
    auto cards = _list->reusableContent().GetSlotObjectList<UICardCollectionList>();
    std::erase_if(cards, [](const Ref<UICardCollectionList>& card) { return !card->Collection(); });
    return cards;
}

void UICollectionWindow::SubTapBookMarkText() {
    const auto& rows = DataManager::Get<LoaderCollectionData>();
    auto isShown = [&](int id) {
        return _currentMainCategory == eCategoryType::None ||
               CellOf(rows.GetCollectionData(id), &CollectionData::CategoryType) == _currentMainCategory;
    };
    SetText("obj_collectionfavorite",
            Format("{0}\n{1}/{2}", Localization::Get("UI_ItemCollection_Type_BookMark"),
                   std::ranges::count_if(CollectionContents::Instance().Bookmarks().Ids(), isShown),
                   BookmarkList::MaxCount));
}

void UICollectionWindow::AppendOrRemoveBookmark(int collectionId, bool isMarked) {
    CollectionContents::Instance().Bookmarks().Set(collectionId, isMarked);
    // There may have been too many.
    for (const Ref<UICardCollectionList>& card : Cards()) ShowBookmark(*card);
    SubTapBookMarkText();
}

void UICollectionWindow::ShowBookmark(UICardCollectionList& card) {
    card.SetBookmark(CollectionContents::Instance().Bookmarks().Has(card.Collection()->collectionData.Id));
}

void UICollectionWindow::Select(const CollectionMaterial& material) {
    _selected = material;
    _info->SetCollectionItemInfo(material);
}

}
