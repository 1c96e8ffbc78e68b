/*
 * Narrows the collections of one type by search, effect filter, category and tab, and gives the
 * sorted rest to a reusable list. A new choice of these ends in CollectionItemList, which asks
 * onCheck what could be added, then filters, sorts and scrolls to the top. News from the server
 * goes through UpdateDisplayCollectionData instead, which swaps in the new data without sorting a
 * filled list again. SetUp has to run before the browser is shown, since _type decides which
 * collections, bookmarks and tabs are used.
 */
#include "client/features/collections/CollectionBrowser.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/crafting/LoaderCollectionData.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/collections/UIPopupCollectionSearch.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(CollectionBrowser);

namespace {

constexpr std::pair<const char*, eCollectionSubCategoryType> SubTabs[] = {
    {"obj_subtapshowall", eCollectionSubCategoryType::Total},
    {"obj_subtapnotcomplet", eCollectionSubCategoryType::NoComplet},
    {"obj_subtapcomplet", eCollectionSubCategoryType::Complet},
    {"obj_subtapbookmark", eCollectionSubCategoryType::BookMark},
    {"obj_subtapfail", eCollectionSubCategoryType::Fail},
};

}

// SetUp loads its card into the list that is found here, so this has to run before the owner calls
// SetUp.
void CollectionBrowser::Init() {
    _list = Element<ReusableScrollRect>("obj_listcontainer");
    _uiMainCategory.emplace(Element("obj_maincategorycontent"));
    BindSubTabs();
    BindFilter();
    BindInfo();
}

void CollectionBrowser::BindSubTabs() {
    for (auto [key, subType] : SubTabs) {
        SetToggleChangeHandler(key, [this, subType](bool isOn) {
            // A tab that goes off is ignored, since the one that goes on brings the new choice.
            if (isOn) OnSubCategoryEvent(subType);
        });
    }
}

void CollectionBrowser::BindFilter() {
    _filter = Element<UICollectionEffectFilter>("obj_collectioneffectfiltercontent");
    _filter->onChoose = [this](int filterId) { OnFilter(filterId); };
    SetButtonClickHandler("btn_collectioneffectfilter", [this] { ShowCollectionEffectFilter(true); });
    SetButtonClickHandler(
        "btn_collectioneffectfilterblock", [this] { ShowCollectionEffectFilter(false); }, eUISoundType::cancelBtnClick);
}

void CollectionBrowser::BindInfo() {
    _info = Element<UICollectionInfo>("obj_collecinfocontent");
    _info->onSearch = [this](const UICollectionInfo::Names& names) {
        std::vector<int> ids;
        for (const AutocomplateObject& name : names) ids.push_back(name.itemId);
        // Without names the ids are empty, which Passes takes as no search, so nothing is left out
        // on their account.
        ShowAllOf(UICollectionEffectFilter::ALLEFFECT_INDEX, std::move(ids));
    };
    _info->onReset = [this] { ShowAllOf(UICollectionEffectFilter::ALLEFFECT_INDEX, {}); };
}

void CollectionBrowser::OnShow() {
    CollectionContents& collections = CollectionContents::Instance();
    // The bookmarks are loaded before ShowAllOf, which counts them for the text of their tab. The
    // test accepts only ids that have a row in the data.
    collections.Bookmarks(_type).Load(
        [](int id) { return static_cast<bool>(DataManager::Get<LoaderCollectionData>().GetCollectionData(id)); });
    ListenWhileShown(collections.OnChanged, [this] { UpdateDisplayCollectionData(); });
    CreateMainCategory();
    _info->SetCollectionType(_type);
    ShowAllOf(UICollectionEffectFilter::ALLEFFECT_INDEX, {});
}

void CollectionBrowser::OnHide() {
    if (UIManager* windows = UIManager::Existing()) windows->CloseUI<UIPopupCollectionSearch>();
}

void CollectionBrowser::CreateMainCategory() {
    std::vector<eCategoryType> categories = DataManager::Get<LoaderCollectionData>().GetTypeCategoryList(_type);
    // All of them.
    categories.insert(categories.begin(), eCategoryType::None);
    // The callback is kept in a member, so it holds its own copy of the categories.
    _uiMainCategory->OnReloaded = [this, categories](int index, UICollectionCategory& card) {
        card.SetData(categories[index]);
        card.onClick = [this, category = categories[index]] { OnCategory(category); };
    };
    // Selection and red dots are set once the cards are there, whatever cards an earlier
    // ShowCategories found.
    _uiMainCategory->OnCompleted = [this] { ShowCategories(); };
    _uiMainCategory->Reload(static_cast<int>(categories.size()));
}

void CollectionBrowser::OnCategory(eCategoryType category) {
    ShowCollectionEffectFilter(false);
    if (category == _currentMainCategory) return;
    // The tab is kept if the new category has it. Going from BookMark to Period, for example,
    // falls back to Total.
    bool isHidden = !HasSubTab(category, _currentSubItemType);
    SetCategory(category, isHidden ? SubType::Total : _currentSubItemType);
    ShowChosen();
}

void CollectionBrowser::OnSubCategoryEvent(SubType subType) {
    ShowCollectionEffectFilter(false);
    // The new tab is stored and the old one compared, so choosing the same tab again lists nothing
    // anew.
    if (std::exchange(_currentSubItemType, subType) == subType) return;
    ShowChosen();
}

void CollectionBrowser::ShowChosen() {
    // An item that is shown beside the list may not be in it any more.
    if (_type == eCollectionType::Item) _info->UpdateUI();
    CollectionItemList();
}

void CollectionBrowser::OnFilter(int filterId) {
    // Among items it replaces a search and begins with all categories; pets are narrowed further.
    if (_type == eCollectionType::Item) return ShowAllOf(filterId, {});
    SetFilter(filterId);
    // The category stays, but the tab goes back to Total, so that the filter is not narrowed by an
    // earlier tab.
    SetCategory(_currentMainCategory, SubType::Total);
    CollectionItemList();
}

void CollectionBrowser::SetCategory(eCategoryType category, SubType subType) {
    _currentMainCategory = category;
    _currentSubItemType = subType;
    // Only then may a tab be hidden: one that is hidden stays on.
    for (auto [key, each] : SubTabs) {
        // Set without its handler, because the callers build the list themselves once the whole
        // choice is stored.
        if (each == subType) Element<Toggle>(key)->SetOnSilently(true);
    }
    for (auto [key, each] : SubTabs) SetActive(key, HasSubTab(category, each));
}

bool CollectionBrowser::HasSubTab(eCategoryType category, SubType subType) const {
    // Among items, Period has Total, NoComplet and Complet, and other categories have all five
    // tabs. Among pets, Fail is missing as well.
    if (subType == SubType::Fail && _type == eCollectionType::Pet) return false;
    return category != eCategoryType::Period || (subType != SubType::BookMark && subType != SubType::Fail);
}

void CollectionBrowser::Search(int id, std::string_view name) {
    ShowAllOf(UICollectionEffectFilter::ALLEFFECT_INDEX, {id});
    // Comes after ShowAllOf, which calls CollectionInfoDefault and would otherwise do so on top of
    // the name.
    _info->SetCollectionInfoSearch(name);
}

// Search, filter, category and tab are all set before the list is built, since Passes reads the
// four of them.
void CollectionBrowser::ShowAllOf(int filterId, std::vector<int> searchedIds) {
    _searchItemIdList = std::move(searchedIds);
    SetFilter(filterId);
    SetCategory(eCategoryType::None, SubType::Total);
    _info->CollectionInfoDefault();
    CollectionItemList();
}

// Stores and shows the filter and closes its panel, but lists nothing: the caller has to do that
// afterwards.
void CollectionBrowser::SetFilter(int filterId) {
    _currentFilterId = filterId;
    SetText("obj_collectionfiltertext", UICollectionEffectFilter::GetFilterName(filterId));
    _filter->SetFilter(filterId);
    ShowCollectionEffectFilter(false);
}

void CollectionBrowser::ShowCollectionEffectFilter(bool isShown) {
    _filter->Object().SetActive(isShown);
    SetActive("btn_collectioneffectfilterblock", isShown);
}

bool CollectionBrowser::CloseFilter() {
    // Read before closing, or the answer would be false each time.
    bool wasOpen = _filter->Object().IsActive();
    ShowCollectionEffectFilter(false);
    return wasOpen;
}

void CollectionBrowser::CollectionItemList() {
    // Has to come first, because the sort below reads _registrable.
    FindRegistrable();
    _collections = CollectionContents::Instance().GetTypeCollectionList(_type);
    std::erase_if(_collections, [this](const CollectionPtr& collection) { return !Passes(*collection); });
    std::ranges::stable_sort(_collections, {}, [this](const CollectionPtr& collection) {
        const CollectionData& row = collection->collectionData;
        // The minus puts higher eRegister values first, and false sorts before true, so unfinished
        // collections precede completed ones. Then come RemainCount, category and id: if the first
        // two are equal, 1 remaining precedes 3. Full ties keep the order they came in.
        return std::tuple(-static_cast<int>(_registrable[row.Id]), collection->IsCompleted(), collection->RemainCount(),
                          row.CategoryType, _type == eCollectionType::Item ? row.CollectionItemDataId : row.Id);
    });
    _list->SetData(_collections);
    _list->MoveToScroll(0);
    SetActive("obj_collectionlistempty", _collections.empty());
    SubTapBookMarkText();
}

// Each test can only reject, so a collection has to meet search, filter, category and tab
// together.
bool CollectionBrowser::Passes(const InstanceCollectionData& collection) const {
    const CollectionData& row = collection.collectionData;
    auto isSearched = [this](const CollectionNeed& need) { return Contains(_searchItemIdList, need.id); };
    // One of the searched ids is enough: in a search for 5 and 9, a collection that needs only 9
    // stays.
    if (!_searchItemIdList.empty() && std::ranges::none_of(collection.Needs(), isSearched)) return false;
    // A row without a filter group passes under any filter. With filter 3, the group {3, 7} passes
    // and {7} does not.
    bool isFiltered =
        _currentFilterId != UICollectionEffectFilter::ALLEFFECT_INDEX && !row.CollectionFilterGroup.empty();
    if (isFiltered && !Contains(row.CollectionFilterGroup, _currentFilterId)) return false;
    if (_currentMainCategory != eCategoryType::None && row.CategoryType != _currentMainCategory) return false;
    // What is over is left out under each tab, even Total.
    if (collection.IsOver()) return false;
    switch (_currentSubItemType) {
        case SubType::NoComplet:
            return !collection.IsCompleted();
        case SubType::Complet:
            return collection.IsCompleted();
        case SubType::BookMark:
            return CollectionContents::Instance().Bookmarks(_type).Has(row.Id);
        case SubType::Fail:
            return row.CollectionType == eCollectionType::EnchantFail;
        default:
            return true;
    }
}

// Asks about the whole type and not only about what is listed, because the red dots also cover
// categories that the list leaves out. The old answers are cleared first, so that none outlives a
// change.
void CollectionBrowser::FindRegistrable() {
    _registrable.Clear();
    if (onCheck) {
        for (const CollectionPtr& collection : CollectionContents::Instance().GetTypeCollectionList(_type)) {
            _registrable.Add(collection->collectionData.Id, onCheck(*collection));
        }
    }
    ShowCategories();
}

void CollectionBrowser::ShowCategories() {
    std::vector<eCategoryType> marked;
    for (const CollectionPtr& collection : CollectionContents::Instance().GetTypeCollectionList(_type)) {
        const CollectionData& row = collection->collectionData;
        // One collection with something to add is enough to mark its category.
        if (_registrable[row.Id] != CollectionMaterials::eRegister::Nothing) AddOnce(marked, row.CategoryType);
    }
    for (const Ref<UICollectionCategory>& card : _uiMainCategory->Cards()) {
        card->SetSelect(card->CategoryTag() == _currentMainCategory);
        card->SetRedDot(Contains(marked, card->CategoryTag()));
    }
}

void CollectionBrowser::Refresh() {
    FindRegistrable();
    // Only the needs are redrawn. A card whose answer has changed keeps its place until the list
    // is built again.
    for (const Ref<CollectionCard>& card : Cards()) card->ShowNeeds();
}

void CollectionBrowser::UpdateDisplayCollectionData() {
    _info->OnCollectionsChanged();
    // It may have opened before the server had told of any.
    if (_collections.empty()) return CollectionItemList();
    FindRegistrable();
    // They keep their places, so that the one under the player's finger does not run away.
    for (CollectionPtr& collection : _collections) {
        // A full answer from the server replaces the objects in CollectionContents, so the ones
        // held here would no longer change. The tab is not applied again: a collection that has
        // just been completed stays under NoComplet until the next choice. One that is not found
        // keeps its old object.
        CollectionPtr now = CollectionContents::Instance().GetCollectionData(collection->collectionData.Id);
        if (now) collection = now;
    }
    _list->SetData(_collections);
}

std::vector<Ref<CollectionCard>> CollectionBrowser::Cards() const {
    auto cards = _list->reusableContent().GetSlotObjectList<CollectionCard>();
    // Empty slots are dropped, since ShowBookmark reads the collection of its card without a
    // check.
    std::erase_if(cards, [](const Ref<CollectionCard>& card) { return !card->Collection(); });
    return cards;
}

void CollectionBrowser::SubTapBookMarkText() {
    const auto& rows = DataManager::Get<LoaderCollectionData>();
    auto isShown = [&](int id) {
        return _currentMainCategory == eCategoryType::None ||
               CellOf(rows.GetCollectionData(id), &CollectionData::CategoryType) == _currentMainCategory;
    };
    // The first number counts the marks in the chosen category, the second is the fixed limit.
    // With 10 marks, 3 of them in the category, it shows 3 there and 10 under None.
    SetText("obj_collectionfavorite",
            Format("{0}\n{1}/{2}", Localization::Get("UI_ItemCollection_Type_BookMark"),
                   std::ranges::count_if(CollectionContents::Instance().Bookmarks(_type).Ids(), isShown),
                   BookmarkList::MaxCount));
}

// The list is not built again, so under the BookMark tab a card that loses its mark stays until
// the next choice.
void CollectionBrowser::AppendOrRemoveBookmark(int collectionId, bool isMarked) {
    CollectionContents::Instance().Bookmarks(_type).Set(collectionId, isMarked);
    // There may have been too many.
    for (const Ref<CollectionCard>& card : Cards()) card->ShowBookmark();
    SubTapBookMarkText();
}

}
